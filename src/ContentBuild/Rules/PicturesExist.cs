using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>
/// Whatever a player can own, upgrade, visit, serve or aim for has its picture at the address where the screens look for it.
/// </summary>
sealed class PicturesExist : IAddressRule
{
    const string Restaurants = "Assets/Game/Restaurants/";

    public void Check(Sources sources, Addresses addresses, Report report)
    {
        var tables = AuthoredTables.Of(sources);
        foreach (var row in tables.Config.DataCollection.SelectMany(table => table.Rows()))
            foreach (var picture in PicturesOf(row).Where(picture => !addresses.Has(picture)))
            {
                var (file, line) = tables.PlaceOf(row);
                report.Error(file, line, $"{row.Id}: there is no picture {picture}");
            }
    }

    static IEnumerable<string> PicturesOf(DataEntry row) => row switch
    {
        CardEntry { Flag: -1 } or ShortcutPropEntry { Flag: -1 } => [],
        CardEntry card => [card.IconUrl, card.UnknownBackIconUrl],
        ShortcutPropEntry booster =>
            [booster.IconUrl, booster.FramePath, $"{Restaurants}Common/Textures/PropIcon/icon_{booster.Id}_light.png"],
        ItemEntry item => [item.IconUrl],
        RestaurantDataEntry restaurant =>
            [restaurant.IconUrl, $"{Restaurants}Restaurant_{restaurant.Id}/Prefabs/Building/Restaurant_{restaurant.Id}.prefab"],
        UpgradableEntry { Flag: not 0 } item =>
            Enumerable.Range(1, item.GraphLevels.Count).Select(look => $"ui://RestaurantWorkTable_{item.Region}Package/{item.Id}_{look}"),
        CustomerEntry guest => [$"{Restaurants}Common/Prefabs/{(guest.Type > 0 ? "SpecialCustomer" : "Customer")}/{guest.Id}.prefab"],
        LevelEntry { Flag: not -1 } level => OfLevel(level),
        _ => [],
    };

    static IEnumerable<string> OfLevel(LevelEntry level)
    {
        yield return level.LevelGoal.IconUrl();
        if (level.Limits.NoAwayVistors) yield return LimitType.NoAwayVisitors.IconUrl();
        if (level.Limits.NoTrash) yield return LimitType.NoTrash.IconUrl();
        if (level.Limits.NoBurn) yield return LimitType.NoBurn.IconUrl();
        if (level.RobotLevelConfig is { } robot) yield return robot.IconUrl();
    }
}
