/*
 * Shows one reusable bubble that moves with its target. ShowTips places it, starts the hide timer
 * and, if none is running, the loop that calls Follow each frame; HideTips plays the way out,
 * after which Visible turns false and the loop ends.
 */
namespace Torvik.Quenbar.UI;

/// <summary>A speech bubble beside something that was tapped; it follows that and goes after a while.</summary>
public class CommonBubbleTipsComponent : UIComponent
{
    const float DefaultDelayHideTime = 3;

    [Child] readonly Text _textDescribe = null!;
    [Child("Show")] readonly Transition _showTransition = null!;
    [Child("Hide")] readonly Transition _hideTransition = null!;

    UIObject? _showTipsTarget;
    Tween? _autoHideTipsTweener;
    Color? _textColor;
    /// <summary>
    /// False as soon as hiding begins, while Visible stays true until the hide transition has
    /// ended.
    /// </summary>
    bool _tipsIsShowing;
    bool _isUpdatePos;

    /// <summary>Its place relative to the target's upper left corner.</summary>
    public Vector2 Offset { get; set; }

    protected virtual float DelayHideTime => DefaultDelayHideTime;

    protected override void OnConstruct() => Visible = false;

    /// <summary>Colour of the next text.</summary>
    public void SetTextColor(Color color) => _textColor = color;

    public virtual void ShowTips(string tips, UIObject target)
    {
        // A repeated tap on the same target changes neither text nor remaining time.
        if (target == _showTipsTarget && Visible && _tipsIsShowing) return;
        // Stopped before the new target is set, so the old hide cannot clear it.
        _hideTransition.Stop(complete: false);
        _showTipsTarget = target;
        _textDescribe.Value = tips;
        if (_textColor is { } color) _textDescribe.Color = color;
        (Scale, Alpha) = (default, 1);
        Follow();
        Visible = true;
        _showTransition.Play();
        _autoHideTipsTweener?.Kill();
        _autoHideTipsTweener = Tween.Wait(DelayHideTime, HideTips).SetTarget(this);
        _tipsIsShowing = true;
        // A bubble called back while hiding still has its loop; a second one is not needed.
        if (!_isUpdatePos) Start(UpdateTipsPosition);
    }

    public virtual void HideTips()
    {
        if (!_tipsIsShowing) return;
        _tipsIsShowing = false;
        _autoHideTipsTweener?.Kill();
        _showTransition.Stop();
        _hideTransition.Play(() => (_showTipsTarget, Visible) = (null, false));
    }

    async Task UpdateTipsPosition()
    {
        for (_isUpdatePos = true; Visible; await Clock.Real.NextFrame(this)) Follow();
        _isUpdatePos = false;
    }

    void Follow()
    {
        // Once the target is disposed, the bubble stays at its last place.
        if (Parent is { } parent && _showTipsTarget is { IsDisposed: false } target) Position = target.ToOther(default, parent) + Offset;
    }
}
