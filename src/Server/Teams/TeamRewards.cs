/*
 * Hands out what a member can earn for the team and limits how often. Check-in, weekly reward,
 * donation and task follow one path: check membership, use up an allowance under a deed's name,
 * then book experience and activity through Earn. Earn raises the member's and the team's figures
 * and posts a chat message with gifts for each level reached. The methods that describe a state,
 * such as CheckInOf, read the same allowances without using them, and the lobby shows their
 * results.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Check-in, weekly reward, donations and tasks. The game pays for every success, so each is counted here.</summary>
sealed class TeamRewards : TeamFeature
{
    /// <summary>
    /// The names under which allowances are counted. Reading the state and using it up must share
    /// the same name and the same end of period, or the game would be shown a chance that is
    /// refused.
    /// </summary>
    const string CheckInDeed = "check-in";
    const string WeeklyDeed = "weekly reward";
    const string TaskDeed = "team task";

    public override void Map(Routes routes)
    {
        routes.Map<GetTeamCheckinRequest, GetTeamCheckinResult>(ApiCalls.GetTeamCheckin, (call, request) =>
        {
            call.RequireMember(request.TeamId);
            return new() { TeamCheckin = CheckInOf(call) };
        });
        routes.Map<GetTeamWeeklyClaimRequest, GetTeamWeeklyClaimResult>(ApiCalls.GetTeamWeeklyClaim, (call, request) =>
        {
            call.RequireMember(request.TeamId);
            return new() { TeamWeeklyClaim = WeeklyClaimOf(call, request.TeamId) };
        });
        routes.Map<GetTeamDonateRequest, GetTeamDonateResult>(ApiCalls.GetTeamDonate, (call, request) =>
        {
            call.RequireMember(request.TeamId);
            return new() { TeamDonate = DonationsOf(call) };
        });
        routes.Map<TeamCheckinRequest, TeamCheckinResult>(ApiCalls.TeamCheckin, CheckIn);
        routes.Map<ClaimTeamWeeklyRewardsRequest, ClaimTeamWeeklyRewardsResult>(ApiCalls.ClaimTeamWeeklyRewards, ClaimWeekly);
        routes.Map<TeamDonateRequest, TeamDonateResult>(ApiCalls.TeamDonate, Donate);
        routes.Map<TeamTaskRequest, TeamTaskResult>(ApiCalls.CompleteTeamTask, CompleteTask);
    }

    public TeamCheckin CheckInOf(Call call) => new()
    {
        ServerTime = call.Now,
        ResetTime = call.EndOfDay(),
        CanCheckin = call.Used(CheckInDeed, call.EndOfDay()) == 0,
        Rewards = Values.CheckInRewards,
    };

    /// <summary>Each level of the team adds a third.</summary>
    public TeamWeeklyClaim WeeklyClaimOf(Call call, int team)
    {
        // Level 1 gives three thirds, the plain reward; level 4 gives six, twice as much. Division
        // comes last and rounds down: an amount of 10 at level 2 is 10 * 4 / 3 = 13.
        var thirds = 2 + Values.LevelOf(XpOf(call, team));
        return new()
        {
            ServerTime = call.Now,
            ResetTime = call.EndOfWeek(),
            Claimed = call.Used(WeeklyDeed, call.EndOfWeek()) > 0,
            Rewards = Values.WeeklyRewards.ConvertAll(reward => new RewardData { Id = reward.Id, Amount = reward.Amount * thirds / 3 }),
        };
    }

    /// <summary>
    /// Counts are the call's player's own, kept apart for each type, so using up one kind leaves
    /// the others open.
    /// </summary>
    public TeamDonate DonationsOf(Call call) => new()
    {
        ServerTime = call.Now,
        ResetTime = call.EndOfDay(),
        TeamDonates = Values.Donations.ConvertAll(kind => new TeamDonateInfo
        {
            Type = kind.Type,
            Amount = kind.Amount,
            Limit = kind.Limit,
            DonateCount = call.Used(DeedOf(kind), call.EndOfDay()),
            Rewards = kind.Rewards,
        }),
    };

    /// <summary>Books what the call's player has earned for the team, and tells of each new level.</summary>
    public T Earn<T>(Call call, int team, int xp, int activity) where T : TeamProgress, new()
    {
        // Found by player alone, as a player is in one team at a time. Callers check the
        // membership first, so that this row and the team's belong together.
        call.Db.Execute("UPDATE team_members SET activity = activity + @activity WHERE player = @Player", new { activity, call.Player });
        // RETURNING gives the sums after the addition, so no second query is needed.
        var (total, weekly) = call.Db.QuerySingle<(int, int)>(
            "UPDATE teams SET xp = xp + @xp, activity = activity + @activity WHERE id = @team RETURNING xp, activity",
            new { xp, activity, team });
        // total - xp is the experience before this gain. A step from level 2 to level 4 posts
        // messages for 3 and 4; with xp 0 the loop does not run.
        for (var level = Values.LevelOf(total - xp) + 1; level <= Values.LevelOf(total); level++)
        {
            var content = WireJson.ToNode(new MsgTeamLevelUp { Level = level });
            Chat.Post(call, team, new() { MsgType = MsgTypes.TEAM_LEVEL_UP, Content = content, Gifts = Values.LevelGifts });
        }
        return new() { Xp = total, Lv = Values.LevelOf(total), NextLvXp = Values.NextLevelXp(total), WeeklyActivity = weekly };
    }

    /// <summary>
    /// Picks the team's two figures out of a reward list. Other items in it add nothing to the
    /// team.
    /// </summary>
    T Earn<T>(Call call, int team, List<RewardData> rewards) where T : TeamProgress, new() =>
        Earn<T>(call, team, Most(rewards, TeamTables.XpItem), Most(rewards, TeamTables.ActivityItem));

    TeamCheckinResult CheckIn(Call call, TeamCheckinRequest request)
    {
        call.RequireMember(request.TeamId);
        // Used up before anything is booked, so a second check-in on the same day ends here and
        // earns nothing.
        if (!call.TryUse(CheckInDeed, 1, call.EndOfDay())) throw new Refusal(ServerErrorCodes.AlreadyCheckedIn, "Checked in today");
        var result = Earn<TeamCheckinResult>(call, request.TeamId, Values.CheckInRewards);
        // Read after the allowance is used, so the answer already says that no further check-in is
        // possible today.
        result.TeamCheckin = CheckInOf(call);
        return result;
    }

    ClaimTeamWeeklyRewardsResult ClaimWeekly(Call call, ClaimTeamWeeklyRewardsRequest request)
    {
        call.RequireMember(request.TeamId);
        if (!call.TryUse(WeeklyDeed, 1, call.EndOfWeek())) throw new Refusal("Claimed this week");
        // Read between two steps on purpose: after TryUse, so that it shows as claimed, and before
        // Earn, so that a level gained by this very claim does not change the amounts named and
        // booked.
        var claim = WeeklyClaimOf(call, request.TeamId);
        var result = Earn<ClaimTeamWeeklyRewardsResult>(call, request.TeamId, claim.Rewards);
        result.TeamWeeklyClaim = claim;
        return result;
    }

    TeamDonateResult Donate(Call call, TeamDonateRequest request)
    {
        call.RequireMember(request.TeamId);
        var kind = Values.Donations.Find(kind => kind.Type == request.Type) ?? throw new Refusal("No such donation");
        // The limit holds per player, type and day.
        if (!call.TryUse(DeedOf(kind), kind.Limit, call.EndOfDay())) throw new Refusal("No more such donations today");
        // Earn does not count donations, so the weekly number is raised here.
        // TeamMembers.BeginWeek sets it back to 0.
        call.Db.Execute("UPDATE teams SET donations = donations + 1 WHERE id = @TeamId", new { request.TeamId });
        return Earn<TeamDonateResult>(call, request.TeamId, kind.Rewards);
    }

    /// <summary>Tasks are drawn and counted in the game. The server only sees to it that no more is named than a task pays.</summary>
    TeamTaskResult CompleteTask(Call call, TeamTaskRequest request)
    {
        call.RequireMember(request.TeamId);
        // The bound is the largest amount of that item in the task rewards. Experience and
        // activity are each checked alone, and both before TryUse, so a refused figure costs none
        // of the day's tasks.
        var xp = Require.Within(request.AddXp, 0, Most(Tables.TaskRewards, TeamTables.XpItem), "The experience");
        var activity = Require.Within(request.AddActivity, 0, Most(Tables.TaskRewards, TeamTables.ActivityItem), "The activity");
        if (!call.TryUse(TaskDeed, Values.TasksPerDay, call.EndOfDay())) throw new Refusal("No more tasks today");
        return Earn<TeamTaskResult>(call, request.TeamId, xp, activity);
    }

    /// <summary>
    /// The key shared by DonationsOf, which reads the count, and Donate, which raises it.
    /// </summary>
    static string DeedOf(TeamDonateInfo kind) => $"donation of {kind.Type}";

    static int XpOf(Call call, int team) => call.Db.ExecuteScalar<int>("SELECT xp FROM teams WHERE id = @team", new { team });

    /// <summary>
    /// The largest single amount of the item, not the sum: 5 and 20 give 20. The cast to int? lets
    /// Max return null for an item that is not in the list, where it would otherwise throw; that
    /// becomes 0.
    /// </summary>
    static int Most(List<RewardData> rewards, int item) =>
        rewards.Where(reward => reward.Id == item).Max(reward => (int?)reward.Amount) ?? 0;
}
