/*
 * Checks what the level screen shows: star positions, flying dishes and energy, combos, standstill
 * in a pause and the closing score. Apart from the star arithmetic, the tests run a live level,
 * drive it by events or a scripted player, let time pass and then look at the outcome. SendDish,
 * SendEnergy and SendRay each start one effect and return a function that reads how often its
 * callback has run. InLevel hands over a level that is already running, and the caller disposes
 * the rig.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

public class DisplayTests
{
    const int GoldLevel = 21001001;

    /// <summary>
    /// Between stars the position grows evenly. With 100 200 400 they stand at 52, 78 and 100, so
    /// 150 lies halfway from 52 to 78, at 65, and 300 halfway from 78 to 100, at 89. A lone
    /// threshold takes the end of the bar, and values beyond the last one stay at 100.
    /// </summary>
    [Theory]
    [InlineData("100 200 400", 0, 0, 0)]
    [InlineData("100 200 400", 50, 26, 0)]
    [InlineData("100 200 400", 100, 52, 1)]
    [InlineData("100 200 400", 150, 65, 1)]
    [InlineData("100 200 400", 300, 89, 2)]
    [InlineData("100 200 400", 450, 100, 3)]
    [InlineData("80", 40, 50, 0)]
    [InlineData("80", 90, 100, 1)]
    public void Stars_stand_at_fixed_places_whatever_they_cost(string thresholds, int value, float position, int passed)
    {
        var steps = new StarSteps([.. thresholds.Split(' ').Select(int.Parse)]);
        Assert.Equal(position, steps.BarPosition(value), 0.01f);
        // Passed expects a position on the bar, not a score, so the value is converted first.
        Assert.Equal(passed, steps.Passed(steps.BarPosition(value)));
    }

    [Fact]
    public void A_dish_completes_its_order_when_it_lands_and_waits_while_the_level_is_paused()
    {
        using var game = InLevel();
        var landed = SendDish();
        // Puts the dish in the air before the pause. The 2 paused seconds would be ample for
        // landing, since 0.6 are enough after the resume.
        game.Run(0.1);
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        game.Run(2);
        Assert.Equal(0, landed());
        LevelEventDefine.GameResume.SendEventMessage();
        game.Run(0.6);
        Assert.Equal(1, landed());
    }

    [Fact]
    public void A_dish_of_the_boss_that_sets_off_in_a_pause_waits_for_its_end()
    {
        using var game = InLevel();
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        // Sent after the pause has begun, so the flight has to notice a pause whose start it never
        // saw.
        var landed = SendDish(OrderSource.Opponent);
        game.Run(2);
        Assert.Equal(0, landed());
        LevelEventDefine.GameResume.SendEventMessage();
        game.Run(0.6);
        Assert.Equal(1, landed());
    }

    [Fact]
    public void Nothing_moves_while_the_level_is_paused()
    {
        using var game = GameRig.InLevel(21001009);
        var player = new ScriptedPlayer(0.4f);
        var card = (OperatingSpaceCardItem)GameRig.FindUi(game.Game.Stage, "CompCardItem")!;
        for (var moment = 1; moment <= 8; moment++)
        {
            for (var frame = 0; frame < 97; frame++)
            {
                player.Tick();
                game.Game.Step();
            }
            // Moments 2 and 6 fill the card's energy and moments 4 and 8 click it, so the pauses
            // meet the card in different states.
            if (moment % 4 == 0) card.OnClick();
            if (moment % 4 == 2) card.ChangeEnergy(card.RequiredEnergy, playAnim: false);
            LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
            game.Run(1);   // the card's own glow and bounce are no part of the level
            // An activated card is excused, because its own animation may go on. StandsStill is
            // evaluated first, so its time passes in either case.
            Assert.True(
                game.StandsStill(0.37) || card.CurrentStatus == RestaurantCardItemStatus.Activate, $"Something moves at moment {moment}");
            LevelEventDefine.GameResume.SendEventMessage();
        }
    }

    [Fact]
    public void Whatever_happens_to_a_flight_who_waits_for_it_is_called_once_and_the_level_can_end()
    {
        using var game = InLevel();
        // Goes up with each effect that starts and down with each that ends; zero at the end means
        // that no start was left without its end.
        var open = 0;
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.ShowRestaurantEffectStart>(_ => open++);
        events.Listen<LevelEventDefine.ShowRestaurantEffectEnd>(_ => open--);
        var card = game.Game.Stage.Add(new UIComponent { Size = new(100) });
        // A dish, energy from a living source, energy from a source already destroyed, and a ray.
        Func<int>[] calls = [SendDish(), SendEnergy(new("Energy"), card), SendEnergy(Gone(), card), SendRay()];
        game.Run(0.1);
        // The card that both energies fly to and the level window vanish in mid-flight, so the
        // callbacks must come without them.
        card.Dispose();
        UISystem.Current.FindUIView(nameof(LevelMainWindow))!.Close();
        game.Run(5);
        // No call would leave the waiting code stuck, and a second one would run its follow-up
        // twice.
        Assert.Equal([1, 1, 1, 1], calls.Select(count => count()));
        Assert.Equal(0, open);
    }

    [Fact]
    public void Orders_in_quick_row_build_a_combo_that_ends_when_its_bar_is_empty()
    {
        using var game = InLevel();
        var levels = new List<int>();
        using var events = new EventGroup();
        events.Listen<LevelEventDefine.ComboLevelUpdate>(message => levels.Add(message.Level));
        // Each round also sends an order of the opponent, which must not count: the first three
        // give 1, 2, 3 rather than 6 steps. The 20 seconds after the third empty the bar, which
        // reports 0, and the last order starts again at 1.
        foreach (var pause in (ReadOnlySpan<double>)[1, 1, 20, 1])
        {
            LevelEventDefine.ShowCompleteOrderFinished.SendEventMessage(null!, PlayerType.Player);
            LevelEventDefine.ShowCompleteOrderFinished.SendEventMessage(null!, PlayerType.Opponent);
            game.Run(pause);
        }
        Assert.Equal([1, 2, 3, 0, 1], levels);
    }

    [Fact]
    public void A_level_well_played_ends_with_its_score_counted_and_all_stars_lit_and_is_heard()
    {
        using var game = GameRig.InLevel(GoldLevel);
        LevelTrial.Play(game.Game, new(0.5f));
        var level = GameRig.Level;
        Assert.Equal((LevelStatus.Finish, 3), (level.Status, level.LevelScore));
        game.Run(0.4).Shot("level-won");
        var hud = ((LevelMainWindow)UISystem.Current.FindUIView(nameof(LevelMainWindow))!).GameTargetHud!;
        Assert.Equal($"{level.LevelGoalReached}", hud.CompScores.TextSelfScore.Value);
        Assert.All([1, 2, 3], star =>
            Assert.Equal("On", hud.Child<UIComponent>($"GoalProgress/CompGoal_{star}")!.Controller("State")!.Page));
        // Except leaves the expected sounds that were not heard, so a failure names them. Further
        // sounds do no harm.
        Assert.Empty(
            new[] { "Pancake", "OvenFinished", "OrderComplete", "Gold", "GetEnergy", "PvpWinVoice", "PvpAStarShow" }.Except(game.Sounds));
    }

    /// <summary>A level in which nobody cooks.</summary>
    static GameRig InLevel()
    {
        var rig = GameRig.InLevel(GoldLevel);
        // Lets the level get past its opening; the check below stops a test here if it is not
        // running by then.
        rig.Run(6);
        Assert.True(GameRig.Level.IsRunning);
        return rig;
    }

    static SceneObject Gone()
    {
        var thing = new SceneObject();
        thing.DestroyNow();
        return thing;
    }

    /// <summary>
    /// The returned function shares the counter with the callback, so it gives the count at the
    /// time it is called.
    /// </summary>
    static Func<int> SendDish(OrderSource source = OrderSource.Worktable)
    {
        var landed = 0;
        LevelEventDefine.FlyOrder.SendEventMessage(
            new() { DishId = 24000101, OrderSource = source, TargetPosition = new(3, 4, 0), CompleteCB = _ => landed++ });
        return () => landed;
    }

    static Func<int> SendEnergy(SceneObject source, UIObject card)
    {
        var arrived = 0;
        LevelEventDefine.DisplayGetEnergy.SendEventMessage(PlayerType.Player, source, card, () => arrived++);
        return () => arrived;
    }

    static Func<int> SendRay()
    {
        var arrived = 0;
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(new(100), new(500), RayLight.Blue, () => arrived++, 100, null, false, -1);
        return () => arrived;
    }
}
