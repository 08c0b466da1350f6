/*
 * Finds rows of the consumables table and turns the use of an item into a message for the level.
 * ConsumablesProfile.UseConsumable calls TakeEffect once it has lowered the count, but before it
 * saves and announces the change.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop.Rewards;

public sealed class ConsumablesConfig : DataCollection<ConsumablesEntry>
{
    /// <summary>-1 for an unknown id.</summary>
    public int GetEffectParam(int id) => QueryById(id)?.EffectParam ?? -1;

    /// <summary>Diamonds for one; 0 for an unknown id.</summary>
    public int GetPropPrice(int id) => QueryById(id)?.Price ?? 0;

    /// <summary>
    /// The first match in table order wins; null when no row has both values.
    /// </summary>
    public ConsumablesEntry? GetFirstEntryByEffectAndEffectParam(PropEffectType propEffect, int effectParam) =>
        Entries.Find(entry => entry.Effect == propEffect && entry.EffectParam == effectParam);

    public ConsumablesEntry? QueryEntryByType(ConsumableType type) => Entries.Find(entry => entry.Type == type);

    public ConsumablesEntry? QueryBoosterShield() => QueryEntryByType(ConsumableType.BoosterShield);

    /// <summary>Tells the running level what one used item does to it.</summary>
    public void TakeEffect(int id)
    {
        if (QueryById(id) is not { } entry) return;
        // Effects without a case send nothing: for them, using an item only lowers its count.
        switch (entry.Effect)
        {
            case PropEffectType.AddTime:
                UserEventDefine.AddGameTimeByUseShortcutProp.SendEventMessage(entry.EffectParam);
                break;
            case PropEffectType.AddCustomer:
                UserEventDefine.AddCustomerByUseShortcutProp.SendEventMessage(entry.EffectParam);
                break;
            // Sends the item's id, where the two cases above send the effect's number.
            case PropEffectType.OneMoreTime:
                UserEventDefine.OneMoreTimeByUseShortcutProp.SendEventMessage(id);
                break;
        }
    }
}
