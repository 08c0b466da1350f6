/*
 * Checks how duel results move a player's tier, class and stars, what a change of season keeps,
 * resets and pays, and how the result window plays. Most tests skip the cooking: InSeason sets a
 * standing, Settle books a result and Standing reads it back as text. Season tests then move the
 * clock, drop local data or hand the profile an event with another number. Requests are answered
 * only while the rig runs, so the short Run calls between steps are needed before the answer is
 * read.
 */
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;
using static Torvik.Quenbar.Duel.RestaurantPvpResult;
using static Torvik.Quenbar.Duel.RestaurantPvpResultWindow;

namespace Torvik.Quenbar.Tests.Duel;

public sealed class TierTests
{
    /// <summary>
    /// Looked up anew at each use, so it belongs to the game that is current then.
    /// </summary>
    static RestaurantPvpProfile Profile => RestaurantPvpProfile.Current;

    /// <summary>
    /// Reads as tier/class/stars. Classes count down: from 10 a player climbs to 1 and then enters
    /// the next tier at class 10, so a win at 1/1/2 gives 2/10/1.
    /// </summary>
    static string Standing => $"{Profile.UserTierData.Tier}/{Profile.UserTierData.TierClass}/{Profile.UserTierData.TierStar}";

    static GameRig Boot()
    {
        var rig = GameRig.Start();
        rig.Await(PersistentObjectsLoader.Initialize());
        return rig;
    }

    /// <summary>
    /// The event needs a result to settle before SettleGameScore runs. The test data is the same
    /// for each call; win, tie or loss comes from the argument alone.
    /// </summary>
    static void Settle(RestaurantPvpResult result)
    {
        ((UserPvpEvent)RestaurantPvpManager.Instance.PKEvent).InitRestaurantTournamentResultTestData(1, 1);
        Profile.SettleGameScore(result);
    }

    /// <summary>
    /// Each case gives a standing, the result, an optional preparation, and the standing and
    /// prompts expected afterwards. A win is worth one star, and a third win in a row one more:
    /// 2/5/1 becomes 2/5/3. In tier 5 the same streak brings no extra star. A good last season
    /// helps only while the player stands below it: 4/1 helps at 2/5, but 3/5 does nothing at 3/5.
    /// </summary>
    [Fact]
    public void Duels_move_stars_by_streak_last_season_and_protection()
    {
        // A loss at one star drops a class, so 2/5/1 becomes 2/6/3. Tier 1 loses no star, and
        // class 10 does not fall out of its tier; both are free, even with a card in hand.
        // Otherwise a star card saves the star, while a class card is spent only if the class
        // would be lost: at 2/5/3 it stays unused and the star goes.
        using var rig = Boot();
        (int Tier, int Class, int Stars, RestaurantPvpResult Result, Action? Before, string After, string Prompts)[] cases =
        [
            (1, 10, 0, Win, null, "1/10/1", ""),
            (1, 1, 2, Win, null, "2/10/1", ""),
            (2, 5, 1, Win, () => Profile.NumberOfConsecutiveWins = 2, "2/5/3", "ConsecutiveWins"),
            (5, 5, 1, Win, () => Profile.NumberOfConsecutiveWins = 2, "5/5/2", ""),
            (2, 5, 1, Win, StreakAfterGoodSeason, "2/4/2", "LastSeasonAward ConsecutiveWins"),
            (3, 5, 1, Win, () => Profile.UpdateTestLastSeasonTireData(3, 5), "3/5/2", ""),
            (5, 1, 4, Win, () => Profile.UpdateTestLastSeasonTireData(5, 1), "5/1/5", ""),
            (5, 1, 5, Win, null, "6/1/0", ""),
            (3, 5, 2, Tie, null, "3/5/2", ""),
            (1, 5, 1, Fail, null, "1/5/1", "StarProtection_System"),
            (2, 10, 1, Fail, () => Profile.AddStarProtectionCardCount(1), "2/10/1", "TierClassProtection_System"),
            (2, 5, 1, Fail, null, "2/6/3", ""),
            (2, 5, 1, Fail, BothCards, "2/5/1", "StarProtection_Card"),
            (2, 5, 1, Fail, () => Profile.AddTierClassProtectionCardCount(1), "2/5/1", "TierClassProtection_Card"),
            (2, 5, 3, Fail, () => Profile.AddTierClassProtectionCardCount(1), "2/5/2", ""),
            (6, 1, 0, Fail, null, "6/1/0", ""),
        ];
        foreach (var one in cases)
        {
            // Clears streaks, cards and last season's standing, which would otherwise leak from
            // one case into the next.
            Profile.ClearData();
            Profile.UpdateTestTierData(one.Tier, one.Class, one.Stars);
            one.Before?.Invoke();
            // Counted after the preparation, so that cards handed out there are included.
            var cards = Profile.StarProtectionCardCount + Profile.TierClassProtectionCardCount;
            Settle(one.Result);
            Assert.Equal((one.After, one.Prompts), (Standing, string.Join(' ', Profile.ResultWindowStarPrompts)));
            // Prompts that end in "Card" cost one card, those that end in "System" none. With both
            // kinds in hand just one may go.
            var used = one.Prompts.EndsWith("Card", StringComparison.Ordinal) ? 1 : 0;
            Assert.Equal(cards - used, Profile.StarProtectionCardCount + Profile.TierClassProtectionCardCount);
            // A tie leaves the stars alone but counts towards the losing streak, just like a loss.
            Assert.Equal(one.Result == Win ? 0 : 1, Profile.NumberOfConsecutiveFails);
        }

        static void StreakAfterGoodSeason()
        {
            Profile.NumberOfConsecutiveWins = 2;
            Profile.UpdateTestLastSeasonTireData(4, 1);
        }

        static void BothCards()
        {
            Profile.AddStarProtectionCardCount(1);
            Profile.AddTierClassProtectionCardCount(1);
        }
    }

    /// <summary>
    /// The half second lets the standing reach the server. After that the local copy is wiped and
    /// the season number set to 0, so 3/4/2 can only come back from the server, and only if the
    /// blank profile was not sent there first.
    /// </summary>
    [Fact]
    public void A_fresh_profile_takes_the_servers_standing_before_it_can_overwrite_it()
    {
        using var rig = Boot();
        rig.InSeason(tier: 3, tierClass: 4, stars: 2).Run(0.5);
        Profile.ClearData();
        Profile.EventId = 0;

        rig.OpenStreet();

        rig.Until(() => Standing == "3/4/2");
    }

    /// <summary>
    /// The win makes two stars three, and fetching the same season again must change neither that
    /// nor the streak. After 28 days the season number goes up by one, and standing, streak and
    /// rating start afresh.
    /// </summary>
    [Fact]
    public void The_same_season_keeps_the_standing_and_the_next_one_starts_anew_with_its_award()
    {
        using var rig = Boot();
        rig.InSeason(tier: 3, tierClass: 4, stars: 2);
        Settle(Win);
        Profile.SetRestaurantData(region: 1, levelGoal: 300, dishCount: 20);
        var first = Profile.EventId;
        rig.Run(0.5);

        Profile.Season.ClearTempData();
        Profile.Season.Refresh(() => { });
        rig.Run(1);
        Assert.Equal(("3/4/3", 1), (Standing, Profile.NumberOfConsecutiveWins));

        rig.Link().Server.Advance(TimeSpan.FromDays(28));
        Profile.Season.ClearTempData();
        rig.LogIn();
        Profile.Season.Refresh(() => { });
        rig.Run(1);
        Assert.Equal(
            (first + 1, "1/10/0", 0, 1000), (Profile.EventId, Standing, Profile.NumberOfConsecutiveWins, Profile.UserEloRatingScore));
        // The old tier is kept as last season's, which the star award depends on. The kitchen
        // record is no part of the season and stays.
        Assert.Equal(3, Profile.LastSeasonUserTierData.Tier);
        Assert.Equal(300, Profile.GetRestaurantStatisticsData()!.Single().LevelGoal);
    }

    /// <summary>
    /// The weaker second evening pulls the gold record down from 500 to 450, not all the way to
    /// 300, and the dishes from 20 to 19.
    /// </summary>
    [Fact]
    public void A_lucky_evening_does_not_set_the_robots_pace_for_good()
    {
        using var rig = Boot();
        Profile.SetRestaurantData(region: 1, levelGoal: 500, dishCount: 20);
        Profile.SetRestaurantData(region: 1, levelGoal: 300, dishCount: 19);
        var record = Profile.GetRestaurantStatisticsData()!.Single();
        Assert.Equal((450, 19), (record.LevelGoal, record.DishCount));
    }

    [Theory]
    [InlineData(true, 1350)]
    [InlineData(false, 0)]
    public void A_season_that_was_played_pays_its_tier_once(bool hasDuelled, int gold)
    {
        using var rig = Boot();
        rig.InSeason(tier: 3, tierClass: 4, stars: 2);
        // A tie is enough to count as having played and leaves the standing as it is, so the pay
        // is for tier 3.
        if (hasDuelled) Settle(Tie);
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        var before = purse.GetCount(SharedConsts.CoinId);
        rig.IntoNextSeason();
        if (hasDuelled)
        {
            rig.Until<CommonTipsWindow>();
            rig.Tap("BtnConfirm").Until<RewardWindow>();
            rig.Run(1.5).Tap("BtnCollect").Until<IMainWindow>();
        }

        // Leaving the page and coming back must not offer the gift a second time, nor open any
        // window for a player who gets none.
        rig.GoToPage(NavigationButtonType.PVE).GoToPage(NavigationButtonType.Activity).Run(1);
        Assert.IsAssignableFrom<IMainWindow>(UISystem.Current.GetTopWindow());
        Assert.Equal(("1/10/0", before + gold), (Standing, purse.GetCount(SharedConsts.CoinId)));
    }

    /// <summary>
    /// The season ends while the game is open, either on the duel page or on another one. In the
    /// second case the gift waits until the player goes to the duel page.
    /// </summary>
    [Theory]
    [InlineData(NavigationButtonType.Activity)]
    [InlineData(NavigationButtonType.PVE)]
    public void Whoever_sees_the_season_end_duels_on_in_the_next_one_and_gets_the_gift(NavigationButtonType page)
    {
        using var rig = Boot();
        rig.InSeason(tier: 3, tierClass: 4, stars: 2);
        Settle(Tie);
        rig.OpenStreet();
        rig.GoToPage(NavigationButtonType.Activity).GoToPage(page);
        var season = Profile.EventId;
        // The server has to be moved first. Once the game's clock stands three seconds before the
        // end, this difference would be zero and the server would stay behind.
        rig.Link().Server.Advance(Profile.EndDateTime - TimeKit.GetServerTimeUtc() - TimeSpan.FromSeconds(3));
        TimeKit.SetServerTimeUtc(Profile.EndDateTime.AddSeconds(-3));
        rig.Run(5);
        if (page != NavigationButtonType.Activity) rig.GoToPage(NavigationButtonType.Activity);
        rig.Until<CommonTipsWindow>();
        rig.Tap("BtnConfirm").Until<RewardWindow>();
        rig.Run(1.5).Tap("BtnCollect").Until<IMainWindow>();
        Assert.Equal((season + 1, "1/10/0"), (Profile.EventId, Standing));
        Assert.True(Showcase.FindUi(rig.Game.Stage, "DuelView/BtnMatchmaking") is { IsShownInTree: true });
    }

    /// <summary>
    /// Three changes of season, each after a settled duel, leave only two rewards: the season that
    /// was running is paid once, although the profile comes back to it and leaves it again.
    /// </summary>
    [Fact]
    public void A_season_that_a_wrong_clock_has_ended_pays_only_once()
    {
        using var rig = Boot();
        rig.InSeason(tier: 3, tierClass: 4);
        Profile.Season.GetNewEvent(null);
        rig.Run(0.5);
        // The running number is kept in a variable because each update changes EventId. The same
        // event object is used again with only its number altered.
        var (season, running) = (Profile.Season.TempInGameEvent!, Profile.EventId);
        foreach (var number in (int[])[running + 100, running, running + 1])
        {
            Settle(Tie);
            season.EventId = number;
            Profile.Season.UpdateLocalData(season);
        }
        Assert.Equal([1350, 225], Profile.UnclaimedRewards.Select(reward => reward.Amount));
    }

    /// <summary>
    /// One duel is settled, then the season goes back by one, returns, and finally ends. The 1350
    /// for tier 3 must still be among the rewards after this detour.
    /// </summary>
    [Fact]
    public void A_season_that_a_wrong_clock_has_taken_back_still_pays()
    {
        using var rig = Boot();
        rig.InSeason(tier: 3, tierClass: 4, stars: 2);
        Settle(Tie);
        rig.Run(0.5);
        Profile.Season.GetNewEvent(null);
        rig.Run(0.5);
        var (season, running) = (Profile.Season.TempInGameEvent!, Profile.EventId);
        foreach (var number in (int[])[running - 1, running])
        {
            season.EventId = number;
            Profile.Season.UpdateLocalData(season);
        }
        Profile.Season.GetServerUserData();
        rig.Run(0.5);
        season.EventId = running + 1;
        Profile.Season.UpdateLocalData(season);
        Assert.Equal([1350, 225], Profile.UnclaimedRewards.Select(reward => reward.Amount));
    }

    /// <summary>
    /// The win happens while the link is down, and the next Refresh has to report it. Clearing the
    /// local data afterwards proves that the three stars come from the server.
    /// </summary>
    [Fact]
    public void A_result_that_could_not_be_reported_is_told_at_the_next_visit()
    {
        using var rig = Boot();
        rig.InSeason(tier: 3, tierClass: 4, stars: 2).Run(0.5).Link().IsDown = true;
        Settle(Win);
        rig.Run(30).Link().IsDown = false;
        Profile.Season.Refresh(() => { });
        rig.Run(1);

        Profile.ClearData();
        Profile.Season.Refresh(() => { });
        rig.Run(1);
        Assert.Equal("3/4/3", Standing);
    }

    [Fact]
    public void The_page_is_locked_until_the_road_opens_it_and_is_drawn_when_the_season_arrives()
    {
        using var rig = Boot();
        rig.LogIn().OpenStreet();
        rig.GoToPage(NavigationButtonType.Activity);
        Assert.True(IsShown("DuelView/Locked"));
        Assert.False(IsShown("DuelView/BtnMatchmaking"));

        // The trophies arrive while another page is open, so the lock has to be judged anew on the
        // way back.
        rig.GoToPage(NavigationButtonType.PVE).WithTrophies(350).GoToPage(NavigationButtonType.Activity);
        Assert.False(IsShown("DuelView/Locked"));
        Assert.True(IsShown("DuelView/BtnMatchmaking"));
        Assert.False(IsShown("DuelView/BtnDebug"));

        bool IsShown(string path) => Showcase.FindUi(rig.Game.Stage, path) is { IsShownInTree: true };
    }

    /// <summary>
    /// The star is booked before the show starts, so closing the window early cannot lose it.
    /// </summary>
    [Fact]
    public void The_result_ignores_taps_while_it_plays_and_goes_on_by_itself()
    {
        using var rig = Boot();
        var result = rig.InSeason().OpenResult(300, 200);
        Assert.Equal("1/10/1", Standing);

        // The early tap must not skip anything: the summary still waits after 2.8 seconds. At 3.2
        // seconds, with one more tap, the tier must be playing and not already be over.
        rig.Run(1).Tap("BtnTouchPad").Until(() => result.CurrentPhase == Phase.SummaryWaits).Run(2.8);
        Assert.Equal(Phase.SummaryWaits, result.CurrentPhase);
        rig.Run(0.4).Tap("BtnTouchPad");
        Assert.Equal(Phase.PlayingTier, result.CurrentPhase);
        rig.Until(() => result.CurrentPhase == Phase.Finished).Tap("BtnTouchPad").Until(() => result.IsClose);
    }

    [Fact]
    public void A_result_whose_show_fails_can_still_be_left()
    {
        using var rig = Boot();
        var result = rig.InSeason().OpenResult(300, 200);
        rig.Run(1);
        // Class 99 lies outside the classes 1 to 10 and is put in while the show runs, so that
        // drawing the tier fails halfway. The window must still reach its last phase and close on
        // a tap.
        RestaurantPvpManager.Instance.RuntimeData!.BeforeTheCompetitionData!.UserTierData.TierClass = 99;

        rig.Until(() => result.CurrentPhase == Phase.Finished).Tap("BtnTouchPad").Until(() => result.IsClose);

        rig.Game.TakeMistakes("The result cannot be shown");
    }

    /// <summary>
    /// Score already contains the other three, so the last row is what remains: 600 - 100 - 50 - 30
    /// = 420. The first three steps are scaled so that the larger subtotal, 260, fills a quarter:
    /// 100 gives 100 / 260 * 0.25 = 0.0962. The last step is the share of both scores, 600 of 1000.
    /// Without scores it is one half, and a lopsided 600 to 5 stops at 0.85.
    /// </summary>
    [Fact]
    public void The_bars_stay_within_a_quarter_until_their_last_step()
    {
        var stages = ResultScoreProgressBarStage.Of(
            new PlayerScore { Score = 600, Skill = 100, Tips = 50, Combo = 30 },
            new PlayerScore { Score = 400, Skill = 200, Tips = 40, Combo = 20 });

        Assert.Equal([0.0962, 0.1442, 0.1731, 0.6], stages.Select(stage => Math.Round(stage.Self.TargetValue, 4)));
        Assert.Equal([0.1923, 0.2308, 0.25, 0.4], stages.Select(stage => Math.Round(stage.Opponent.TargetValue, 4)));
        Assert.Equal([100, 50, 30, 420], stages.Select(stage => stage.Self.RowScore));
        Assert.Equal([0f, 0f, 0f, 0.5f], ResultScoreProgressBarStage.Of(new(), new()).Select(stage => stage.Self.TargetValue));
        Assert.Equal(0.85f, ResultScoreProgressBarStage.GetProgressBarValue(600, 5));
    }
}
