namespace Torvik.Quenbar.Tutorial;

/// <summary>The bounces of the tutorial's bubbles, points and buttons.</summary>
static class ScaleStages
{
    /// <summary>From its present scale evenly to each stage in turn. It takes over from an earlier bounce.</summary>
    public static Tween ScaleThrough(this UIObject target, params (float Scale, float Seconds)[] stages)
    {
        object id = (target, nameof(ScaleThrough));
        Game.Current.Tweens.Kill(id);
        var start = target.Scale.X;
        var length = stages.Sum(stage => stage.Seconds);
        return new Tween(length, way => target.Scale = new(At(way * length))).SetEase(Ease.Linear).SetId(id).SetTarget(target);

        float At(float time)
        {
            var from = start;
            foreach (var (scale, seconds) in stages)
            {
                if (time < seconds - 1e-5f) return float.Lerp(from, scale, time / seconds);
                time -= seconds;
                from = scale;
            }
            return from;
        }
    }
}
