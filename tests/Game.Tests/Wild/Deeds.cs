/*
 * Holds a table of named deeds for a game rig, each a pair of steps: Prepare brings the game into
 * the state that the deed needs, mostly by calls, and Do then goes through it with Hands. The
 * helpers below the table are shared by its entries: InTeam and Buy walk to a page first, while
 * the likes of GetCard and GetHelp let team mates act through the server. Hands.Try passes over a
 * button that it cannot reach in time, so a chain of tries runs on to its end where the deed is
 * done already. The flags of a Deed change nothing here; they tell whoever runs it how to judge a
 * second try.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team;
using static Torvik.Quenbar.Gallery.Exhibits.TasksAndChests;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>A claim or a purchase, made by taps from the street.</summary>
/// <param name="Do">Taps only what is there: it also runs where the deed is done already.</param>
sealed record Deed(Action<GameRig, Hands> Do)
{
    /// <summary>
    /// Does nothing unless set, so it can be called for a deed that needs no preparation.
    /// </summary>
    public Action<GameRig> Prepare { get; init; } = _ => { };

    /// <summary>Doing it again after it was done would rightly cost or pay again.</summary>
    public bool IsRepeatable { get; init; }

    /// <summary>A second try draws another prize.</summary>
    public bool IsByChance { get; init; }

    /// <summary>Lost by whoever leaves half way.</summary>
    public int StakedCards { get; init; }
}

static class Deeds
{
    /// <summary>
    /// The entries hold only delegates: no profile or manager is touched until Prepare or Do is
    /// called with a running rig.
    /// </summary>
    public static readonly Dictionary<string, Deed> All = new()
    {
        ["level"] = new(Win) { IsRepeatable = true, IsByChance = true, StakedCards = 1 },
        ["star box"] = new((_, hands) => hands.Try("CompScoreProgress/BtnRewardBox1")),
        ["piggy bank"] = new((_, hands) => hands.Try("piggy_bank").Try("BtnBuy"))
        {
            Prepare = _ =>
            {
                Assert.True(PiggyBankProfile.Current.IsActive());   // begins its week
                PiggyBankProfile.Current.SetCurrentDiamond(320);
            },
        },
        ["welcome pack"] = new((_, hands) => hands.Try("welcome_pack").Try("BtnBuy")),
        ["chest"] = new((_, hands) => hands.Try("Slot1"))
        {
            Prepare = _ =>
            {
                // The order counts: a chest has to lie in the slot before its unlocking can start,
                // and only a started unlocking can be sped up. The tap on Slot1 then finds it
                // ready.
                var slot = GiveChest(1, BronzeChest);
                slot.StartUnlocking();
                slot.DoSpeedUp();
            },
            IsByChance = true,
        },
        ["daily task"] = new((_, hands) => hands.TurnTo(NavigationButtonType.Tasks))
        {
            Prepare = _ =>
            {
                // The tasks come before the three wins, so that the wins have a task to count for.
                GiveTasks(WinThree, ServeForty);
                Do(TaskCompleteType.ETT_Win, 3);
            },
        },
        ["lucky box"] = new((rig, hands) => Buy(rig, hands, ShopPage.FreeBoxDeal)),
        ["diamonds"] = new((rig, hands) => Buy(rig, hands, 3803001)) { IsRepeatable = true },
        ["deal for an ad"] = new((rig, hands) => Buy(rig, hands, 3804002).Wait(8)) { IsRepeatable = true },
        ["wheel"] = new((_, hands) => hands.Try("BtnCollection").Try("BtnLuckySpin").Try("BtnSpin").Wait(8))
        {
            Prepare = _ => LuckySpinProfile.Current.AddPlayCnt(LuckySpinType.General, 1),
            IsByChance = true,
            IsRepeatable = true,
        },
        ["pack of spins"] = new((_, hands) => hands.Try("BtnCollection").Try("BtnLuckySpin").Try("BtnSpin")) { IsRepeatable = true },
        ["season's gift"] = new((_, hands) => hands.TurnTo(NavigationButtonType.Activity).Try("BtnConfirm", 4).Try("BtnCollect", 4))
        {
            Prepare = _ =>
            {
                var season = RestaurantPvpProfile.Current;
                (season.EventId, season.IsJoined) = (1, true);
                season.UpdateTestTierData(tier: 3, tierClass: 4, tierStar: 2);
            },
        },
        ["upgrade"] = new(Upgrade) { IsRepeatable = true },
        ["check-in"] = new((_, hands) => InTeam(hands, "BtnQuestsTab").Try("BtnCheckIn")) { Prepare = Found },
        ["weekly reward"] = new((_, hands) => InTeam(hands, "BtnQuestsTab").Try("BtnReward")) { Prepare = Found },
        ["donation"] = new((_, hands) => InTeam(hands, "BtnQuestsTab").Try("BtnDonate").Try("BtnDonation")) { Prepare = Found },
        ["mate's card"] = new((_, hands) => InTeam(hands, "BtnChatTab").Try("BtnGeneral")) { Prepare = GetCard },
        ["help"] = new((_, hands) => InTeam(hands, "BtnChatTab").Try("BtnGeneral")) { Prepare = GetHelp },
        ["helping"] = new((_, hands) => InTeam(hands, "BtnChatTab").Try("BtnGeneral")) { Prepare = LetMateAsk },
        ["asking for help"] = new((_, hands) => InTeam(hands, "BtnChatTab").Try("BtnTeamRequest").Try("BtnTeamRequestItem1"))
        {
            Prepare = Found,
        },
        ["level's gift"] = new((_, hands) => InTeam(hands, "BtnChatTab").Try("BtnAccept")) { Prepare = LevelUp },
        ["giving a card"] = new(GiveCard) { Prepare = Found, IsRepeatable = true },
        ["founding"] = new(FoundByTaps),
    };

    static TeamManager Team => TeamManager.Instance;

    /// <summary>
    /// Turns to the team page before the tab is sought. If the tab cannot be reached within two
    /// seconds, the tries chained after it still run.
    /// </summary>
    static Hands InTeam(Hands hands, string tab) => hands.TurnTo(NavigationButtonType.Team).Try(tab);

    /// <summary>
    /// Drops what Founding returns, so that it fits Prepare.
    /// </summary>
    static void Found(GameRig rig) => rig.Founding();

    static void Win(GameRig rig, Hands hands)
    {
        hands.Try("CompRestaurantPanel/BtnPlay");
        // A fixed seed, so that GoOn gets the same row of random numbers in each run.
        var random = new Random(1);
        // The pattern also holds while there is no LevelManager, so the rounds go on through the
        // windows before the level. 400 rounds are the limit for a level that never finishes.
        for (var i = 0; i < 400 && LevelManager.Instance is not { IsFinish: true }; i++)
        {
            // GoOn would tap anything on this window or leave it again; the play button is pressed
            // directly to get into the level.
            if (Hands.Top is PreparationWindow) hands.Try("PreparationWindow/BtnPlay");
            else hands.GoOn(random);
        }
        // Whoever ran out of rounds comes here too, and fails unless the result is a win.
        Assert.Equal(GameResult.Win, LevelInfo.Current.GameResult);
    }

    /// <summary>
    /// Scrolls the shop until the product can be tapped, and returns the hands so that a caller can
    /// wait for what follows.
    /// </summary>
    static Hands Buy(GameRig rig, Hands hands, int product)
    {
        hands.TurnTo(NavigationButtonType.Shop);
        // Looks the product up anew in each round, as its place changes with the scrolling. After
        // eight drags the tap is tried all the same.
        for (var i = 0; i < 8 && !hands.Reaches(rig.Product(product).ItemBase); i++)
        {
            // Pulls the page up by 400 units in a second, so eight rounds make 3200 at most; the
            // wait after it lets the list come to rest before the next look.
            hands.Drag(new(20, 1600), new(20, 1200), 1);
            hands.Wait(1);
        }
        rig.TapProduct(product);
        return hands;
    }

    static void Upgrade(GameRig rig, Hands hands)
    {
        // Opened by a call and not by taps; the second after it gives the window time to show its
        // rows.
        WorkTableUpgradeWindow.Open(1);
        hands.Wait(1);
        rig.TapInRow(Upgrades.Iron, "BtnUpgrade");
    }

    /// <summary>
    /// The mate offers the card in the chat, where the deed then taps BtnGeneral.
    /// </summary>
    static void GetCard(GameRig rig)
    {
        var mate = rig.Founding().Mate("Hana");
        mate.Do(
            ApiCalls.SendDonateMessage,
            new SendDonateMessageRequest { TeamId = mate.TeamId, BoosterId = FirstItems.FoodTrucksCard, BoosterType = 1 });
    }

    /// <summary>
    /// The reverse of GetHelp: here the mate asks for 200 coins, and the player is the one who
    /// helps.
    /// </summary>
    static void LetMateAsk(GameRig rig)
    {
        var mate = rig.Founding().Mate("Hana");
        var wish = new Reward { Id = SharedConsts.CoinId, Amount = 200 };
        mate.Do(ApiCalls.SendHelpRequestMessage, new SendHelpRequestMessageRequest { TeamId = mate.TeamId, Reward = wish });
    }

    static void GetHelp(GameRig rig)
    {
        rig.Founding();
        // The list is filled at once, so all three mates are there before the player asks.
        var mates = new[] { "Hana", "Leo", "Mia" }.Select(name => rig.Mate(name)).ToList();
        rig.Await(Team.TeamRequest(new(SharedConsts.CoinId, 200)));
        // Takes the last message for the request, so this must come after the awaited request and
        // before anything else is written to the chat.
        var help = new HelpMessageRequest { TeamId = Team.SelfTeamId, MsgId = Team.GetMessages()[^1].MsgId };
        mates.ForEach(mate => mate.Do(ApiCalls.HelpMessage, help));
    }

    static void LevelUp(GameRig rig)
    {
        var mate = rig.Founding().Mate("Hana");
        // The cast gives the bracketed list a type, which foreach alone does not. Two gifts of
        // gold and one gem are what stands before the player's tap on BtnAccept.
        foreach (var kind in (DonateType[])[DonateType.Gold, DonateType.Gold, DonateType.Gem])
            mate.Do(ApiCalls.TeamDonate, new TeamDonateRequest { TeamId = mate.TeamId, Type = kind });
    }

    static void GiveCard(GameRig rig, Hands hands)
    {
        InTeam(hands, "BtnChatTab").Try("BtnDonateBooster").Wait(0.5);
        // Picks the second entry of the list. Without a list nothing is picked, and BtnDonate is
        // tried nonetheless.
        if (Showcase.FindUi(rig.Game.Stage, "ListCard") is UIComponent cards) hands.Tap(cards[1].CentreInRoot);
        hands.Try("BtnDonate");
    }

    static void FoundByTaps(GameRig rig, Hands hands)
    {
        // The tap on the input comes last, to give it the focus for the typing that follows.
        hands.TurnTo(NavigationButtonType.Team).Try("BtnCreate").Try("InputTeamName");
        rig.TypeAndEnter("The Hot Pans");
        // The longer path tells this button from the BtnCreate that opened the panel.
        hands.Try("CompPanel/BtnCreate");
    }
}
