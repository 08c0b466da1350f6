namespace Torvik.Quenbar.Tests;

/// <summary>Somebody who taps, drags and presses Escape wherever and whenever, as a small child would.</summary>
public class WildPlayerTests
{
    const double Minutes = 6;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Wild_play_breaks_nothing_and_ends_nowhere_for_good(int seed)
    {
        var random = new Random(seed);
        using var data = new DataFolder(null);
        for (var left = Minutes * 60; left > 0;)
        {
            using var rig = GameRig.InMainScene(data.Root, seed);
            left -= Play(rig, random, left);
            ApplicationEventsDispatcher.OnApplicationQuit();
            Assert.Empty(rig.Errors);
        }
    }

    /// <summary>Until the time is over or the player has left by the game's own question.</summary>
    /// <returns>Seconds that were played.</returns>
    static double Play(GameRig rig, Random random, double seconds)
    {
        var start = Clock.Real.Now;
        while (Clock.Real.Now - start < seconds)
        {
            Act(rig, random);
            rig.Run(random.Next(4) == 0 ? random.NextDouble() * 2 : random.NextDouble() * 0.1);
            if (random.Next(10) == 0) rig.Shot();   // what cannot be drawn is an error too
            Assert.Empty(rig.Errors);
            if (BackButtonResponder.IsLeaving) return Clock.Real.Now - start;
        }
        rig.Run(15);   // whatever was on its way has come
        Assert.Empty(rig.Errors);
        Assert.True(UITouchController.IsEnabled, "touches stay blocked");
        Assert.NotNull(UISystem.Current.GetTopWindow());
        return seconds;
    }

    static void Act(GameRig rig, Random random)
    {
        var stage = rig.Game.Stage;
        Vector2 Anywhere() => new(random.NextSingle() * stage.Width, random.NextSingle() * stage.Height);
        switch (random.Next(20))
        {
            case 0: rig.Game.Pointers.Key("Escape"); break;
            case 1: rig.Drag(Anywhere(), Anywhere(), random.NextDouble() * 0.5); break;
            case < 8: rig.TapAt(Anywhere(), random.NextDouble() * 0.2); break;
            default:
                var buttons = Buttons(stage).ToList();
                if (buttons.Count == 0) break;
                var place = buttons[random.Next(buttons.Count)].CentreInRoot;
                rig.TapAt(place, 0.02);
                if (random.Next(3) == 0) rig.TapAt(place, 0.02);   // and again before anything could happen
                break;
        }
    }

    static IEnumerable<Button> Buttons(UIComponent parent) =>
        parent.Children.Where(child => child is { Visible: true, Touchable: true }).OfType<UIComponent>().SelectMany(child => child is Button button ? Buttons(child).Prepend(button) : Buttons(child));
}
