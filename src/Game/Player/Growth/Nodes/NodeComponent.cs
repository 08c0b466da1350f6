using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>A row of the trophy road. Its bar joins it to the row below; everything that it shows comes from its data.</summary>
public abstract class NodeComponent : AbstractUIComponent
{
    public const float ProgressBarChangeDuration = 0.5f;

    const float BarX = 72;
    const float AboveFill = 5;
    const float LowestMarker = 55;   // above the bar's lower end, which lies under a dot

    [Child] readonly Graph? _currentProBarEndPoint = null;
    [Child] readonly Graph? _nextProBarStartPoint = null;
    [Child] readonly Graph? _currentExpPoint = null;
    [Child] readonly ProgressBar? _progressBar = null;

    public NodeData NodeData { get; private set; } = null!;

    public float CurrentProgressBarEndPointPosY => _currentProBarEndPoint?.Y ?? 0;

    public float NextProgressBarStartPointPosY => _nextProBarStartPoint?.Y ?? 0;

    /// <summary>Visible only in the row whose stretch holds the player's trophies.</summary>
    public Graph? CurrentExpPoint => _currentExpPoint;

    protected PlayerGrowthEntry Entry => NodeData.Entry!;

    public void SetData(NodeData nodeData)
    {
        if (nodeData != NodeData)
        {
            NodeData = nodeData;
            InitializeUI();
        }
        RefreshCurrentExpPoint();
        OnShow();
    }

    protected virtual void InitializeUI() { }

    /// <summary>Also when the item comes back for the row that it showed before.</summary>
    protected virtual void OnShow() { }

    protected void InitializeProgressBar(double value, double max)
    {
        _progressBar!.Height = NodeData.ProgressBarHeight;
        _progressBar.Position = new(BarX, NodeData.ProgressBarPosY);
        _progressBar.Max = max;
        _progressBar.Value = value;
    }

    public void RefreshCurrentExpPoint()
    {
        if (_currentExpPoint == null || _progressBar is not { } bar) return;
        _currentExpPoint.Visible = NodeData.IsNeedShowCurrentExpTips();
        if (!_currentExpPoint.Visible) return;
        var filled = bar.Height * (float)Math.Clamp(bar.Value / bar.Max, 0, 1);
        _currentExpPoint.Position = new(bar.X + bar.Width / 2, bar.Y + bar.Height - Math.Max(filled + AboveFill, LowestMarker));
    }

    /// <summary>Books the row and shows that.</summary>
    public virtual Task PlayExpChangeAnimation() => Task.CompletedTask;

    protected async Task TweenProgressBarValue(float value)
    {
        var bar = _progressBar!;
        _ = Tween.Value((float)bar.Value, value, ProgressBarChangeDuration, now => bar.Value = now).SetEase(Ease.SineOut).SetTarget(bar);
        GeneralEventDefine.PlayerGrowthProgressBarValueChanged.SendEventMessage(this);
        await Clock.Game.Delay(ProgressBarChangeDuration, this);
    }

    /// <summary>Asks the window for a show, and waits until it calls back.</summary>
    protected Task WaitForShow(Action<Action> ask)
    {
        var isDone = false;
        ask(() => isDone = true);
        return Clock.Game.Until(() => isDone, this);
    }
}

/// <summary>Keeps the ends of the road clear of the window's bars.</summary>
public sealed class CompEmptyNode : NodeComponent;

/// <summary>The town in which the road begins.</summary>
public sealed class CompFirstNode : NodeComponent;
