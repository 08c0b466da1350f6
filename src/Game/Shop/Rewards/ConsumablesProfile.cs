using System.Text.Json.Serialization;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>How many of one item the player has.</summary>
public sealed class ConsumablesItem : DataEntry
{
    public int Count;
    public bool PlayedUnlockAnim;
    public int Price;

    /// <summary>The item's row; null when the table no longer has it.</summary>
    [JsonIgnore]
    public ConsumablesEntry? Entry => GameConfig.Current.Get<ConsumablesConfig>().QueryById(Id);

    [JsonIgnore]
    public ConsumableType ConsumableType => Entry?.Type ?? ConsumableType.None;

    [JsonIgnore]
    public PropEffectType EffectType => Entry?.Effect ?? PropEffectType.None;

    [JsonIgnore]
    public int Level => Entry?.Level ?? -1;
}

/// <summary>The player's gold, diamonds and everything else that is only counted.</summary>
public sealed class ConsumablesProfile : SavedProfile
{
    const int StartDiamonds = 100;

    /// <summary>In the order in which the player first got them; never removed.</summary>
    public List<ConsumablesItem> Entries = [new() { Id = SharedConsts.GemId, Count = StartDiamonds }];

    public ConsumablesItem? GetEntry(int id) => Entries.Find(item => item.Id == id);

    public ConsumablesItem GetOrCreateEntry(int id) => GetEntry(id) ?? AddConsumable(id, "Debug", 0);

    public int GetCount(int id) => GetEntry(id)?.Count ?? 0;

    public bool IsEnough(int id, int count) => GetCount(id) >= count;

    public List<ConsumablesItem> GetItemsByTypes(ConsumableType type) =>
        Entries.FindAll(item => item.Count > 0 && item.Entry?.Type == type);

    /// <param name="includeCount">Only what the player has at least one of.</param>
    public List<ConsumablesItem> GetItemsByEffectTypes(PropEffectType type, bool includeCount) =>
        Entries.FindAll(item => (!includeCount || item.Count > 0) && item.Entry?.Effect == type);

    public bool IsHaveBoosterShield() =>
        GameConfig.Current.Get<ConsumablesConfig>().QueryBoosterShield() is { } shield && GetCount(shield.Id) > 0;

    public ConsumablesItem AddConsumable(int id, string reason, int count)
    {
        var item = GetEntry(id);
        if (item == null) Entries.Add(item = new() { Id = id });
        item.PlayedUnlockAnim = GetItemsByEffectTypes(item.EffectType, false).Exists(other => other.PlayedUnlockAnim);
        item.Count = (int)Math.Clamp((long)item.Count + count, 0, int.MaxValue);
        Changed(id, count, reason);
        return item;
    }

    /// <summary>Spends and uses the item; false when there are too few.</summary>
    /// <param name="useLocation">For the caller's own record.</param>
    public bool UseConsumable(int id, string reason, int count, BoosterUsedLocation useLocation = BoosterUsedLocation.None)
    {
        if (GetEntry(id) is not { } item || item.Count < count) return false;
        item.Count -= count;
        GameConfig.Current.Get<ConsumablesConfig>().TakeEffect(id);
        Changed(id, -count, reason);
        return true;
    }

    void Changed(int id, int change, string reason)
    {
        SaveToCache();
        UserEventDefine.ConsumablesCountChanged.SendEventMessage(id, change, reason);
    }
}
