/*
 * Sends one Walker from the tutorial to the last trophy, then compares the final save, his diary
 * and his ledger with the game's tables. The walk itself checks as it goes; the assertions here
 * look for what was left out, such as an unserved dish, a guide that never came or a source of
 * income that never paid. They read the current save and tables, so they must run before the
 * walker is disposed. New content in the tables is picked up by itself, except for the guide order
 * and the income sources, which are listed by hand.
 */
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;
using Xunit.Abstractions;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>
/// The whole game in one go. The ledger is compared after every game, errand and night, and any logged error ends the walk.
/// The output is the walker's diary, with where his gold and diamonds came from: the figures to balance the tables by.
/// </summary>
public sealed class WholeRoadTests(ITestOutputHelper output)
{
    const int SilverLeague = 5500, RoadsEnd = 8000, DaysOfASeason = 28;

    /// <summary>The first angry guest and the first bomb order come when they like.</summary>
    static readonly int[] GuidesOfChance = [321, 471];

    /// <summary>
    /// The numbers are guide ids modulo 1000, in the order in which the guides begin on this walk.
    /// </summary>
    static readonly int[] GuidesInOrder =
    [
        11, 341, 32, 111, 21, 351, 41, 61, 71, 81, 91, 121, 101,
        151, 271, 171, 501, 191, 291, 181, 231, 361, 401, 402, 281, 301, 311, 411, 421, 241, 431, 371, 372, 374, 376, 381, 12, 441, 451,
        461, 481, 131, 141, 161, 491,
    ];

    /// <summary>
    /// These are the names under which the ledger must have booked something. The check goes one
    /// way: a source in the ledger that is missing here goes unnoticed.
    /// </summary>
    static readonly string[] Sources =
    [
        "levels", "lost levels", "bonus levels", "duels", "road", "star boxes", "upgrades", "welcome pack", "shop", "shop prices",
        "drawn cards", "wheel", "tasks", "chests", "piggy bank", "check-in", "team week", "team tasks",
    ];

    /// <summary>
    /// Looked up at each use, because the walker restarts the game on the way.
    /// </summary>
    static GameConfig Tables => GameConfig.Current;

    [Fact]
    public void A_new_player_taps_his_way_to_the_end_of_the_road_and_everything_adds_up()
    {
        using var walker = new Walker(secondsPerTap: 0.8f, gamesADay: 9);
        try
        {
            walker.PassTutorial();
            walker.PassAllLevels();
            walker.DuelUpTo(SilverLeague);
            walker.StayAway(DaysOfASeason);
            walker.DuelUpTo(RoadsEnd);
            // The last night closes and restarts the game, so the assertions below see a save that
            // was loaded again and not just the state in memory.
            walker.StayAway(days: 1);
        }
        finally { Print(walker); }

        AssertRoadIsDone();
        AssertEveryGuideCameOnce(walker.Diary.Guides);
        Assert.Empty(Tables.Get<DishConfig>().Entries.Select(dish => dish.Id).Except(walker.Diary.ServedDishes));
        Assert.Empty(Sources.Except(walker.Ledger.Sources));
        // The diary holds the text that each game returns, so this count depends on the words
        // "bonus stars" in it.
        Assert.Equal(Tables.Get<SpecialRulesLevelConfig>().Entries.Count, walker.Diary.Lines.Count(line => line.Contains("bonus stars")));
    }

    static void AssertRoadIsDone()
    {
        var save = GameSave.Current;
        // A score of 0 fails too, so the level that is lost on purpose must have been won later.
        Assert.All(Tables.Get<LevelConfig>().Entries, level => Assert.InRange(save.Get<RestaurantProfile>().GetLevelScore(level.Id), 1, 3));
        Assert.Equal(RoadsEnd, save.Get<PlayerGrowthProfile>().PlayerGrowthWindowLastDisplayExp);
        Assert.Equal(Tables.Get<PlayerStageConfig>().Entries[^1], save.Get<PlayerStageProfile>().QueryPlayerCurrentStageEntry());
        // Each node gives its bundled rewards and one unlock item, and the ids of both must count
        // as unlocked.
        var prizes = Tables.Get<PlayerGrowthConfig>().Entries
            .SelectMany(node => node.BundledRewards.Select(reward => reward.Id).Append(node.UnlockItem));
        Assert.DoesNotContain(prizes, id => !EntryUnlockHelper.IsEntryUnlock(id));
        Assert.Equal(Tables.Get<AvatarConfig>().Entries.Count, save.Get<AvatarProfile>().OwnedAvatars.Count);
    }

    static void AssertEveryGuideCameOnce(List<int> begun)
    {
        // Steps triggered by the end of another guide belong to a chain and are not expected as
        // beginnings. Both sides are sorted, so a missing guide and a repeated one fail alike.
        var guides = Tables.Get<GuideConfig>().Entries.Where(step => step.TriggerType != TriggerGuideType.FinishLastGuide);
        Assert.Equal(guides.Select(step => step.Id).Order(), begun.Order());
        // Except also drops repeats, which would hide a guide that came twice; the comparison
        // above catches that.
        Assert.Equal(GuidesInOrder, begun.Select(id => id % 1000).Except(GuidesOfChance));
    }

    /// <summary>
    /// Called from a finally block, so a walk that fails still leaves its diary and figures.
    /// </summary>
    void Print(Walker walker)
    {
        walker.Diary.Lines.ForEach(output.WriteLine);
        output.WriteLine($"Gold: {walker.Ledger.Summary(Ledger.Gold)}; held {walker.Ledger.MostGold} at most");
        output.WriteLine($"Diamonds: {walker.Ledger.Summary(Ledger.Gems)}");
    }
}
