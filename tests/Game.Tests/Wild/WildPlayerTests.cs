/*
 * Lets a seeded WildPlayer play a number of minutes in several careers, then reads the faults and
 * windows it has gathered. A separate test writes a finished career, starts the game on it and
 * switches the leaderboard's tab while the list is scrolled down.
 */
using Torvik.Quenbar.Gallery.Exhibits;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>Other seeds and more minutes make a hunt of it.</summary>
public class WildPlayerTests
{
    [Theory]
    [InlineData(Career.New, 1, 15, 12)]
    [InlineData(Career.Guided, 2, 15, 20)]
    [InlineData(Career.Member, 3, 15, 20)]
    [InlineData(Career.Leader, 4, 15, 20)]
    [InlineData(Career.League, 5, 15, 20)]
    public void Wild_play_breaks_nothing_and_ends_nowhere_for_good(Career career, int seed, int minutes, int leastWindows)
    {
        var player = new WildPlayer(seed, career);
        player.Play(minutes);
        Assert.True(player.Faults.Count == 0, string.Join("\n\n", player.Faults.Select(fault => $"{fault.Key}\n{fault.Value}")));
        // Without a least number of windows, a player stuck on one screen would pass for want of
        // faults.
        Assert.True(player.Windows.Count >= leastWindows, $"He has only met {string.Join(", ", player.Windows)}");
    }

    [Fact]
    public void The_leaderboard_changes_its_tab_while_it_is_scrolled_to_the_own_row()
    {
        using var server = new SteppedServer(new() { HasCooks = true });
        var data = new WatchedFolder();
        Career.Leader.Write(data, server, gold: 0, diamonds: 0);
        using var rig = GameRig.StartOn(data, server);
        rig.ArriveOnStreet();
        new Hands(rig.Game, () => { }).Rest();
        rig.Tap("BtnRank").Run(1);
        // Proves that the list has left its top; otherwise the tab change would test nothing.
        Assert.True(rig.Shown<VirtualList>("ListRank").Pane.Position.Y > 0);
        rig.Tap("ListPageButton/Tab1").Run(1);
        Assert.Empty(rig.Errors);
    }
}
