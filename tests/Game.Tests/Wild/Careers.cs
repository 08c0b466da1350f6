using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>How far a player has come.</summary>
public enum Career
{
    /// <summary>The first start, with the tutorial.</summary>
    New,

    /// <summary>Behind level 9: the guides of chests, leaderboards, teams and duels are still to come.</summary>
    Guided,

    /// <summary>In the second restaurant, in a team of cooks.</summary>
    Member,

    /// <summary>In the third, with a team of his own.</summary>
    Leader,

    /// <summary>All levels are passed, and he is in no team.</summary>
    League,

    /// <summary>In the second restaurant, in no team.</summary>
    Single,
}

static class Careers
{
    const int TutorialTrophies = 25;
    const int FirstGuide = 32000000;

    static readonly int[] GuidesBeforeLevelNine =
        [11, 341, 32, 21, 351, 41, 61, 71, 81, 91, 121, 101, 151, 271, 171, 191, 291, 181, 231, 361, 401, 402, 281, 301, 311];

    public static bool IsGuided(this Career career) => career is Career.New or Career.Guided;

    /// <summary>Leaves the player's save in the folder, and his account on the server.</summary>
    /// <param name="change">Has the last word on it.</param>
    public static void Write(
        this Career career, DataFolder data, SteppedServer server, int gold, int diamonds, Action<GameRig>? change = null)
    {
        if (career == Career.New) return;
        using var rig = GameRig.StartOn(data, server);
        rig.Await(BootStrap.Boot());
        var passed = career switch { Career.Guided => 9, Career.Leader => 43, Career.League => int.MaxValue, _ => 28 };
        var levels = GameConfig.Current.Get<LevelConfig>().Entries.OrderBy(level => level.Id).Take(passed).ToList();
        var save = GameSave.Current;
        foreach (var level in levels) save.Get<RestaurantProfile>().UpdatePassedLevel(level.Id, 3, 50, 4);
        rig.ReadyForTeams(TutorialTrophies + levels.Sum(level => level.ExpRewards), server.Rules.Options.HasCooks);
        save.Get<ConsumablesProfile>().GetOrCreateEntry(SharedConsts.CoinId).Count = gold;
        save.Get<ConsumablesProfile>().GetOrCreateEntry(SharedConsts.GemId).Count = diamonds;
        if (career == Career.Guided) save.Get<GuideProfile>().CompletedGuides.AddRange(GuidesBeforeLevelNine.Select(id => FirstGuide + id));
        if (career == Career.Member) rig.Joining(TeamSetUp.GoldenSpoons);
        if (career == Career.Leader) rig.Founding(type: Protocol.TeamTypes.Close);
        foreach (var slot in TreasureChestProfile.Current.TreasureChestSlots.Take(2)) TreasureChestProfile.Current.DropTreasureChest(slot);
        change?.Invoke(rig);
        rig.Run(1);
        ApplicationEventsDispatcher.OnApplicationQuit();
    }
}
