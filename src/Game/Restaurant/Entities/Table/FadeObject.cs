/*
 * Sets a picture's alpha to 0 and, after a delay, tweens it back to its former value.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Lets a picture appear gently when its object begins.</summary>
public sealed class FadeObject : SceneComponent
{
    public SceneRenderer? Render;

    /// <summary>Seconds.</summary>
    public float DelayTime;

    public float FadeTime;

    protected override void OnStart() => FadeShow();

    public void FadeShow()
    {
        if (Render == null) return;
        // Read before it is cleared, as it is the end value: 0.8 returns to 0.8, not 1.
        var alpha = Render.Alpha;
        Render.Alpha = 0;
        Tween.Value(0f, alpha, FadeTime, value => Render.Alpha = value).SetDelay(DelayTime).SetTarget(Render);
    }
}
