/*
 * Runs boss levels in which a simulated robot competes with the player, and checks its speed,
 * earnings, guests, card and display. Most tests start through Against, which turns the first boss
 * level into one of three ways of sharing guests and kitchens and then applies the test's own
 * changes. Quick makes the robot act at a fixed pace and Asleep keeps it from working, so a test
 * can choose whether it interferes. Level and Robot look up the current instance on each use,
 * which matters once a level has been left.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Tests.Restaurant;

/// <summary>Levels against a boss.</summary>
public class RobotTests
{
    const int FirstBoss = 21001016;
    const int Waffle = 24001001, Iron = 22000104, JuiceMachine = 22000103;
    const ServeCustomerState Shared = ServeCustomerState.SameScreenAndSharedCustomer;
    const ServeCustomerState OwnGuests = ServeCustomerState.SameScreenAndCustomerStandalone;
    const ServeCustomerState TwoKitchens = ServeCustomerState.SceneStandaloneAndCustomerStandalone;

    static LevelManagerWithRobot Level => LevelManagerWithRobot.Instance!;

    static Robot Robot => Level.Robot!;

    static CompDoublePlayerGameTargetHudBase Hud(GameRig rig) =>
        (CompDoublePlayerGameTargetHudBase)Showcase.FindUi(rig.Game.Stage, nameof(CompGameTargetHud))!;

    /// <summary>
    /// Equal lower and upper bounds leave no room for chance, so the robot looks at the menu and
    /// taps at intervals of exactly 0.5. Tests that compare intervals rely on this base.
    /// </summary>
    static void Quick(LevelEntry level)
    {
        var robot = level.RobotLevelConfig!;
        robot.MinCheckMenuInterval = robot.MaxCheckMenuInterval = 0.5f;
        robot.MinProductTapInterval = robot.MaxProductTapInterval = 0.5f;
    }

    /// <summary>
    /// An interval of 1000 outlasts these tests, so the robot does not get to its work table and
    /// neither serves nor scores by itself.
    /// </summary>
    static void Asleep(LevelEntry level) =>
        level.RobotLevelConfig!.MinChangeToWorkTableInterval = level.RobotLevelConfig.MaxChangeToWorkTableInterval = 1000;

    static GameRig Against(ServeCustomerState state, Action<LevelEntry> change, bool withWindows = true) =>
        GameRig.InLevel(FirstBoss, withWindows, change: level =>
        {
            // The state is set before the test's change runs, so a change sees the final state and
            // could still override it.
            level.ServeCustomerState = state;
            change(level);
        });

    [Fact]
    public void A_batch_takes_the_weighted_time_of_its_devices_at_their_expected_levels_and_a_tap_for_each()
    {
        using var rig = GameRig.InLevel(21001001, withWindows: false);
        // With weights 1 and 3 the juice machine counts for three quarters of the average. Counts
        // of 2 and 1, for instance, would give (2 * 1 + 1 * 3) / 4 = 1.25.
        List<DeviceWeightConfig> both = [new() { Id = Iron, Weight = 1 }, new() { Id = JuiceMachine, Weight = 3 }];
        var kitchen = new WorkTableSimulatorConfig
        {
            DishProductionConfigs =
            [
                new() { DishGroupId = 1, ProductTimeDevices = both, ProductCountDevices = both },
                new() { DishGroupId = 2 },
                new() { DishGroupId = 9, ProductTimeDevices = both },
            ],
        };
        (int, float, float)[] Batches(int level) =>
        [
            .. kitchen.GetDishProductionInfos(level, 0.5f)
                .Select(info => (info.DishGroupId, MathF.Round(info.ProductTime, 2), info.ProductCount)),
        ];
        // The level before the boss and the boss level itself give different values because the
        // expected device levels depend on the level id. Group 2, which lists no devices, yields a
        // time of -1 and a count of 0, and group 9 does not appear in the result.
        Assert.Equal([(1, 5.25f, 1.25f), (2, -1, 0)], Batches(FirstBoss - 1));
        Assert.Equal([(1, 4.6f, 2.25f), (2, -1, 0)], Batches(FirstBoss));
    }

    [Theory]
    [InlineData(-5, 0)]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(20, 1)]
    [InlineData(21, 2)]
    [InlineData(46, 3)]
    public void The_lead_decides_and_a_tie_is_lost(int lead, int stars)
    {
        // A star threshold has to be exceeded, not just reached: a lead of 20 still gives one star
        // and 21 gives two, as 46 gives three. The robot sleeps, so the two scores sent below stay
        // as they are until the clock runs out.
        using var rig = Against(Shared, level => { Asleep(level); level.Limits.Timer = 2; level.Score = [0, 20, 45]; }, withWindows: false);
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Opponent, 100, LevelGoal.Gold);
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Player, 100 + lead, LevelGoal.Gold);
        rig.Until(() => Level.IsFinish);
        Assert.Equal((stars > 0 ? LevelResult.TimeOverWin : LevelResult.TimeOverFail, stars), (Level.Result, Level.LevelScore));
    }

    [Theory]
    [InlineData(2, 0.5f)]
    [InlineData(3, 1.5f)]
    [InlineData(7, 2.5f)]
    public void A_boss_who_has_won_again_and_again_takes_more_time_for_a_dish(int losses, float seconds)
    {
        using var rig = Against(Shared, withWindows: false, change: level =>
        {
            Quick(level);
            // The failure count must be in the save before the robot's intervals are read, hence
            // its place in the level change. On the base of 0.5 set by Quick, two losses add
            // nothing, three add 1 and seven add 2.
            GameSave.Current.Get<PlayerBehaviorProfile>().GetMissionData(FirstBoss)!.MissionFailedCount = losses;
        });
        Assert.Equal(seconds, Robot.BehaviorConfig.ProductTapInterval);
    }

    [Theory]
    [InlineData(OwnGuests)]
    [InlineData(TwoKitchens)]
    public void With_guests_of_their_own_both_get_the_same_number_and_the_level_waits_for_the_robots_last(ServeCustomerState state)
    {
        const int Guests = 6;
        using var rig = Against(state, level =>
        {
            level.Goal.Type = LevelGoal.Dish;
            // The new limits replace the old ones as a whole, so the number of visitors, not a
            // clock set by the test, brings the level to its end.
            level.Limits = new() { Visitors = Guests, Dishes = 10 };
        });
        LevelTrial.Play(rig.Game, new(0.4f));
        Assert.True(Level.IsFinish);
        var robot = Robot.RunTimeData;
        Assert.Equal(Guests, Level.LevelRuntimeData.CurCreateCustomerCount);
        // All six of the robot's guests have left by the time the level is finished. Had it ended
        // with the player's last guest, the second number could be lower.
        Assert.Equal((Guests, Guests), (robot.CurCreateCustomerCount, robot.LeftCustomerCount));
        Assert.Empty(rig.Errors);
    }

    [Theory]
    [InlineData(Shared)]
    [InlineData(OwnGuests)]
    [InlineData(TwoKitchens)]
    public void The_robot_earns_and_display_and_result_show_what_both_have(ServeCustomerState state)
    {
        // The robot acts every 0.5 while the scripted player is given 1.5, so the player falls
        // behind and the failure window awaited below appears.
        using var rig = Against(state, level => { Quick(level); level.Limits.Timer = 40; });
        var scores = Hud(rig).CompDoublePlayerScores;
        LevelTrial.Play(rig.Game, new(1.5f));
        rig.Until<GameFailWithDoublePlayerWindow>();
        var reached = ($"{Level.LevelGoalReached}", $"{Level.GetRobotLevelGoal()}");
        // The lower bound of 1 proves that the player earned something too, so the comparisons of
        // the shown texts do not pass on two zeros.
        Assert.InRange(Level.LevelGoalReached, 1, Level.GetRobotLevelGoal());
        Assert.Equal(reached, (scores.TextSelfScore.Value, scores.TextOpponentScore.Value));
        Assert.Equal(reached, (Shown("CompDoubleSelfGameInfoContent"), Shown("CompDoubleOpponentGameInfoContent")));
        Assert.Equal(0, Robot.RunTimeData.FixedIntervalTime);   // against the clock it never hurries
        Assert.Empty(rig.Errors);

        string Shown(string panel) => ((Text)Showcase.FindUi(rig.Game.Stage, panel + "/TextGoal")!).Value;
    }

    [Fact]
    public void The_robot_is_paid_its_own_prices_takes_money_from_the_tables_and_plays_its_card_again_and_again()
    {
        using var rig = Against(Shared, level =>
        {
            Quick(level);
            // Sixty equal orders of two waffles leave one possible price for a dish. The set of
            // prices must then hold a single value, however many dishes are paid for.
            level.Orders.FixedOrders = [.. Enumerable.Range(0, 60).Select(_ => new Order { Dishes = [Waffle, Waffle] })];
        });
        using var events = new EventGroup();
        var prices = new HashSet<float>();
        var played = 0;
        events.Listen<LevelEventDefine.SettleSingleOrderGold>(message => prices.Add(message.Gold));
        events.Listen<LevelEventDefine.UseCardInGame>(message => played += message.PlayerType == PlayerType.Opponent ? 1 : 0);
        // No scripted player is passed here, so whatever is earned in this time comes from the
        // robot. That is why the player's own goal must still be 0 at the end.
        rig.Until(() => played == 2, 75);
        Assert.Equal([GameConfig.Current.Get<DishConfig>().GetDishPrice(Waffle) + 1], prices);
        Assert.NotEqual(0, Robot.RunTimeData.TipsGolds);
        Assert.NotEqual(0, Robot.RunTimeData.GetSkillScore(LevelGoal.Gold));
        Assert.Equal(0, Level.LevelGoalReached);
        Assert.Empty(rig.Errors);
    }

    [Fact]
    public void A_pause_and_frozen_tables_hold_the_robot_and_a_second_chance_empties_its_kitchen_and_slows_it()
    {
        using var rig = Against(Shared, Quick, withWindows: false);
        rig.Until(() => Robot.RunTimeData.CurDishCount > 0);
        // The freeze is given 9, and the two runs after it take 8.6 together, so the count is
        // compared within its span. The pause then has to hold the robot for 20 more, long after
        // the freeze would have worn off.
        LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Opponent, 1, BuffType.WorktableFreeze, 0, 9);
        rig.Run(0.6);   // a tap that had begun
        var served = Robot.RunTimeData.CurDishCount;
        rig.Run(8);
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        rig.Run(20);
        Assert.Equal(served, Robot.RunTimeData.CurDishCount);
        LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Running);
        // A finished dish must be standing ready before the second chance, or the check that the
        // kitchen was emptied would prove nothing.
        rig.Until(() => Robot.RunTimeData.CurDishCount > served && Robot.WorkTableSimulator.ExistingReadyFoyServiceDish);

        LevelEventDefine.GameResume.SendEventMessage();
        Assert.False(Robot.WorkTableSimulator.ExistingReadyFoyServiceDish);
        Assert.Equal((2, 1.5f), (Robot.BehaviorConfig.CheckMenuInterval, Robot.BehaviorConfig.ProductTapInterval));
        // The slowing goes into the robot's own behaviour values. The level's configuration keeps
        // its 0.5, so it is not changed by a second chance.
        Assert.Equal(0.5f, Level.LevelInfo.RobotLevelConfig!.MinCheckMenuInterval);
    }

    [Fact]
    public void The_strips_follow_the_robots_guests_from_the_door_to_their_angry_leaving()
    {
        // The robot sleeps so that its guest is not served and can lose patience in his seat.
        using var rig = Against(TwoKitchens, Asleep);
        var strip = ((CompGameTargetHudWithDoublePlayer)Hud(rig)).CompOpponentSeats;
        rig.Until(() => Robot.CustomerAreaSimulator!.GetWaitingServicedCustomer() != null);
        var guest = Robot.CustomerAreaSimulator!.GetWaitingServicedCustomer()!;
        var seat = strip.QueryCompSeat(guest.SeatIndex)!;
        Assert.Equal(guest.CurOrderCount, seat.Child<List>("CompCustomer/ListDish")!.Count);
        Assert.EndsWith("Happy", Face());

        // The mood drops from full to 1 - 0.75 = 0.25, which must show both in the bar and in the
        // face.
        CustomerEventDefine.SimulatedCustomerModifyMood.SendEventMessage(-0.75f, 2);
        rig.Run(1);
        Assert.Equal(0.25f, seat.MoodProgressBar!.Amount, 0.01f);
        Assert.EndsWith("Angry", Face());
        rig.Until(() => seat.MoodProgressBar == null);
        // The loss is booked to the robot, and the player's count of lost guests stays at 0.
        Assert.Equal((1, 0), (Robot.RunTimeData.LeftCustomerCount, Level.LevelRuntimeData.CurLostCustomerCount));
        // A seat number the strip does not know gives null in its place, so the result keeps the
        // length and order of the request.
        Assert.Equal([seat, null], strip.QueryCompSeats([guest.SeatIndex, 7]));

        string Face() => seat.Child<Loader>("CompCustomer/Loader")!.Url;
    }

    [Fact]
    public void The_card_beside_the_chef_mirrors_the_bar_and_plays_on_a_tap()
    {
        using var rig = Against(Shared, Asleep);
        var card = Hud(rig).CompSelfCard;
        var bar = (OperatingSpaceCardItem)Showcase.FindUi(rig.Game.Stage, "CompCardItem")!;
        rig.Until(() => bar.CurrentStatus == RestaurantCardItemStatus.Activate, 70, new ScriptedPlayer(0.5f).Tick).Run(0.5);
        Assert.Equal(card.RequiredEnergy, card.CurrentEnergyValue);
        rig.Tap("CompOpponentCard");
        // A tap on the opponent's card leaves the player's card ready. Only the tap on his own one
        // releases it and uses up its energy.
        Assert.Equal(RestaurantCardItemStatus.Activate, bar.CurrentStatus);
        rig.Tap("CompSelfCard");
        Assert.Equal((RestaurantCardItemStatus.Releasing, 0), (bar.CurrentStatus, card.CurrentEnergyValue));
    }

    [Fact]
    public void A_robot_whose_level_is_left_does_nothing_in_the_next_one()
    {
        using var rig = Against(Shared, Quick);
        // The robot is kept in a local because the property would ask for the current level's
        // robot, and the next level is an ordinary one.
        var robot = Robot;
        rig.Until(() => robot.RunTimeData.CurDishCount > 0);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        rig.Run(4);
        var served = robot.RunTimeData.CurDishCount;
        LevelTrial.Begin(rig.Game, 21001001);
        rig.Run(20);
        Assert.Equal(served, robot.RunTimeData.CurDishCount);
        // Nobody plays the new level, so a served guest there could only be the work of the robot
        // left behind.
        Assert.Equal(0, GameRig.Level.LevelRuntimeData.CurServerCustomerCount);
        Assert.Empty(rig.Errors);
    }
}
