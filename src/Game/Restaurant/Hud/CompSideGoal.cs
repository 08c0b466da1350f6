using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The time that is left, or the guests still to come.</summary>
public sealed class CompSideGoal : AbstractUIComponent
{
    const int LastSeconds = 10;
    const float PulseScale = 1.2f;
    const float PulseTime = 0.5f;
    const float AfterCounting = 0.6f;

    [Child] readonly Loader _iconSideGoal = null!;
    [Child] readonly Text _textSideGoal = null!;

    string _suffix = "";
    Tween? _pulse;
    int _currentValue = -1;

    /// <summary>What a second chance adds flies here.</summary>
    public Loader IconSideGoal => _iconSideGoal;

    public void Init(SideGoal sideGoal)
    {
        _iconSideGoal.Url = sideGoal.IconUrl();
        _suffix = sideGoal == SideGoal.Time ? "s" : "";
    }

    public void RefreshValue(float value)
    {
        var shown = (int)MathF.Ceiling(value);
        if (shown == _currentValue) return;
        _currentValue = shown;
        _textSideGoal.Value = $"{shown}{_suffix}";
        RefreshLimitState();
    }

    /// <summary>The last seconds are seen from the corner of an eye.</summary>
    void RefreshLimitState()
    {
        if (LevelInfo.Current.LimitTimer <= 0) return;
        if (_currentValue is < 1 or > LastSeconds) StopPulse();
        else _pulse ??= Tween.Value(1, PulseScale, PulseTime, scale => _iconSideGoal.Scale = new(scale))
            .SetEase(Ease.QuadIn).SetLoops(-1, LoopType.BackAndForth).WithLevel(_iconSideGoal);
    }

    void StopPulse()
    {
        _pulse?.Kill();
        _pulse = null;
        _iconSideGoal.Scale = Vector2.One;
    }

    /// <summary>Counts to what a second chance has made of it; the level still stands while it does.</summary>
    public async Task DynamicRefresh(float value, float seconds)
    {
        StopPulse();
        _ = _textSideGoal.Count(_currentValue, (int)MathF.Ceiling(value), seconds, _suffix).SetEase(Ease.Linear);
        _currentValue = -1;   // the next value is written whatever it is
        await Clock.Game.Delay(AfterCounting, this);
    }
}
