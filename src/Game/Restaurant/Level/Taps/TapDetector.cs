namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Hands the fingers on the open scene to whatever lies under them. One in each restaurant.</summary>
public sealed class TapDetector : SceneComponent
{
    /// <summary>A finger that has moved farther was no tap. Units of the stage.</summary>
    const float SwipeThreshold = 100;

    /// <summary>A longer press is no tap, and one that comes later after a tap is not its second. Seconds.</summary>
    public float TapThreshold = 0.2f;

    public bool IgnoreIfOverGui;

    public bool IgnoreIfStartedOverGui;

    TapResponder? _holdTapResponder;
    TapResponder? _lastTapResponder;
    double _lastTapAt;

    protected override void OnEnable()
    {
        Game.Current.Pointers.Down += OnFingerDown;
        Game.Current.Pointers.Up += OnLifted;
    }

    protected override void OnDisable()
    {
        Game.Current.Pointers.Down -= OnFingerDown;
        Game.Current.Pointers.Up -= OnLifted;
    }

    void OnFingerDown(Finger finger)
    {
        if (!CheckTouchValid(finger)) return;
        var pressed = GetTapResponder(finger);
        if (pressed == null || pressed != _holdTapResponder) _holdTapResponder?.OnFingerUp();
        if (pressed == null) return;
        _holdTapResponder = pressed;
        pressed.OnFingerDown();
    }

    /// <summary>A tap is told just before its finger is up.</summary>
    void OnLifted(Finger finger)
    {
        var isQuick = Clock.Real.Now - finger.StartTime <= TapThreshold;
        if (isQuick && Vector2.Distance(finger.Place, finger.StartPlace) < SwipeThreshold) FingerTap(finger);
        OnFingerUp();
    }

    /// <summary>Every press ends with one release of what was pressed, wherever the finger is lifted.</summary>
    void OnFingerUp()
    {
        var held = _holdTapResponder;
        _holdTapResponder = null;
        held?.OnFingerUp();
    }

    /// <summary>Each thing has a count of its own, whichever finger taps it: some systems number touches, not fingers.</summary>
    void FingerTap(Finger finger)
    {
        if (!CheckTouchValid(finger)) return;
        var tapped = GetTapResponder(finger);
        var pause = finger.StartTime - _lastTapAt;   // negative when two fingers lay on it at once
        if (tapped == null || tapped.OnSingleTapped()) _lastTapResponder = null;
        else if (tapped == _lastTapResponder && pause >= 0 && pause <= TapThreshold)
        {
            tapped.OnDoubleTapped();
            _lastTapResponder = null;
        }
        else (_lastTapResponder, _lastTapAt) = (tapped, Clock.Real.Now);
    }

    bool CheckTouchValid(Finger finger) =>
        !(IgnoreIfOverGui && finger.IsOverUi) && !(IgnoreIfStartedOverGui && finger.StartedOverUi) && !finger.IsOverUi;

    /// <summary>Only the topmost area counts.</summary>
    static TapResponder? GetTapResponder(Finger finger) => TapArea.At(finger.World)?.Object.Get<TapResponder>();
}
