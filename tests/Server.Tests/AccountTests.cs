/*
 * Sends requests to the server's rules through a ServerRig and compares outcomes as plain numbers:
 * 0 for success, otherwise a status such as 401 or an error code. Tests log players in, act with
 * their session tickets, move the rig's clock with Advance where age matters, and compare dumps to
 * see what was kept. xUnit builds a new instance for each case, so no accounts or time carry over
 * from one to the next.
 */
using System.Text;

namespace Torvik.Quenbar.Hosting.Tests;

public sealed class AccountTests : IDisposable
{
    /// <summary>
    /// Cast to int as a constant, so that it can stand in InlineData beside the status numbers.
    /// </summary>
    const int Refused = (int)ServerErrorCodes.Unknown;

    readonly ServerRig _rig = new();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Serves as a probe of the session: 0 means that its ticket still opens the account, 401 that
    /// it has ended.
    /// </summary>
    int Read(LoginResult player) => _rig.Try(player, ApiCalls.GetInstallReferrals, new());

    [Fact]
    public void A_secret_opens_its_account_again_and_ends_only_the_session_of_the_same_device()
    {
        var secret = ServerRig.NewSecret();
        var first = _rig.LogIn(secret);
        var laptop = _rig.LogIn(secret, "laptop");
        // Uses the default device again, so it replaces the first session while the laptop's lives
        // on.
        var again = _rig.LogIn(secret);
        Assert.Equal((true, false), (first.NewlyCreated, again.NewlyCreated));
        Assert.Equal((first.PlayerId, first.PlayerId), (laptop.PlayerId, again.PlayerId));
        Assert.Equal((401, 0, 0), (Read(first), Read(laptop), Read(again)));
        Assert.NotEqual(first.PlayerId, _rig.LogIn().PlayerId);
        // Neither the secret nor the ticket may appear in the dump in the form the player holds
        // it.
        Assert.DoesNotContain(secret, _rig.Dump());
        Assert.DoesNotContain(again.SessionTicket, _rig.Dump());
    }

    [Fact]
    public void A_session_ends_after_thirty_idle_days()
    {
        var (busy, idle) = (_rig.LogIn(), _rig.LogIn());
        _rig.Advance(TimeSpan.FromDays(20));
        // This call renews the session. At the end busy has been idle for 11 days, but idle for 20
        // + 11 = 31.
        Read(busy);
        _rig.Advance(TimeSpan.FromDays(11));
        Assert.Equal((0, 401), (Read(busy), Read(idle)));
    }

    /// <summary>
    /// The ticket "own" stands for the caller's real one, null for none, and other text is sent as
    /// it is. Raw strings leave escapes to the JSON reader: half a surrogate pair fails there with
    /// 400, while a line break in a name can be read and is refused for its value.
    /// </summary>
    [Theory]
    [InlineData(ApiCalls.UpdateUserData, null, """{"data":{"trophy":5}}""", 401)]
    [InlineData(ApiCalls.UpdateUserData, "guessed", """{"data":{"trophy":5}}""", 401)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"userId":"OTHER","data":{"trophy":5}}""", 401)]
    [InlineData(ApiCalls.GetFiles, "own", """{"entity":{"id":"OTHER"}}""", 401)]
    [InlineData(ApiCalls.InitiateFileUploads, "own", """{"entity":{"id":"OTHER"},"fileNames":["Save"]}""", 401)]
    [InlineData(ApiCalls.InitiateFileUploads, "own", """{"entity":{"id":"SELF"},"fileNames":["../Save"]}""", Refused)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"trophy":5},"lang":"HUGE"}""", 413)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"trophy":5""", 400)]
    [InlineData(ApiCalls.UpdateUserData, "own", "", 400)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"displayName":"half \ud83d"}}""", 400)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"trophy":5},"receipt":""}""", Refused)]
    [InlineData(ApiCalls.UpdateUserData, "own", "null", 400)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":null}""", 400)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"trophy":5,"id = 'x' --":1}}""", Refused)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"trophy":-1}}""", Refused)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"trophy":null}}""", Refused)]
    [InlineData(ApiCalls.UpdateUserData, "own", """{"data":{"displayName":"two\nlines"}}""", Refused)]
    [InlineData(ApiCalls.UpdateAvatarUrl, "own", """{"avatarUrl":"https://cooks.example/x.png"}""", Refused)]
    [InlineData(ApiCalls.UpdateUserStats, "own", """{"data":{"star":3,"player":1}}""", Refused)]
    [InlineData(ApiCalls.UpdateLeaderboardStats, "own", """{"statistics":[{"statisticName":"Trophy","value":9},null]}""", Refused)]
    [InlineData(ApiCalls.InstallReferral, "own", """{"referrerId":"SELF"}""", Refused)]
    [InlineData(ApiCalls.LoginWithDevice, null, """{"deviceId":"desk","secret":"short","createAccount":true}""", Refused)]
    [InlineData(ApiCalls.LoginWithPlatform, null, """{"deviceId":"desk","identityToken":"any","createAccount":true}""", Refused)]
    [InlineData(ApiCalls.LikeMessage, "own", "{}", 404)]
    public void A_bad_request_is_refused_and_changes_nothing(string path, string? ticket, string body, int outcome)
    {
        var (self, other) = (_rig.LogIn(), _rig.LogIn());
        // Player ids exist only after the logins, so the bodies carry placeholders. HUGE alone
        // fills WireLimits.Body, and the JSON around it takes the request over the limit, hence
        // 413.
        body = body.Replace("SELF", self.PlayerId).Replace("OTHER", other.PlayerId).Replace("HUGE", new('x', WireLimits.Body));
        // Taken after both logins, so that only the request itself could make a difference.
        var before = _rig.Dump();
        // Goes to Handle with raw bytes, because a typed request could not carry broken JSON or an
        // empty body.
        var answer = _rig.Rules.Handle(new("POST", path, ticket == "own" ? self.SessionTicket : ticket, Encoding.UTF8.GetBytes(body)));
        Assert.Equal(outcome, ServerRig.OutcomeOf(answer));
        Assert.Equal(before, _rig.Dump());
    }

    [Fact]
    public void A_new_player_is_invited_once_and_the_friend_is_paid_once()
    {
        var (host, guest, stranger) = (_rig.LogIn(), _rig.LogIn(), _rig.LogIn());
        int Install(LoginResult player, LoginResult by) =>
            _rig.Try(player, ApiCalls.InstallReferral, new InstallReferralRequest { ReferrerId = by.PlayerId });
        // The claim is for the guest's invitation whoever makes it, so only the host may succeed,
        // and only once.
        int Claim(LoginResult player) =>
            _rig.Try(player, ApiCalls.ClaimReferralRewards, new ClaimReferralRewardsRequest { ReferralId = guest.PlayerId });
        // The space at the end is meant: the friend's name must come back below as "Jo".
        _rig.Ask<ResultEmpty>(guest, ApiCalls.UpdateDisplayName, new UpdateDisplayNameRequest { DisplayName = "Jo " });
        Assert.Equal((0, Refused), (Install(guest, host), Install(guest, stranger)));
        Assert.Equal((Refused, 0, Refused), (Claim(stranger), Claim(host), Claim(host)));
        var friend = Assert.Single(_rig.Ask<GetInstallReferralsResult>(host, ApiCalls.GetInstallReferrals, new()).InstallReferrals);
        Assert.Equal((guest.PlayerId, "Jo", true), (friend.ReferralId, friend.DisplayName, friend.RewardsClaimed));
        // The stranger has no inviter yet, so it is the age of eight days that makes the
        // installation fail.
        _rig.Advance(TimeSpan.FromDays(8));
        Assert.Equal(Refused, Install(stranger, host));
    }

    [Fact]
    public void Only_events_that_were_asked_for_are_told_and_always_the_time()
    {
        var asked = new GetInGameEventRequest { QueryEvents = { [InGameEventNames.INVITE_FRIENDS] = -1, ["unheard_of"] = -1 } };
        var answer = _rig.Ask<GetInGameEventsResult>(_rig.LogIn(), ApiCalls.GetInGameEvents, asked);
        Assert.Equal(_rig.GetUtcNow().ToUnixTimeSeconds(), answer.ServerTime);
        // Two names were asked for and one event comes back: an unknown name is left out and does
        // not fail the request.
        Assert.NotNull(Assert.Single(answer.InGameEvents).ConvertData<GeneralEventData>());
        Assert.Empty(_rig.Ask<GetInGameEventsResult>(_rig.LogIn(), ApiCalls.GetInGameEvents, new GetInGameEventRequest()).InGameEvents);
    }
}
