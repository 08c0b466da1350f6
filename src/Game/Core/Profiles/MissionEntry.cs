/*
 * Keeps what happened in one level: counters, the best goal reached and the settings of the last
 * failed attempt. PlayerBehaviorProfile finds or adds the entry for a level id and calls its On
 * methods, which change the entry in memory and save nothing themselves. The goal reached is read
 * from LevelManager and not passed in, so the level must still be there when an attempt is
 * recorded.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Common.BaseInfo;

/// <summary>How the player got on with one level. The difficulty of the next attempt follows from it.</summary>
public sealed class MissionEntry
{
    public int LevelId { get; set; }

    public int MissionAbandonedCount { get; set; }

    public int MissionCompletedCount { get; set; }

    public int MissionFailedCount { get; set; }

    public int MissionFailTriggeredCount { get; set; }

    public int MissionStartedCount { get; set; }

    /// <summary>Boosters used in the level.</summary>
    public int PropUsedCount { get; set; }

    public float ComboPerDishMax { get; set; }

    public float ComboPerDishMin { get; set; }

    public int GoalReachedMax { get; set; }

    // The numbers of the attempt that failed last.

    public float Spawn { get; set; }

    public float WaitTime { get; set; }

    public float Density { get; set; }

    public float Complexity { get; set; }

    public float TipsRate { get; set; }

    public int DishNum { get; set; }

    public int OrderNum { get; set; }

    public float ControlPoint { get; set; }

    public int ContinueBoostUsedCount { get; set; }

    public DateTime? LastDateTimeMissionFailed { get; set; }

    public DateTime? LastDateTimeMissionStarted { get; set; }

    public DateTime? FirstDateTimeMissionFailed { get; set; }

    public float LostCustomerHappinessMax { get; set; }

    /// <summary>
    /// Gives 0 without a LevelManager. RecordGoal keeps the larger number, so such a 0 leaves the
    /// best result as it was.
    /// </summary>
    static int GoalReached => LevelManager.Instance?.LevelGoalReached ?? 0;

    static DateTime Now => Clock.UtcNow.UtcDateTime;

    public void OnGameStarted()
    {
        MissionStartedCount++;
        LastDateTimeMissionStarted = Now;
    }

    public void OnGameCompleted(LevelInfo levelInfo)
    {
        MissionCompletedCount++;
        RecordGoal(levelInfo);
    }

    public void OnGameFailed(LevelInfo levelInfo)
    {
        MissionFailedCount++;
        // With IsUsePropResume set, the failure counts a used continue and leaves GoalReachedMax
        // alone. Comparing with true sends a missing LevelManager down the ordinary branch.
        if (LevelManager.Instance?.IsUsePropResume == true) ContinueBoostUsedCount++;
        else RecordGoal(levelInfo);
        var attempt = levelInfo.LevelController;
        (WaitTime, Spawn, TipsRate) = (attempt.WaitTime, attempt.Spawn, attempt.TipsRate);
        (Density, ControlPoint) = (attempt.TargetDensity, attempt.ControlPoint);
        LastDateTimeMissionFailed = Now;
        // The counter was raised above, so 1 means the first failure; later ones leave this time
        // alone.
        if (MissionFailedCount == 1) FirstDateTimeMissionFailed = Now;
    }

    public void OnGameFailTriggered() => MissionFailTriggeredCount++;

    public void OnGameAbandoned(LevelRuntimeData levelRuntimeData, LevelInfo levelInfo)
    {
        MissionAbandonedCount++;
        // Only a higher value replaces the old one: with 2.5 stored, an attempt at 1.8 leaves 2.5.
        ComboPerDishMax = Math.Max(ComboPerDishMax, levelRuntimeData.ComboPerDish);
        RecordGoal(levelInfo);
    }

    public void OnUsePropInLevel() => PropUsedCount++;

    /// <summary>What an eased attempt reached does not count.</summary>
    void RecordGoal(LevelInfo levelInfo)
    {
        if (!levelInfo.LevelController.SimpleMode) GoalReachedMax = Math.Max(GoalReachedMax, GoalReached);
    }
}
