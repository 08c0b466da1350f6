using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>What boosters do to the whole work table.</summary>
static class WorkTableBoosters
{
    const int All = -1;

    /// <summary>A player who goes on after a broken limit gets some time before the next dish burns.</summary>
    public static void RelieveLimit(LevelManager level) =>
        level.WorkTable.GetAll<CookerTimer>(evenInactive: true).ForEach(timer => timer.RelieveLimit());

    /// <summary>Carries burnt food away; without any the booster is not spent.</summary>
    public static void CleanWorkTableByUseShortcutProp(LevelManager level, int id, UIObject target, int count)
    {
        var places = level.ProductContainers.Where(place => place is { IsBurnt: true, Reservation.IsBusy: false });
        var burnt = RandomUtils.RandomizeList(places);
        if (burnt.Count == 0) return;
        foreach (var container in burnt.Take(count == All ? burnt.Count : count))
            container.CleanWorkTableByUseShortcutProp(target.CentreInRoot);
        UserEventDefine.CostShortcutProp.SendEventMessage(id, 1, BoosterUsedLocation.ShortcutTools, default);
    }
}
