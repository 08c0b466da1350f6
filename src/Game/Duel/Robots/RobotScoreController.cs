/*
 * Decides when the robot may serve its next dish and how much tip it gets. The factory picks one
 * of three controllers from the player's statistics, and Robot calls OnUpdate and then
 * IsCanServiceCustomer in each of its steps. The base class spaces the turns by a random interval.
 * The controller by difficulty varies that interval to follow the score, while the two controllers
 * by target keep short intervals and refuse turns as long as the robot is ahead of its plan. Both
 * ways depend on the robot's ResultTarget, which has to be set before a controller is created.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel.Robots;

public enum RobotControllerType { Difficulty = 1, LevelGoal = 2, DishCount = 3 }

/// <summary>Sets the robot's pace. Times are seconds of game time.</summary>
public interface IRobotScoreController
{
    void OnUpdate(float currentTime);

    bool IsCanServiceCustomer(float currentTime);

    int GetTips(int dishPrice);
}

public static class RobotScoreControllerFactory
{
    public static IRobotScoreController Create(Robot robot, int regionId)
    {
        var type = GetRobotControllerType(regionId, out var goalValue);
        Log.Info($"【机器人】 创建控制器 类型 = {type}, 目标值 = {goalValue}");
        return type switch
        {
            RobotControllerType.LevelGoal => new RobotScoreControllerByLevelGoal(robot, goalValue),
            RobotControllerType.DishCount => new RobotScoreControllerByDishCount(robot, goalValue),
            _ => new RobotScoreControllerByDifficulty(robot),
        };
    }

    /// <summary>By the player's best takings in this restaurant, else by the dishes served in others, else by the tier alone.</summary>
    public static RobotControllerType GetRobotControllerType(int regionId, out int goalValue)
    {
        // A player without statistics gets an empty list and so falls through to the difficulty.
        var rows = RestaurantPvpProfile.Current.GetRestaurantStatisticsData() ?? [];
        goalValue = rows.FirstOrDefault(row => row.RegionId == regionId && row.LevelGoal > 0)?.LevelGoal ?? 0;
        if (goalValue > 0) return RobotControllerType.LevelGoal;
        var dishes = rows.Select(row => row.DishCount).Where(count => count > 0).ToList();
        if (dishes.Count == 0) return RobotControllerType.Difficulty;
        // Whole-number average of the restaurants with dishes: 30 and 45 give 37. The check above
        // keeps the divisor from being 0.
        goalValue = dishes.Sum() / dishes.Count;
        return RobotControllerType.DishCount;
    }
}

public abstract class RobotScoreController(Robot robot) : IRobotScoreController
{
    float _lastServiceCustomerTime = (float)Clock.Game.Now;
    /// <summary>
    /// The first dish waits 5 to 7 seconds from creation; later intervals come from
    /// GetNextServiceCustomerInterval.
    /// </summary>
    float _serviceCustomerInterval = RobotDice.Between(5, 7);

    /// <summary>About 0 for a clumsy robot, 1 for a good one.</summary>
    public float DegreeOfDifficulty { get; protected set; }

    protected Robot Robot { get; } = robot;

    public virtual void OnUpdate(float currentTime) { }

    /// <summary>A turn that has come passes, whether or not it is used.</summary>
    public virtual bool IsCanServiceCustomer(float currentTime)
    {
        if (currentTime < _lastServiceCustomerTime + _serviceCustomerInterval) return false;
        _lastServiceCustomerTime = currentTime;
        _serviceCustomerInterval = GetNextServiceCustomerInterval();
        return true;
    }

    /// <summary>
    /// The share of the price is drawn between the square of the skill and the skill itself, with
    /// limits of 0.7 and 0.9: skill 0.5 gives 25 to 50 percent, skill 1 gives 70 to 90, each times
    /// the level's rate.
    /// </summary>
    public int GetTips(int dishPrice)
    {
        var (level, skill) = (LevelInfo.Current, DegreeOfDifficulty);
        if (!level.TipsEnabled) return 0;
        return (int)(RobotDice.Between(Math.Min(skill * skill, 0.7f), Math.Clamp(skill, 0, 0.9f)) * dishPrice * level.TipsRate);
    }

    protected virtual float GetNextServiceCustomerInterval() => RobotDice.Between(0.4f, 1);
}

/// <summary>For a player without earlier duels: it serves faster or slower, to stay at its distance from the player's score.</summary>
public sealed class RobotScoreControllerByDifficulty : RobotScoreController
{
    const float FirstLook = 20, BetweenLooks = 2, Step = 0.05f;

    readonly float _minDegreeOfDifficulty, _maxDegreeOfDifficulty;
    float? _lastRefreshDifficultyTime;

    public RobotScoreControllerByDifficulty(Robot robot) : base(robot)
    {
        var form = PlayerForm.Current;
        // Each tier adds 0.1, so a robot in tier 3 starts at 0.6.
        var byTier = 0.1f * form.Tier;
        DegreeOfDifficulty = 0.3f + byTier;
        (_minDegreeOfDifficulty, _maxDegreeOfDifficulty) = robot.ResultTarget switch
        {
            RobotResultTargetType.Fail => (0, Math.Clamp(0.5f + byTier, 0.6f, 0.85f)),
            RobotResultTargetType.Win => (Math.Clamp(0.3f + byTier, 0.6f, 0.8f), 1),
            _ => (byTier, 1f),
        };
        // Beginners get a lower ceiling that rises with their stars: with none it starts at 0.1
        // and may reach 0.3, with two it starts at 0.3 and may reach 0.5.
        if (!form.IsBeginner) return;
        _maxDegreeOfDifficulty = 0.3f + 0.1f * form.Stars;
        DegreeOfDifficulty = _maxDegreeOfDifficulty - 0.2f;
    }

    public override void OnUpdate(float currentTime)
    {
        // The first call sets the mark 20 seconds ahead, so the first look comes after 22 seconds
        // and the later ones every 2. Until then there is too little score to compare.
        _lastRefreshDifficultyTime ??= currentTime + FirstLook;
        if (currentTime < _lastRefreshDifficultyTime + BetweenLooks) return;
        _lastRefreshDifficultyTime = currentTime;
        var (least, most) = Robot.ResultTarget switch
        {
            RobotResultTargetType.Win => (1.1f, 1.3f),
            RobotResultTargetType.Fail => (0.7f, 0.9f),
            _ => (0.8f, 1.1f),
        };
        var (own, player) = (Robot.GetScore(), Robot.PlayerScore);
        // Inside the band nothing changes. With a normal target and a player at 1000, the robot
        // slows down above 1100 and speeds up below 800.
        var change = own > most * player ? -Step : own < least * player ? Step : 0;
        DegreeOfDifficulty = Math.Max(_minDegreeOfDifficulty, Math.Min(DegreeOfDifficulty + change, _maxDegreeOfDifficulty));
        Log.Verbose($"[Robot] Difficulty {DegreeOfDifficulty} at {own} to the player's {player}");
    }

    /// <summary>
    /// Seconds per dish before the random spread: 10 at skill 0, 5 at 0.1, 3.2 at 0.5 and 0.7 at 1.
    /// The steeper first branch makes the weakest robots clearly slower.
    /// </summary>
    protected override float GetNextServiceCustomerInterval() =>
        RobotDice.Between(0.6f, 1.4f) * (DegreeOfDifficulty <= 0.1f ? 10 - 50 * DegreeOfDifficulty : 5.7f - 5 * DegreeOfDifficulty);
}

/// <summary>Works evenly towards a target for the whole duel, and raises it when the player does better.</summary>
public abstract class RobotScoreControllerByTarget : RobotScoreController
{
    const float DuelLength = 120;

    /// <summary>It never falls further behind the player than to this share.</summary>
    const float LeastShare = 0.6f;

    /// <summary>
    /// The share of the player's current value to which the goal is raised; drawn once, so it holds
    /// for the whole duel.
    /// </summary>
    readonly float _levelGoalCorrectFactor;
    int _levelGoal;

    /// <param name="goalValue">The player's best.</param>
    protected RobotScoreControllerByTarget(Robot robot, int goalValue, int leastGoal) : base(robot)
    {
        DegreeOfDifficulty = GetDegreeOfDifficulty(PlayerForm.Current, robot.ResultTarget);
        _levelGoalCorrectFactor = robot.ResultTarget switch
        {
            RobotResultTargetType.Win => RobotDice.Between(1, 1.1f),
            RobotResultTargetType.Fail => RobotDice.Between(0.65f, 0.8f),
            _ => RobotDice.Between(0.85f, 0.95f),
        };
        // A player's best of 1000 at difficulty 0.6 gives a goal of about 600; leastGoal keeps a
        // weak robot from aiming at next to nothing.
        _levelGoal = Math.Max((int)(DegreeOfDifficulty * goalValue), leastGoal);
        Log.Info($"[Robot] Difficulty {DegreeOfDifficulty}, target {_levelGoal}");
    }

    protected abstract int OwnValue { get; }

    /// <summary>
    /// The beginner case is tested first and overrides the target. One star and one defeat give
    /// 0.2; three wins give 1.05, and three defeats of a player who is no beginner give 0.7.
    /// </summary>
    public static float GetDegreeOfDifficulty(PlayerForm form, RobotResultTargetType target) => target switch
    {
        _ when form.IsBeginner => Math.Clamp(0.3f + 0.1f * form.Stars - 0.2f * form.Fails, 0.01f, 0.6f),
        RobotResultTargetType.Win => Math.Max(0.9f + 0.05f * form.Wins, 1),
        RobotResultTargetType.Fail => Math.Clamp(1 - 0.1f * form.Fails, 0.01f, 0.8f),
        _ => 1,
    };

    public override bool IsCanServiceCustomer(float currentTime)
    {
        // The base call uses up the turn first, so a robot that is ahead asks again only after
        // another short interval, not in every step.
        if (!base.IsCanServiceCustomer(currentTime)) return false;
        var player = PlayerValue(LevelManager.Instance!);
        // The goal only ever rises: with a factor of 0.9 and a player at 600, a goal of 500
        // becomes 540.
        _levelGoal = Math.Max(_levelGoal, (int)(_levelGoalCorrectFactor * player));
        // Taken from the player's session, not the robot's; with 30 seconds left, 0.75 of the duel
        // has passed.
        var passed = 1 - RestaurantPvpManager.Instance.RuntimeData!.LevelRemainingTime / DuelLength;
        // With 60 seconds left and a goal of 800 the even pace asks for 400, but a player at 700
        // lifts that to 420.
        var target = Math.Max(passed * _levelGoal, LeastShare * player);
        Log.Verbose($"[Robot] It has {OwnValue}, wants {target} now and {_levelGoal} in the end");
        // Being exactly on target still allows a dish; otherwise a robot at 0 with a target of 0
        // could not begin.
        return target >= OwnValue;
    }

    protected abstract int PlayerValue(LevelManager level);
}

/// <summary>Its least target is 500, but at most half of the player's best: a small kitchen cannot earn 500 in a duel.</summary>
public sealed class RobotScoreControllerByLevelGoal(Robot robot, int goalValue)
    : RobotScoreControllerByTarget(robot, goalValue, leastGoal: Math.Min(500, goalValue / 2))
{
    /// <summary>
    /// Skill gains are left out here and in PlayerValue, so that the pace follows what the two
    /// kitchens earn.
    /// </summary>
    protected override int OwnValue => Robot.GetLevelGoal() - Robot.GetCurrentLevelGoalSkillScore();

    protected override int PlayerValue(LevelManager level) =>
        level.LevelGoalReached - level.LevelRuntimeData.GetCurrentLevelGoalSkillScore();
}

/// <summary>
/// Here goalValue is the average number of dishes from the factory, and the goal is at least 12
/// dishes.
/// </summary>
public sealed class RobotScoreControllerByDishCount(Robot robot, int goalValue)
    : RobotScoreControllerByTarget(robot, goalValue, leastGoal: 12)
{
    /// <summary>
    /// Cards can change this count too, so dishes taken away make the robot serve sooner to catch
    /// up.
    /// </summary>
    protected override int OwnValue => Robot.CurDishCount;

    protected override int PlayerValue(LevelManager level) => level.LevelRuntimeData.CurDishCount;
}
