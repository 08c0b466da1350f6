/*
 * Plays the team features through a GameRig: tasks, donated cards, requests for help, joining and
 * leaving, rewards. Most tests start a rig, load the save with WithSave, bring the player into or
 * near a team, then drive TeamManager through rig.Await and read the outcome from the profiles and
 * TeamManager.Counters. These are reached through static instances, so a rig has to be running
 * before any of them is read. Lost answers are staged by setting Interfere on the rig's link, and
 * days go by when Pass moves the server clock.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.Team.UI;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tests;

static class TeamRigs
{
    /// <summary>Tables, save and windows, without the start scene.</summary>
    public static GameRig WithSave(this GameRig rig)
    {
        // The loading is awaited here because the tests read GameSave.Current and
        // GameConfig.Current straight after this call. The same rig is returned, so the caller's
        // using still disposes it.
        rig.Await(PersistentObjectsLoader.Initialize());
        return rig;
    }
}

public sealed class TeamStateTests
{
    static TeamManager Team => TeamManager.Instance;

    /// <summary>
    /// Read anew from the current save at each access, so a figure that must outlive its rig has to
    /// be kept in a local.
    /// </summary>
    static int Gold => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);

    /// <summary>
    /// Counts from the present server time, so calls add up: 23.9 and then 0.2 hours make 24.1.
    /// </summary>
    static void Pass(double hours) => TimeKit.SetServerTimeUtc(TimeKit.GetServerTimeUtc().AddHours(hours));

    [Fact]
    public void Tasks_count_their_deeds_show_on_the_red_point_and_are_drawn_anew_each_day()
    {
        using var rig = GameRig.Start().WithSave();
        rig.InTeamOfCooks();
        var profile = GameSave.Current.Get<TeamTaskProfile>();
        profile.CheckResetTask();
        // The draw is random, hence twenty rounds. The deeds are listed before the replacement, so
        // the new task must differ from the three that stay and also from the one it replaces.
        for (var replaced = 0; replaced < 20; replaced++)
        {
            var deeds = profile.Tasks.ConvertAll(task => task.TaskType);
            Assert.Equal(4, deeds.Distinct().Count());
            Assert.DoesNotContain(profile.ReplaceTask(profile.Tasks[0].Id)!.TaskType, deeds);
        }
        profile.Tasks = [new(3130007, (int)TaskCompleteType.ETT_TeamChat)];   // three lines
        TeamEventDefine.SendTextMessage.SendEventMessage();
        TeamEventDefine.SendEmojiMessage.SendEventMessage();
        // The chat task is not finished yet, so the two points are the check-in and the weekly
        // reward, both still unclaimed.
        Assert.Equal(2, RedPointEventUtil.CheckRedPointAmount(RedPointEventType.Team));
        TeamEventDefine.SendTextMessage.SendEventMessage();
        TeamEventDefine.SendTextMessage.SendEventMessage();
        // Three texts and one emoji have been sent by now, and the progress stands at 3, which
        // makes the task's reward receivable.
        Assert.Equal((3, TaskState.Receivable), (profile.Tasks[0].Progress, profile.Tasks[0].State));
        Assert.True(rig.Await(Team.TeamCheckIn()) && rig.Await(Team.ClaimTeamWeeklyRewards()));
        // From 2 to 1: the check-in and the weekly reward have been claimed and drop out, while
        // the finished task has come in.
        Assert.Equal(1, RedPointEventUtil.CheckRedPointAmount(RedPointEventType.Team));
        Assert.Equal((80, 10), (Team.TeamProfile!.Xp, Team.SelfMember!.Activity));
        // After today's check-in, a task that asks for the daily reward could not be done any
        // more, so it must be missing from the pool.
        var usable = GameConfig.Current.Get<TeamTaskConfig>().GetCanRandomTasks();
        Assert.DoesNotContain(usable, row => row.CompleteType == (int)TaskCompleteType.ETT_ClaimDailyReward);

        // Less than a full day has to be enough for new tasks and a new check-in. The replacements
        // made above are forgotten too, while the weekly reward stays claimed.
        Pass(hours: 15);
        profile.CheckResetTask();
        Assert.Equal((4, 0), (profile.Tasks.Count(task => task.State == TaskState.OnGoing), profile.ReplaceCount));
        Assert.True(Team.RedPointController.IsCanClaimCheckIn() && !Team.RedPointController.IsCanClaimWeeklyReward());
    }

    /// <summary>The player watches a break for it.</summary>
    [Fact]
    public void A_replaced_task_can_still_be_done_today_and_without_one_nothing_is_replaced()
    {
        using var rig = GameRig.Start().WithSave();
        rig.InTeamOfCooks();
        var (profile, config) = (GameSave.Current.Get<TeamTaskProfile>(), GameConfig.Current.Get<TeamTaskConfig>());
        // Hold keeps the types 1001, 1002 and 1005 in the list, so these four are what is left to
        // draw.
        Assert.Equal([1003, 1004, 1006, 1007], Drawn());
        Assert.True(rig.Await(Team.TeamCheckIn()));
        TeamManager.Counters.OnTeamRequest();
        // Checking in and asking for help have taken 1003 and 1004 out of the draw, as neither can
        // be done again today.
        Assert.Equal([1006, 1007], Drawn());
        Assert.True(rig.Await(Team.ClaimTeamWeeklyRewards()));
        // Drawn leaves a list whose first task has been replaced, so the three known ones are put
        // back before asking whether anything can still be drawn.
        Hold();
        Assert.True(config.CanReplaceTask());
        var onlyCard = new CardItemEntry(FirstItems.FoodTrucksCard, 0);
        GameSave.Current.Get<PersistenceProfile>().CardEntries = [onlyCard];
        // First no card is owned, then three are owned but three of that quality have already been
        // given. Calling the counter directly books a donation without the server and without
        // taking a card, so Count stays at 3 in the second round.
        foreach (var (owned, given) in ((int, int)[])[(0, 0), (3, 3)])
        {
            onlyCard.Count = owned;
            for (var card = 0; card < given; card++) TeamManager.Counters.OnDonateBooster(onlyCard.Entry!);
            Assert.False(config.CanReplaceTask());   // there is none to give, or none of its quality may go
        }
        // Uses up the limit of each quality, so it no longer matters which cards the player owns.
        // An entry with just its Quality set is enough for the counter.
        foreach (var limit in GameConfig.Current.Get<TeamConfig>().DonateBoosterEntries)
            for (var given = 0; given < limit.Count; given++) TeamManager.Counters.OnDonateBooster(new() { Quality = limit.Quality });
        Assert.False(config.CanReplaceTask());
        Pass(hours: 24);
        // A day later the check-in, the request and the donation can be done again. 1007 went when
        // the weekly rewards were claimed, and one day does not bring it back.
        Assert.Equal([1003, 1004, 1006], Drawn());

        // Sixty draws make a type that never turns up a real absence: were four types equally
        // likely, one would be missed less than once in a million runs. Hold comes before each
        // draw because ReplaceTask changes the list and 3130001 must be there again. Use it only
        // while something is left to draw, since a missing result would throw here.
        IEnumerable<int> Drawn() => Enumerable.Range(0, 60).Select(_ =>
        {
            Hold();
            return profile.ReplaceTask(3130001)!.TaskType;
        }).Distinct().Order();

        void Hold() => profile.Tasks = [new(3130001, 1001), new(3130002, 1002), new(3130006, 1005)];
    }

    [Fact]
    public void A_card_leaves_only_when_the_server_has_taken_it_and_counts_for_a_day()
    {
        using var rig = GameRig.Start().WithSave();
        rig.InTeamOfCooks();
        var card = GameConfig.Current.QueryById<CardEntry>(41001001)!;
        var owned = card.GetOwnCount();
        // With the link down the donation fails, and neither the number of cards nor the day's
        // count may have moved.
        rig.Link().IsDown = true;
        Assert.False(rig.Await(Team.DonateBooster(card, "")));
        Assert.Equal((owned, 0), (card.GetOwnCount(), TeamManager.Counters.QueryDonateBoosterCount(card.Quality)));
        rig.Link().IsDown = false;
        Assert.True(rig.Await(Team.DonateBooster(card, "")));
        Assert.Equal((owned - 1, 1), (card.GetOwnCount(), Team.SelfMember!.Donate[0]));
        // The hours add up, so the checks fall at 23.9 and 24.1 hours after the donation, just
        // before and just after its day is over. The count is reset by the explicit check, not by
        // moving the clock.
        foreach (var (hours, counted) in ((double, int)[])[(23.9, 1), (0.2, 0)])
        {
            Pass(hours);
            TeamManager.Counters.CheckResetDonateBooster();
            Assert.Equal(counted, TeamManager.Counters.QueryDonateBoosterCount(card.Quality));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_request_for_help_whose_answer_was_lost_counts_once_and_is_in_the_chat(bool triesAgain)
    {
        using var rig = GameRig.Start().WithSave();
        rig.ReadyForTeams(cooks: false).Founding().Await(Team.PullMessageData());
        RewardItem gold = new(SharedConsts.CoinId, 200);
        // Taken before the first attempt, because the limit has to run for a day from then, even
        // if a second try follows. The two seconds of tolerance below allow for the time the calls
        // take.
        var asked = TimeKit.GetServerTimeUtc();
        rig.Link().Interfere = Server.Mishaps.All["lost answer"];
        // The caller is told of a failure although the request has reached the server, so the
        // player may well try again.
        Assert.False(rig.Await(Team.TeamRequest(gold)));
        rig.Link().Interfere = null;
        if (triesAgain) Assert.True(rig.Await(Team.TeamRequest(gold)));
        // Without a second try, this running time is all the game gets to find out that its
        // request was booked. Either way one request is counted, one message is in the chat and no
        // deal stays open.
        rig.Run(11);
        Assert.Equal(1, TeamManager.Counters.TeamRequestCount);
        Assert.Equal(asked.AddDays(1), TeamManager.Counters.GetNextTeamRequestResetDateTime(), TimeSpan.FromSeconds(2));
        Assert.Single(Team.GetMessages(), message => message.MsgType == MsgTypes.HELP_REQUEST);
        Assert.Empty(OpenDealsProfile.Current.Deals);
    }

    [Fact]
    public void Who_has_come_or_left_is_told_so_although_the_answer_was_lost()
    {
        using var rig = GameRig.Start().WithSave();
        // The club is founded by another player on the same server, so that there is a team to
        // join which this player does not own.
        var soupClub = new OtherPlayer(rig.ReadyForTeams(cooks: false).Link().Server, "Hana").Found("Soup Club").TeamId;
        rig.Await(Team.GetTeamLobby());
        LoseAnAnswer();
        Assert.True(rig.Await(Team.JoinTeam(soupClub)) && Team.SelfTeamId == soupClub);
        LoseAnAnswer();
        Assert.True(rig.Await(Team.LeaveTeam()) && !Team.IsJoinedTeam);
        Assert.Equal([soupClub], Team.JoinableTeams.Select(team => team.TeamId));

        // Loses one answer and then takes itself off the link, so the requests that follow get
        // through and the call can still end in true. It must therefore be set again before each
        // call under test.
        void LoseAnAnswer() => rig.Link().Interfere = (request, handle) =>
        {
            rig.Link().Interfere = null;
            return Server.Mishaps.All["lost answer"](request, handle);
        };
    }

    [Fact]
    public void A_given_card_whose_answer_was_lost_is_in_the_chat()
    {
        using var rig = GameRig.Start().WithSave();
        rig.ReadyForTeams(cooks: false).Founding().Await(Team.PullMessageData());
        rig.Link().Interfere = Server.Mishaps.All["lost answer"];
        Assert.False(rig.Await(Team.DonateBooster(GameConfig.Current.QueryById<CardEntry>(41001001)!, "")));
        rig.Link().Interfere = null;
        rig.Run(11);
        Assert.Single(Team.GetMessages(), message => message.MsgType == MsgTypes.DONATE);
    }

    [Fact]
    public void What_is_booked_at_the_next_start_is_told_above_the_street()
    {
        // The server and the data folder are created outside the rigs, so the second start meets
        // the same server and the same save as the first. The first rig is disposed before the
        // second one starts.
        using var server = new SteppedServer();
        var data = new MemoryFolder();
        using (var rig = GameRig.StartOn(data, server))
        {
            rig.ArriveOnStreet().ReadyForTeams(cooks: false).Founding();
            rig.Link().Interfere = Server.Mishaps.All["lost answer"];
            Assert.False(rig.Await(Team.TeamCheckIn()));
        }
        using var later = GameRig.StartOn(data, server);
        // This goes through the real start scene instead of WithSave, because the test is about
        // what the player sees on the way to the street.
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        later.Until(() => later.Game.Stage.Children.Any(part => part is CommonTipsComponent)).Run(0.5);
        // The last visible child of the stage lies on top, so the message must not be covered by
        // the street that has been built meanwhile.
        Assert.IsType<CommonTipsComponent>(later.Game.Stage.Children.Last(part => part.Visible));
    }

    [Fact]
    public void A_loading_window_that_is_closed_while_it_opens_does_not_stay()
    {
        using var rig = GameRig.Start().WithSave();
        Team.OpenTeamLoadingWindow(0, "");
        Team.CloseTeamLoadingWindow();
        rig.Run(0.3);
        Assert.Null(UISystem.Current.GetTopWindow());
        // The counterpart to the check above: left open, the window is there after the same 0.3,
        // so its absence before was not mere slowness.
        Team.OpenTeamLoadingWindow(0, "");
        rig.Run(0.3);
        Assert.IsType<TeamLoadingWindow>(UISystem.Current.GetTopWindow());
    }

    [Theory]
    [InlineData("collect")]
    [InlineData("quit")]
    [InlineData("crash")]
    public void A_reward_of_the_server_is_granted_once_however_the_game_ends(string ending)
    {
        var folder = Directory.CreateTempSubdirectory("quenbar-owed-").FullName;
        var copy = Directory.CreateTempSubdirectory("quenbar-owed-").FullName;
        int before;
        using (var rig = GameRig.Start(folder).WithSave())
        {
            rig.InTeamOfCooks().OpenStreet();
            before = Gold;
            Assert.True(rig.Await(Team.TeamCheckIn()));
            rig.Await(Team.PresentRewards(new() { Rewards = Team.GetTeamCheckIn()!.Rewards.ToRewardItems(), Reason = "TeamCheckIn" }));
            rig.Run(2);
            // Showing the reward does not pay it yet. At this point it is owed, and the three
            // endings differ in what happens next; "crash" does nothing at all.
            Assert.Equal(before, Gold);
            if (ending == "collect") rig.Tap("BtnCollect");
            if (ending == "quit") ApplicationEventsDispatcher.OnApplicationQuit();
            // The files are copied while the game is still running, so nothing that is saved when
            // the rig is disposed can reach the copy.
            foreach (var file in Directory.GetFiles(folder, "Save*")) File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }
        using (GameRig.InMainScene(copy))
        {
            // In each ending the 100 coins are there once: paid before the copy was made, or made
            // up for at this start. An empty list of owed rewards means that a further start has
            // nothing to pay again.
            Assert.Equal(before + 100, Gold);
            Assert.Empty(GameSave.Current.Get<OwedRewardsProfile>().Rewards);
        }
        Directory.Delete(folder, recursive: true);
        Directory.Delete(copy, recursive: true);
    }

    [Fact]
    public void An_approved_request_brings_the_player_into_the_team()
    {
        using var rig = GameRig.Start().WithSave();
        rig.ReadyForTeams().Await(Team.GetTeamLobby());
        TeamWebSocket.Instance.Initialize();
        var agreed = 0;
        using var events = new EventGroup();
        events.Listen<TeamEventDefine.AgreedToJoinTheTeam>(_ => agreed++);
        // The team is closed, as its type shows at the end, so joining is refused and the player
        // has to ask. The approval arrives later as an event, which is why the socket and the
        // listener are set up first.
        Assert.False(rig.Await(Team.JoinTeam(TeamSetUp.SecretSauce)));
        Assert.True(rig.Await(Team.RequestTeam(TeamSetUp.SecretSauce)));
        rig.Until(() => agreed == 1);
        // The approval marks the lobby data as out of date, and fetching it again brings the
        // profile of the new team.
        Assert.True(Team.IsNeedUpdateTeamLobbyData() && rig.Await(Team.GetTeamLobby()));
        Assert.Equal(TeamTypes.Close, Team.TeamProfile!.Type);
    }
}
