using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests;

/// <summary>Somebody who taps, drags and presses Escape wherever and whenever, as a small child would.</summary>
public class WildPlayerTests
{
    const double Minutes = 10;
    const double LongestBlock = 20;   // seconds; no show and no loading takes that long

    /// <summary>What the kitchen cooks with, and the money on its counter.</summary>
    static readonly Vector2[] Kitchen =
        [
            new(112, 1992), new(106, 1640), new(262, 1640), new(106, 1826), new(262, 1826), new(764, 1660), new(764, 1826),
            new(192, 1135), new(452, 1135), new(712, 1135)
        ];

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(3, 0)]
    [InlineData(4, 13)]
    [InlineData(5, 13)]
    public void Wild_play_breaks_nothing_and_ends_nowhere_for_good(int seed, int passedLevels)
    {
        var random = new Random(seed);
        var levels = new HashSet<LevelManager>();
        using var player = new PlayerFolder();
        for (var left = Minutes * 60; left > 0;)
        {
            using var rig = GameRig.InMainScene(player.Path, seed);
            for (var level = 1; level <= passedLevels; level++)
                GameSave.Current.Get<RestaurantProfile>().UpdatePassedLevel(21001000 + level, 3, 50, 4);
            left -= Play(rig, random, left, levels);
            ApplicationEventsDispatcher.OnApplicationQuit();
            Assert.Empty(rig.Errors);
        }
        Assert.NotEmpty(levels);
    }

    /// <summary>Until the time is over or the player has left by the game's own question.</summary>
    /// <param name="levels">Gets those that were played.</param>
    /// <returns>Seconds that were played.</returns>
    static double Play(GameRig rig, Random random, double seconds, HashSet<LevelManager> levels)
    {
        var (start, blocked) = (Clock.Real.Now, 0.0);
        while (Clock.Real.Now - start < seconds)
        {
            Act(rig, random);
            var pause = random.Next(4) == 0 ? random.NextDouble() * 2 : random.NextDouble() * 0.1;
            rig.Run(pause);
            if (random.Next(10) == 0) rig.Glance();   // what cannot be drawn is an error too
            Assert.Empty(rig.Errors);
            if (BackButtonResponder.IsLeaving) return Clock.Real.Now - start;
            if (LevelManager.Instance is { IsRunning: true } level) levels.Add(level);
            blocked = UITouchController.IsEnabled ? 0 : blocked + pause;
            Assert.True(blocked < LongestBlock, $"Touches are dead under {UISystem.Current.GetTopWindow()?.GetType().Name}");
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
        switch (random.Next(200))
        {
            case < 8: rig.Game.Pointers.Key("Escape"); break;
            case < 18: rig.Drag(Anywhere(), Anywhere(), random.NextDouble() * 0.5); break;
            case < 60: rig.TapAt(Anywhere(), random.NextDouble() * 0.2); break;
            case < 130: rig.TapAt(Kitchen[random.Next(Kitchen.Length)], 0.03); break;
            case < 132: rig.Game.View.Resize(random.Next(300, 1400), random.Next(600, 2400)); break;
            case < 133 when LevelManager.Instance is { IsRunning: true }: LevelTrial.Play(rig.Game, new(0.7f)); break;
            case < 136:   // another window comes in front
                ApplicationEventsDispatcher.OnApplicationPause(true);
                rig.Run(0.3);
                ApplicationEventsDispatcher.OnApplicationPause(false);
                break;
            case < 142 when GameRig.FindUi(stage, "BtnPlay") is { } play: rig.TapAt(play.CentreInRoot); break;   // the biggest one lures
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
        parent.Children.Where(child => child is { Visible: true, Touchable: true })
            .OfType<UIComponent>()
            .SelectMany(child => child is Button button ? Buttons(child).Prepend(button) : Buttons(child));
}
