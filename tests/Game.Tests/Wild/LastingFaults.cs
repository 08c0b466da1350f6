/*
 * Looks at the open windows every few frames and reports a state only when look after look has
 * found it for as long as its kind allows. Look gathers the faults of the moment, each with its
 * seconds, from the level, the parts of the top window and the windows beneath the street.
 * AfterFrame keeps the count by the text of the fault, and has to be called once for each frame,
 * as time is measured in calls.
 */
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>Tells what may be so for a moment, on the way from one screen to the next, but must not stay.</summary>
sealed class LastingFaults(Game game, Action<string> report)
{
    const int FramesBetweenLooks = 10;

    int _frame;

    /// <summary>How many looks in a row have seen it.</summary>
    Dictionary<string, int> _seen = [];

    public void AfterFrame()
    {
        // Faults are only seen on every tenth call; one that comes and goes in between stays
        // unnoticed.
        if (++_frame % FramesBetweenLooks != 0) return;
        var before = _seen;
        // Starting from an empty table makes a fault that is missing from one look begin again at
        // 1.
        _seen = [];
        foreach (var (fault, seconds) in Look())
        {
            _seen[fault] = before.GetValueOrDefault(fault) + 1;
            // Equal and not greater, so an unbroken fault is told when it reaches its limit and
            // not at each later look. If 2 seconds are 120 steps, that is the 12th look.
            if (_seen[fault] == Game.StepsOf(seconds) / FramesBetweenLooks) report(fault);
        }
    }

    IEnumerable<(string Fault, double Seconds)> Look()
    {
        // Without a top window nothing is found, which also resets all counts.
        if (Hands.Top is not { } top) return [];
        var others = UISystem.Current.UIManager.Views.OfType<UIWindowView>().Where(window => window != top && !window.IsClose);
        var faults = OfLevel(top).Concat(OfParts(top));
        return top is MainWindow ? faults.Concat(others.Select(other => ($"{other.Name} is open under the main window", 2.0))) : faults;
    }

    /// <summary>A level without an opponent waits for its player.</summary>
    static IEnumerable<(string Fault, double Seconds)> OfLevel(UIWindowView top)
    {
        // Duels, and times without a level, yield nothing.
        if (LevelManager.Instance is not { LevelInfo.IsPveLevel: true } level) yield break;
        if (level.IsPaused && top is ILevelWindow) yield return ("The level stays paused", 2);
        if (!level.IsRunning) yield break;
        if (ApplicationEventsDispatcher.IsPlayerAway && !GuideManager.Instance.IsInGuide)
            yield return ("The level runs without its player", 0.8);
        foreach (var window in UISystem.Current.UIManager.Views)
            if (window is UIWindowView { IsClose: false } and not (ILevelWindow or GuideWindow))
                yield return ($"The level runs behind {window.View.Name}", 0.8);
    }

    IEnumerable<(string Fault, double Seconds)> OfParts(UIComponent parent)
    {
        // A hidden part is skipped with all that it holds.
        foreach (var part in parent.Children.OfType<UIComponent>().Where(part => part.Visible))
        {
            // A finger on the screen may hold the pane anywhere, so it is judged only when all are
            // lifted.
            if (part.ScrollPane is { } pane && game.Pointers.Fingers.Count == 0 && !IsAtStop(pane))
                yield return ($"{part.PathText} stands between two stops", 2.5);
            // The text holds both numbers, so a counter that is still running gives a new fault at
            // each change and never gets old enough.
            if (part is HudItemBase counter && UITouchController.IsEnabled && counter.CurrentDisplayValue != counter.ProfileValue)
                yield return ($"{part.PathText} shows {counter.CurrentDisplayValue} and not {counter.ProfileValue}", 3.5);
            foreach (var fault in OfParts(part)) yield return fault;
        }
    }

    static bool IsAtStop(ScrollPane pane)
    {
        return IsStop(pane.Position.X, pane.Snap.X, pane.Range.X) && IsStop(pane.Position.Y, pane.Snap.Y, pane.Range.Y);

        // An axis with stops of 0 does not snap. The end counts even off the grid; elsewhere the
        // distance to the nearest multiple must be below 1: with stops of 100, 299.5 is at a stop
        // and 250 is not.
        static bool IsStop(float place, float stops, float end) =>
            stops == 0 || place == end || Math.Abs(Math.IEEERemainder(place, stops)) < 1;
    }
}
