/*
 * Blends points pairwise: each larger CalculateBezierPoint mixes two curves of one point fewer,
 * down to a straight line. TweenPath picks the overload by the number of points, and Along
 * evaluates it whenever its tween reports progress. Nothing is moved here; onUpdate receives X and
 * Y and must place the object itself.
 */
namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Ways along a curve that the points bend; it touches only the first and the last of them.</summary>
public static class BezierUtils
{
    /// <summary>
    /// No clamping: a t below 0 or above 1 continues the line beyond its ends.
    /// </summary>
    public static Vector3 CalculateBezierPoint(float t, Vector3 p0, Vector3 p1) => (1 - t) * p0 + t * p1;

    /// <summary>
    /// With t = 0.5 and X values 0, 10, 0 the halves give 5 and 5, so the curve peaks at 5, not 10.
    /// </summary>
    public static Vector3 CalculateBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2) =>
        CalculateBezierPoint(t, CalculateBezierPoint(t, p0, p1), CalculateBezierPoint(t, p1, p2));

    public static Vector3 CalculateBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) =>
        CalculateBezierPoint(t, CalculateBezierPoint(t, p0, p1, p2), CalculateBezierPoint(t, p1, p2, p3));

    /// <summary>Moves along two to four points; any other number gives no movement.</summary>
    public static Tween? TweenPath(IReadOnlyList<Vector3> points, float duration, Ease ease, Action<Vector2>? onUpdate,
        Action? onComplete = null, Action? onKill = null)
    {
        // The patterns take the points out of the list now, so changing the list later does not
        // bend a running tween.
        Func<float, Vector3>? curve = points switch
        {
            [var a, var b] => t => CalculateBezierPoint(t, a, b),
            [var a, var b, var c] => t => CalculateBezierPoint(t, a, b, c),
            [var a, var b, var c, var d] => t => CalculateBezierPoint(t, a, b, c, d),
            _ => null,
        };
        return curve == null ? null : Along(curve, duration, ease, onUpdate, onComplete, onKill);
    }

    internal static Tween Along(
        Func<float, Vector3> curve, float duration, Ease ease, Action<Vector2>? onUpdate, Action? onComplete, Action? onKill) =>
        new Tween(duration, t =>
        {
            var place = curve(t);
            onUpdate?.Invoke(new(place.X, place.Y));
        }).SetEase(ease).OnComplete(onComplete).OnKill(onKill);
}
