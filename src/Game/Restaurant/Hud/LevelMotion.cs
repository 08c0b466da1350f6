using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Movements of the level's display. They stand still with the level and end with their object.</summary>
static class LevelMotion
{
    /// <summary>From now on the tween stops and goes on with the level.</summary>
    public static Tween WithLevel(this Tween tween, UIObject target) =>
        tween.SetTarget(target).SetControlType(TweenerType.RestaurantEffect);

    /// <summary>Swells to a scale and settles at its normal size.</summary>
    public static void Swell(this UIObject target, float peak, float seconds)
    {
        Game.Current.Tweens.Kill((target, nameof(Swell)));
        var start = target.Scale.X;
        var rebound = 1 + 0.3f * (peak - start);
        new Tween(seconds, time => target.Scale = new(At(time))).SetEase(Ease.Linear).SetId((target, nameof(Swell))).WithLevel(target);

        float At(float time) => time switch
        {
            < 0.5f => Between(start, peak, Ease.QuartOut.At(time / 0.5f)),
            < 0.8f => Between(peak, 1, Ease.QuadIn.At((time - 0.5f) / 0.3f)),
            < 0.93f => Between(1, rebound, Ease.QuadOut.At((time - 0.8f) / 0.13f)),
            _ => Between(rebound, 1, Ease.QuadIn.At((time - 0.93f) / 0.07f)),
        };
    }

    /// <summary>Counts a number up or down; a new count takes over from an earlier one.</summary>
    public static Tween Count(this Text text, int from, int to, float seconds, string suffix = "")
    {
        Game.Current.Tweens.Kill((text, nameof(Count)));
        return Tween.Value(from, to, seconds, value => text.Value = $"{value}{suffix}")
            .SetEase(Ease.QuartOut)
            .SetId((text, nameof(Count)))
            .SetTarget(text);
    }

    static float Between(float from, float to, float way) => from + (to - from) * way;
}
