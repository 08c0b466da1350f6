/*
 * Hands out rewards through RewardHelperNew and reads back what the save holds, both the amounts
 * and the lists that wait to be shown. The rig's small tables define a few consumables, one card
 * and two bundles, one inside the other. The services start in the constructor and must start
 * again after a restart of the rig, before the profiles are read.
 */
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Core;

public sealed class RewardTests : IDisposable
{
    const int Gold = 11010011;
    const int Diamonds = 11010021;
    const int RandomCard = 11040071;
    const int Duck = 41001004;
    const int GiftBox = 46000001;

    readonly CoreRig _rig = new(("Tables/Consumables", """
        [{ "Id": 11010011, "Type": "Currency", "Effect": "Gold" }, { "Id": 11010021, "Type": "Currency", "Effect": "Diamond" },
         { "Id": 11040071, "Type": "RandomCard", "Effect": "RandomCard", "EffectParam": 1 }]
        """),
        ("Tables/Card", """[{ "Id": 41001004 }]"""),
        ("Tables/RewardBundle", """
        [{ "Id": 46000001, "BundledRewards": [{ "Id": 41001004, "Amount": 1 }, { "Id": 46000002, "Amount": 1 }] },
         { "Id": 46000002, "BundledRewards": [{ "Id": 11010021, "Amount": 5 }, { "Id": 41001004, "Amount": 1 }] }]
        """));

    public RewardTests() => CoreServices.Start();

    static RewardReserveProfile Reserve => GameSave.Current.Get<RewardReserveProfile>();

    static int Count(int id) => GameSave.Current.Get<ConsumablesProfile>().GetCount(id);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void What_was_given_is_on_the_disk_before_anything_of_it_is_shown()
    {
        // Counted first, since the test compares diamonds as a gain and not as a total.
        var diamonds = Count(Diamonds);
        RewardHelperNew.OnRewardNotDisplay([new(Gold, 100), new(GiftBox, 1), new(RandomCard, 3)], "Test");
        _rig.Restart();
        CoreServices.Start();
        // The gift box holds one duck and a second bundle with 5 diamonds and another duck, so it
        // adds 5 diamonds and 2 ducks.
        Assert.Equal((100, diamonds + 5, 2), (Count(Gold), Count(Diamonds), GameSave.Current.Get<PersistenceProfile>().GetCardCount(Duck)));
        Assert.Equal([Duck], Reserve.WaitingToDisplayUnlockedEntries);
        Assert.Contains(Duck, Reserve.UnlockEntries);
        // An amount of 3 is kept as three entries, and a removal takes out one of them.
        Assert.Equal([RandomCard, RandomCard, RandomCard], Reserve.WaitingToReceiveRewards);
        Reserve.RemoveWaitingToReceiveRewards(RandomCard);
        Assert.Equal(2, Reserve.WaitingToReceiveRewards.Count);
    }

    [Fact]
    public void What_was_unlocked_before_is_not_shown_again()
    {
        Reserve.AddUnlockId(Duck);
        RewardHelperNew.OnRewardNotDisplay([new(Duck, 1), new(Gold, 1)], "Test");
        Assert.Empty(Reserve.WaitingToDisplayUnlockedEntries);
    }
}
