/*
 * Turns a level's authored ranges and a difficulty from 0 to 1 into the density, spawn, wait, tips
 * and complexity of one attempt. CalculateNumbers drives it: each value is interpolated, in simple
 * mode eased against the mission data (tips excepted), and last held within bounds. It reads
 * LevelInfo, _controlPoint and SimpleMode, so these must be set before it runs.
 */
using Torvik.Quenbar.Common.BaseInfo;

namespace Torvik.Quenbar.Restaurant.Level;

// How a level's authored ranges and the player's difficulty become numbers.
public partial class NewLevelController
{
    const double DefaultTips = 0.2;

    /// <summary>
    /// Interpolates linearly: 2 to 4 at 0.25 gives 2.5. The clamp holds the result in the range
    /// when controlPoint lies outside 0 to 1.
    /// </summary>
    public static float CalculateWithControlPoint(double min, double max, float controlPoint) =>
        Clamp((float)(min + (max - min) * controlPoint), min, max);

    /// <summary>For what makes a level easier: much of it at 0, little at 1.</summary>
    public static float CalculateWithReversedControlPoint(double min, double max, float controlPoint) =>
        CalculateWithControlPoint(min, max, 1 - controlPoint);

    /// <summary>
    /// The order generator divides by the density, so the floor of 1 also rules out a division by
    /// zero.
    /// </summary>
    public static float ClampDensity(float density) => Math.Max(density, 1);

    public static float ClampSpawn(float spawn) => Clamp(spawn, 2.5, 8);

    public static float ClampWaitTime(float waitTime) => Math.Max(waitTime, 8);

    public static float ClampComplexity(float complexity) => Clamp(complexity, 0, 20);

    public static float ClampTipsRate(float tipsRate) => Math.Max(tipsRate, 0);

    // The simple mode starts from what the player last failed at, when that was easier.

    public static float CalculateDensitySimpleMode(float density, MissionEntry? mission) =>
        Clamp(Math.Min(density, mission?.Density ?? density) - 0.4f, 1.7, 2.9);

    /// <summary>
    /// A longer gap is easier, hence the maximum: 3.1 against a failed 3.3 gives 3.8, while 3.6
    /// without a mission gives 4.1, cut to 4.
    /// </summary>
    public static float CalculateSpawnSimpleMode(float spawn, MissionEntry? mission) =>
        Clamp(Math.Max(spawn, mission?.Spawn ?? spawn) + 0.5f, 3, 4);

    public static float CalculateWaitTimeSimpleMode(float waitTime, MissionEntry? mission) =>
        Math.Max(waitTime, mission?.WaitTime ?? waitTime) + 6;

    public static float CalculateComplexitySimpleMode(float complexity, MissionEntry? mission)
    {
        // A complexity of 0 counts as no target, so the mission's value replaces it even when it
        // is higher.
        if (mission != null && (mission.Complexity < complexity || complexity == 0)) complexity = mission.Complexity;
        // With 0 and no mission this still yields 2.75, so simple mode always sets a target.
        return Math.Max(complexity - 0.5f, 2.75f);
    }

    public float CalculateTipsWithControlPoint(float controlPoint)
    {
        var orders = LevelInfo.Orders;
        // Each end falls back on its own: 0 and 0.5 become 0.2 and 0.5, which at a control point
        // of 0.5 gives 0.35.
        var (min, max) = (orders.MinTips == 0 ? DefaultTips : orders.MinTips, orders.MaxTips == 0 ? DefaultTips : orders.MaxTips);
        return ClampTipsRate(CalculateWithControlPoint(min, max, controlPoint));
    }

    void CalculateNumbers()
    {
        var (orders, mission) = (LevelInfo.Orders, _playerBehaviorProfile.GetMissionData(LevelInfo.Id));
        // In simple mode ControlPoint is 0, so density starts from its minimum, and spawn and wait
        // from their maximum.
        var density = CalculateWithControlPoint(orders.MinDensity, orders.MaxDensity, ControlPoint);
        var spawn = CalculateWithReversedControlPoint(orders.MinSpawn, orders.MaxSpawn, ControlPoint);
        var wait = CalculateWithReversedControlPoint(orders.MinWait, orders.MaxWait, ControlPoint);
        // the player's own, also in simple mode
        var complexity = CalculateWithControlPoint(orders.MinCmplx, orders.MaxCmplx, _controlPoint);
        TargetDensity = ClampDensity(SimpleMode ? CalculateDensitySimpleMode(density, mission) : density);
        Spawn = ClampSpawn(SimpleMode ? CalculateSpawnSimpleMode(spawn, mission) : spawn);
        TipsRate = CalculateTipsWithControlPoint(ControlPoint);
        WaitTime = ClampWaitTime(SimpleMode ? CalculateWaitTimeSimpleMode(wait, mission) : wait);
        TargetComplexity = ClampComplexity(SimpleMode ? CalculateComplexitySimpleMode(complexity, mission) : complexity);
    }

    /// <summary>Unlike the runtime's own it takes bounds in the wrong order: the lower one then wins.</summary>
    static float Clamp(float value, double min, double max) => value < min ? (float)min : value > max ? (float)max : value;
}
