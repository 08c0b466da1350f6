using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>A player without patience: taps, swipes, Escape and other window sizes at any moment.</summary>
public class WildTapsTests
{
    const int LongestBlock = 60;   // turns of at least 0.2 s; no show and no loading takes that long

    /// <summary>Where the screens have their buttons, and the kitchen what it cooks with.</summary>
    static readonly Vector2[] Places =
    [
        new(540, 1900), new(540, 2130), new(740, 2130), new(250, 2130), new(90, 80), new(1000, 90), new(540, 2250), new(540, 1400), new(400, 1400), new(700, 1400),
        new(112, 1992), new(106, 1640), new(262, 1640), new(106, 1826), new(262, 1826), new(764, 1660), new(764, 1826), new(192, 1135), new(452, 1135), new(712, 1135),
    ];

    [Theory, InlineData(1), InlineData(2)]
    public void Nothing_breaks_and_no_screen_dies(int seed)
    {
        using var rig = GameRig.InMainScene(seed: seed);
        var random = new Random(seed);
        var blocked = 0;
        for (var i = 0; i < 1000; i++)
        {
            Act(rig, random);
            rig.Run(random.Next(5) == 0 ? 2 : 0.2);
            blocked = UITouchController.IsEnabled ? 0 : blocked + 1;
            Assert.True(blocked < LongestBlock, $"Touches are dead under {UISystem.Current.GetTopWindow()?.GetType().Name}");
            Assert.Empty(rig.Errors);
        }
    }

    static void Act(GameRig rig, Random random)
    {
        Vector2 Anywhere() => new(random.Next(1080), random.Next(2340));
        switch (random.Next(100))
        {
            case < 72: rig.TapAt(Places[random.Next(Places.Length)], 0.03); break;
            case < 86: rig.TapAt(Anywhere(), 0.03); break;
            case < 91: rig.Game.Pointers.Key("Escape"); break;
            case < 96: rig.Drag(Anywhere(), Anywhere(), random.NextDouble() * 0.4); break;
            case < 98: rig.Game.View.Resize(random.Next(300, 1400), random.Next(600, 2400)); break;
            default: if (LevelManager.Instance is { IsRunning: true }) LevelTrial.Play(rig.Game, new(0.7f)); break;
        }
    }
}
