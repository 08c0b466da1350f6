/*
 * Turns a progress into a place on a path given by points. At deals with lists of no or one point
 * first, so the code after it can count on two. Straight and CatmullRom pick the part between two
 * neighbours and blend within it; Bezier blends all points together.
 */
namespace Torvik.Quenbar.Engine.Motion;

public enum PathKind { Straight, CatmullRom, Bezier }

/// <summary>A way through points.</summary>
public sealed class CurvePath(PathKind kind, params Vector3[] points)
{
    /// <summary>The place at a progress of 0..1; every part between two points takes the same time.</summary>
    public Vector3 At(float progress)
    {
        if (points.Length == 0) return default;
        if (points.Length == 1) return points[0];
        if (kind == PathKind.Bezier) return Bezier(points, progress);
        var place = Math.Clamp(progress, 0, 1) * (points.Length - 1);
        // With four points, progress 1 gives place 3; the limit keeps part at 2, so rest is 1 and
        // part + 1 stays in range.
        var part = Math.Min((int)place, points.Length - 2);
        var rest = place - part;
        return kind == PathKind.Straight
            ? Vector3.Lerp(points[part], points[part + 1], rest)
            : CatmullRom(Point(part - 1), points[part], points[part + 1], Point(part + 2), rest);
    }

    /// <summary>Beyond the ends the curve goes on straight.</summary>
    Vector3 Point(int index) =>
        index < 0 ? 2 * points[0] - points[1] : index >= points.Length ? 2 * points[^1] - points[^2] : points[index];

    static Vector3 CatmullRom(Vector3 before, Vector3 from, Vector3 to, Vector3 after, float t) =>
        0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * t * t
            + (3 * from - before - 3 * to + after) * t * t * t);

    static Vector3 Bezier(ReadOnlySpan<Vector3> points, float t)
    {
        Span<Vector3> left = stackalloc Vector3[points.Length];
        points.CopyTo(left);
        // Each round blends neighbours and leaves one point fewer. Going upwards, left[i + 1]
        // still holds the last round's value when it is read.
        for (var count = left.Length - 1; count > 0; count--)
            for (var i = 0; i < count; i++) left[i] = Vector3.Lerp(left[i], left[i + 1], t);
        return left[0];
    }
}
