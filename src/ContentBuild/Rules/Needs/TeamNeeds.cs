/*
 * Names the pictures of team badges, and the reward bundle and text of team tasks.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>Badges and team tasks.</summary>
sealed class TeamNeeds : RowNeeds
{
    /// <summary>
    /// Takes just the TeamDaily rows, which TaskNeeds leaves out; the two conditions must stay
    /// complementary, or a task's reward is checked twice or not at all.
    /// </summary>
    public override IEnumerable<Reference> References(DataEntry row) =>
        row is DailyTaskEntry { Type: TaskType.TeamDaily } task ? [Of<RewardBundleEntry>(task.Reward.Id)] : [];

    public override IEnumerable<string> Pictures(DataEntry row) => row is TeamBadgeEntry badge ? [badge.Url] : [];

    public override IEnumerable<string?> Texts(DataEntry row) =>
        row is DailyTaskEntry { Type: TaskType.TeamDaily } task ? [task.DesTextId] : [];
}
