using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The icon of a side goal beats in the last seconds, so that they are seen from the corner of an eye.</summary>
sealed class LastSecondsPulse(UIObject icon)
{
    const int LastSeconds = 10;
    const float PulseScale = 1.2f;
    const float PulseTime = 0.5f;

    Tween? _pulse;

    public void Refresh(int seconds)
    {
        if (LevelInfo.Current.LimitTimer <= 0) return;
        if (seconds is < 1 or > LastSeconds) Stop();
        else _pulse ??= Tween.Value(1, PulseScale, PulseTime, scale => icon.Scale = new(scale))
            .SetEase(Ease.QuadIn).SetLoops(-1, LoopType.BackAndForth).WithLevel(icon);
    }

    public void Stop()
    {
        _pulse?.Kill();
        _pulse = null;
        icon.Scale = Vector2.One;
    }
}
