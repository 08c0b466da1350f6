using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>Touches a game frame by frame, so that somebody can look at it after each.</summary>
sealed class Hands(Game game, Action afterFrame, Nerves? nerves = null)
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

    /// <summary>Waits until something startles him.</summary>
    public void Linger(double seconds, Action? eachFrame = null)
    {
        for (var left = Game.StepsOf(seconds); left > 0 && nerves?.IsStartled != true; left--) Wait(1 / 60.0, eachFrame);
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
        if (Top is GuideWindow { IsWaitingForTap: true } guide)
            Tap(guide.HandPlace ?? (random.Next(2) == 0 ? game.Pointers.HoverPlace : game.Stage.Size / 2));
        else if (IsCooking) Linger(1, _cook.Tick);
        else if (Top is MainWindow street) Play(street);
        else if (Top is LevelScoreWindow or PreparationWindow && random.Next(2) == 0) TapAny(Top, random);   // a level, or another card
        else if (Top is { } top and not GuideWindow) Leave(top, random);
        Linger(0.6);   // who wants something reads what it costs
    }

    /// <summary>Taps it if it can be tapped within that time.</summary>
    public Hands Try(string path, double seconds = 2)
    {
        for (var left = seconds; left > 0; left -= 0.25)
        {
            Wait(0.25);
            if (!UITouchController.IsEnabled || Showcase.FindUi(game.Stage, path) is not { } target || !Reaches(target)) continue;
            Tap(target.CentreInRoot);
            Wait(0.5);
            break;
        }
        return this;
    }

    public Hands TurnTo(NavigationButtonType page)
    {
        if (Showcase.FindUi(game.Stage, "ListNavigationButton") is UIComponent tabs) Tap(tabs[(int)page].CentreInRoot);
        Wait(1);
        return this;
    }

    /// <summary>Takes what is offered and closes every window, until the street has been at rest for a while.</summary>
    public void Rest()
    {
        for (var (calm, left) = (0, 200); calm < 6; left--)
        {
            Assert.True(left > 0, $"The street does not come to rest under {Top?.GetType().Name}");
            calm = Top is MainWindow && UITouchController.IsEnabled ? calm + 1 : 0;
            if (Top is IClosableWindow and not MainWindow) game.Pointers.Key("Escape");
            if (Top is { } top and not MainWindow && UITouchController.IsEnabled)
                Tap(Showcase.FindUi(top, "BtnCollect")?.CentreInRoot ?? Showcase.FindUi(top, "BtnNext")?.CentreInRoot ?? new(5, 1000));
            Wait(0.4);
        }
    }

    /// <summary>A restaurant that is still closed has no button: the open ones lie to its left.</summary>
    void Play(MainWindow street)
    {
        if (street.GetCurrentOpenView() is not RestaurantSelectView) TurnTo(NavigationButtonType.PVE);
        else if (Targets(street).FirstOrDefault(target => target.Name == "BtnPlay" && Reaches(target)) is { } play) Tap(play.CentreInRoot);
        else Drag(new(300, game.Stage.Height * 0.4f), new(1000, game.Stage.Height * 0.4f), 0.3);
    }

    /// <summary>By the obvious button or the back key, and now and then by whatever there is.</summary>
    void Leave(UIWindowView window, Random random)
    {
        var targets = Targets(window).Where(Reaches).ToList();
        var obvious = WaysOn.Select(name => targets.Find(target => target.Name == name)).FirstOrDefault(found => found != null);
        var whim = window is CommonTipsWindow ? 2 : random.Next(8);
        if (whim == 0 && window is not IClosableWindow) TapAny(window, random);
        else if (whim != 1 && obvious != null) Tap(obvious.CentreInRoot);
        else if (window is IClosableWindow && whim < 6) game.Pointers.Key("Escape");
        else TapAny(window, random);
    }

    void TapAny(UIWindowView window, Random random)
    {
        var targets = Targets(window).Where(Reaches).ToList();
        Tap(targets.Count > 0 ? targets[random.Next(targets.Count)].CentreInRoot : game.Stage.Size / 2);
    }
}
