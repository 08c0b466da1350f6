/*
 * Plays scripted scenes of the team page and takes a picture at each stage. An exhibit first
 * prepares the save, the server and the team, then opens the page, and from there on alternates
 * taps, waiting time and shots. The helpers at the top are the shared steps, and those that return
 * the Showcase can be chained. Objects are looked up by name on the stage at the moment of the
 * call, so a wait has to stand between a tap and the use of what it opens. Teammates act through
 * the server and join the team that TeamManager holds, so the player must be in one first.
 */
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.Model;
using Torvik.Quenbar.Team.UI;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Life inside a team: lobby, quests, chat, and the windows that they open.</summary>
public static class TeamPages
{
    /// <summary>
    /// Goes by way of the street, because GoToPage works on the navigation of the main screen.
    /// </summary>
    public static Showcase OpenTeamPage(this Showcase show)
    {
        show.OpenStreet();
        return show.GoToPage(NavigationButtonType.Team);
    }

    /// <summary>Somebody else joins the player's team.</summary>
    public static OtherPlayer Mate(this Showcase show, string name, int avatar = 4400002) =>
        new OtherPlayer(show.Link().Server, name, avatar: avatar).Join(TeamManager.Instance.SelfTeamId);

    /// <summary>
    /// The cast with "as" folds two failures into one exception: nothing stands at the path, or
    /// what stands there has another type. Some exhibits call it only for this check and drop the
    /// result.
    /// </summary>
    public static T Shown<T>(this Showcase show, string path) where T : UIObject =>
        Showcase.FindUi(show.Game.Stage, path) as T ?? throw new InvalidOperationException($"No {typeof(T).Name} '{path}' is shown");

    /// <summary>The newest row of its kind among those in view.</summary>
    public static T ChatRow<T>(this Showcase show) where T : MessageItemBase =>
        show.Shown<VirtualList>("ListChat").VisibleItems.Select(row => row.Item).OfType<T>().Last();

    /// <summary>
    /// Searches inside the given row only, since rows of a list repeat the same button names and a
    /// search of the whole stage could hit another row.
    /// </summary>
    public static Showcase TapIn(this Showcase show, UIComponent row, string button) =>
        show.Tap(row.Child(button)!).Run(0.3);

    /// <summary>
    /// Names no input field, so the caller must first tap the field or the button that starts the
    /// editing.
    /// </summary>
    public static Showcase TypeAndEnter(this Showcase show, string text)
    {
        show.Game.Pointers.Type(text);
        show.Game.Pointers.Key("Return");
        return show.Run(0.5);
    }

    /// <summary>
    /// Expects a reward window to be on its way. It returns only after the main window is on top
    /// again and two more seconds have passed, so the next tap lands on the page.
    /// </summary>
    public static Showcase CollectRewards(this Showcase show)
    {
        show.Until<RewardWindow>();
        // The button can appear later than its window, so it gets a wait of its own, and 0.6
        // seconds more before the tap.
        show.Until(() => Showcase.FindUi(show.Game.Stage, "BtnCollect") != null).Run(0.6).Tap("BtnCollect");
        show.Until<MainWindow>();
        return show.Run(2);
    }

    [Exhibit("Team/Closed")]
    public static void Closed(Showcase show) => show.OpenTeamPage().Shot();

    [Exhibit("Team/No answer")]
    public static void NoAnswer(Showcase show)
    {
        show.WithTrophies(400).OpenTeamPage().Shot().LogIn();   // before the login every call fails
        // Set after the login, so that only the later calls are slow. Leaving for another page and
        // coming back loads the team page anew, and "loading" is taken while its answer is still
        // out.
        show.Link().Delay = 2;
        show.GoToPage(NavigationButtonType.PVE).GoToPage(NavigationButtonType.Team).Shot("loading");
        // A check without a picture: Shown throws if the view for joining a team has not come
        // after the wait.
        show.Run(2).Shown<JoinTeamView>("CompJoinTeamView");
    }

    [Exhibit("Team/Lobby")]
    public static void Lobby(Showcase show)
    {
        show.InTeamOfCooks().OpenTeamPage().Shot();
        show.Tap("BtnInfo").Run(0.6).Shot("team").Tap("BtnLeave").Run(0.6).Shot("leave");
        show.Tap("BtnConfirm").Run(0.8).Tap("BtnClose").Run(0.5);
        // Rows count from 0, so this is the third member, and the prepared team needs at least
        // three.
        show.TapIn(show.Shown<VirtualList>("ListMember").ItemAt(2)!, "BtnTouchPad").Until<TeamMemberInfoWindow>();
        show.Run(0.4).Shot("member");
    }

    [Exhibit("Team/Leader")]
    public static void Leader(Showcase show)
    {
        // The player founds the team, and Mate joins it afterwards, so there is somebody to hand
        // it to. The long name with a tag in it shows how the rows treat both.
        show.ReadyForTeams(cooks: false).Founding().Mate("Hana [b]of the Longest Name");
        show.OpenTeamPage().Shot().Tap("BtnInfo").Run(0.6).Shot("team").Tap("BtnClose").Run(0.5);
        show.TapIn(show.Shown<VirtualList>("ListMember").ItemAt(1)!, "BtnMoreInfo").Run(0.4).Shot("member");
        show.Tap("BtnMemberInfoTransfer").Run(0.6).Shot("hand over").Tap("BtnConfirm").Run(1).Shot("handed over");
        show.Tap("BtnClose").Run(0.5).TapIn(show.Shown<VirtualList>("ListMember").ItemAt(0)!, "BtnMoreInfo").Run(0.4).Shot("self");
        show.Tap("BtnViewProfile").Run(0.8).Shot("own card");
    }

    [Exhibit("Team/Longest")]
    public static void Longest(Showcase show)
    {
        // Founding has to come before Mate, which reads the id of the player's team when it is
        // called.
        show.ReadyForTeams(cooks: false).Founding("The Great Grand Pancake Flippers of Quenbar Town");
        // The name has the greatest length allowed and is made of a wide letter, which strains the
        // rows and the chat the most.
        var mate = show.Mate(new string('W', ModifyNameController.MaxCharacterNameLength)).Say("Hi!");
        show.OpenTeamPage();
        var team = TeamManager.Instance.TeamProfile!;
        var member = TeamManager.Instance.GetMemberByUserId(mate.Id)!;
        // These numbers go straight into the objects that TeamManager holds and not through the
        // server, so the open view has to be told to redraw by RefreshUI below. Xp equals
        // NextLvXp, which makes the progress a full 999,999 of 999,999.
        team.WeeklyStars = team.WeeklyActivity = team.Xp = team.NextLvXp = 999_999;
        member.Trophy = member.Activity = member.Stars = 99_999;
        show.Shown<TeamView>("TeamView").RefreshUI();
        show.Run(0.1).Shot().Tap("BtnInfo").Run(0.6).Shot("team").Tap("BtnClose").Run(0.5);
        show.TapIn(show.Shown<VirtualList>("ListMember").ItemAt(0)!, "BtnMoreInfo").Run(0.4).Shot("member");
        show.Tap("BtnClose").Run(0.5).Tap("BtnChatTab").Run(0.5).Shot("chat");
    }

    /// <summary>The server carries out a check-in and a donation, and neither answer reaches the game.</summary>
    [Exhibit("Team/Lost answers")]
    public static void LostAnswers(Showcase show)
    {
        // Coins for the donation further down, whose price is 10.
        GameSave.Current.Get<ConsumablesProfile>().AddConsumable(SharedConsts.CoinId, nameof(TeamPages), 1000);
        // Keeps the welcome pack from opening by itself over the page.
        WelcomePackProfile.Current.ChangeAutoOpenWindow(false);
        show.InTeamOfCooks().ArriveOnStreet().GoToPage(NavigationButtonType.Team).Tap("BtnQuestsTab").Run(0.3);
        var teamId = TeamManager.Instance.SelfTeamId;
        Lose(new() { Rewards = [new(SharedConsts.CoinId, 10)] }, ServerHttpApiAsync.TeamCheckinAsync,
            new TeamCheckinRequest { TeamId = teamId });
        show.Shot("reward");
        // The reward was never confirmed to the game, yet the button must not take a second
        // check-in. The exhibit fails here if it does.
        if (show.Shown<QuestsPageDailyItem>("BtnCheckIn").Touchable) throw new InvalidOperationException("The check-in is still offered");
        show.Run(3);
        Lose(new() { Price = new(SharedConsts.CoinId, 10) }, ServerHttpApiAsync.TeamDonateAsync, new TeamDonateRequest { TeamId = teamId });
        show.Shot("payment");

        // Runs one deal whose answer gets lost. Make receives a sender that passes the request on
        // and then reports null, so the server has acted while the game sees no result.
        void Lose<TRequest, TResult>(TeamDeal deal, Func<TRequest, Task<TResult?>> send, TRequest request)
            where TRequest : ClientRequest where TResult : class
        {
            show.Await(OpenDealsProfile.Current.Make<TRequest, TResult>(deal, async sent =>
            {
                // Awaited so that the server is done before the loss is reported. Its result is
                // dropped on purpose.
                await send(sent);
                return null;
            }, request));
            // Called after the deal has ended, so that the notice is up when the caller takes its
            // picture 0.7 seconds later.
            TeamManager.Instance.ShowNetworkAnomalyTips();
            show.Run(0.7);
        }
    }

    [Exhibit("Team/Quests")]
    public static void Quests(Showcase show)
    {
        GameSave.Current.Get<ConsumablesProfile>().AddConsumable(SharedConsts.CoinId, nameof(TeamPages), 1000);
        show.InTeamOfCooks().OpenTeamPage().Tap("BtnQuestsTab").Run(0.3).Shot();
        // CollectRewards brings the page back to the top, without which BtnDonate could not be
        // tapped.
        show.Tap("BtnCheckIn").CollectRewards().Tap("BtnDonate").Run(0.6).Shot("donate");
        show.TapIn((UIComponent)show.Shown<List>("ListDonation")[0], "BtnDonation").Strip("donated", 1.2).Run(1);
        show.Tap("BtnClose").Run(0.5).Shot("done");
        // Searches below TeamView instead of the whole stage, so that a button of the same name
        // elsewhere is not taken.
        show.Tap(Showcase.FindUi(show.Shown<UIComponent>("TeamView"), "BtnReplace")!).Run(0.6).Shot("replace");
    }

    [Exhibit("Team/Chat")]
    public static void Chat(Showcase show)
    {
        var hana = show.ReadyForTeams(cooks: false).Founding().Mate("Hana");
        // The colour tag and the emoji test what a message may contain and how its line breaks.
        hana.Say("Hi!").Say("Who has a Rubber Duck for me? I am stuck at [color=#ff0000]1-16[/color] and Bruno is too fast 😅");
        show.OpenTeamPage().Tap("BtnChatTab").Run(0.5).Shot("first");
        show.Tap("BtnEditNotice").TypeAndEnter("Check in every day, please. Cards go to those who ask!");
        show.Tap("InputMessage").TypeAndEnter("Sure, one moment.");
        show.Tap("BtnEmoji").Run(0.4).Shot("emojis");
        show.Tap(show.Shown<VirtualList>("ListEmoji").ItemAt(3)!).Run(0.6);
        // Sent in the name of Hana through the server, so it arrives as another player's message
        // and not as the player's own.
        hana.Do(ApiCalls.SendEmojiMessage, new SendEmojiMessageRequest { TeamId = hana.TeamId, Emoji = "13000003" });
        show.Run(0.6).Shot();
        // The phrase has 20 characters, so 12 of them make 240. No Return follows: the picture
        // shows the text still being edited, and Escape leaves it.
        show.Tap("BtnEditNotice").Game.Pointers.Type(string.Concat(Enumerable.Repeat("Far too many words. ", 12)));
        show.Run(0.4).Shot("notice too long").Game.Pointers.Key("Escape");
        // Several scripts, some of them written from right to left, and then 60 letters without a
        // space where a line could break.
        show.Mate("さくら").Say("こんにちは、大家好! 안녕하세요").Say("Привет! Γειά σου! مرحبا بكم שלום สวัสดี नमस्ते").Say(new string('W', 60));
        show.Run(1).Shot("scripts");
    }

    [Exhibit("Team/Gifts")]
    public static void Gifts(Showcase show)
    {
        show.InTeamOfCooks();
        // Puts the valid cards into the save before the page opens, so that the windows for asking
        // and giving have cards to offer.
        foreach (var card in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries())
            GameSave.Current.Get<PersistenceProfile>().GetCard(card.Id, 2, force: true);
        // Takes the first gold card of the configuration, so there must be at least one.
        TeamManager.Counters.OnDonateBooster(GameConfig.Current.Get<CardConfig>().QueryValidCardEntries(CardQuality.Gold)[0]);
        show.OpenTeamPage().Tap("BtnChatTab").Run(16);
        show.Tap("BtnTeamRequest").Run(1).Shot("ask").Tap("BtnTeamRequestItem1").Run(1);
        show.Tap("BtnDonateBooster").Run(0.6).Tap(show.Shown<List>("ListCard")[1]).Run(0.3).Shot("give");
        show.Tap("BtnClaimableBy").Run(0.4).Shot("receiver");
        show.Tap(show.Shown<VirtualList>("CompClaimableByContent/ListItem").ItemAt(1)!).Run(0.4);
        show.Tap("BtnDonate").Run(1).Shot();
        // Completes tasks until the newest message tells of a new team level. The test comes
        // before each step, so nothing is done if that message is there already. The limit of 8
        // steps with 20 each ends the loop after 160 at the latest.
        for (var i = 0; i < 8 && TeamManager.Instance.GetMessages()[^1].MsgType != MsgTypes.TEAM_LEVEL_UP; i++)
            show.Await(TeamManager.Instance.CompleteTeamTask("daily", 20, 0));
        show.Run(31).Shot("later");
    }
}
