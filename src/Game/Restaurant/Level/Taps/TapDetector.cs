namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Hands the fingers on the open scene to whatever lies under them. One in each restaurant.</summary>
public sealed class TapDetector : SceneComponent
{
    /// <summary>A finger that has moved farther was no tap. Units of the stage.</summary>
    const float SwipeThreshold = 100;

    /// <summary>A longer press is no tap, and a later one begins a new count. Seconds.</summary>
    public float TapThreshold = 0.2f;

    public bool IgnoreIfOverGui;

    public bool IgnoreIfStartedOverGui;

    readonly Dictionary<int, (int Taps, double LiftedAt)> _counts = [];
    TapResponder? _holdTapResponder;
    TapResponder? _lastTapResponder;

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
        var now = Clock.Real.Now;
        var (taps, liftedAt) = _counts.GetValueOrDefault(finger.Id);
        if (finger.StartTime - liftedAt > TapThreshold) taps = 0;
        var isTap = now - finger.StartTime <= TapThreshold && Vector2.Distance(finger.Place, finger.StartPlace) < SwipeThreshold;
        taps = isTap ? taps + 1 : 0;
        _counts[finger.Id] = (taps, now);
        if (isTap) FingerTap(finger, taps);
        OnFingerUp();
    }

    /// <summary>Every press ends with one release of what was pressed, wherever the finger is lifted.</summary>
    void OnFingerUp()
    {
        var held = _holdTapResponder;
        _holdTapResponder = null;
        held?.OnFingerUp();
    }

    void FingerTap(Finger finger, int taps)
    {
        if (!CheckTouchValid(finger)) return;
        var tapped = GetTapResponder(finger);
        if (tapped == null || tapped.OnSingleTapped()) _lastTapResponder = null;
        else if (taps % 2 == 0 && tapped == _lastTapResponder)
        {
            tapped.OnDoubleTapped();
            _lastTapResponder = null;
        }
        else _lastTapResponder = tapped;
    }

    bool CheckTouchValid(Finger finger) =>
        !(IgnoreIfOverGui && finger.IsOverUi) && !(IgnoreIfStartedOverGui && finger.StartedOverUi) && !finger.IsOverUi;

    /// <summary>Only the topmost area counts.</summary>
    static TapResponder? GetTapResponder(Finger finger) => TapArea.At(finger.World)?.Object.Get<TapResponder>();
}
