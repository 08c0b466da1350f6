/*
 * Gives the parts of team life access to one another and to shared paging rules. Each neighbour is
 * fetched from the server on first use and then kept.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>One side of team life, with the others at hand.</summary>
abstract class TeamFeature : Feature
{
    const int LongestPage = 50;

    /// <summary>
    /// The lookup waits until somebody asks, so features can refer to each other in a circle.
    /// </summary>
    protected TeamTables Tables => field ??= Server.Get<TeamTables>();

    protected TeamValues Values => Tables.Values;

    protected TeamChannel Channel => field ??= Server.Get<TeamChannel>();

    protected TeamLobbies Lobbies => field ??= Server.Get<TeamLobbies>();

    protected TeamMembers Members => field ??= Server.Get<TeamMembers>();

    protected TeamApplications Applications => field ??= Server.Get<TeamApplications>();

    protected TeamRewards Rewards => field ??= Server.Get<TeamRewards>();

    protected TeamChat Chat => field ??= Server.Get<TeamChat>();

    protected TeamGifts Gifts => field ??= Server.Get<TeamGifts>();

    /// <summary>
    /// Limits from 1 to 50 are accepted.
    /// </summary>
    protected static int Page(int limit) => Require.Within(limit, 1, LongestPage, "The limit");

    /// <summary>A page holds the newest rows below this id.</summary>
    protected static int Below(int id, bool past) => past ? id : int.MaxValue;
}
