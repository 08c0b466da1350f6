/*
 * Follows the login from first start to linked account, against a stepped server or against a link
 * that fails on purpose. Most tests run the real start scene or open the main scene, then look at
 * three places: the game's singletons, the requests on the link and the rows in the server's
 * database. UserLogin.Instance and GameSave.Current belong to the game that is running, so values
 * needed after a rig is disposed are copied out first. SignIn and FakeSignIn stand in for the
 * platform's own sign-in window.
 */
using Dapper;
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tests.Server;

public sealed class LoginTests
{
    /// <summary>
    /// Read anew from the current save at each use, so it follows when another save is loaded.
    /// </summary>
    static int Diamonds => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.GemId);

    [Fact]
    public void The_start_window_shows_the_new_id_and_no_secret_or_save_is_logged()
    {
        using var server = new SteppedServer(new() { Country = "NZ" });
        using var rig = GameRig.Start(server: server);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until(() => Showcase.FindUi(rig.Game.Stage, "PlayerIdText") is Text { Value.Length: > 0 }, seconds: 1.5);
        Assert.Matches("^ID: [0-9A-F]{16}$", ((Text)Showcase.FindUi(rig.Game.Stage, "PlayerIdText")!).Value);
        Assert.Equal((true, "NZ"), (UserLogin.Instance.NewlyCreated, LoginUtils.GetCountryCode()));
        Assert.NotEqual(PlayerProfile.Nameless, GameSave.Current.Get<PlayerProfile>().PlayerName);
        // The id is already in the server's copy, so the start itself has uploaded a save before
        // the explicit synchronisation below.
        Assert.Contains(LoginUtils.GetBackendId(), SaveCopyTests.CopyOn(server));
        Assert.True(rig.Await(SaveFileSynchronizer.Instance.Synchronize()));
        // The log is collected only after the synchronisation, so that it covers login and upload.
        // The quoted "PlayerName" is a key of the save's JSON and would turn up if a save were
        // written to the log.
        var log = string.Join('\n', ((MemoryLog)rig.Game.LogSink).Lines.Select(line => line.Text));
        foreach (var secret in (string[])[LoginWithDevice.Secret, BackendClient.Instance.Context!.SessionTicket, "\"PlayerName\""])
            Assert.DoesNotContain(secret, log);
    }

    /// <summary>
    /// The first four mishaps fail at once, so three seconds are enough. Silence gives no answer at
    /// all, and the start has to sit out its timeouts, hence eighteen.
    /// </summary>
    [Theory]
    [InlineData("cut line", 3)]
    [InlineData("500", 3)]
    [InlineData("broken JSON", 3)]
    [InlineData("no body", 3)]
    [InlineData("silence", 18)]
    public void Without_a_working_server_the_game_starts_all_the_same(string mishap, double seconds)
    {
        using var rig = GameRig.Start();
        rig.Link().Interfere = Mishaps.All[mishap];
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until<IMainWindow>(seconds);
        Assert.False(UserLogin.Instance.IsBackendLoggedIn);
        Assert.False(rig.Await(SaveFileSynchronizer.Instance.UploadToServer()));
        rig.Until<IMainWindow>();
    }

    [Fact]
    public void A_damaged_device_id_is_replaced_for_good()
    {
        using var rig = GameRig.Start().WithSave();
        // Spoils the stored id before the login reads it.
        rig.Game.Data.Write("Device", new byte[32]);
        rig.LogIn();
        Assert.True(UserLogin.Instance.IsBackendLoggedIn);
        // Two reads on purpose: an id made up afresh at each read would differ from the last.
        Assert.Equal(DeviceUtility.DeviceIdentifier, DeviceUtility.DeviceIdentifier);
    }

    [Fact]
    public void A_game_left_open_for_a_month_gets_a_new_session_after_one_refusal()
    {
        using var server = new SteppedServer();
        using var rig = GameRig.InMainScene(server: server);
        var player = LoginUtils.GetBackendId();
        server.Advance(TimeSpan.FromDays(31));
        // After 31 days the old session is refused and this call gives null. The half second that
        // follows is for the new login, after which the same call succeeds for the same player.
        Assert.False(IsAnswered());
        rig.Run(0.5);
        Assert.True(IsAnswered());
        Assert.Equal(player, LoginUtils.GetBackendId());

        bool IsAnswered() => rig.Await(ServerHttpApiAsync.GetInstallReferralsAsync(new())) != null;
    }

    [Fact]
    public void The_start_gives_up_a_slow_login_after_thirty_seconds()
    {
        using var rig = GameRig.Start();
        // Twelve seconds of delay keep the login from finishing in time. The game must still be on
        // the start scene at 30.5 seconds and show the main window at most five seconds later.
        rig.Link().Delay = 12;
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Run(30.5);
        Assert.Equal(SharedConsts.SceneNameGameStart, SceneManagerUtility.ActiveSceneName);
        rig.Until<IMainWindow>(seconds: 5);   // the street waits two of them for the activities
    }

    /// <summary>
    /// The name sent has 3 to 25 UTF-16 units. "Jo" gains a space and 26 letters lose the last. In
    /// the third case 24 letters and an emoji of two units make 26, and a cut at 25 would split the
    /// emoji, so it goes as a whole and 24 remain.
    /// </summary>
    [Theory]
    [InlineData("Jo", "Jo ")]
    [InlineData("abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnopqrstuvwxy")]
    [InlineData("abcdefghijklmnopqrstuvwx🥞", "abcdefghijklmnopqrstuvwx")]
    public void A_name_is_padded_or_cut_for_the_account(string name, string sent)
    {
        using var rig = GameRig.InMainScene();
        var names = new List<string>();
        // Only listens: each request still goes on to the server, so the answers are real ones.
        rig.Link().Interfere = (request, handle) =>
        {
            if (request.Url == ApiCalls.UpdateDisplayName) names.Add(WireJson.Read<UpdateDisplayNameRequest>(request.Body)!.DisplayName);
            return handle(request);
        };
        GameSave.Current.Get<PlayerProfile>().SetPlayerName(name);
        rig.Run(0.1);
        // The argument differs from the name in the save, yet the second request must carry the
        // save's name, padded or cut in the same way.
        rig.Await(new LoginDelegate().UpdateDisplayName("Another"));   // as after an evening without the server
        Assert.Equal([sent, sent], names);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void What_was_chosen_and_won_while_the_server_was_away_reaches_the_others_with_the_next_login()
    {
        using var server = new SteppedServer();
        using var player = new PlayerFolder();
        // The first run creates the account and the save in the folder, so that the next one goes
        // offline with a known player.
        using (GameRig.InMainScene(player.Path, server: server)) { }
        using (var rig = GameRig.InMainScene(player.Path, server: server))
        {
            rig.Link().Interfere = Mishaps.All["cut line"];
            GameSave.Current.Get<PlayerProfile>().SetPlayerName("Jo");
            GameSave.Current.Get<PlayerProfile>().SetRoleId(1201001);
            GameSave.Current.Get<PlayerProfile>().SetFrameId(6700001);
            var behaviour = GameSave.Current.Get<PlayerBehaviorProfile>();
            behaviour.SetPlayerCareerValueByType(PlayerCareerType.StarCnt, 12);
            behaviour.SetPlayerCareerValueByType(PlayerCareerType.TotalWin, 5);
            behaviour.SetPlayerCareerValueByType(PlayerCareerType.CurWinningStreak, 3);
            // Written to disk by hand, because the third run knows these choices only from the
            // file.
            GameSave.Current.SaveFile();
            rig.Run(1);
        }
        using (GameRig.InMainScene(player.Path, server: server)) { }
        // One string for six columns, in the order of the SELECT: 12 stars, 5 wins and a streak of
        // 3.
        Assert.Equal("Jo 1201001 6700001 12 5 3", server.Rules.Transact(call => call.Db.ExecuteScalar<string>(
            """
            SELECT display_name || ' ' || chef || ' ' || avatar_frame || ' ' || star || ' ' || game_won || ' ' || current_win_streak
            FROM players JOIN statistics ON player = id
            """)));
    }

    [Fact]
    public void A_platform_account_is_linked_and_rewarded_once_and_opens_the_account_on_another_computer()
    {
        using var server = new SteppedServer(new() { VerifyPlatformToken = token => token == "signed" ? "mia" : null });
        string id;
        using (var desk = GameRig.InMainScene(server: server))
        {
            var before = Diamonds;
            // The second sign-in must leave the diamonds at before + 50; a reward given twice
            // would make it before + 100.
            for (var time = 0; time < 2; time++)
            {
                SignIn(desk, "signed").Until<ConnectToThirdPlatformWindow>();
                desk.Tap("BtnContinue").Until<IMainWindow>();
                Assert.Equal((before + 50, true), (Diamonds, UserLogin.Instance.IsPlatformAvailable));
            }
            id = LoginUtils.GetBackendId();
        }
        using var laptop = GameRig.InMainScene(server: server);
        // Taken before the sign-in, while the laptop still has its own account. Both games are new
        // and start with equal diamonds, so the desk's save, once loaded, shows own + 50.
        var own = Diamonds;
        SignIn(laptop, "signed").Until<ConnectToThirdPlatformWindow>();
        laptop.Tap("BtnContinue").Until<ProgressReplaceWindow>();
        // Taking the server's save has to be confirmed by typing the verification string, and the
        // short runs give each dialog time to appear.
        laptop.Tap("BtnLoadServer").Run(0.3).Game.Pointers.Type(ProgressReplaceWindow.VerificationString);
        laptop.Run(0.1).Tap("CompVerification/BtnOK").Run(0.5).Tap("CompSuccess/BtnOK").Until<IMainWindow>();
        Assert.Equal((id, own + 50), (LoginUtils.GetBackendId(), Diamonds));
    }

    /// <summary>
    /// Null makes the fake cancel before the server is asked; "forged" gets as far as the server,
    /// which refuses each token here.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("forged")]
    public void A_sign_in_that_is_cancelled_or_refused_says_so_and_links_nothing(string? token)
    {
        using var server = new SteppedServer(new() { VerifyPlatformToken = _ => null });
        using var rig = GameRig.InMainScene(server: server);
        SignIn(rig, token).Until<CommonTipsWindow>();
        Assert.False(UserLogin.Instance.IsPlatformLoggedIn || UserLogin.Instance.HasLinkedPlatformAccount);
        // The busy window must not stay behind after a failure, or it would cover the game.
        Assert.False(UISystem.Current.IsShowingWindow(nameof(BusynessWindow)));
    }

    /// <summary>
    /// The fake has to be registered before the login asks for a platform. Returns the rig's run so
    /// that the caller can go on waiting for the window it expects.
    /// </summary>
    static Showcase SignIn(GameRig rig, string? token)
    {
        rig.Game.Set<IPlatformSignIn>(new FakeSignIn(token));
        UserLogin.Instance.LoginPlatformAccount(null);
        return rig.Run(1.5);
    }

    /// <param name="token">Null for a player who cancels.</param>
    sealed class FakeSignIn(string? token) : IPlatformSignIn
    {
        readonly Dictionary<string, string> _keys = [];

        /// <summary>
        /// Answers within the call itself. The user name is the same for each token, so only the
        /// token decides what the server makes of it.
        /// </summary>
        public void Prompt(Action<PlatformCredential> signedIn, Action<string> failed)
        {
            if (token == null) failed(PlatformSignInAuthorizer.Canceled);
            else signedIn(new("mia", token));
        }

        public void GetCredentialState(string userId, Action<CredentialState> answered, Action<string> failed) =>
            answered(CredentialState.NotFound);

        /// <summary>
        /// A key that was never stored gives an empty string, not null.
        /// </summary>
        public string Load(string key) => _keys.GetValueOrDefault(key, "");

        public void Store(string key, string value) => _keys[key] = value;
    }
}
