/*
 * Walks the trophy road once and compares the RequiresExp of its nodes with three thresholds
 * looked up beforehand: where the league, the lucky box and the order rocket come. Stage nodes are
 * also compared with the stage before them.
 */
using Torvik.Quenbar.Common;
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>The shop, the league and the strip of the main screen rely on the order in which the road gives things.</summary>
sealed class RoadIsInOrder : TableRule
{
    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables)
    {
        var road = tables.Get<PlayerGrowthConfig>();
        // On a road without stages the league never opens, so no unlock can lie behind it.
        var leagueOpens = road.QueryFirstStageEntry()?.RequiresExp ?? int.MaxValue;
        var luckyBoxOpens = road.QueryEntryUnlockExp(SharedConsts.LuckyBoxSystemId);
        var rocketComes = road.QueryEntryUnlockExp(FirstItems.OrderBombBooster);
        PlayerStageEntry? stageBelow = null;
        foreach (var node in road.Entries)
        {
            var givesRocket = node.BundledRewards.Exists(reward => reward.Id == FirstItems.OrderBombBooster);
            // Equal is too early as well: with the lucky box at 300, a rocket at 300 is reported.
            if (givesRocket && node.RequiresExp <= luckyBoxOpens)
                yield return (node, "the shop's offers need the lucky box before the order rocket");
            // The spin must come after the later of the two: with 200 and 350 it may open from 351
            // on.
            if (node.UnlockItem == SharedConsts.LuckySpinSystemId && node.RequiresExp <= Math.Max(luckyBoxOpens, rocketComes))
                yield return (node, "the shop's offers need the lucky box and the order rocket before the lucky spin");
            // An unlock at the same point as the league still passes.
            if (node.DisplayType == DisplayType.FunctionUnlock && node.RequiresExp > leagueOpens)
                yield return (node, "unlocks lie before the league: behind it the main screen shows only stages");
            if (node.DisplayType == DisplayType.NormalReward && node.UnlockItem != 0)
                yield return (node, "a node with an UnlockItem is a FunctionUnlock");
            // What follows concerns stages only, and stageBelow must keep its value across the
            // other nodes.
            if (node.DisplayType != DisplayType.Stage) continue;
            var stage = tables.Get<PlayerStageConfig>().QueryById(node.UnlockItem);
            if (stage == null) yield return (node, "the UnlockItem of a stage node is a row of PlayerStage");
            else if (stageBelow != null && !stage.IsAbove(stageBelow.Stage, stageBelow.StageLevel))
                yield return (node, "stages must rise along the road");
            // After a node whose stage is missing this is null, so the next stage is not compared
            // with anything.
            stageBelow = stage;
        }
    }
}
