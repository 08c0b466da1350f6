/*
 * Carries out check-in, weekly claim, donation and team tasks, and brings the cached TeamLobby up
 * to date from the answers. The first three describe their rewards, price and deed in a TeamDeal
 * and send the request through OpenDealsProfile.Current.Make; a null from it is a failure and
 * leaves the team's numbers alone. After a success Progress takes over the team's totals, adds the
 * player's own activity and sends TeamXpChanged. The Refresh methods fetch a single section of the
 * lobby anew.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.UI.RedPoints;
using static Torvik.Quenbar.Server.ServerHttpApiAsync;

namespace Torvik.Quenbar.Team;

/// <summary>Check-in, weekly reward, donations and tasks. Only the team's numbers change here: the caller grants and pays.</summary>
public static class TeamEarnings
{
    public static async Task<bool> TeamCheckIn(this TeamManager team)
    {
        // The deal is built before the request, so its rewards come from the cached lobby, while
        // the activity counted below comes from the answer.
        var result = await OpenDealsProfile.Current.Make(
            Granting(team.GetTeamCheckIn()?.Rewards, TaskCompleteType.ETT_TeamCheckIn),
            TeamCheckinAsync,
            new TeamCheckinRequest { UserId = team.SelfUserId, TeamId = team.SelfTeamId });
        if (result == null) return team.Failed();
        // The assignment is skipped when the lobby has become null during the await, for instance
        // because the player was removed.
        team.TeamLobby?.TeamCheckin = result.TeamCheckin;
        team.Progress(result, ActivityIn(result.TeamCheckin.Rewards));
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamCheckIn);
        return true;
    }

    public static async Task<bool> RefreshTeamCheckInData(this TeamManager team)
    {
        var result = await GetTeamCheckinAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId });
        if (result == null) return team.Failed();
        team.TeamLobby?.TeamCheckin = result.TeamCheckin;
        // Sent after the section is replaced, so that the red point is judged by the new data.
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamCheckIn);
        return true;
    }

    public static async Task<bool> ClaimTeamWeeklyRewards(this TeamManager team)
    {
        var result = await OpenDealsProfile.Current.Make(
            Granting(team.GetTeamWeeklyClaim()?.Rewards, TaskCompleteType.ETT_ClaimDailyReward),
            ClaimTeamWeeklyRewardsAsync,
            new ClaimTeamWeeklyRewardsRequest { UserId = team.SelfUserId, TeamId = team.SelfTeamId });
        if (result == null) return team.Failed();
        team.TeamLobby?.TeamWeeklyClaim = result.TeamWeeklyClaim;
        team.Progress(result, ActivityIn(result.TeamWeeklyClaim.Rewards));
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamWeeklyReward);
        return true;
    }

    public static async Task<bool> RefreshTeamWeeklyClaimData(this TeamManager team)
    {
        var result = await GetTeamWeeklyClaimAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId });
        if (result == null) return team.Failed();
        team.TeamLobby?.TeamWeeklyClaim = result.TeamWeeklyClaim;
        RedPointEventSystem.Instance.NotifySubject(SubjectType.TeamWeeklyReward);
        return true;
    }

    public static async Task<bool> TeamDonate(this TeamManager team, DonateType donateType)
    {
        // If the lobby is missing or does not list this type, kind is null, and the deal has no
        // rewards and a price of 0.
        var kind = team.GetTeamDonate()?.TeamDonates.Find(kind => kind.Type == donateType);
        var deal = Granting(kind?.Rewards, TaskCompleteType.ETT_TeamDonate);
        // Gold is paid in coins, and any other donate type in gems.
        deal.Price = new(donateType == DonateType.Gold ? SharedConsts.CoinId : SharedConsts.GemId, kind?.Amount ?? 0);
        var result = await OpenDealsProfile.Current.Make(
            deal, TeamDonateAsync, new TeamDonateRequest { UserId = team.SelfUserId, TeamId = team.SelfTeamId, Type = donateType });
        if (result == null) return team.Failed();
        // Raised before Progress sends its event, so that listeners see both changes together.
        // DonateCount, which CanDonate reads, is not touched here; RefreshTeamDonateData replaces
        // it.
        team.TeamProfile?.WeeklyDonations += 1;   // the answer does not bring it
        team.Progress(result, ActivityIn(kind?.Rewards ?? []));
        return true;
    }

    public static async Task<bool> RefreshTeamDonateData(this TeamManager team)
    {
        var result = await GetTeamDonateAsync(new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId });
        if (result == null) return team.Failed();
        team.TeamLobby?.TeamDonate = result.TeamDonate;
        return true;
    }

    public static async Task<bool> CompleteTeamTask(this TeamManager team, string taskType, int addXp, int addActivity)
    {
        // addXp goes to the server and is not added locally: the team's xp is taken from the
        // totals in the answer. addActivity is also credited to the player's own entry.
        var result = await CompleteTeamTaskAsync(
            new() { UserId = team.SelfUserId, TeamId = team.SelfTeamId, TaskType = taskType, AddXp = addXp, AddActivity = addActivity });
        if (result == null) return team.Failed();
        team.Progress(result, addActivity);
        return true;
    }

    /// <summary>
    /// Missing rewards become an empty list. Price is left unset, and TeamDonate fills it in
    /// afterwards.
    /// </summary>
    static TeamDeal Granting(List<RewardData>? rewards, TaskCompleteType deed) =>
        new() { Rewards = rewards?.ToRewardItems() ?? [], Deed = deed };

    /// <summary>
    /// Takes the first entry with the activity id: coins 100 and activity 20 give 20, and a list
    /// without such an entry gives 0.
    /// </summary>
    static int ActivityIn(List<RewardData> rewards) => rewards.Find(reward => reward.Id == SharedConsts.TeamActivityId)?.Amount ?? 0;

    static void Progress(this TeamManager team, TeamProgress totals, int ownActivity)
    {
        // Totals overwrite what is held, so what teammates have earned meanwhile is included and
        // nothing is counted twice.
        if (team.TeamProfile is { } profile)
        {
            profile.Xp = totals.Xp;
            profile.Lv = totals.Lv;
            profile.NextLvXp = totals.NextLvXp;
            profile.WeeklyActivity = totals.WeeklyActivity;
        }
        // The player's own share is a sum kept here: 60 with an ownActivity of 20 becomes 80. It
        // is skipped when he is no longer among the members.
        team.SelfMember?.Activity += ownActivity;
        TeamEventDefine.TeamXpChanged.SendEventMessage();
    }
}
