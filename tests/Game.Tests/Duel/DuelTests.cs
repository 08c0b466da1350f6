/*
 * Plays duels from the first search to the settled account and checks what each side sees, wins
 * and loses. The two-player tests let TwoPlayers bring both games to a phase on one stepped
 * server, then tap named controls, let time run and compare accounts. Tests against the robot or
 * of plain rules need one GameRig only. Statics such as GameSave.Current and GameRig.Level answer
 * for the game entered last, so asking for two.Ann or two.Bob just before reading them is part of
 * the logic.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using static Torvik.Quenbar.Tests.TwoPlayers;

namespace Torvik.Quenbar.Tests;

/// <summary>Duels that go well, and the ways in which a player ends one.</summary>
public class DuelTests
{
    /// <summary>
    /// Reads the purse of the game entered last. Both readings in the first test follow a call on
    /// Ann, so they compare her purse with itself.
    /// </summary>
    static int Gold => GameSave.Current.Get<ConsumablesProfile>().GetCount(SharedConsts.CoinId);

    [Fact]
    public void Two_players_cook_the_same_level_and_see_one_result_from_their_own_sides()
    {
        using var two = new TwoPlayers();
        two.GoTo(DuelPhase.Cooking);
        // Each game holds its own level entry, so the orders are compared by content, as text.
        string OrdersOf(GameRig player) => JsonUtils.SerializeObject(TwoPlayers.Duel(player).LevelEntry!.Orders);
        Assert.Equal(OrdersOf(two.Ann), OrdersOf(two.Bob));
        // Ann earned 120 in GoTo, and this is Bob's screen, so the number must have crossed the
        // server.
        Assert.Equal("120", ((Text)Showcase.FindUi(two.Bob.Game.Stage, "CompOpponentInfo/TextScore")!).Value);
        // The focus event is static, so Ann's game has to be entered for it to reach her. Her
        // level must run on, because the opponent's clock does not wait.
        two.Ann.Game.Enter();
        ApplicationEventsDispatcher.OnApplicationFocus(false);
        two.Server.Run(0.5);
        Assert.True(Shows<RestaurantPvpLevelWindow>(two.Ann) && GameRig.Level.IsRunning);
        // Coins count once with 33 seconds left and twice with 28, so the change lies between the
        // two.
        two.Ann.SkipDuelTo(33);
        Assert.Equal(1, GameRig.Level.GetCoinsMultiplier());
        two.Ann.SkipDuelTo(28);
        Assert.Equal(2, GameRig.Level.GetCoinsMultiplier());
        var gold = Gold;
        // Both games get the same drop rate, so that Bob's missing chest comes from his defeat and
        // not from a different chance.
        foreach (var player in (GameRig[])[two.Bob, two.Ann])
        {
            player.Game.Enter();
            GameConfig.Current.Get<TreasureChestConfig>().DropRate = 100;
        }
        two.RunOut();
        Assert.Equal(gold + 24, Gold);
        Assert.Equal((1, 0), (Chests(two.Ann), Chests(two.Bob)));
        two.Server.Run(3);
        two.Bob.Tap("Emote4");
        two.Server.Run(0.5);
        var bubble = (Loader)Showcase.FindUi(two.Ann.Game.Stage, "CompOpponentInfo/CompEmojiBubble/Body/LoaderEmoji")!;
        Assert.Equal(RestaurantPvpEmojiSelectPanel.PictureOf(4), bubble.Url);
        // Before was read from Ann, but both players had the same set-up, so it serves for Bob
        // too. He pays the card, falls from two stars to one and loses 20 points from 1000.
        Assert.Equal((two.Before.Cards - 1, 1, 980), Account(two.Bob));
        two.LeaveResult(two.Ann);
        // This has to come before Ann's return is checked, which disposes of her game and puts a
        // new one in its place.
        Assert.Empty(two.Ann.Errors.Concat(two.Bob.Errors));
        two.AssertAnnIsBack(cards: -1, stars: 1, rating: 30);
    }

    /// <summary>
    /// These are the phases before loading begins. Bob is told in each of them, even when Ann's
    /// request is still on its way.
    /// </summary>
    [Theory]
    [InlineData(DuelPhase.Asking)]
    [InlineData(DuelPhase.Searching)]
    [InlineData(DuelPhase.Found)]
    [InlineData(DuelPhase.LevelKnown)]
    public void Cancelling_costs_neither_player_anything(DuelPhase phase)
    {
        using var two = new TwoPlayers();
        two.GoTo(phase);
        two.Ann.Tap("BtnCancel");
        two.ConfirmDialog(two.Bob, "RESTAURANT_PVP_MATCH_FAILED");
        two.Until(() => Shows<IMainWindow>(two.Bob));
        // The whole account is compared, so a card taken at the start of the search and not given
        // back would show here.
        Assert.Equal(two.Before, Account(two.Bob));
        two.AssertAnnIsBack(cards: 0, stars: 0, rating: 0);
    }

    /// <summary>
    /// Ann leads by 120 to 80 when she quits, yet she pays the card, a star and 20 points. Bob's
    /// screen is looked at last, once Ann has left and been started again.
    /// </summary>
    [Fact]
    public void Leaving_is_a_loss_even_in_the_lead_and_the_clock_runs_on_under_the_question()
    {
        using var two = new TwoPlayers();
        two.GoTo(DuelPhase.Cooking);
        two.Ann.Tap("BtnBack");
        two.Until(() => Shows<CommonTipsWindow>(two.Ann));
        Assert.True(GameRig.Level.IsRunning);
        two.Ann.Tap("BtnQuit");
        two.AssertAnnIsBack(cards: -1, stars: -1, rating: -20);
        Assert.NotNull(Showcase.FindUi(two.Bob.Game.Stage, "ImageDisconnectTips"));
    }

    [Fact]
    public void The_windows_X_asks_before_it_loses_a_duel()
    {
        using var two = new TwoPlayers();
        two.GoTo(DuelPhase.Cooking);
        // The first round answers the question and goes back to the duel, which shows that the X
        // asks anew afterwards. The second round leaves the question open for the check after the
        // loop.
        for (var time = 0; time < 2; time++)
        {
            Assert.True(Asks());
            two.Server.Run(0.3);
            // The second click comes 0.3 seconds after the first and must still be held back, or a
            // double click would give the duel away.
            Assert.True(Asks());   // a double click
            two.Until(() => Shows<CommonTipsWindow>(two.Ann), 0.5);
            two.Server.Run(0.5);
            if (time == 0) two.Ann.Tap("BtnConfirm");
            two.Server.Run(1);
        }
        // The question has now been on screen for at least 1.5 seconds, so this X counts as an
        // answer to it and nothing more is asked.
        Assert.False(Asks());
        two.Ann.Tap("BtnConfirm");
        two.Until(() => Shows<RestaurantPvpLevelWindow>(two.Ann));
        two.Ann.Tap("BtnBack");
        two.Until(() => Shows<CommonTipsWindow>(two.Ann));
        // A question opened with the back button gives no such delay: the very next X goes
        // through.
        Assert.False(Asks());

        bool Asks() => AsksBeforeClosing(two.Ann);
    }

    /// <summary>
    /// PvpInstance is static and exists only while a duel level does, so the player's game is
    /// entered first and the duel must have reached its level.
    /// </summary>
    static bool AsksBeforeClosing(GameRig player)
    {
        player.Game.Enter();
        return RestaurantPvpLevelManager.PvpInstance!.AsksBeforeClosing();
    }

    /// <summary>
    /// How far a purchase has come when the test steps in: the shortcut just tapped, the booster
    /// window open, or the diamond window opened from there.
    /// </summary>
    public enum Sale { OnItsWay, Booster, Diamonds }

    /// <summary>A second X that came before the question would lose the duel unasked.</summary>
    [Theory]
    [InlineData(Sale.OnItsWay)]
    [InlineData(Sale.Booster)]
    [InlineData(Sale.Diamonds)]
    public void The_windows_X_asks_at_once_over_a_sale(Sale sale)
    {
        using var two = new TwoPlayers();
        OpenSale(two, sale);
        // The question has one second to appear, even if the sale window is itself still opening.
        Assert.True(AsksBeforeClosing(two.Ann));
        two.Until(() => Shows<CommonTipsWindow>(two.Ann), 1);
        Assert.True(AsksBeforeClosing(two.Ann));
        two.Server.Run(0.6);
        two.Ann.Tap("BtnConfirm");
        // Shows looks at the top window only, so the sale must be gone as well and not just
        // covered by the question.
        two.Until(() => Shows<RestaurantPvpLevelWindow>(two.Ann), 1);
    }

    /// <summary>
    /// Ann is ahead by 120 to 80 when the clock ends. Whether she quits through a question left
    /// open or closes the game, she gets the win and Bob the loss, unlike someone who leaves while
    /// the level still runs.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_leaves_when_the_time_is_up_has_what_the_scores_say(bool closesTheGame)
    {
        using var two = new TwoPlayers();
        two.GoTo(DuelPhase.Cooking);
        if (!closesTheGame)
        {
            // The question has to be opened while the duel runs, so that its quit button is still
            // there to be tapped after the end.
            two.Ann.Tap("BtnBack");
            two.Until(() => Shows<CommonTipsWindow>(two.Ann));
        }
        two.Ann.SkipDuelTo(1);
        two.Until(() => GameRig.Level.IsFinish, 2);
        two.Server.Run(0.5);
        // With the level finished there is nothing left to lose, so the X no longer asks.
        Assert.False(RestaurantPvpLevelManager.PvpInstance!.AsksBeforeClosing());
        two.Ann.Game.Enter();
        if (closesTheGame) ApplicationEventsDispatcher.OnApplicationQuit();
        else two.Ann.Tap("BtnQuit");
        two.Until(() => Shows<RestaurantPvpResultWindow>(two.Bob));
        Assert.Equal(120, TwoPlayers.Duel(two.Bob).OpponentRestaurantScore);
        Assert.Equal((two.Before.Cards - 1, 1, 980), Account(two.Bob));
        Assert.Equal((two.Before.Cards - 1, two.Before.Stars + 1, two.Before.Rating + 30), Account(two.Ann));
    }

    /// <summary>What it offers was wanted for this duel.</summary>
    [Theory]
    [InlineData(Sale.Booster)]
    [InlineData(Sale.Diamonds)]
    public void A_sale_ends_with_the_duel_and_makes_way_for_the_result(Sale sale)
    {
        using var two = new TwoPlayers();
        OpenSale(two, sale);
        // RunOut is the check here: it fails unless the result becomes the top window, which a
        // sale left open would prevent.
        two.RunOut();
    }

    /// <summary>
    /// Takes away the booster in Ann's first slot and her diamonds, so that a tap on the slot leads
    /// to the booster sale and a tap on the offer leads on to the diamond sale. It returns as soon
    /// as the wanted stage is reached; for OnItsWay it does not wait for a window.
    /// </summary>
    static void OpenSale(TwoPlayers two, Sale sale)
    {
        two.GoTo(DuelPhase.Cooking);
        // Asking for Ann also enters her game, which the GameSave line below relies on.
        var slot = (OperatingSpaceShortcutItem)Showcase.FindUi(two.Ann.Game.Stage, "ShortcutItem1")!;
        GameSave.Current.Get<PersistenceProfile>().GetProp(slot.Id, 0, force: true);
        Upgrades.Hold(SharedConsts.GemId, 0);
        two.Ann.Tap("ShortcutItem1");
        if (sale == Sale.OnItsWay) return;
        two.Until(() => Shows<PurchaseShortcutPropWindow>(two.Ann));
        two.Server.Run(0.6);
        if (sale == Sale.Booster) return;
        two.Ann.Tap("BtnShortcutProp1");
        two.Until(() => Shows<PurchaseDiamondWindow>(two.Ann));
    }

    /// <summary>
    /// The cases are a player with no record, one with dishes but no gold, and one with both. The
    /// robot must stay beatable for all three.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 40)]
    [InlineData(200, 40)]
    public void A_beginner_who_cooks_beats_the_robot_and_can_search_again_after_a_quick_cancel(int bestGold, int bestDishes)
    {
        using var game = GameRig.InMainScene();
        RestaurantPvpProfile.Current.SetRestaurantData(1, bestGold, bestDishes);
        // The first search is cancelled at once, so the second one shows that nothing of it is
        // left behind.
        game.InSeason().PrepareDuel().Tap("BtnPlay").Until<RestaurantPvpMatchmakingWindow>();
        game.Tap("BtnCancel").Until<IMainWindow>();
        game.PrepareDuel().Tap("BtnPlay").Until<RestaurantPvpResultWindow>(160, new ScriptedPlayer(1.1f).Tick);
        var duel = RestaurantPvpManager.Instance.RuntimeData!;
        Assert.EndsWith("(bot)", duel.QueryOpponentData()!.DisplayName);
        // The robot must have cooked something worth at least 30 and still end at least one point
        // behind.
        Assert.InRange(duel.OpponentRestaurantScore, 30, duel.SelfRestaurantScore - 1);
        Assert.Equal(GameRig.Level.LevelGoalReached, duel.SelfRestaurantScore);
        Assert.Equal(0, GameSave.Current.Get<RestaurantProfile>().GetLevelScore(LevelInfo.Current.LevelId));   // the id is only borrowed
        var career = GameSave.Current.Get<PlayerBehaviorProfile>().CareerData;
        Assert.Equal((0, 0), (career.TotalPlay, career.TotalWin));   // only levels count there
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_duel_shows_no_shield_because_it_takes_the_card()
    {
        using var game = GameRig.InMainScene();
        // Two shields are held, so a missing sign cannot be put down to an empty stock.
        Upgrades.Hold(Boosters.Shield, 2);
        game.InSeason().PrepareDuel().Run(1);
        // An element that is absent counts as not shown. The name is passed as the message, to
        // tell which sign failed.
        foreach (var sign in (string[])["BtnBoosterShieldHud", "CompBoosterShieldTips"])
            Assert.False(Showcase.FindUi(game.Game.Stage, sign) is { IsShownInTree: true }, sign);
    }

    /// <summary>
    /// Cards act on the level and its display while a scripted player cooks. The test wants no
    /// errors, a result at the end and the target display back at its old place in the tree.
    /// </summary>
    [Fact]
    public void Every_card_can_be_played_in_a_duel_in_the_last_finished_restaurant()
    {
        using var game = GameRig.InMainScene();
        var last = GameConfig.Current.Get<LevelConfig>().Entries[^1];
        GameSave.Current.Get<RestaurantProfile>().DebugChangePassedLevel(last.Id, passPreviousRes: true);
        game.InSeason().PrepareDuel().Tap("BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true }, 30);
        Assert.Equal(last.Id, LevelInfo.Current.LevelId);
        var display = Showcase.FindUi(game.Game.Stage, "CompTargetHud")!;
        var (home, player) = (display.PathText, new ScriptedPlayer(0.8f));
        foreach (var (index, card) in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries().Index())
        {
            // The cards are spread out, so each has eight seconds before the next: the first is
            // played after 10 seconds, the second after 18, the third after 26.
            game.Until(() => GameRig.Level.IntervalTime > 10 + 8 * index, eachFrame: player.Tick);
            LevelEventDefine.UseCardInGame.SendEventMessage(card.Id, PlayerType.Player, null);
        }
        game.Until<RestaurantPvpResultWindow>(40, player.Tick);
        Assert.Equal(home, display.PathText);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Counts robots in 100 draws. Tier 1 gets nothing else; tier 2 gets none after wins and only
    /// robots after three losses. The tier 4 cases are real chances, so their bounds leave 15
    /// either way, around 30 for three wins and around 70 for twelve.
    /// </summary>
    [Theory]
    [InlineData(1, 10, 0, 0, 100, 100)]
    [InlineData(2, 5, 5, 0, 0, 0)]
    [InlineData(2, 5, 0, 3, 100, 100)]
    [InlineData(4, 5, 3, 0, 15, 45)]
    [InlineData(4, 5, 12, 0, 55, 85)]
    public void On_a_shared_server_tier_and_streaks_bring_the_robot(int tier, int tierClass, int wins, int fails, int least, int most)
    {
        using var game = Booted().InSeason(tier, tierClass);
        RestaurantPvpProfile.Current.UpdateNumberOfConsecutiveWins(wins);
        RestaurantPvpProfile.Current.UpdateNumberOfConsecutiveFails(fails);
        // The debug weight could decide the draw by itself, so it is set to leave the choice to
        // the rules under test.
        var robots = new RobotManager { MatchmakingRobotDebugWeight = RobotManager.ByTheRules };
        Assert.InRange(Enumerable.Range(0, 100).Count(_ => robots.IsMatchmakingWithRobot()), least, most);
    }

    /// <summary>
    /// Between equals at 1200 a win brings 26 and a loss costs 16, so the two changes do not cancel
    /// out. Beating someone 200 points lower brings just 18, and losing to them costs 25. A player
    /// with 3 points loses 3 and stops at zero, and even an absurd opponent brings no more than 50.
    /// Equal players at the lower rating of the two-player tests move by 30 and 20.
    /// </summary>
    [Theory]
    [InlineData(RestaurantPvpResult.Win, 1200, 1200, 26)]
    [InlineData(RestaurantPvpResult.Fail, 1200, 1200, -16)]
    [InlineData(RestaurantPvpResult.Tie, 1200, 1200, 5)]
    [InlineData(RestaurantPvpResult.Win, 1200, 1000, 18)]
    [InlineData(RestaurantPvpResult.Fail, 1200, 1000, -25)]
    [InlineData(RestaurantPvpResult.Fail, 3, 0, -3)]
    [InlineData(RestaurantPvpResult.Win, 1199, 999_999, 50)]
    public void A_rating_moves_by_the_distance_to_the_opponent(RestaurantPvpResult result, int own, int other, int change)
    {
        using var game = Booted();
        Assert.Equal(change, RestaurantPvpRuntimeData.GetAddEloRatingScore(result, own, other));
    }

    [Fact]
    public void A_level_from_the_server_is_completed_or_refused()
    {
        // It has no id and no battle type, which reading must fill in. It also asks for special
        // customers and names a background outside the usual form, and reading must replace both
        // with its own values.
        const string Sound = """
            { "region": 1, "goal": { "type": 1 }, "score": [1], "limits": { "timer": 120, "visitors": 9 }, "serveCustomerState": 1,
              "specialCusProbability": 50, "restaurantBgName": "../x", "orders": { "fixedOrders": [{ "dishes": [24001001] }] } }
            """;
        using var game = Booted();
        var row = DuelLevelRow.Read(Sound);
        Assert.Equal(
            (21001020, BattleType.Pvp, 0, "26000001_0"), (row.Id, row.BattleType, row.SpecialCusProbability, row.RestaurantBgName));
        (string Key, string Value)[] faults =
        [
            ("region", "77"), ("goal", "null"), ("goal", """{"type":"Like"}"""), ("score", "[]"), ("serveCustomerState", "0"),
            ("limits", """{"timer":0,"visitors":9}"""), ("limits", """{"timer":120,"visitors":2000000000}"""), ("walkSpeed", "1e9"),
            ("orders", """{"fixedOrders":[null]}"""), ("orders", """{"fixedOrders":[{"dishes":[5]}]}"""), ("orders", """{"minSpawn":-1}"""),
            ("starConversionRateGems", "1000"),
        ];
        // Each fault changes one key of a freshly parsed copy, so faults do not add up and each
        // must be refused by itself. Some keys, such as walkSpeed, are not in the sound text and
        // get added. The text "null" parses to a null node, which is written back as a JSON null.
        Assert.All(faults, fault =>
        {
            var changed = JsonNode.Parse(Sound)!;
            changed[fault.Key] = JsonNode.Parse(fault.Value);
            Assert.ThrowsAny<JsonException>(() => DuelLevelRow.Read(changed.ToJsonString()));
        });
    }

    /// <summary>
    /// Any slot that is not empty counts, whatever state its chest is in.
    /// </summary>
    static int Chests(GameRig player)
    {
        player.Game.Enter();
        return GameSave.Current.Get<TreasureChestProfile>().TreasureChestSlots.Count(slot => slot.State != ChestSlotState.Empty);
    }

    /// <summary>
    /// Loads the persistent objects but not the main scene, which is enough for tests that call
    /// rules directly. The caller disposes of the rig.
    /// </summary>
    static GameRig Booted()
    {
        var game = GameRig.Start();
        game.Await(PersistentObjectsLoader.Initialize());
        return game;
    }
}
