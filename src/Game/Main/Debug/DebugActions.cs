/*
 * Holds the steps that the debug pages share: reading a number from a field, changing a
 * restaurant's upgrades and paying the rewards of the trophy road. Number writes its own complaint
 * into the field, while ChangeUpgrades only returns false and leaves the complaint to its caller.
 * The last two act directly on the current save.
 */
using System.Globalization;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Main;

/// <summary>What both debug pages do.</summary>
static class DebugActions
{
    public const string InvalidId = "无效Id";

    /// <summary>Null when the field holds no number; it then shows the complaint.</summary>
    public static int? Number(this TextInput field, string complaint = "错误")
    {
        // A sign and outer spaces are accepted, so " -5 " gives -5. An empty field, 1.5 or a
        // number too large for an int gives null.
        if (int.TryParse(field.Value, CultureInfo.InvariantCulture, out var number)) return number;
        field.Value = complaint;
        return null;
    }

    /// <summary>False when there is no such restaurant.</summary>
    public static bool ChangeUpgrades(int region, bool ofIngredients, int delta)
    {
        var tables = GameConfig.Current;
        if (!tables.Get<RestaurantConfig>().CheckIsValidRegionId(region)) return false;
        var ids = ofIngredients
            ? tables.Get<IngredientConfig>().GetCanUpgradeIngredientIdsByRegion(region, -1)
            : tables.Get<DeviceConfig>().GetCanUpgradeDeviceIdsByRegion(region, -1);
        var restaurant = GameSave.Current.Get<RestaurantProfile>().GetRestaurantEntryByRegionId(region);
        foreach (var id in ids) restaurant.GetOrCreateEntity(ofIngredients, id).DebugUpdateEntity(delta);
        return true;
    }

    /// <summary>Pays the road up to the player's trophies without any show.</summary>
    public static void SkipRoadShow()
    {
        var trophies = GameSave.Current.Get<PlayerGrowthProfile>();
        // Read before the mark moves up to Exp; read afterwards, it would equal Exp and no node
        // would be left to pay.
        var paid = trophies.PlayerGrowthWindowLastDisplayExp;
        trophies.SetIsNeedPlayTrophyFlyAnimation(false);
        trophies.SetPlayerGrowthWindowLastDisplayExp(trophies.Exp);
        foreach (var node in GameConfig.Current.Get<PlayerGrowthConfig>().Entries)
        {
            // With 100 paid and 250 now, a node at 100 is skipped, one at 250 is paid and one at
            // 251 must wait. Stage nodes are passed over.
            if (node.RequiresExp <= paid || node.RequiresExp > trophies.Exp || node.DisplayType == DisplayType.Stage) continue;
            if (node.UnlockItem > 0) EntryUnlockHelper.AddUnlockEntryId(node.UnlockItem);
            foreach (var reward in node.BundledRewards)
            {
                reward.OnRewarded(DebugPage1.Reason);
                if (!EntryUnlockHelper.IsEntryUnlock(reward.Id)) EntryUnlockHelper.AddUnlockEntryId(reward.Id);
            }
        }
    }
}
