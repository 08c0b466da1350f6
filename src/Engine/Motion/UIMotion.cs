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
}
