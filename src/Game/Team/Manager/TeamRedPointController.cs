/*
 * Works out how many team rewards can be claimed, from the check-in and weekly data held by
 * TeamManager and the tasks in the save. The static methods marked RedPointCount reach the
 * instance through Current and pass its counts to the red point system, under one event type each.
 * Nothing is cached here, so a count reflects the data at the moment of the call.
 */
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Team;

/// <summary>Counts what waits to be claimed in the team.</summary>
public sealed class TeamRedPointController(TeamManager team)
{
    public bool IsCanShowRedPoint => team.IsJoinedTeam && team.IsUnlock;

    static TeamRedPointController Current => TeamManager.Instance.RedPointController;

    /// <summary>
    /// Past its reset time the stored check-in is out of date, so it counts as claimable even if
    /// CanCheckin is still false. Missing data counts as not claimable.
    /// </summary>
    public bool IsCanClaimCheckIn() =>
        IsCanShowRedPoint && team.GetTeamCheckIn() is { } checkIn && (checkIn.CanCheckin || HasCome(checkIn.ResetTime));

    public bool IsCanClaimWeeklyReward() =>
        IsCanShowRedPoint && team.GetTeamWeeklyClaim() is { } claim && (!claim.Claimed || HasCome(claim.ResetTime));

    public int GetTaskCanClaimRewardCount() =>
        IsCanShowRedPoint ? GameSave.Current.Get<TeamTaskProfile>().Tasks.Count(task => task.State == TaskState.Receivable) : 0;

    /// <summary>
    /// An open check-in, a claimed weekly reward and two receivable tasks give 1 + 0 + 2 = 3.
    /// </summary>
    public int GetQuestsCanClaimRewardCount() =>
        (IsCanClaimCheckIn() ? 1 : 0) + (IsCanClaimWeeklyReward() ? 1 : 0) + GetTaskCanClaimRewardCount();

    public int GetChatCanClaimRewardCount() => 0;

    public int GetTeamCanClaimRewardCount() => GetQuestsCanClaimRewardCount();

    static bool HasCome(int unixTime) => TimeKit.GetDateTime(unixTime) <= TimeKit.GetServerTimeUtc();

    [RedPointCount(RedPointEventType.Team)]
    static int CountTeam() => Current.GetTeamCanClaimRewardCount();

    [RedPointCount(RedPointEventType.TeamQuests)]
    static int CountQuests() => Current.GetQuestsCanClaimRewardCount();

    [RedPointCount(RedPointEventType.TeamTask)]
    static int CountTasks() => Current.GetTaskCanClaimRewardCount();

    [RedPointCount(RedPointEventType.TeamWeeklyReward)]
    static bool CountWeeklyReward() => Current.IsCanClaimWeeklyReward();

    [RedPointCount(RedPointEventType.TeamCheckIn)]
    static bool CountCheckIn() => Current.IsCanClaimCheckIn();

    [RedPointCount(RedPointEventType.TeamChat)]
    static int CountChat() => Current.GetChatCanClaimRewardCount();
}
