using System.Globalization;
using System.Text.RegularExpressions;

namespace Torvik.Quenbar.Desktop.Tests;

/// <summary>The game as a player meets it: started, played with the mouse, closed. Its pictures show every screen on the way.</summary>
public class LoopTests
{
    const int Play = 1900, BigButton = 2130;
    const string KeepCooking = "GameFailReasonWindow";

    /// <summary>What a hurried cook taps again and again: batter, irons, plates, juice, and the money on the counter.</summary>
    static readonly (int X, int Y)[] Rounds =
    [
        (112, 1992), (106, 1640), (262, 1640), (106, 1826), (262, 1826), (418, 1826), (764, 1660), (764, 1826), (192, 1135), (452, 1135),
        (712, 1135), (972, 1135),
    ];

    /// <summary>The buttons that lead on from each window.</summary>
    static readonly Dictionary<string, (int X, int Y)[]> Obvious = new()
    {
        ["NoviceLevelWindow"] = [(540, 2040)],
        ["QuickChoseCharacterWindow"] = [(540, 1915)],
        ["QuickModifyNameWindow"] = [(540, 1400), (540, 2040)],   // the path below is not shown anew
        ["MainWindow"] = [],
        ["PreparationWindow"] = [(640, BigButton)],
        ["GameWinWithDoublePlayerWindow"] = [(540, BigButton)],
        ["GameFailWithDoublePlayerWindow"] = [(540, BigButton)],
        ["GameWinWithSinglePlayerWindow"] = [(740, BigButton)],
        [KeepCooking] = [(976, 654)],   // no, rather a new try
        ["GameFailWithSinglePlayerWindow"] = [(740, BigButton)],
    };

    [WindowFact]
    public void A_new_player_follows_the_hand_to_the_street_and_through_the_first_level_with_the_mouse()
    {
        using var screen = new VirtualScreen();
        screen.PlayAsNewPlayer();
        var pictured = new HashSet<string>();
        screen.Until(() =>
        {
            var log = screen.Log();
            var step = Regex.Matches(log, @"\[GuideWindow\] (?:开始执行引导|OnGuideComplete|(\d+) waits(?: at (\d+),(\d+))?)").LastOrDefault();
            var window = Regex.Matches(log, @"\[UIWindowView\] (?!Guide)(\w+) Show").LastOrDefault()?.Groups[1].Value ?? "";
            var name = step?.Groups[1].Value is { Length: > 0 } id ? id : window;
            if (pictured.Add(name)) screen.Save($"loop-{pictured.Count:00}-{name}", after: 0.3);
            if (name != window) screen.Tap(step!.Groups[2].Success ? (Number(step, 2), Number(step, 3)) : (540, 1000));
            else if (step?.Value.EndsWith("开始执行引导", StringComparison.Ordinal) == true) return false;
            else screen.Tap(Obvious.GetValueOrDefault(window, Rounds));
            if (window == KeepCooking) Thread.Sleep(700);   // its X hears nothing until half a second has passed without a tap
            return name == "32000171";   // the trophy road is explained after the first real level
        }, "the way through the tutorial", 600);
        screen.Await("PlayerGrowthWindow");
        Assert.False(screen.HasEnded);
        Assert.DoesNotContain("Unhandled", screen.Errors);
    }

    static int Number(Match match, int group) => int.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture);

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
