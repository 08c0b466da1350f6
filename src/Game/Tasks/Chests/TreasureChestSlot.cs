/*
 * Keeps the state of one chest slot and moves it from step to step. SetTreasureChest fills the
 * slot, StartUnlocking sets the end time, UpdateState or DoSpeedUp makes the chest claimable, and
 * DoGetRewards empties the slot again. Passing time changes nothing by itself: State stays
 * Unlocking until UpdateState is called. That only one chest unlocks at a time is checked by
 * TreasureChestProfile, not here.
 */
using System.Globalization;
using System.Text.Json.Serialization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

public enum ChestSlotState { Empty = 0, WaitingForUnlock = 1, Unlocking = 2, WaitingForClaim = 3, InQueue = 4 }

/// <summary>A place for one chest in the save.</summary>
public sealed class TreasureChestSlot
{
    const int NoChest = -1;
    const int HoursFrom = 90;   // minutes

    public int Index;
    public int TreasureChestId = NoChest;

    /// <summary>While it unlocks: when that ends, by the server's clock.</summary>
    public string EndTime = "";

    public ChestSlotState State;

    /// <summary>The player has not seen the chest fall yet.</summary>
    public bool IsNewDrop;

    [JsonIgnore]
    public TreasureChestEntry? ChestEntry => TreasureChestId == NoChest ? null : TreasureChestConfig.Current.QueryById(TreasureChestId);

    /// <summary>
    /// Needs a chest in the slot, since ChestEntry is null in an empty one. EndTime is passed by
    /// reference, so reading this property may also write the field.
    /// </summary>
    [JsonIgnore]
    public DateTime EndTimeDate => TimeKit.GetEndOfWait(ref EndTime, TimeSpan.FromMinutes(ChestEntry!.RequiresTime));

    /// <summary>The whole time as long as the unlocking has not begun.</summary>
    public double GetSecondsLeft() => State switch
    {
        ChestSlotState.Unlocking => Math.Max(0, TimeKit.GetTimeSpan(EndTimeDate, useLocalTime: false).TotalSeconds),
        ChestSlotState.WaitingForUnlock or ChestSlotState.InQueue => ChestEntry!.RequiresTime * 60,
        _ => 0,
    };

    /// <summary>
    /// Follows the time left, so the price of a running chest has to be asked for again as time
    /// passes.
    /// </summary>
    public int GetSpeedUpCost() => TreasureChestConfig.Current.GetSpeedUpCost(GetSecondsLeft());

    public void SetTreasureChest(TreasureChestEntry entry)
    {
        TreasureChestId = entry.Id;
        EndTime = "";
        State = ChestSlotState.WaitingForUnlock;
        IsNewDrop = true;
    }

    /// <summary>
    /// The event goes out last, so that listeners find the new state and end time already set.
    /// </summary>
    public void StartUnlocking()
    {
        State = ChestSlotState.Unlocking;
        EndAt(TimeKit.GetServerTimeUtc().AddMinutes(ChestEntry!.RequiresTime));
        UserEventDefine.StartUnlockChest.SendEventMessage(Index);
    }

    /// <summary>
    /// The invariant culture keeps the stored text independent of the device's language.
    /// </summary>
    public void EndAt(DateTime end) => EndTime = end.ToString(CultureInfo.InvariantCulture);

    public void UpdateState()
    {
        // The state is tested first because EndTimeDate would fail on an empty slot.
        if (State == ChestSlotState.Unlocking && TimeKit.CheckDateExceededUtcTime(EndTimeDate, useLocalTime: false))
            State = ChestSlotState.WaitingForClaim;
    }

    /// <summary>
    /// Takes no payment; the caller charges for it. Chests in other states, queued ones included,
    /// stay as they are.
    /// </summary>
    public void DoSpeedUp()
    {
        if (State is ChestSlotState.WaitingForUnlock or ChestSlotState.Unlocking) State = ChestSlotState.WaitingForClaim;
    }

    public List<RewardItem> GetRewards() => ChestEntry?.GetRewards() ?? [];

    /// <summary>Draws the rewards and empties the slot. The caller grants them.</summary>
    public List<RewardItem> DoGetRewards()
    {
        Log.Info($"Chest {TreasureChestId} is opened");
        // Must come before Reset, which clears the id that the rewards are looked up by.
        var rewards = GetRewards();
        Reset();
        return rewards;
    }

    public void Reset()
    {
        TreasureChestId = NoChest;
        EndTime = "";
        State = ChestSlotState.Empty;
    }

    /// <summary>
    /// From 90 minutes on the time is given in hours with one decimal: 89 stays in minutes, 90
    /// becomes "1.5" and 480 becomes "8.0".
    /// </summary>
    public string GetRequiresTimeString()
    {
        var minutes = ChestEntry!.RequiresTime;
        var hours = (minutes / 60f).ToString("F1", CultureInfo.InvariantCulture);
        return minutes >= HoursFrom
            ? StringUtils.GetLocalizedString("CHEST_HOURS", hours) ?? ""
            : StringUtils.GetLocalizedString("CHEST_MINUTES", minutes) ?? "";
    }
}
