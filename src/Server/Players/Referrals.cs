/*
 * Records which player brought in which newcomer, and lets the inviter claim once for each friend.
 * The newcomer's own call writes the row through Install; the inviter then reads the rows through
 * List and marks them one by one through Claim. The conditions for both writes stand inside the
 * SQL, so the number of changed rows tells whether the call was allowed. As an event source it
 * offers one fixed event whose end is the largest int.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Who came by whose invitation. The event of inviting friends never ends.</summary>
sealed class Referrals : Feature, IInGameEventSource
{
    /// <summary>Seconds for which an account counts as new.</summary>
    const int NewFor = 7 * 24 * 3600;

    /// <summary>
    /// Rows that one referrer may have: with 99 stored the next is accepted, with 100 it is
    /// refused.
    /// </summary>
    const int MostFriends = 100;

    public string ActivityName => InGameEventNames.INVITE_FRIENDS;

    public override IEnumerable<SchemaStep> Schema =>
    [
        new("referrals",
            """
            CREATE TABLE referrals (
                referred TEXT PRIMARY KEY, referrer TEXT NOT NULL, installed BIGINT NOT NULL, claimed BIGINT NOT NULL DEFAULT 0);
            CREATE INDEX referrals_by_referrer ON referrals (referrer);
            """),
    ];

    public override void Map(Routes routes)
    {
        routes.Map<InstallReferralRequest, ResultEmpty>(ApiCalls.InstallReferral, Install);
        routes.Map<GetInstallReferralsRequest, GetInstallReferralsResult>(ApiCalls.GetInstallReferrals, (call, _) => List(call));
        routes.Map<ClaimReferralRewardsRequest, ResultEmpty>(ApiCalls.ClaimReferralRewards, Claim);
    }

    /// <summary>
    /// The answer is the same for every player and request, since neither parameter is read.
    /// </summary>
    public InGameEvent Find(Call call, GetInGameEventRequest request) => new()
    {
        ActivityName = ActivityName,
        EventName = ActivityName,
        EventId = 1,
        EndTime = int.MaxValue,
        Config = WireJson.ToNode(new ResultEmpty()),
        Data = WireJson.ToNode(new ResultEmpty()),
    };

    static ResultEmpty Install(Call call, InstallReferralRequest request)
    {
        // The SELECT yields a row only if all conditions hold, and an unknown referrer leaves
        // nothing to insert. The age test is strict: an account made exactly 604800 seconds ago is
        // no longer new. A second invitation of the same player meets the primary key and changes
        // nothing.
        var added = call.Db.Execute(
            """
            INSERT INTO referrals (referred, referrer, installed)
            SELECT newcomer.id, friend.id, @Now FROM players newcomer, players friend
            WHERE newcomer.id = @Player AND newcomer.created > @since AND friend.id = @ReferrerId AND friend.id <> newcomer.id
                AND (SELECT count(*) FROM referrals WHERE referrer = friend.id) < @MostFriends
            ON CONFLICT (referred) DO NOTHING
            """,
            new { call.Player, call.Now, request.ReferrerId, since = call.Now - NewFor, MostFriends });
        // Zero rows can mean any of the failed conditions, so one refusal has to cover them all.
        return added == 1 ? new() : throw new Refusal("Only a new player can be invited, once, by another player");
    }

    static GetInstallReferralsResult List(Call call)
    {
        // The id settles the order of friends who were installed in the same second, which keeps
        // the list stable between calls.
        var friends = call.Db.Query<(string Id, string Avatar, string Name, long Installed, long Claimed)>(
            """
            SELECT id, avatar_url, display_name, installed, claimed FROM referrals JOIN players ON id = referred
            WHERE referrer = @Player ORDER BY installed, id
            """,
            new { call.Player });
        return new()
        {
            InstallReferrals =
            [
                .. friends.Select(friend => new InstallReferral
                {
                    ReferralId = friend.Id,
                    AvatarUrl = friend.Avatar,
                    DisplayName = friend.Name,
                    InstallTime = DateTime.UnixEpoch.AddSeconds(friend.Installed),
                    RewardsClaimed = friend.Claimed != 0,
                }),
            ],
        };
    }

    /// <summary>The game pays gems for every success, so there is only one.</summary>
    static ResultEmpty Claim(Call call, ClaimReferralRewardsRequest request)
    {
        // Testing claimed = 0 in the UPDATE itself makes a repeated claim change no row, and the
        // test on referrer keeps players from claiming for somebody else's friend.
        var changed = call.Db.Execute(
            "UPDATE referrals SET claimed = 1 WHERE referrer = @Player AND referred = @ReferralId AND claimed = 0",
            new { call.Player, request.ReferralId });
        return changed == 1 ? new() : throw new Refusal("Nothing to claim");
    }
}
