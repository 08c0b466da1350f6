using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>The player's chests. Wins fill the slots, and one chest unlocks at a time.</summary>
public sealed class TreasureChestProfile : SavedProfile, IEventReceiver
{
    public const string RewardReason = nameof(TreasureChestRewardWindow);

    const int SlotCount = 4;
    const int DebugSpeedUpMinutes = 30;

    public List<TreasureChestSlot> TreasureChestSlots =
        [.. Enumerable.Range(0, SlotCount).Select(index => new TreasureChestSlot { Index = index })];

    EventGroup? _eventGroup;

    public static TreasureChestProfile Current => GameSave.Current.Get<TreasureChestProfile>();

    public static TreasureChestConfig Config => TreasureChestConfig.Current;

    public bool IsChestUnlocking => FirstSlot(ChestSlotState.Unlocking) != null;

    /// <summary>The chest that a win brings; null when it brings none or no slot is free.</summary>
    public TreasureChestEntry? TryDropTreasureChest()
    {
        if (FirstSlot(ChestSlotState.Empty) is not { } slot) return null;
        return Game.Current.Random.Next(100) <= Config.DropRate ? DropTreasureChest(slot) : null;
    }

    public TreasureChestEntry? DropTreasureChest(TreasureChestSlot slot)
    {
        if (Config.DropTreasureChest() is not { } chest) return null;
        slot.SetTreasureChest(chest);
        return chest;
    }

    /// <summary>False while another chest unlocks.</summary>
    public bool TryUnlockChest(TreasureChestSlot slot)
    {
        if (IsChestUnlocking) return false;
        slot.StartUnlocking();
        return true;
    }

    public void DoSpeedUp(TreasureChestSlot slot) => slot.DoSpeedUp();

    /// <summary>Empties the slot; the caller grants the rewards. Null when there is no such slot or it is not ready.</summary>
    public List<RewardItem>? OpenChestOnSlot(int index, bool force)
    {
        if (TreasureChestSlots.Find(slot => slot.Index == index) is not { } opened) return null;
        if (!force && opened.State != ChestSlotState.WaitingForClaim) return null;
        var rewards = opened.DoGetRewards();
        CheckInQueueChestSlot();
        return rewards;
    }

    public void CheckInQueueChestSlot() => FirstSlot(ChestSlotState.InQueue)?.StartUnlocking();

    /// <summary>Drops nothing: only wins bring chests.</summary>
    public void DebugDrop()
    {
    }

    public void DebugSpeedUp()
    {
        if (FirstSlot(ChestSlotState.Unlocking) is { } slot) slot.EndAt(slot.EndTimeDate.AddMinutes(-DebugSpeedUpMinutes));
    }

    TreasureChestSlot? FirstSlot(ChestSlotState state) => TreasureChestSlots.Find(slot => slot.State == state);

    public void RegisterEvents() => (_eventGroup ??= new()).AddListener<UserEventDefine.OpenChestOnSlot>(OnHandleEventMessage);

    public void RemoveEvents() => _eventGroup?.RemoveAllListener();

    public void OnHandleEventMessage(IEventMessage message)
    {
        if (message is UserEventDefine.OpenChestOnSlot open)
            RewardHelperNew.OnRewardNotDisplay(OpenChestOnSlot(open.Index, open.Force), RewardReason);
    }
}
