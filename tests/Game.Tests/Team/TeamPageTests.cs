/*
 * Plays the team page inside the main scene by taps, typing and drags, and checks lobby, chat,
 * quests and their windows as a player sees them. Each test has a game of its own, either from
 * Founder, where the player leads a new team, or one that begins outside a team. Mates and leaders
 * act straight on the server, and running the game lets the news arrive. What a claim pays is
 * checked against a count taken before it.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.Team.UI;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tests;

public class TeamPageTests
{
    const int Card = 41001001;
    const int ChatTask = 3130006;

    static TeamManager Manager => TeamManager.Instance;

    static int Gold => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);

    /// <summary>
    /// The rig goes to the caller, who has to dispose it.
    /// </summary>
    static GameRig Founder()
    {
        var game = GameRig.InMainScene();
        game.ReadyForTeams(cooks: false).Founding();
        return game;
    }

    static List<string> Lines() =>
        [.. Manager.GetMessages().Where(line => line.MsgType == MsgTypes.TEXT).Select(line => line.ConvertContent<MsgText>()!.Text)];

    [Fact]
    public void Enter_sends_a_line_and_saves_the_notice_but_Escape_and_looking_away_do_not()
    {
        using var game = Founder();
        // The input keeps the focus after Enter, so three lines follow without another tap: the
        // first is sent trimmed, the blank one not at all.
        game.GoToPage(NavigationButtonType.Team)
            .Tap("BtnChatTab")
            .Run(0.3)
            .Tap("InputMessage")
            .TypeAndEnter("  one ")
            .TypeAndEnter("   ")
            .TypeAndEnter("two");
        game.Game.Pointers.Type("half a thought");
        game.Game.Pointers.CancelAll();
        game.Run(0.3).Game.Pointers.Key("Escape");
        game.Run(0.3).Tap("BtnEditNotice").TypeAndEnter("Be  kind");

        Assert.True(game.Await(Manager.PullMessageData()));
        Assert.Equal(["one", "two"], Lines());
        Assert.Equal("Be kind", Manager.TeamNotice);
    }

    [Fact]
    public void Escape_closes_the_emojis_before_it_asks()
    {
        using var game = Founder();
        game.GoToPage(NavigationButtonType.Team).Tap("BtnChatTab").Run(0.3).Tap("BtnEmoji").Run(0.5);
        // In the first round the list is open and Escape closes only that; in the second it is
        // gone and Escape brings up the question. The main window is on top before both.
        foreach (var isOpen in (bool[])[true, false])
        {
            Assert.Equal(isOpen, Showcase.FindUi(game.Game.Stage, "ListEmoji") != null);
            Assert.IsAssignableFrom<IMainWindow>(UISystem.Current.GetTopWindow());
            game.Game.Pointers.Key("Escape");
            game.Run(1);
        }
        Assert.IsType<CommonTipsWindow>(UISystem.Current.GetTopWindow());
    }

    [Fact]
    public void A_touch_outside_the_chat_sends_nothing_but_the_send_button_does()
    {
        using var game = Founder();
        game.GoToPage(NavigationButtonType.Team).Tap("BtnChatTab").Run(0.3).Tap("InputMessage").Game.Pointers.Type("whole");
        // The button sends "whole" and leaves the focus in the input, so the next typing needs no
        // tap. Changing the tab must then send neither the half line nor, further down, the half
        // notice.
        game.Run(0.1).Tap("BtnChat").Run(0.3).Game.Pointers.Type("half a line");
        game.Run(0.1).Tap("BtnLobbyTab").Run(0.3).Tap("BtnChatTab").Run(0.3).Tap("BtnEditNotice").Game.Pointers.Type("half a notice");
        game.Run(0.1).Tap("BtnQuestsTab").Run(0.3);

        Assert.True(game.Await(Manager.PullMessageData()));
        Assert.Equal(["whole"], Lines());
        Assert.Equal("", Manager.TeamNotice);
    }

    [Fact]
    public void The_weekly_reward_is_that_of_the_level_at_the_claim()
    {
        using var game = Founder();
        game.GoToPage(NavigationButtonType.Team).Tap("BtnQuestsTab").Run(0.5);
        // These donations raise the team's level while the quests are already on show. The reward
        // is then 400, not the 300 that a new team gets in the check-in test below.
        foreach (var mate in (OtherPlayer[])[game.Mate("Hana"), game.Mate("Ivo")])
            mate.Do(ApiCalls.TeamDonate, new TeamDonateRequest { TeamId = mate.TeamId, Type = DonateType.Gem });
        var gold = Gold;
        game.Run(0.3).Tap("BtnReward").CollectRewards();
        Assert.Equal(gold + 400, Gold);
    }

    [Fact]
    public void What_a_leader_did_while_the_channel_was_closed_is_told_by_the_next_fetch()
    {
        using var game = GameRig.InMainScene();
        var leader = new OtherPlayer(game.ReadyForTeams(cooks: false).Link().Server, "Hana").Found("Soup Club");
        game.Joining(leader.TeamId).GoToPage(NavigationButtonType.Team).GoToPage(NavigationButtonType.PVE);
        // With the channel closed no word of the removal reaches this game, so only the fetch of
        // the lobby can tell it.
        TeamWebSocket.Instance.CloseSocket();
        leader.Do(ApiCalls.RemoveMember, new RemoveMemberRequest { TeamId = leader.TeamId, MemberId = Manager.SelfUserId });
        ComeBackAndBeTold();
        game.Shown<JoinTeamView>("CompJoinTeamView");

        game.Joining(leader.TeamId).GoToPage(NavigationButtonType.PVE);
        leader.Do(ApiCalls.AssignTeamOwner, new AssignTeamOwnerRequest { TeamId = leader.TeamId, NewOwnerId = Manager.SelfUserId });
        ComeBackAndBeTold();
        game.Shown<Button>("BtnRequest");

        void ComeBackAndBeTold()
        {
            // The news has to come from a fresh fetch, so this is called before the page opens.
            // One confirmation must then lead back to the main window.
            Manager.SetTeamLobbyDataCanUpdateStatus();
            game.GoToPage(NavigationButtonType.Team).Until<CommonTipsWindow>();
            game.Tap("BtnConfirm").Run(2);
            Assert.IsType<MainWindow>(UISystem.Current.GetTopWindow());
        }
    }

    [Fact]
    public void An_open_lobby_follows_those_who_come_and_go_and_nothing_covers_or_moves_it()
    {
        using var game = Founder();
        game.GoToPage(NavigationButtonType.Team).Link().Delay = 0.2;
        // They join while the delayed lobby answer is still out; with the founder and Ivo they
        // make 16.
        var mates = Enumerable.Range(1, 14).Select(number => game.Mate($"Mate {number}")).ToList();
        game.Run(0.1).Mate("Ivo");   // while the list is on its way
        Watch(1);
        Assert.Equal("16/30", game.Shown<Text>("TextMemberCount").Value);

        var list = game.Shown<VirtualList>("ListMember");
        list.ScrollToIndex(9, place: ScrollPlace.Top);
        game.Run(0.1);
        var place = PlaceOfNinth();
        // Mate 2 leaves, so the list gets shorter by a row, while Mate 9 has to keep its place on
        // the screen.
        mates[1].Do(ApiCalls.LeaveTeam, new LeaveTeamRequest { TeamId = mates[1].TeamId });
        Watch(1);
        Assert.Equal("15/30", game.Shown<Text>("TextMemberCount").Value);
        Assert.Equal(place, PlaceOfNinth(), 1f);

        float PlaceOfNinth() =>
            list.VisibleItems.Single(row => Showcase.FindUi(row.Item, "TextName") is Text { Value: "Mate 9" }).Item.ToRoot(default).Y;

        // Looks after each single frame, because one look at the end would miss a loading view
        // that flashes up for a moment.
        void Watch(double seconds)
        {
            for (var left = Game.StepsOf(seconds); left > 0; left--)
                Assert.Null(Showcase.FindUi(game.Run(1 / 60.0).Game.Stage, "TeamView/CompLoadingView"));
        }
    }

    [Fact]
    public void A_long_chat_holds_its_place_when_older_lines_are_pulled_in_and_when_new_ones_come()
    {
        using var game = Founder();
        var mate = game.Mate("Hana");
        for (var i = 0; i < 1000; i++) mate.Say($"{i} " + string.Concat(Enumerable.Repeat("soup and bread ", i * 7 % 11)));
        var list = game.GoToPage(NavigationButtonType.Team).Tap("BtnChatTab").Run(0.5).Shown<VirtualList>("ListChat");
        Assert.True(list.Pane.IsAtBottom);

        list.ScrollToIndex(0);
        // Kept by its data and not by its index, since older rows that come in above shift the
        // indexes.
        var oldest = ((MessageItemBase)list.ItemAt(1)!).MsgData;
        float PlaceOfOldest() => list.Children.OfType<MessageItemBase>().Single(row => row.MsgData == oldest).ToRoot(default).Y;
        var place = PlaceOfOldest();
        game.Link().Delay = 0.3;
        // Pulls down at the top to call for older lines. The drag itself moves the rows, so place
        // is renewed in each frame until the lines are in; from then on it must hold.
        game.Drag(new(540, 800), new(540, 1500)).Until(() => list.ItemCount > 22, eachFrame: () => place = PlaceOfOldest());
        Assert.Equal(place, PlaceOfOldest(), 1f);
        game.Run(1);
        Assert.Equal(place, PlaceOfOldest(), 1f);

        mate.Say("news");
        game.Run(1);
        Assert.Equal(place, PlaceOfOldest(), 1f);

        game.Link().Delay = 0;
        while (game.Await(Manager.PullMoreMessageData())) { }
        list.Pane.ScrollToBottom();
        mate.Say("more").Say("and more");
        game.Run(1);
        // 1000 lines and the three later ones. The loop above has pulled until no older page was
        // left, so a missing line would show here.
        Assert.Equal(1003, Lines().Distinct().Count());
        Assert.True(list.Pane.IsAtBottom);
        // ItemCount counts the entries, Count the row objects: a few have to do for more than a
        // thousand lines.
        Assert.InRange(list.Count, 3, 12);
    }

    [Fact]
    public void The_next_days_check_in_shows_on_the_badge_of_a_game_that_stayed_open()
    {
        using var game = Founder();
        // Without tasks and with both rewards claimed, only the next check-in is left to light the
        // badge.
        GameSave.Current.Get<TeamTaskProfile>().Tasks = [];
        Assert.True(game.Await(Manager.TeamCheckIn()) && game.Await(Manager.ClaimTeamWeeklyRewards()));
        // The check-in opens again in 2 seconds, so it is open after the 3 below. The badge is
        // expected to show it at the next change of page.
        Manager.GetTeamCheckIn()!.ResetTime = (int)Clock.UtcNow.ToUnixTimeSeconds() + 2;
        game.Run(3);
        Assert.False(Badge().IsNotice);
        game.GoToPage(NavigationButtonType.Shop);
        Assert.True(Badge().IsNotice);

        RedPointNodeBase Badge() => ((UIComponent)game.Shown<List>("ListNavigationButton")[(int)NavigationButtonType.Team])
            .Child<Button>("BtnNavigation")!.Children.OfType<RedPointNodeBase>().Single();
    }

    [Fact]
    public void Check_in_weekly_reward_donation_and_task_each_pay_once()
    {
        using var game = Founder();
        game.GoToPage(NavigationButtonType.Team);
        GameSave.Current.Get<TeamTaskProfile>().CheckResetTask();
        GameSave.Current.Get<TeamTaskProfile>().Tasks = [new(ChatTask, (int)TaskCompleteType.ETT_TeamChat)];
        // Covers the donation of 200 further down. gold is read after it, so the sums count from
        // there: + 100, + 300, - 200.
        GameSave.Current.Get<ConsumablesProfile>().AddConsumable(SharedConsts.CoinId, "Test", 500);
        var gold = Gold;
        game.Tap("BtnQuestsTab").Run(0.2).Tap("BtnCheckIn").CollectRewards();
        Assert.Equal(gold + 100, Gold);
        Assert.False(game.Shown<Button>("BtnCheckIn").Touchable);

        game.Tap("BtnReward").CollectRewards();
        Assert.Equal(gold + 100 + 300, Gold);
        Assert.False(game.Shown<Button>("BtnReward").Touchable);

        // The answer takes 0.5 seconds and the window is closed before it comes. The donation must
        // still be paid and counted, both once.
        game.Tap("BtnDonate").Run(0.6).Link().Delay = 0.5;
        game.TapIn((UIComponent)game.Shown<List>("ListDonation")[0], "BtnDonation");
        UISystem.Current.FindUIView(nameof(TeamDonationWindow))!.Close();
        game.Run(2).Link().Delay = 0;
        Assert.Equal(gold + 100 + 300 - 200, Gold);
        Assert.Equal(1, Manager.GetTeamDonate()!.TeamDonates[0].DonateCount);
        Assert.Equal(1, Manager.TeamProfile!.WeeklyDonations);

        var xp = Manager.TeamProfile!.Xp;
        // BtnGo leads from the task to the chat, where one line completes it. The claim then has
        // to raise Xp and take the button away.
        game.Tap("BtnGo").Run(0.6).Tap("InputMessage").TypeAndEnter("Hello").Tap("BtnQuestsTab").Run(0.2).Tap("BtnClaim").Run(2);
        Assert.True(Manager.TeamProfile.Xp > xp);
        Assert.Null(Showcase.FindUi(game.Game.Stage, "BtnClaim"));
    }

    [Fact]
    public void A_chat_that_could_not_be_fetched_says_so_and_can_be_fetched_again()
    {
        using var game = Founder();
        game.GoToPage(NavigationButtonType.Team).Link().IsDown = true;
        game.Tap("BtnChatTab").Run(1).Link().IsDown = false;
        game.Tap("BtnRetry").Run(1);
        Assert.Equal(MsgTypes.WELCOME, game.ChatRow<NoteMessageItem>().MsgData.MsgType);
        Assert.Null(Showcase.FindUi(game.Game.Stage, "BtnRetry"));
    }

    [Fact]
    public void A_page_that_could_not_be_fetched_offers_another_try()
    {
        using var game = GameRig.InMainScene();
        game.ReadyForTeams(cooks: false).Link().IsDown = true;
        game.GoToPage(NavigationButtonType.Team).Run(1).Link().IsDown = false;
        // The player has no team, so a page that has loaded shows the teams to join.
        Assert.NotNull(Showcase.FindUi(game.Tap("BtnRetry").Run(1).Game.Stage, "CompJoinTeamView"));
    }

    [Fact]
    public void No_task_is_replaced_once_all_others_are_done_for_today()
    {
        using var game = Founder();
        var tasks = GameSave.Current.Get<TeamTaskProfile>();
        tasks.CheckResetTask();
        // Set after CheckResetTask, so that a due reset has already run and does not put other
        // tasks in their place.
        tasks.Tasks = [new(3130001, 1001), new(3130002, 1002), new(ChatTask, 1005), new(3130008, 1006)];
        // Counts the request for help as made; it would otherwise be something still open.
        TeamManager.Counters.OnTeamRequest();
        game.GoToPage(NavigationButtonType.Team).Tap("BtnQuestsTab").Run(0.5).Tap("BtnReplace").Run(0.6);
        // Check-in and weekly reward are what is left to do. While one of them is open a task may
        // be replaced; once both are collected, the main button is disabled and those in the rows
        // are gone.
        foreach (var open in (string[])["BtnCheckIn", "BtnReward"])
        {
            Assert.True(game.Shown<Button>("BtnReplace").Enabled);
            Assert.NotNull(Showcase.FindUi(game.Shown<List>("ListTask"), "BtnReplace"));
            game.Tap(open).CollectRewards();
        }
        Assert.False(game.Shown<Button>("BtnReplace").Enabled);
        Assert.Null(Showcase.FindUi(game.Shown<List>("ListTask"), "BtnReplace"));
    }

    [Fact]
    public void An_ad_replaces_a_task_and_the_offer_of_help()
    {
        using var game = Founder();
        var tasks = GameSave.Current.Get<TeamTaskProfile>();
        // This BtnReplace makes the rows show their own buttons of the same name, one of which is
        // tapped below to watch the ad.
        game.GoToPage(NavigationButtonType.Team).Tap("BtnQuestsTab").Run(0.2).Tap("BtnReplace").Run(0.6);
        var before = tasks.Tasks[0].TaskType;
        game.TapIn((UIComponent)game.Shown<List>("ListTask")[0], "BtnReplace").WatchAd().Run(2);
        Assert.NotEqual(before, tasks.Tasks[0].TaskType);
        Assert.Null(Showcase.FindUi(game.Shown<List>("ListTask"), "BtnReplace"));

        // With weights of 10 against 1 the first two entries are favoured in the draw, so an offer
        // that could come back unchanged would soon do so.
        foreach (var (place, row) in GameConfig.Current.Get<TeamConfig>().RequestRewardEntries.Index()) row.Weight = place < 2 ? 10 : 1;
        game.Tap("BtnChatTab").Run(0.3).Tap("BtnTeamRequest").Run(1);
        for (var ad = 0; ad < TeamRequestHelpWindow.MaxRequestCount; ad++)
        {
            // Compared as a set of ids, so the same rewards in another order do not pass as a new
            // offer.
            HashSet<int> last = [.. TeamManager.Counters.TeamRequestRewards.Select(reward => reward.Id)];
            game.Tap("BtnRequestReplace").WatchAd().Run(2);
            Assert.False(last.SetEquals(TeamManager.Counters.TeamRequestRewards.Select(reward => reward.Id)));
        }
        Assert.Null(Showcase.FindUi(game.Game.Stage, "BtnRequestReplace"));
        Assert.Equal(2, TeamManager.Counters.TeamRequestRewards.DistinctBy(reward => reward.Id).Count());
    }

    [Fact]
    public void Help_a_given_card_and_the_gift_of_a_level_are_collected_from_the_chat()
    {
        using var game = Founder();
        var mates = Enumerable.Range(1, 3).Select(number => game.Mate($"Mate {number}")).ToList();
        game.GoToPage(NavigationButtonType.Team).Tap("BtnChatTab").Run(0.3).Tap("BtnTeamRequest").Run(1);
        var wish = TeamManager.Counters.TeamRequestRewards[0];
        var owned = wish.GetOwnCount();
        var request = game.Tap("BtnTeamRequestItem1").Run(1).ChatRow<RequestHelpMessageItem>().MsgData;
        Assert.False(game.Shown<Button>("BtnTeamRequest").Enabled);
        // The three mates help once each. When the player has collected, the request has to leave
        // the chat.
        foreach (var mate in mates) mate.Do(ApiCalls.HelpMessage, new HelpMessageRequest { TeamId = mate.TeamId, MsgId = request.MsgId });
        game.Run(0.3).TapIn(game.ChatRow<RequestHelpMessageItem>(), "BtnGeneral").Until(() => !Manager.Chat.IsHaveMessage(request.MsgId));
        Assert.Equal(owned + wish.Amount, wish.GetOwnCount());

        var card = new RewardItem(Card, 1);
        owned = card.GetOwnCount();
        mates[0].Do(
            ApiCalls.SendDonateMessage, new SendDonateMessageRequest { TeamId = mates[0].TeamId, BoosterId = Card, BoosterType = 1 });
        var row = game.Run(1).ChatRow<DonationCardMessageItem>();
        // The second tap must not pay the card again.
        game.TapIn(row, "BtnGeneral").Run(2).TapAgain();
        Assert.Equal(owned + 1, card.GetOwnCount());

        var gems = new RewardItem(SharedConsts.GemId, 1);
        owned = gems.GetOwnCount();
        // These donations lift the team's level, and the gift for it is 30 gems.
        mates.ForEach(mate => mate.Do(ApiCalls.TeamDonate, new TeamDonateRequest { TeamId = mate.TeamId, Type = DonateType.Gem }));
        game.Run(1).TapIn(game.ChatRow<TeamLevelUpMessageItem>(), "BtnAccept").CollectRewards();
        Assert.Equal(owned + 30, gems.GetOwnCount());
        mates[0].Say("The chat goes on");
        Assert.Equal(Manager.GetMessages().Count + 3, game.Run(1).Shown<VirtualList>("ListChat").ItemCount);
    }

    [Fact]
    public void A_removed_member_loses_the_open_window_is_told_and_lands_on_the_list()
    {
        using var game = GameRig.InMainScene();
        var leader = new OtherPlayer(game.ReadyForTeams(cooks: false).Link().Server, "Hana").Found("Soup Club");
        // The removal arrives while the team window is open. The message has to end up on top and,
        // once confirmed, leave the main window there.
        game.Joining(leader.TeamId).GoToPage(NavigationButtonType.Team).Tap("BtnInfo").Until<TeamInfoWindow>();
        leader.Do(ApiCalls.RemoveMember, new RemoveMemberRequest { TeamId = leader.TeamId, MemberId = Manager.SelfUserId });
        game.Until<CommonTipsWindow>();
        game.Tap("BtnConfirm").Until<MainWindow>();

        game.Tap("BtnTouchPad").Until<TeamInfoWindow>();
        // Being removed does not shut the player out: from the list he can still get into a team's
        // lobby.
        game.Tap("CompPanel/BtnJoin").Run(1).Shown<LobbyPage>("CompLobbyPage");
    }
}
