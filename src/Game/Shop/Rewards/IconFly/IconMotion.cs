namespace Torvik.Quenbar.Common.IconFly;

/// <summary>The movements of flying rewards. Each begins where its object is now and ends with it.</summary>
static class IconMotion
{
    public static Tween ScaleTo(this UIObject thing, Vector2 scale, float time) =>
        Tween.Value(thing.Scale, scale, time, value => thing.Scale = value).SetTarget(thing);

    public static Tween TurnTo(this UIObject thing, float degrees, float time) =>
        Tween.Value(thing.Rotation, degrees, time, value => thing.Rotation = value).SetTarget(thing);

    public static Tween SlideTo(this UIObject thing, Vector2 place, float time) =>
        Tween.Value(thing.Position, place, time, value => thing.Position = value).SetTarget(thing);

    /// <summary>A smooth way through points. The first and the last count twice, so it sets out and arrives gently.</summary>
    public static Tween Along(Vector2[] points, float time, Action<Vector2> set)
    {
        var path = new CurvePath(PathKind.CatmullRom, [.. points.Prepend(points[0]).Append(points[^1]).Select(one => new Vector3(one, 0))]);
        return new(time, way =>
        {
            var place = path.At((1 + way * (points.Length - 1)) / (points.Length + 1));
            set(new(place.X, place.Y));
        });
    }

    /// <summary>The ease of a quadratic Bézier curve from (0, 0) to (1, 1); the control point lies left of the middle.</summary>
    public static Func<float, float> Bezier(Vector2 control) => time =>
    {
        var bend = 1 - 2 * control.X;
        var along = (MathF.Sqrt(control.X * control.X + bend * Math.Clamp(time, 0, 1)) - control.X) / bend;
        return 2 * (1 - along) * along * control.Y + along * along;
    };
}
