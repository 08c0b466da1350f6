/*
 * Scales a world object to 0.9 when a finger lands on its tap area; the release takes it to 1.1
 * and then back to 1. Pointer events are heard only while the component is enabled.
 */
namespace Torvik.Quenbar.UI;

/// <summary>Shrinks an object of the world while a finger holds its <see cref="TapArea"/>, and lets it swing back.</summary>
public sealed class BtnAni : SceneComponent
{
    const float PressTime = 0.3f, RestTime = 0.1f;

    /// <summary>
    /// Targets are parts of this, not of the current scale, so quick taps don't add up.
    /// </summary>
    Vector3 _normalScale;
    Finger? _finger;

    protected override void OnStart() => _normalScale = Object.Scale;

    protected override void OnEnable()
    {
        Game.Current.Pointers.Down += OnPointerDown;
        Game.Current.Pointers.Up += OnPointerUp;
    }

    protected override void OnDisable()
    {
        Game.Current.Pointers.Down -= OnPointerDown;
        Game.Current.Pointers.Up -= OnPointerUp;
    }

    void OnPointerDown(Finger finger)
    {
        if (finger.StartedOverUi || TapArea.At(Camera.ToWorld(finger.Place))?.Object != Object) return;
        _finger = finger;
        ScaleTo(0.9f, PressTime);
    }

    void OnPointerUp(Finger finger)
    {
        // Another finger's release must not end the press.
        if (finger != _finger) return;
        _finger = null;
        ScaleTo(1.1f, PressTime).OnComplete(() => ScaleTo(1, RestTime));
    }

    Tween ScaleTo(float part, float time)
    {
        // One tween at a time may write the scale; the new one starts from wherever the old one
        // stopped.
        Game.Current.Tweens.Kill(this);
        return Tween.Value(Object.Scale, _normalScale * part, time, scale => Object.Scale = scale).SetTarget(this);
    }
}
