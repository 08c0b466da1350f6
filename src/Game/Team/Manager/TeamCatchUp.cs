using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team;

/// <summary>The server pushes only to those who listen. A channel that opens asks for what has happened without it.</summary>
static class TeamCatchUp
{
    const int MostPages = 25;
    const float RetryAfter = 3;

    public static async Task Run(TeamManager team, ServerConnection socket)
    {
        if (!team.IsInitializedTeamData) return;
        var known = team.Chat.MaxMessageId;
        while (socket.IsOpen && !(await Membership(team) && await Messages(team, known))) await Clock.Real.Delay(RetryAfter);
    }

    /// <summary>Brings the team as it is now, without a loading cover.</summary>
    public static async Task<bool> Membership(TeamManager team)
    {
        var before = team.SelfTeamId;
        if (await team.FetchLobby() is not { } result) return false;
        if (before != team.SelfTeamId || team.IsProactivelyJoinTeam) return true;
        var now = result.TeamLobby?.TeamProfile;
        if (team.IsJoinedTeam && now?.TeamId != before) team.OnLeaveTeam(false);
        else if (now == null) return true;
        else if (!team.IsJoinedTeam) team.OnJoinTeam(false);
        else if (now.OwnerId != team.TeamProfile!.OwnerId) team.SetTeamLeader(now.OwnerId);
        if (now?.TeamId == before) team.Renew(result.TeamLobby!);
        return true;
    }

    /// <summary>For a line of the player's own whose answer was lost.</summary>
    public static Task<bool> Messages(TeamManager team) => Messages(team, team.Chat.MaxMessageId);

    /// <summary>Fetches pages, the newest first, until one reaches back to what is known.</summary>
    static async Task<bool> Messages(TeamManager team, int known)
    {
        if (!team.Chat.IsLoaded) return true;
        List<Message> fetched = [];
        GetMessagesResult? page = null;
        var hasReached = false;
        for (var pages = 0; pages < MostPages && !hasReached; pages++)
        {
            page = await team.FetchPage(fetched.Min(message => (int?)message.MsgId));
            if (page == null) return false;
            fetched.AddRange(page.Messages);
            hasReached = page.Messages.Count < TeamChat.PageSize || page.Messages.Exists(message => message.MsgId <= known);
        }
        if (!hasReached) team.Chat.SetMessages(fetched);   // too long ago: the list begins anew, and pulling brings the rest
        team.Chat.MergeMessages(fetched);
        if (page!.PinnedMessage != team.TeamNotice) team.OnReceivedUpdatePinnedMessage(page.PinnedMessage);
        return true;
    }
}
