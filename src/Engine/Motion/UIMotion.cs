using System.Globalization;

namespace Torvik.Quenbar.Engine.Motion;

/// <summary>The swell and the count-up that all screens share. Both end with the object that they move.</summary>
public static class UIMotion
{
    /// <summary>Swells to a scale, falls back to 1, and swings once more a little. It takes over from an earlier swell.</summary>
    public static Tween Swell(this UIObject target, float peak, float seconds)
    {
        object id = (target, nameof(Swell));
        Game.Current.Tweens.Kill(id);
        var start = target.Scale.X;
        var rebound = 1 + 0.3f * (peak - start);
        return new Tween(seconds, time => target.Scale = new(At(time))).SetEase(Ease.Linear).SetId(id).SetTarget(target);

        float At(float time) => time switch
        {
            < 0.5f => float.Lerp(start, peak, Ease.QuartOut.At(time / 0.5f)),
            < 0.8f => float.Lerp(peak, 1, Ease.QuadIn.At((time - 0.5f) / 0.3f)),
            < 0.93f => float.Lerp(1, rebound, Ease.QuadOut.At((time - 0.8f) / 0.13f)),
            < 1 => float.Lerp(rebound, 1, Ease.QuadIn.At((time - 0.93f) / 0.07f)),
            _ => 1,
        };
    }

    /// <summary>Counts a number up or down, fast at first. An earlier count goes on until it is killed.</summary>
    public static Tween Count(this Text text, int from, int to, float seconds, string suffix = "") =>
        Tween.Value(from, to, seconds, value => text.Value = value.ToString(CultureInfo.InvariantCulture) + suffix)
            .SetEase(Ease.QuartOut)
            .SetTarget(text);

    /// <summary>Trembles around its place, less and less, and ends there.</summary>
    /// <param name="amplitude">How far it goes at first, in units.</param>
    public static Tween Shake(this UIObject thing, float amplitude, float seconds)
    {
        const float Sideways = 22, Upright = 17;   // swings a second
        var id = (thing, nameof(Shake));
        Game.Current.Tweens.Kill(id);
        var rest = thing.Shift;
        void Move(float way)
        {
            var turn = way * seconds * MathF.Tau;
            thing.Shift = rest + new Vector2(MathF.Sin(turn * Sideways), MathF.Cos(turn * Upright)) * amplitude * (1 - way);
        }
        return Tween.Value(0f, 1f, seconds, Move).SetEase(Ease.Linear).SetId(id).SetTarget(thing).OnKill(() => thing.Shift = rest);
    }
}
