/*
 * Turns the road's table into the rows of the list, each with the height and bar measures of its
 * component. FromTheFoot yields kinds and entries from the lowest upward, and Build measures one
 * template for each kind, then reverses the order. How far the road goes depends on whether the
 * season is open, so the rows must be built again when that changes.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>Makes the rows of the road's list from its table.</summary>
public static class RoadRows
{
    /// <summary>
    /// A kind that FromTheFoot yields needs an entry here, or the lookup in Build throws.
    /// </summary>
    static readonly Dictionary<NodeType, string> Components = new()
    {
        [NodeType.Empty] = nameof(CompEmptyNode),
        [NodeType.FirstNode] = nameof(CompFirstNode),
        [NodeType.NormalReward] = nameof(CompNormalRewardNode),
        [NodeType.FunctionUnlock] = nameof(CompFunctionUnlockNode),
        [NodeType.RestaurantUnlock] = nameof(CompRestaurantUnlockNode),
        [NodeType.StageSeasonOpens] = nameof(CompStageSeasonOpensNode),
        [NodeType.FirstStageNode] = nameof(CompFirstStageNode),
        [NodeType.Stage] = nameof(CompStageNode),
    };

    public static string UrlOf(NodeType type) => PlayerGrowthHelper.RoadPackage + Components[type];

    /// <summary>The top of the road first. Their measures are those of the authored components.</summary>
    public static List<NodeData> Build()
    {
        var templates = Components.Keys.ToDictionary(type => type, type => (NodeComponent)Game.Current.Packages.Create(UrlOf(type))!);
        var rows = new List<NodeData>();
        var barBegins = 0f;   // in the row below
        foreach (var (type, entry) in FromTheFoot())
        {
            var template = templates[type];
            // The bar runs from its end point in this row down to its start inside the row below.
            // A height of 200, an end point at 60 and a start at 40 give 200 - 60 + 40 = 180.
            rows.Add(new(type, entry)
            {
                ItemHeight = template.Height,
                ProgressBarPosY = template.CurrentProgressBarEndPointPosY,
                ProgressBarHeight = template.Height - template.CurrentProgressBarEndPointPosY + barBegins,
            });
            barBegins = template.NextProgressBarStartPointPosY;
        }
        foreach (var template in templates.Values) template.Dispose();
        rows.Reverse();
        return rows;
    }

    /// <summary>While the season is closed, the road ends where it opens.</summary>
    static IEnumerable<(NodeType Type, PlayerGrowthEntry? Entry)> FromTheFoot()
    {
        var road = GameConfig.Current.Get<PlayerGrowthConfig>();
        var opening = road.QueryFirstStageEntry();
        yield return (NodeType.FirstNode, null);
        foreach (var entry in road.Entries)
        {
            // The opening entry makes two rows once the season is open: the node that opens it
            // and, above that, the first stage.
            yield return (entry == opening ? NodeType.StageSeasonOpens : TypeOf(entry), entry);
            if (entry != opening) continue;
            if (!GameSave.Current.Get<PlayerStageProfile>().IsStageSeasonUnlock) yield break;
            yield return (NodeType.FirstStageNode, entry);
        }
    }

    static NodeType TypeOf(PlayerGrowthEntry entry) => entry.DisplayType switch
    {
        DisplayType.NormalReward => NodeType.NormalReward,
        DisplayType.FunctionUnlock when GameConfig.Current.QueryById(entry.UnlockItem) is RestaurantDataEntry => NodeType.RestaurantUnlock,
        DisplayType.FunctionUnlock => NodeType.FunctionUnlock,
        DisplayType.Stage => NodeType.Stage,
        _ => throw new ArgumentOutOfRangeException(nameof(entry), entry.DisplayType, $"Node {entry.Id} is of no known kind"),
    };
}
