/*
 * Plays one account on two computers, a desk and a laptop, and checks which save survives when
 * their progress, the server's copy or the connection goes astray. Each computer is a folder
 * holding the same secret, and a game is a rig started on that folder; games follow one another,
 * because the current save is global. Play and AskedAtTheDesk bring about a state, Choose answers
 * the question between two saves, and CopyOn and Shown read the server's database directly. A
 * start through GameRig.InMainScene also proves that no question was asked, since it has to reach
 * the street unaided.
 */
using System.Text;
using Dapper;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tests.Server;

/// <summary>One account on two computers, and what becomes of its save.</summary>
public sealed class SaveCopyTests : IDisposable
{
    /// <summary>
    /// Level ids run on from here, so the save of a player with five levels contains 21001005. The
    /// tests look for such ids in the text of files and copies.
    /// </summary>
    const int FirstLevel = 21001001;
    const int StarsPerLevel = 3;

    readonly SteppedServer _server = new() { Name = "https://one.example" };
    readonly string _root = Directory.CreateTempSubdirectory("quenbar").FullName;

    public SaveCopyTests()
    {
        // The secret must be in place before the first game starts, as a login without it would
        // create an account of its own.
        foreach (var computer in (string[])[Desk, Laptop])
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(computer).FullName, LoginWithDevice.SecretFile), "one account");
    }

    string Desk => Path.Combine(_root, "desk");

    string Laptop => Path.Combine(_root, "laptop");

    static bool IsOnTheStreet => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain;

    /// <summary>
    /// An id of 21001003 gives 3. With nothing passed the difference is negative and is raised to
    /// 0.
    /// </summary>
    static int Passed => Math.Max(0, GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId - FirstLevel + 1);

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_root, recursive: true);
    }

    /// <summary>
    /// Null when there is no save. Reads the first row only, so it suits a server with a single
    /// player's save.
    /// </summary>
    internal static string? CopyOn(SteppedServer server) =>
        server.Rules.Transact(call => call.Db.ExecuteScalar<byte[]>("SELECT content FROM saves")) is { } bytes
            ? Encoding.UTF8.GetString(bytes)
            : null;

    /// <summary>The name and the stars that others see.</summary>
    (string Name, long Stars) Shown => _server.Rules.Transact(call => call.Db.QuerySingle<(string, long)>(
        "SELECT display_name, star FROM players JOIN statistics ON player = id"));

    /// <summary>
    /// The number is a total, not an addition: after two levels, Pass(4) leads to level four.
    /// </summary>
    static void Pass(int levels)
    {
        GameSave.Current.Get<RestaurantProfile>().DebugChangePassedLevel(FirstLevel + levels - 1, passPreviousRes: true);
        GameSave.Current.SaveFile();
    }

    /// <summary>Starts the game without a question, passes levels and synchronises.</summary>
    void Play(string computer, int levels, SteppedServer? server = null)
    {
        using var rig = GameRig.InMainScene(computer, server: server ?? _server);
        Pass(levels);
        Assert.True(rig.Await(SaveFileSynchronizer.Instance.Synchronize()));
    }

    /// <summary>
    /// Goes through the start scene by hand, because the question appears before the street. The
    /// caller disposes the rig.
    /// </summary>
    GameRig StartUntilAsked(string computer)
    {
        var rig = GameRig.Start(computer, server: _server);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Until<ProgressReplaceWindow>();
        return rig;
    }

    /// <summary>The desk has passed two levels, and the laptop has gone on to five.</summary>
    GameRig AskedAtTheDesk()
    {
        Play(Desk, 2);
        // The laptop begins with the desk's two levels from the server and uploads five, which
        // leaves the desk's own save behind the copy.
        Play(Laptop, 5);
        return StartUntilAsked(Desk);
    }

    /// <summary>
    /// Types the number into the dialog that the button opens and confirms with Return. The last
    /// wait covers the exchange with the server.
    /// </summary>
    static void Choose(GameRig rig, string button, string typed = ProgressReplaceWindow.VerificationString)
    {
        rig.Tap(button).Run(0.3);
        rig.Game.Pointers.Type(typed);
        rig.Run(0.1).Game.Pointers.Key("Return");
        rig.Run(1.5);
    }

    [Fact]
    public void Progress_arrives_on_a_computer_where_nothing_was_played()
    {
        Play(Desk, 3);
        using var laptop = GameRig.InMainScene(Laptop, server: _server);
        Assert.Equal(3, Passed);
        Assert.True(laptop.Await(SaveFileSynchronizer.Instance.Synchronize()));
    }

    [Theory]
    [InlineData("BtnLoadServer", 5, "Save.replaced-*", 2)]
    [InlineData("BtnLoadCurrent", 2, "ServerSave.replaced-*", 5)]
    public void The_player_chooses_between_two_saves_and_the_other_is_kept(string button, int chosen, string keptFile, int kept)
    {
        using (var rig = AskedAtTheDesk())
        {
            string ColourOf(string name) => ((KitButton)Showcase.FindUi(rig.Game.Stage, name)!).Color;
            // Green marks the save that is further on, here the server's with five levels against
            // two.
            Assert.Equal(("red", "green"), (ColourOf("BtnLoadCurrent"), ColourOf("BtnLoadServer")));
            // Until the player has chosen, others go on seeing the 15 stars of the server's save;
            // afterwards it is 15 or 6.
            Assert.Equal(5 * StarsPerLevel, Shown.Stars);
            Choose(rig, button);
            rig.Tap("CompSuccess/BtnOK").Until(() => IsOnTheStreet);
            Assert.Equal(chosen * StarsPerLevel, Shown.Stars);
            Assert.Empty(rig.Errors);
        }
        // The save that was not chosen must lie in the desk's folder exactly once, recognised by
        // the id of its highest level.
        Assert.Contains($"{FirstLevel + kept - 1}", File.ReadAllText(Assert.Single(Directory.GetFiles(Desk, keptFile))));
        // A second start shows that the choice is settled: no question, and the same level in the
        // save and in the copy.
        using var again = GameRig.InMainScene(Desk, server: _server);
        Assert.Equal(chosen, Passed);
        Assert.Contains($"{FirstLevel + chosen - 1}", CopyOn(_server));
    }

    [Fact]
    public void A_wrong_number_and_a_server_that_has_gone_leave_both_saves_as_they_were()
    {
        using var rig = AskedAtTheDesk();
        var copy = CopyOn(_server);
        Choose(rig, "BtnLoadServer", typed: "1234 ");
        // The link goes down only after the wrong number was tried, so the two failures are tested
        // apart. The second choice uses the right number and fails for want of a server.
        rig.Tap("BtnCancel").Run(0.3).Link().IsDown = true;
        Choose(rig, "BtnLoadCurrent");
        rig.Until<NetOffLineWindow>();
        rig.Tap("BtnClose").Until(() => IsOnTheStreet);
        Assert.Equal((2, copy), (Passed, CopyOn(_server)));
    }

    [Fact]
    public void Back_on_an_earlier_server_the_own_old_copy_is_replaced_without_a_question()
    {
        using var other = new SteppedServer { Name = "https://two.example" };
        Play(Desk, 2);
        // The desk goes on to level four with another server, while the first still holds level
        // two. That copy is an earlier state of this very save, so the start may replace it.
        Play(Desk, 4, other);
        using var rig = GameRig.InMainScene(Desk, server: _server);
        Assert.Contains($"{FirstLevel + 3}", CopyOn(_server));
    }

    [Fact]
    public void A_save_that_was_lost_does_not_replace_its_copy_but_gets_it_back()
    {
        Play(Desk, 4);
        // The pattern matches names that begin with Save, so files such as ServerSave stay.
        foreach (var file in Directory.GetFiles(Desk, "Save*")) File.Delete(file);
        using var rig = GameRig.InMainScene(Desk, server: _server);
        Assert.Equal(4, Passed);
    }

    /// <summary>
    /// Returns right after the last tap; the callers wait for the outcome they expect.
    /// </summary>
    static void StartOver(GameRig rig)
    {
        UIWindowHelper.Open("GameSettingWindow");
        rig.Run(1).Tap("BtnDeleteAccount").Run(1).Tap("BtnQuit");
    }

    [Fact]
    public void Who_starts_over_keeps_the_name_and_others_see_that_everything_else_is_gone()
    {
        Play(Desk, 4);
        using var rig = GameRig.InMainScene(Desk, server: _server);
        // The four levels have unlocked things whose windows would otherwise lie over the buttons.
        rig.TapThroughUnlocks();
        GameSave.Current.Get<PlayerProfile>().SetPlayerName("Jo");
        rig.Run(0.1);
        Assert.Equal(("Jo", 4 * StarsPerLevel), Shown);
        StartOver(rig);
        // The main window of the old game may still be open right after the tap, and Until could
        // take it for the new one. Hence the second of running first.
        rig.Run(1).Until<IMainWindow>();
        Assert.Equal(("Jo", 0), Shown);
        Assert.Equal("Jo", GameSave.Current.Get<PlayerProfile>().PlayerName);
    }

    [Fact]
    public void Starting_over_while_the_server_is_away_says_so_and_the_old_game_does_not_come_back()
    {
        Play(Desk, 4);
        using (var rig = GameRig.InMainScene(Desk, server: _server))
        {
            rig.TapThroughUnlocks();   // what the four levels have earned
            rig.Link().IsDown = true;
            StartOver(rig);
            // The tip has to be caught while it shows, so it is awaited before the main window.
            rig.Until(() => rig.Game.Stage.Children.OfType<CommonTipsComponent>().Any()).Until<IMainWindow>();
            Assert.Single(rig.Game.Stage.Children.OfType<CommonTipsComponent>());
        }
        // With the server back, its copy still comes from the old game. It must neither be loaded
        // nor survive: level four has to be gone from both sides.
        using var again = GameRig.InMainScene(Desk, server: _server);
        Assert.Equal(0, Passed);
        Assert.DoesNotContain($"{FirstLevel + 3}", CopyOn(_server));
    }

    [Fact]
    public void A_server_that_has_lost_its_database_gets_the_save_and_the_profile_again()
    {
        using (var rig = GameRig.InMainScene(Desk, server: _server))
        {
            Pass(3);
            _server.LoseDatabase();
            // The server no longer knows the player, so this session cannot succeed; the next
            // start has to log in and upload afresh.
            Assert.False(rig.Await(SaveFileSynchronizer.Instance.Synchronize()));
        }
        using var again = GameRig.InMainScene(Desk, server: _server);
        Assert.Contains($"{FirstLevel + 2}", CopyOn(_server));
        // The filter on trophies shows that the profile's figures were sent too, and not just a
        // bare new player.
        var known = _server.Rules.Transact(call =>
            call.Db.QuerySingle<(string, long)>("SELECT id, trophy FROM players WHERE trophy > 0"));
        Assert.Equal((LoginUtils.GetBackendId(), SaveSummary.OfCurrent().Trophies), (known.Item1, (int)known.Item2));
    }

    [Fact]
    public void A_copy_that_cannot_be_read_is_kept_before_it_is_replaced()
    {
        Play(Desk, 1);
        // Replaces the copy by bytes that are no save, behind the game's back.
        _server.Rules.Transact(call => call.Db.Execute("UPDATE saves SET content = @text", new { text = "from the future"u8.ToArray() }));
        using var rig = GameRig.Start(Desk, server: _server);
        CoreServices.Start();
        rig.LogIn();
        // The unreadable bytes must be in a file of their own before the desk's save takes their
        // place on the server.
        Assert.Contains("from the future", File.ReadAllText(Assert.Single(Directory.GetFiles(Desk, "ServerSave.unreadable-*"))));
        Assert.Contains($"{FirstLevel}", CopyOn(_server));
    }

    [Fact]
    public void Whatever_goes_wrong_at_whatever_step_is_a_failure_and_the_next_try_needs_no_question()
    {
        using var rig = GameRig.InMainScene(Desk, server: _server);
        var synchronizer = SaveFileSynchronizer.Instance;
        // The requests of one synchronisation, in order. Each is tried with each mishap, and all
        // in one game, so a trace left by one failure would show in the next round.
        string[] steps = ["POST " + ApiCalls.GetFiles, "GET " + ApiCalls.Save, "POST " + ApiCalls.InitiateFileUploads,
            "PUT " + ApiCalls.Save, "POST " + ApiCalls.FinalizeFileUploads];
        foreach (var step in steps)
            foreach (var (name, mishap) in Mishaps.All)
            {
                var parent = GameSave.Current.Get<MetaProfile>().ParentSignature;
                // Spoils the chosen step alone. The failure expected below also shows that the
                // step is reached in each round.
                rig.Link().Interfere = (request, handle) => request.ToString() == step ? mishap(request, handle) : handle(request);
                Assert.False(rig.Await(synchronizer.Synchronize()), $"{name} at {step}");
                // A failed try must not change the parent signature, even where the server has
                // finished its part and only the answer was lost.
                Assert.Equal(parent, GameSave.Current.Get<MetaProfile>().ParentSignature);
                rig.Link().Interfere = null;
                // an upload that was left pending costs one more try
                Assert.True(rig.Await(synchronizer.Synchronize()) || rig.Await(synchronizer.Synchronize()), $"after {name} at {step}");
            }
    }

    [Fact]
    public void Two_synchronisations_at_once_take_turns()
    {
        using var rig = GameRig.InMainScene(Desk, server: _server);
        rig.Link().Delay = 0.2;
        var first = SaveFileSynchronizer.Instance.Synchronize();
        // With 0.2 seconds for each request the first synchronisation is still under way after
        // half a second, so the second really has to wait for it.
        rig.Run(0.5);
        Assert.Equal([true, true], rig.Await(Task.WhenAll(first, SaveFileSynchronizer.Instance.Synchronize())));
    }
}
