namespace Torvik.Quenbar.Desktop.Tests;

/// <summary>The game as a player meets it: started, played with the mouse, closed. Its pictures show every screen on the way.</summary>
public class LoopTests
{
    const int Play = 1900, BigButton = 2130;

    /// <summary>What a hurried cook taps again and again: batter, irons, plates, juice, and the money on the counter.</summary>
    static readonly (int X, int Y)[] Rounds =
    [
        (112, 1992), (106, 1640), (262, 1640), (106, 1826), (262, 1826), (418, 1826), (764, 1660), (764, 1826), (192, 1135), (452, 1135),
        (712, 1135), (972, 1135),
    ];

    [WindowFact]
    public void A_player_goes_from_the_street_into_a_level_and_back_with_the_mouse()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.Save("loop-1-start");
        screen.Await("MainWindow");
        screen.Save("loop-2-street");
        screen.TapToOpen(540, Play, "PreparationWindow");
        screen.Await("PreparationWindow");
        screen.Save("loop-3-preparation");
        screen.TapToOpen(540, BigButton, "LoadingWindow");
        screen.Await("RestaurantPrepareCookingWindow");
        screen.Save("loop-4-opening");
        screen.UntilLogged("修改游戏为 Running 状态");
        var round = 0;
        screen.Until(() =>
        {
            screen.Tap(Rounds);
            if (++round == 6) screen.Save("loop-5-level");
            return screen.Logged("修改游戏为 Finish 状态") > 0;
        }, "the level to end", 300);
        screen.Await("LevelCompleteHintWindow");
        screen.Save("loop-6-banner");
        screen.Await("GameWinWithSinglePlayerWindow");
        screen.Save("loop-7-win", after: 7);
        screen.TapToOpen(740, BigButton, "LoadingWindow");
        screen.Await("MainWindow", times: 2);
        screen.Save("loop-8-next");
        Assert.False(screen.HasEnded);
        Assert.DoesNotContain("Unhandled", screen.Errors);
    }

    [WindowFact]
    public void A_level_waits_for_a_player_who_looked_away_while_it_opened()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.Await("MainWindow");
        screen.TapToOpen(540, Play, "PreparationWindow");
        screen.Await("PreparationWindow");
        screen.TapToOpen(540, BigButton, "LoadingWindow");
        screen.LookAway();
        screen.Await("RestaurantPauseWindow");
        screen.Save("away-paused");
        Assert.Equal(1, screen.Logged("修改游戏为 Paused 状态"));
    }
}
