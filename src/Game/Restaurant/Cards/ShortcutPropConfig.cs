/*
 * Describes the boosters of the restaurant game and looks them up. An entry turns its table fields
 * into what the interface shows, and asks the save and the unlock helper for the player's own
 * state on each call, so nothing about the player is kept here. The collection then filters those
 * entries by flag or finds one by its effect.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A booster: used by a tap during a level.</summary>
public sealed class ShortcutPropEntry : ItemEntry
{
    /// <summary>-1 switches the booster off.</summary>
    public int Flag;

    public int UsageType;

    public int Quality;

    public int Price;

    /// <summary>Diamonds for three.</summary>
    public int SmallGroupPrice;

    /// <summary>Diamonds for ten.</summary>
    public int BigGroupPrice;

    public int AssetId;

    public ShortcutPropEffectType EffectType;

    public List<float> Params = [];

    public string FramePath => $"ui://CommonUIPackage/PropFrame{Quality}";

    public override string Describe => DescribeWith(Params);

    public override int GetOwnCount() => GameSave.Current.Get<PersistenceProfile>().GetPropCount(Id);

    public override string GetTypeText() => TypeTextId;

    public bool IsUnlock() => EntryUnlockHelper.IsEntryUnlock(Id);

    /// <summary>
    /// Announces the reward as an event and changes no count itself; the reason and the parameter
    /// are not passed on.
    /// </summary>
    public override void OnRewarded(int amount, string reason, object? param) =>
        UserEventDefine.GetShortcutProp.SendEventMessage(Id, amount, BoosterUsedLocation.None, default);
}

public sealed class ShortcutPropConfig : DataCollection<ShortcutPropEntry>
{
    /// <summary>
    /// Only -1 drops an entry; 0 and other values stay in the list.
    /// </summary>
    public List<ShortcutPropEntry> QueryValidEntries() => Entries.FindAll(prop => prop.Flag != -1);

    /// <summary>Finds boosters that are switched off too.</summary>
    public ShortcutPropEntry? QueryEntryByEffectType(ShortcutPropEffectType effectType) =>
        Entries.Find(prop => prop.EffectType == effectType);
}
