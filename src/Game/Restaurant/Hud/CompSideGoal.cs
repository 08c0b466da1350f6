using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The time that is left, or the guests still to come.</summary>
public sealed class CompSideGoal : AbstractUIComponent
{
    const float AfterCounting = 0.6f;

    [Child] readonly Loader _iconSideGoal = null!;
    [Child] readonly Text _textSideGoal = null!;

    string _suffix = "";
    LastSecondsPulse _pulse = null!;
    int _currentValue = -1;

    /// <summary>What a second chance adds flies here.</summary>
    public Loader IconSideGoal => _iconSideGoal;

    public void Init(SideGoal sideGoal)
    {
        _pulse = new(_iconSideGoal);
        _iconSideGoal.Url = sideGoal.IconUrl();
        _suffix = sideGoal == SideGoal.Time ? "s" : "";
    }

    public void RefreshValue(float value)
    {
        var shown = (int)MathF.Ceiling(value);
        if (shown == _currentValue) return;
        _currentValue = shown;
        Game.Current.Tweens.Kill(_textSideGoal);   // else a count that still runs would write over it
        _textSideGoal.Value = $"{shown}{_suffix}";
        _pulse.Refresh(shown);
    }

    /// <summary>Counts to what a second chance has made of it; the level runs again meanwhile.</summary>
    public async Task DynamicRefresh(float value, float seconds)
    {
        _pulse.Stop();
        _ = _textSideGoal.Count(_currentValue, (int)MathF.Ceiling(value), seconds, _suffix).SetEase(Ease.Linear);
        _currentValue = -1;   // the next value is written whatever it is
        await Clock.Game.Delay(AfterCounting, this);
    }
}
