using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// How devices move and wait. All of it runs on the clock of the component's object, which on the work table stands in a pause
/// and while the tables are frozen; so do figures and particles there, and no device has to listen for either.
/// </summary>
static class TableMotion
{
    /// <summary>The speed of cooking, 1 is normal.</summary>
    public static float FlowRate => LevelManager.Instance?.BuffStatusController.CookerTimerFlowRate ?? 1;

    /// <summary>Everything is done at once.</summary>
    public static bool IsFlashWork => LevelManager.Instance?.BuffStatusController.CookerIsFlashWork == true;

    /// <summary>The tween belongs to the component and not to its object, whose tweens every bounce ends.</summary>
    public static Tween WithDevice(this Tween tween, SceneComponent device) => tween.SetTarget(device).SetClock(device.Object.Clock);

    public static Tween MoveTo(this SceneComponent device, SceneObject thing, Vector3 world, float seconds) =>
        Tween.Value(thing.WorldPosition, world, seconds, place => thing.WorldPosition = place).WithDevice(device);

    public static Clock.Wait Delay(this SceneComponent device, float seconds) => device.Object.Clock.Delay(seconds, device);

    /// <summary>Waits seconds that pass at the speed of cooking, and one frame at least.</summary>
    public static async Task CookingDelay(this SceneComponent device, float seconds)
    {
        for (var passed = 0f; passed <= seconds; passed += device.Object.Clock.Delta * FlowRate)
            await device.Object.Clock.NextFrame(device);
    }

    /// <summary>Moves at one speed along straight lines through points of the world.</summary>
    public static Tween AlongPath(SceneObject thing, Vector3[] points, float seconds)
    {
        var length = points.Zip(points.Skip(1), Vector3.Distance).Sum();
        return new Tween(seconds, way => thing.WorldPosition = PointAt(points, way * length)).SetEase(Ease.Linear);
    }

    static Vector3 PointAt(Vector3[] points, float distance)
    {
        for (var i = 1; i < points.Length; i++)
        {
            var piece = Vector3.Distance(points[i - 1], points[i]);
            if (distance < piece) return Vector3.Lerp(points[i - 1], points[i], distance / piece);
            distance -= piece;
        }
        return points[^1];
    }
}
