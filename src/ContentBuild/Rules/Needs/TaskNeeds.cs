/*
 * Names the rewards and texts of daily tasks, chests, drop groups and wheel slots.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>Daily tasks, treasure chests and the wheels.</summary>
sealed class TaskNeeds : RowNeeds
{
    /// <summary>
    /// Team tasks share the DailyTaskEntry class but are left to TeamNeeds, so that a missing
    /// bundle is not reported twice. What a chest drops may be a row of any kind, while groups and
    /// wheel slots must give an ItemEntry.
    /// </summary>
    public override IEnumerable<Reference> References(DataEntry row) => row switch
    {
        DailyTaskEntry { Type: not TaskType.TeamDaily } task => [Of<RewardBundleEntry>(task.Reward.Id)],
        TreasureChestEntry chest => chest.DropRewards.Select(drop => Of<DataEntry>(drop.Id)),
        TreasureChestDropEntry drops => drops.ChestDropIds.Select(Of<TreasureChestEntry>),
        DropGroupEntry group => group.DropRewards.Select(drop => Of<ItemEntry>(drop.Id)),
        LuckySpinEntry slot => [Of<ItemEntry>(slot.Reward.Id)],
        _ => [],
    };

    public override IEnumerable<string?> Texts(DataEntry row) => row switch
    {
        DailyTaskEntry { Type: TaskType.Daily } task => [task.DesTextId],
        TreasureChestEntry chest => [chest.TextId],
        _ => [],
    };
}
