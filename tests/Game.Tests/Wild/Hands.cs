using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>Touches a game frame by frame, so that somebody can look at it after each.</summary>
sealed class Hands(Game game, Action afterFrame)
{
    static readonly string[] WaysOn =
        ["BtnPlay", "BtnCollect", "BtnNext", "BtnChoose", "BtnOK", "BtnContinue", "BtnTouchPad", "BtnAmazing", "BtnCancel", "BtnBack"];

    readonly ScriptedPlayer _cook = new(0.5f);

    public static UIWindowView? Top => UISystem.Find()?.GetTopWindow();

    public static bool IsCooking => LevelManager.Instance is { IsRunning: true };

    public void Wait(double seconds, Action? eachFrame = null)
    {
        for (var left = Game.StepsOf(seconds); left > 0; left--)
        {
            eachFrame?.Invoke();
            game.Step();
            afterFrame();
        }
    }

    public void Tap(Vector2 place, double held = 0.02) => Drag(place, place, held);

    public void Drag(Vector2 from, Vector2 to, double seconds)
    {
        var (frame, frames) = (0f, Math.Max(1, Game.StepsOf(seconds)));
        game.Pointers.PressAt(0, Pixels(from));
        Wait(frames / 60.0, () => game.Pointers.MoveTo(0, Pixels(Vector2.Lerp(from, to, ++frame / frames))));
        game.Pointers.ReleaseAt(0, Pixels(to));
        Wait(0.01);
    }

    public Vector2 Pixels(Vector2 place) => Vector2.Transform(place, game.View.ToPixels);

    /// <summary>Whether a tap on its middle would get to it.</summary>
    public bool Reaches(UIObject target)
    {
        for (var hit = game.Stage.HitTest(target.CentreInRoot); hit != null; hit = hit.Parent)
            if (hit == target) return target.CentreInRoot is { X: >= 0 and <= View.Width, Y: >= 0 } place && place.Y <= game.Stage.Height;
        return false;
    }

    /// <summary>All that listens for a touch, also what is covered.</summary>
    public static IEnumerable<UIObject> Targets(UIComponent parent)
    {
        foreach (var child in parent.Children.Where(child => child is { Visible: true, Touchable: true }))
        {
            if (child is Button or TextInput || !child.Click.IsEmpty) yield return child;
            if (child is not UIComponent component) continue;
            foreach (var target in Targets(component)) yield return target;
        }
    }

    /// <summary>One step of somebody who wants to play the next level.</summary>
    public void GoOn(Random random)
    {
        if (Top is GuideWindow { IsWaitingForTap: true } guide) Tap(guide.HandPlace ?? game.Stage.Size / 2);
        else if (IsCooking) Wait(1, _cook.Tick);
        else if (Top is MainWindow street && street.GetCurrentOpenView() is not RestaurantSelectView && UITouchController.IsEnabled)
            GeneralEventDefine.DisplayAppointMainView.SendEventMessage(NavigationButtonType.PVE);
        else if (Top is { } top and not GuideWindow) Leave(top, random);
        Wait(0.4);
    }

    /// <summary>By the obvious button or the back key, and now and then by whatever there is.</summary>
    void Leave(UIWindowView window, Random random)
    {
        var targets = Targets(window).Where(Reaches).ToList();
        var obvious = WaysOn.Select(name => targets.Find(target => target.Name == name)).FirstOrDefault(found => found != null);
        var whim = window is MainWindow or CommonTipsWindow ? 2 : random.Next(8);
        if (whim == 0 && targets.Count > 0 && window is not IClosableWindow) Tap(targets[random.Next(targets.Count)].CentreInRoot);
        else if (whim != 1 && obvious != null) Tap(obvious.CentreInRoot);
        else if (window is IClosableWindow and not MainWindow && whim < 6) game.Pointers.Key("Escape");
        else if (window is not MainWindow) Tap(targets.Count > 0 ? targets[random.Next(targets.Count)].CentreInRoot : game.Stage.Size / 2);
    }
}
