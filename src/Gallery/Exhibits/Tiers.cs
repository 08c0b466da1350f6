/*
 * Shows the duel's page and plays the result window through wins, losses and a draw. InSeason logs
 * in and sets a standing, OpenResult settles a duel with two given scores, ToTier goes on to the
 * part about the tier, and ToEnd waits for the last phase and closes the window. The steps must
 * come in that order, because each waits for a phase that the one before makes possible. Waiting
 * goes by the window's CurrentPhase where it can, while the strips in between rely on fixed times.
 */
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Main;
using static Torvik.Quenbar.Duel.RestaurantPvpResultWindow;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The duel's page, and what a result does to a tier.</summary>
public static class Tiers
{
    /// <summary>
    /// Enough to open the duels: ClosedPage shows the page as locked before it grants them and in
    /// other states afterwards.
    /// </summary>
    const int TrophiesForDuels = 350;
    /// <summary>
    /// Both boxes give left, top, right and bottom on the stage of 1080 x 2340, so this one is 840
    /// high. They limit a strip to the part that moves.
    /// </summary>
    static readonly Box Bars = new(0, 700, 1080, 1540);
    static readonly Box TierPanel = new(0, 1020, 1080, 2040);

    /// <summary>
    /// Read anew at each use, so a profile that a login replaces is not held on to.
    /// </summary>
    static RestaurantPvpProfile Profile => RestaurantPvpProfile.Current;

    /// <summary>Logs in, fetches the season and puts the player on the ladder.</summary>
    public static Showcase InSeason(this Showcase show, int tier = 1, int tierClass = 10, int stars = 0)
    {
        var answers = 0;
        show.LogIn().WithTrophies(TrophiesForDuels);
        Profile.Season.Refresh(() => answers++);
        // Refresh calls back twice, and both calls must be in before the standing is set below. A
        // later answer could otherwise overwrite it.
        show.Until(() => answers == 2);
        Profile.UpdateTestTierData(tier, tierClass, stars);
        return show;
    }

    /// <summary>Settles a duel with these scores and opens its result.</summary>
    public static RestaurantPvpResultWindow OpenResult(this Showcase show, int own, int other)
    {
        RestaurantPvpManager.Instance.UsedCardIds = [FirstItems.FoodTrucksCard];
        RestaurantPvpDebugWindow.Preview(own, other);
        return show.Until<RestaurantPvpResultWindow>();
    }

    /// <summary>
    /// Waits until the summary accepts a tap, then taps it away. The result window stays open and
    /// begins with the tier.
    /// </summary>
    static Showcase ToTier(this Showcase show, int own, int other)
    {
        var result = show.OpenResult(own, other);
        return show.Until(() => result.CurrentPhase == Phase.SummaryWaits).Tap("BtnTouchPad");
    }

    /// <summary>
    /// Finds the open result window again, so it can end a chain that only carries the Showcase.
    /// The wait for IsClose makes sure that the window is gone when the exhibit ends.
    /// </summary>
    static void ToEnd(this Showcase show)
    {
        var result = show.Until<RestaurantPvpResultWindow>();
        show.Until(() => result.CurrentPhase == Phase.Finished).Shot("end").Tap("BtnTouchPad").Until(() => result.IsClose);
    }

    [Exhibit("Tiers/Badges")]
    public static void Badges(Showcase show)
    {
        // Picks rows 0, 11, 22, 33, 44 and 50 of the configuration, and further multiples of 11 if
        // it is longer. Index() then counts the chosen rows from 0 again, and that second count
        // sets the place of the badge.
        foreach (var (index, row) in RestaurantPvpConfig.Current.Entries.Where((_, index) => index % 11 == 0 || index == 50).Index())
        {
            // The number of stars follows the tier, so the badges differ in it too.
            var standing = new RestaurantPvpUserTierData { Tier = row.Tier, TierClass = row.TierClass, TierStar = row.Tier, Score = 1240 };
            // Two columns, 540 apart, with rows 700 apart. The badge with index 3 stands at 540,
            // 800.
            var tier =
                (RestaurantPvpTierInfo)show.Put("ui://RestaurantPvpTierPackage/CompTier", new(index % 2 * 540, 100 + index / 2 * 700));
            tier.Scale = new(0.77f);
            // Badges with an odd index use the dynamic icon, so the right column shows one kind
            // and the left the other.
            show.Await(tier.InitializeUI(standing, isDynamicIcon: index % 2 == 1, isShowDownEffect: false));
        }

        show.Run(0.1).Shot();
    }

    /// <summary>Lets the running season end, and goes to the page, which tells of it.</summary>
    public static Showcase IntoNextSeason(this Showcase show)
    {
        // The server's clock and the game's own idea of server time move by the same 28 days. If
        // only one moved, the two would disagree about which season is running. The login
        // afterwards fetches the state of the new one.
        show.Run(0.5).Link().Server.Advance(TimeSpan.FromDays(28));
        TimeKit.SetServerTimeUtc(TimeKit.GetServerTimeUtc().AddDays(28));
        show.LogIn().OpenStreet();
        return show.GoToPage(NavigationButtonType.Activity);
    }

    [Exhibit("Tiers/SeasonGift")]
    public static void SeasonGift(Showcase show)
    {
        show.InSeason(tier: 3, tierClass: 4);
        // Has to be set while the old season runs, as the gift is for a season the player took
        // part in.
        Profile.IsJoined = true;
        show.IntoNextSeason().Until<CommonTipsWindow>();
        show.Shot("news").Tap("BtnConfirm").Until<RewardWindow>();
        show.Run(1.5).Shot();
    }

    [Exhibit("Tiers/Page")]
    public static void Page(Showcase show)
    {
        // Set before the page opens, since BtnDebug is tapped on it at the end.
        show.Game.Settings.Debug = true;
        show.InSeason(tier: 4, tierClass: 7, stars: 3);
        Profile.NumberOfConsecutiveWins = 4;
        Profile.AddStarProtectionCardCount(2);
        Profile.AddTierClassProtectionCardCount(1);
        show.OpenStreet();
        show.GoToPage(NavigationButtonType.Activity).Shot();
        show.Tap("DuelView/CompTitle/BtnHelp").Run(1).Shot("help").Tap("TouchPad").Run(0.5);
        show.Tap("BtnTierRewards").Run(1).Shot("tiers");
        show.TapIn((UIComponent)show.Shown<List>("ListTierReward")[3], "CompBase/BtnInfo").Run(0.4).Shot("rewards");
        show.Tap("BtnOK").Run(0.5).Tap("BtnDebug").Run(0.6).Shot("tools");
    }

    /// <summary>
    /// Walks the page through its states in order: without the trophies, with them but before a
    /// login, in a running season, and after its end. The trips to the PVE page in between make the
    /// duel page open afresh.
    /// </summary>
    [Exhibit("Tiers/Page without a season")]
    public static void ClosedPage(Showcase show)
    {
        show.OpenStreet();
        show.GoToPage(NavigationButtonType.Activity).Shot("locked").GoToPage(NavigationButtonType.PVE);
        show.WithTrophies(TrophiesForDuels).GoToPage(NavigationButtonType.Activity).Shot("no server").GoToPage(NavigationButtonType.PVE);
        show.InSeason();
        Profile.IsJoined = true;
        // The season ends three seconds from now, so the wait of three seconds below carries the
        // open page over its end. The text uses the invariant culture to be independent of the
        // machine's language.
        Profile.EndTime = TimeKit.GetServerTimeUtc().AddSeconds(3).ToString(System.Globalization.CultureInfo.InvariantCulture);
        show.GoToPage(NavigationButtonType.Activity).Shot("beginner").Run(3).Shot("ended");
    }

    [Exhibit("Tiers/A star lights")]
    public static void Win(Showcase show)
    {
        var result = show.InSeason(tier: 3, tierClass: 8, stars: 1).OpenResult(412, 305);
        show.Run(1.6).Strip("bars", 2.1, Bars).Strip("collision", 0.6, Bars).Run(0.7).Shot("title");
        show.Until(() => result.CurrentPhase == Phase.SummaryWaits).Shot("summary");
        RestaurantPvpDefine.OnSendEmoji.SendEventMessage(1);
        // Given before the event below is sent, so that the value is in place when the opponent's
        // emoji arrives.
        RestaurantPvpManager.Instance.RuntimeData!.WaitDisplayOpponentEmoji = 4;
        RestaurantPvpDefine.ReceivedPlayerEmoji.SendEventMessage();
        show.Tap("BtnTouchPad");
        show.Run(0.6).Strip("star", 1, TierPanel).ToEnd();
    }

    /// <summary>
    /// Classes count down within a tier, so a win in class 1 with its stars nearly full leads into
    /// the next tier.
    /// </summary>
    [Exhibit("Tiers/A new tier")]
    public static void Promotion(Showcase show) => show.InSeason(tier: 1, tierClass: 1, stars: 2).ToTier(380, 120)
        .Run(0.8).Strip("gathering", 2.2, TierPanel).Strip("burst", 2.2, TierPanel).ToEnd();

    /// <summary>
    /// Combines two reasons for extra stars: a better tier in the last season and a row of wins.
    /// Both must be in the profile before the duel is settled.
    /// </summary>
    [Exhibit("Tiers/Both awards")]
    public static void Awards(Showcase show)
    {
        show.InSeason(tier: 3, tierClass: 5, stars: 2);
        Profile.UpdateTestLastSeasonTireData(tier: 5, tierClass: 1);
        Profile.NumberOfConsecutiveWins = 2;
        show.ToTier(380, 360).Run(1.2).Strip("stars", 3.2, TierPanel).Strip("class", 2.4, TierPanel).ToEnd();
    }

    /// <summary>
    /// A loss with a card in hand that protects the class, so what changes is the star.
    /// </summary>
    [Exhibit("Tiers/A star breaks")]
    public static void Loss(Showcase show)
    {
        show.InSeason(tier: 5, tierClass: 3, stars: 4);
        Profile.AddTierClassProtectionCardCount(1);
        show.ToTier(190, 420).Run(0.9).Strip("star", 1, TierPanel).ToEnd();
    }

    [Exhibit("Tiers/A class is lost")]
    public static void Demotion(Showcase show) =>
        show.InSeason(tier: 2, tierClass: 4, stars: 1).ToTier(0, 420).Run(0.8).Strip("badge", 2.4, TierPanel).ToEnd();

    /// <summary>
    /// Class 1 of tier 5 is the last step below tier 6, which the Legend exhibit starts from.
    /// </summary>
    [Exhibit("Tiers/The top is reached")]
    public static void Summit(Showcase show) =>
        show.InSeason(tier: 5, tierClass: 1, stars: 5).ToTier(500, 200).Run(2.6).Strip("burst", 3, TierPanel).ToEnd();

    /// <summary>
    /// A draw in tier 6, where the strip follows points instead of stars.
    /// </summary>
    [Exhibit("Tiers/Legend")]
    public static void Legend(Showcase show) =>
        show.InSeason(tier: 6, tierClass: 1).ToTier(300, 300).Run(0.5).Strip("points", 0.7, TierPanel).ToEnd();
}
