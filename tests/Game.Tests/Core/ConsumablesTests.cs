/*
 * Checks how the consumables profile stores, spends and receives items, in a CoreRig game that has
 * a small table and an English text file. The rig is created before the constructor body runs, so
 * a game exists when the core services start and the listener for count changes is added. The
 * tests act on the saved profile or hand out rewards, then compare counts, recorded changes and
 * other profiles. Disposing the rig ends the game and fails the test if unexpected mistakes are
 * left.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Tests.Core;

public sealed class ConsumablesTests : IDisposable
{
    const int Gold = 11010011;
    const int ExtraTime = 11020031;

    readonly CoreRig _rig = new(("Tables/Consumables", """
        [{ "Id": 11010011, "Type": "Currency", "Effect": "Gold", "EffectParam": 20 },
         { "Id": 11020031, "Type": "OneMoreChance", "Effect": "AddTime", "EffectParam": 15, "Price": 12, "DescriptionId": "DESC" },
         { "Id": 11030011, "Type": "LuckyBox", "Effect": "LuckyBox" },
         { "Id": 11050011, "Type": "LuckySpin", "Effect": "SuperLuckySpin" },
         { "Id": 11060101, "Type": "Trophy", "Effect": "Trophy" }]
        """),
        ("Texts/en", """
            { "DESC": "Adds {0} seconds", "BOOSTER_UPGRADE_UNIT": "s",
              "TIME_TIPS_D": "{0}d", "TIME_TIPS_HOUR": "{0}h", "TIME_TIPS_MINUTE": "{0}m" }
            """));

    readonly List<string> _changes = [];
    readonly EventGroup _events;

    public ConsumablesTests()
    {
        CoreServices.Start();
        _events = new();
        _events.Listen<UserEventDefine.ConsumablesCountChanged>(change =>
            _changes.Add($"{change.Id} {change.ChangeCount} {change.Reason}"));
    }

    /// <summary>
    /// Looked up on each use, because a profile kept in a field would still belong to the ended
    /// game after a restart.
    /// </summary>
    static ConsumablesProfile Pantry => GameSave.Current.Get<ConsumablesProfile>();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Gold_that_was_earned_is_there_after_a_restart()
    {
        Pantry.AddConsumable(Gold, "GameWinWindow", 250);
        // Restart ends the game as a crash would, so the save has to be triggered before it.
        ApplicationEventDefine.ApplicationQuit.SendEventMessage();
        _rig.Restart();
        CoreServices.Start();
        Assert.Equal(250, Pantry.GetCount(Gold));
        Assert.Single(Pantry.GetItemsByTypes(ConsumableType.Currency));
    }

    [Fact]
    public void Only_what_is_there_can_be_spent()
    {
        Assert.False(Pantry.UseConsumable(Gold, "Shop", 1));
        Assert.Equal(0, Pantry.GetOrCreateEntry(Gold).Count);
        Pantry.AddConsumable(Gold, "Daily", 30);
        Assert.False(Pantry.UseConsumable(Gold, "Shop", 31));
        Assert.True(Pantry.UseConsumable(Gold, "Shop", 30));
        Assert.False(Pantry.IsEnough(Gold, 1));
        // Needing none is enough even for an item that was never added.
        Assert.True(Pantry.IsEnough(ExtraTime, 0));
        // The refused spends, 1 out of 0 and 31 out of 30, leave no change behind. The entry
        // itself is announced with a change of 0 before the first real gain.
        Assert.Equal([$"{Gold} 0 Debug", $"{Gold} 30 Daily", $"{Gold} -30 Shop"], _changes);
    }

    [Fact]
    public void Using_several_at_once_takes_effect_once()
    {
        var seconds = new List<float>();
        _events.Listen<UserEventDefine.AddGameTimeByUseShortcutProp>(added => seconds.Add(added.Time));
        Pantry.AddConsumable(ExtraTime, "Shop", 3);
        Pantry.UseConsumable(ExtraTime, "GameFailReasonWindow", 3);
        // Three uses of a 15 second item give one message with 15, neither three messages nor one
        // with 45.
        Assert.Equal([15f], seconds);
    }

    [Fact]
    public void A_reward_goes_where_its_kind_belongs()
    {
        // Read before the rewards, so that the check below is on the gain of 5 and not on a
        // starting value.
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>().Exp;
        // The last id has no row in the table; its reward must pass without an exception and leave
        // no entry.
        foreach (var id in new[] { Gold, 11030011, 11050011, 11060101, 99999999 }) new RewardItem(id, 5).OnRewarded("Test");
        Assert.Equal([SharedConsts.GemId, Gold], Pantry.Entries.Select(item => item.Id));
        Assert.Equal(
            (0, 5),
            (GameSave.Current.Get<LuckySpinProfile>().GeneralLeftPlayCnt, GameSave.Current.Get<LuckySpinProfile>().SuperLeftPlayCnt));
        Assert.Equal(trophies + 5, GameSave.Current.Get<PlayerGrowthProfile>().Exp);
        // Counts what the player owns, which is 5, and not the amount of 1 that this reward
        // carries.
        Assert.Equal(5, new RewardItem(Gold, 1).GetOwnCount());
    }

    [Fact]
    public void Numbers_are_written_as_the_player_reads_them()
    {
        var time = GameConfig.Current.QueryById<ConsumablesEntry>(ExtraTime)!;
        Assert.Equal(("Adds 15 seconds", "15s"), (time.Describe, time.GetEffectParamShow()));
        Assert.Equal("20%", GameConfig.Current.QueryById<ConsumablesEntry>(Gold)!.GetEffectParamShow());
        // The input is in minutes and parts that are zero are dropped: 1441 is one day and one
        // minute, so no hours appear, and 0 gives an empty text.
        Assert.Equal(["1h30m", "1d", "1h1m", "1d1m", ""], new[] { 90, 1440, 61, 1441, 0 }.Select(ConsumablesEntry.DurationText));
    }
}
