namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Ways along a curve that runs through every point.</summary>
public static class SplineUtils
{
    public static SplineCtrl CreateSpline(params IReadOnlyList<Vector3> points) => new(points);

    public static Tween TweenPath(SplineCtrl splineCtrl, float duration, Ease ease, Action<Vector2>? onUpdate,
        Action? onComplete = null, Action? onKill = null) =>
        BezierUtils.Along(splineCtrl.GetPosition, duration, ease, onUpdate, onComplete, onKill);

    public static Tween TweenPath(IReadOnlyList<Vector3> points, float duration, Ease ease, Action<Vector2>? onUpdate,
        Action? onComplete = null, Action? onKill = null) =>
        TweenPath(new SplineCtrl(points), duration, ease, onUpdate, onComplete, onKill);
}

public sealed class SplineCtrl
{
    /// <summary>The given points with the first one doubled and the last one trebled.</summary>
    readonly List<Vector3> _points = [];

    public SplineCtrl(IReadOnlyList<Vector3>? points)
    {
        if (!points.IsNullOrEmpty()) _points = [points[0], .. points, points[^1], points[^1]];
    }

    /// <summary>The place at a progress of 0 to 1; each part between two points takes an equal share.</summary>
    public Vector3 GetPosition(float t) => GetPosition(0, _points.Count, Math.Clamp(t, 0, 1));

    public Vector3 GetPosition(int ptStart, int ptCount, float t)
    {
        var way = (ptCount - 4) * t;
        var part = (int)MathF.Floor(way);
        var u = MathF.Abs(t - 1) <= 1e-6f ? 1 : Math.Clamp(way - part, 0, 1);
        var (u2, u3) = (u * u, u * u * u);
        var first = ptStart + part;
        return 0.5f * ((-u3 + 2 * u2 - u) * _points[first] + (3 * u3 - 5 * u2 + 2) * _points[first + 1]
            + (-3 * u3 + 4 * u2 + u) * _points[first + 2] + (u3 - u2) * _points[first + 3]);
    }
}
