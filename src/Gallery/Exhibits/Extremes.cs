/*
 * Fills the game with very wide names and large numbers and pictures the places where they could
 * break the layout. Tycoon prepares the player's own name, trophies, money, boosters and cards,
 * and each exhibit calls it before opening the windows it wants to show. Names of others and of
 * the team come from separate constants, because their limits differ from the player's own. Where
 * windows of one step would cover the next, they are all destroyed in between.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The widest names and the largest numbers, wherever they are shown.</summary>
public static class Extremes
{
    const int Fortune = 8_888_888, Trophies = 88_888, Stock = 888;
    /// <summary>
    /// CardTexts takes the cards whose id is above this one.
    /// </summary>
    const int LastHelpingCard = 41001999;

    /// <summary>As wide as the player's own field lets it be.</summary>
    static readonly string OwnName = new('W', 16);

    /// <summary>The server counts letters and does not measure them.</summary>
    static readonly string OtherName = new('W', ModifyNameController.MaxCharacterNameLength);

    /// <summary>
    /// Takes its length from the game's own limit, so the test follows if that limit changes.
    /// </summary>
    static readonly string TeamName = new('W', TeamTextLimits.Name);

    [Exhibit("Extremes/Street")]
    public static void Street(Showcase show)
    {
        Tycoon(show).OpenStreet();
        foreach (var type in Enum.GetValues<PlayerCareerType>())
            GameSave.Current.Get<PlayerBehaviorProfile>().SetPlayerCareerValueByType(type, Trophies);
        show.Shot().GoToShop().Shot("shop").GoToPage(NavigationButtonType.PVE).Tap("BtnPlayerLevelInfo").Run(1.2).Shot("road");
        show.Tap("BtnBack").Run(1).Tap("BtnCollection").Run(0.5).Tap("BtnSettings").Run(1).Tap("BtnDeleteAccount").Run(1).Shot("delete");
        // Clears the windows left open by the settings, so that the taps below start from a fresh
        // street.
        UISystem.Current.DestroyAllWindows();
        show.OpenStreet();
        show.Tap("BtnAvatar").Run(0.8).Shot("profile").Tap("BtnCompAvatar").Run(0.8).Fill("InputName", OtherName).Shot("name");
    }

    [Exhibit("Extremes/Boss")]
    public static void Boss(Showcase show)
    {
        Tycoon(show);
        // Set before the window opens, as the preparation shows the current level.
        LevelInfo.Current.LevelId = 21001016;
        PreparationWindow.Open();
        show.Run(1.2).Shot("preparation");
        UISystem.Current.DestroyAllWindows();
        show.Await(LevelTrial.Open(21001016)).Until(() => UISystem.Current.GetTopWindow() is RestaurantPrepareCookingWindow);
        show.Run(1.3).Shot("versus").Until(() => LevelManager.Instance!.IsRunning).Run(2).Shot();
        // Giving up leads straight to the window of a lost level with two players.
        LevelManager.Instance!.GiveUp = true;
        show.Until<GameFailWithDoublePlayerWindow>();
        show.Run(1).Shot("lost");
    }

    [Exhibit("Extremes/Team")]
    public static void InTeam(Showcase show)
    {
        Tycoon(show).ReadyForTeams(Trophies, cooks: false).Founding(TeamName);
        // A second member is needed for the member card and the hand over. The message is the name
        // twice, without a space, so the chat has no easy place to break it.
        new OtherPlayer(show.Link().Server, OtherName, Trophies).Join(TeamManager.Instance.SelfTeamId).Say(OtherName + OtherName);
        show.OpenTeamPage().Shot().Tap("BtnInfo").Run(0.6).Shot("card").Tap("BtnClose").Run(0.5);
        // Rows count from 0, so this is the second one. The tap is searched within that row, since
        // other rows can hold a button of the same name.
        show.TapIn(show.Shown<VirtualList>("ListMember").ItemAt(1)!, "BtnMoreInfo").Run(0.4).Shot("member");
        show.Tap("BtnMemberInfoTransfer").Run(0.6).Shot("hand over").Tap("BtnConfirm").Run(1).Tap("BtnClose").Run(0.5);
        show.Tap("BtnChatTab").Run(0.5).Shot("chat").GoToPage(NavigationButtonType.PVE).Tap("BtnRank").Until<RankWindow>();
        // Taps a point on the stage instead of a named element, so a moved layout of the
        // leaderboard breaks this step.
        show.Run(0.6).Shot("leaderboard").TapAt(new(540, 410)).Until<PersonalInformationWindow>();
        show.Run(0.6).Shot("profile");
    }

    [Exhibit("Extremes/Duel")]
    public static void InDuel(Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Until<IMainWindow>();
        // The argument runs first: the season is set up, and then Tycoon raises the player's
        // values.
        Tycoon(show.InSeason(tier: 6, tierClass: 1));
        var profile = RestaurantPvpProfile.Current;
        profile.UserTierData.Score = Trophies;
        profile.NumberOfConsecutiveWins = 88;
        profile.AddStarProtectionCardCount(88);
        profile.AddTierClassProtectionCardCount(88);
        show.GoToPage(NavigationButtonType.Activity).Shot("page").PrepareDuel().Tap("BtnPlay").Until<RestaurantPvpMatchmakingWindow>();
        show.Until(() => Showcase.FindUi(show.Game.Stage, "CompOpponentInfo") != null);
        // The name goes into the opponent's data for windows that open later, and on the next line
        // into the text already on screen, which has been filled by now.
        RestaurantPvpManager.Instance.RuntimeData!.QueryOpponentData()!.DisplayName = OtherName;
        show.Shown<Text>("CompOpponentInfo/TextPlayerName").Value = OtherName;
        show.Run(1).Shot("found").Until<RestaurantPrepareCookingWindow>();
        show.Run(0.6).Shot("versus").Until(() => LevelManager.Instance!.IntervalTime > 2).Shot();
    }

    [Exhibit("Extremes/Duel result")]
    public static void DuelResult(Showcase show)
    {
        // The two scores are 88,888 and 88,887, so both have the full number of digits although
        // they differ.
        var result = Tycoon(show.InSeason(tier: 6, tierClass: 1)).OpenResult(Trophies, Trophies - 1);
        show.Until(() => result.CurrentPhase == RestaurantPvpResultWindow.Phase.SummaryWaits).Shot();
    }

    /// <summary>The attacking cards have the longest descriptions; this is the narrowest place that shows them.</summary>
    [Exhibit("Extremes/Card texts")]
    public static void CardTexts(Showcase show)
    {
        Tycoon(show);
        LevelInfo.Current.LevelId = 21001016;
        // Makes one picture for each matching card and names it by the card's id.
        foreach (var card in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries().Where(card => card.Id > LastHelpingCard))
        {
            // The card is chosen before the window opens, and the window is destroyed after its
            // picture, so each round begins anew with its own card.
            GameSave.Current.Get<PersistenceProfile>().ChangeSelectCardId(0, card.Id);
            PreparationWindow.Open();
            show.Run(1.2).Shot($"{card.Id}");
            UISystem.Current.DestroyAllWindows();
        }
    }

    /// <summary>The result of one chef alone, in the training.</summary>
    [Exhibit("Extremes/Training lost")]
    public static void TrainingLost(Showcase show)
    {
        Tycoon(show).Await(LevelTrial.Open(21001001));
        show.Until(() => LevelManager.Instance!.IsRunning);
        // Set while the level runs and before it is given up, so that the end of the level finds
        // this value.
        GameSave.Current.Get<GuideProfile>().ShowedNoviceLevel = 0;
        LevelManager.Instance!.GiveUp = true;
        show.Until<GameFailWithSinglePlayerWindow>();
        show.Run(1).Shot();
    }

    /// <summary>
    /// Returns the same show, so calls can be chained after it. It writes into the current save,
    /// and therefore an exhibit that loads the start scene calls it after the main window has
    /// appeared.
    /// </summary>
    static Showcase Tycoon(Showcase show)
    {
        GameSave.Current.Get<PlayerProfile>().SetPlayerName(OwnName);
        show.WithTrophies(Trophies);
        Upgrades.Hold(SharedConsts.CoinId, Fortune);
        Upgrades.Hold(SharedConsts.GemId, Fortune);
        Upgrades.Hold(Boosters.Shield, Stock);
        Boosters.Wear(Boosters.Chocolate, Stock);
        // Gives a stock of 888 of each valid card, so any card chosen later has a large count.
        foreach (var card in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries())
            GameSave.Current.Get<PersistenceProfile>().GetCard(card.Id, Stock, force: true);
        return show;
    }
}
