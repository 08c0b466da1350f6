using System.Runtime.CompilerServices;

namespace Torvik.Quenbar.Engine.Motion;

public enum LoopType { Restart, BackAndForth, Incremental }

/// <summary>
/// A value on its way over time. It ends with its target; whoever must clean up listens to <see cref="OnKill"/>,
/// which always comes, whether the tween was completed, killed or lost its target.
/// </summary>
public class Tween
{
    readonly Action<float>? _apply;
    Func<float, float>? _customEase;
    Action? _onStart, _onUpdate, _onLoop, _onComplete, _onKill, _onPause;
    TaskCompletionSource? _awaited;
    Clock _clock = Clock.Game;
    IClocked? _followed;
    Ease _ease = Ease.QuadOut;
    LoopType _loopType;
    float _delay;
    int _loops = 1;
    double _time;
    int _loopsDone;
    bool _started;

    /// <param name="duration">Seconds of one loop.</param>
    /// <param name="apply">Receives the progress of the way, eased.</param>
    public Tween(float duration, Action<float>? apply)
    {
        Duration = duration;
        _apply = apply;
        Game.Current.Tweens.Add(this);
    }

    public float Duration { get; set; }

    public object? Target { get; private set; }

    public object? Id { get; private set; }

    public float TimeScale { get; set; } = 1;

    public bool IsPaused { get; private set; }

    /// <summary>Neither completed nor killed.</summary>
    public bool IsActive { get; private set; } = true;

    public bool IsPlaying => IsActive && !IsPaused;

    public bool IsComplete { get; private set; }

    /// <summary>Belongs to the interface: a scene switch leaves it alone.</summary>
    internal bool BelongsToUi => Target is UIObject || _survives;

    bool _survives;

    internal bool IsListed { get; set; }

    public static Tween Value(float from, float to, float duration, Action<float> set) =>
        new(duration, way => set(from + (to - from) * way));

    public static Tween Value(Vector2 from, Vector2 to, float duration, Action<Vector2> set) =>
        new(duration, way => set(from + (to - from) * way));

    public static Tween Value(Vector3 from, Vector3 to, float duration, Action<Vector3> set) =>
        new(duration, way => set(from + (to - from) * way));

    /// <summary>Whole numbers, rounded to the nearest.</summary>
    public static Tween Value(int from, int to, float duration, Action<int> set) =>
        new(duration, way => set((int)MathF.Round(from + (to - from) * way)));

    public static Tween Value(Color from, Color to, float duration, Action<Color> set) =>
        new(duration, way => set(Color.Mix(from, to, way)));

    /// <summary>Only waits, then completes.</summary>
    public static Tween Wait(float seconds, Action? then = null) => new Tween(seconds, null).OnComplete(then);

    public Tween SetEase(Ease ease) { _ease = ease; _customEase = null; return this; }

    public Tween SetEase(Func<float, float> ease) { _customEase = ease; return this; }

    public Tween SetDelay(float seconds) { _delay = seconds; return this; }

    /// <param name="count">-1 has no end.</param>
    public Tween SetLoops(int count, LoopType type = LoopType.Restart) { (_loops, _loopType) = (count, type); return this; }

    /// <summary>The tween ends with its target, and stops with "stop all tweens of the target".</summary>
    public Tween SetTarget(object? target) { Target = target; return this; }

    public Tween SetId(object? id) { Id = id; return this; }

    public Tween SetClock(Clock clock) { _clock = clock; return this; }

    /// <summary>Runs on the clock that an object has in each frame: it may get its parent only later.</summary>
    internal Tween FollowClockOf(IClocked followed) { _followed = followed; return this; }

    /// <summary>A scene switch ends all tweens of the scene; this one goes on.</summary>
    public Tween SurviveSceneSwitch() { _survives = true; return this; }

    public Tween OnStart(Action? call) { _onStart += call; return this; }

    public Tween OnUpdate(Action? call) { _onUpdate += call; return this; }

    public Tween OnLoop(Action? call) { _onLoop += call; return this; }

    public Tween OnComplete(Action? call) { _onComplete += call; return this; }

    public Tween OnKill(Action? call) { _onKill += call; return this; }

    public Tween OnPause(Action? call) { _onPause += call; return this; }

    public Tween Pause()
    {
        if (IsPlaying) { IsPaused = true; _onPause?.Invoke(); }
        return this;
    }

    public Tween Play() { IsPaused = false; return this; }

    public Tween Restart()
    {
        _time = 0;
        _loopsDone = 0;
        _started = false;
        IsComplete = false;
        IsPaused = false;
        if (!IsActive) { IsActive = true; Game.Current.Tweens.Add(this); }
        return this;
    }

    /// <param name="complete">First jump to the end and report completion.</param>
    public void Kill(bool complete = false)
    {
        if (!IsActive) return;
        if (complete && _loops > 0) Finish();
        else End();
    }

    /// <summary>Awaiting a tween that is killed ends as cancelled.</summary>
    public TaskAwaiter GetAwaiter() => AsTask().GetAwaiter();

    public Task AsTask()
    {
        if (IsComplete) return Task.CompletedTask;
        if (!IsActive) return Task.FromCanceled(new(canceled: true));
        return (_awaited ??= new(TaskCreationOptions.RunContinuationsAsynchronously)).Task;
    }

    internal void Step()
    {
        if (!IsActive || IsPaused) return;
        if (Target is IOwner { IsAlive: false }) { End(); return; }
        var clock = _followed?.Clock ?? _clock;
        if (!clock.IsRunning) return;
        _time += clock.Delta * TimeScale;
        var time = _time - _delay;
        if (time < 0) return;
        if (!_started) { _started = true; _onStart?.Invoke(); }
        var loop = Duration <= 0 ? _loops : (int)(time / Duration);
        if (_loops >= 0 && loop >= _loops) { Finish(); return; }
        Apply(loop, (float)(time / Duration - loop));
        if (loop > _loopsDone) { _loopsDone = loop; _onLoop?.Invoke(); }
        _onUpdate?.Invoke();
    }

    void Finish()
    {
        Apply(Math.Max(1, _loops) - 1, 1);
        _onUpdate?.Invoke();
        if (!IsActive) return;   // the update ended it
        IsComplete = true;
        IsActive = false;
        try { _onComplete?.Invoke(); }
        finally { Ended(); }
    }

    void End()
    {
        IsActive = false;
        Ended();
    }

    void Ended()
    {
        _onKill?.Invoke();
        if (IsComplete) _awaited?.TrySetResult();
        else _awaited?.TrySetCanceled();
    }

    internal virtual void Apply(int loop, float time)
    {
        if (_apply == null) return;
        var back = _loopType == LoopType.BackAndForth && loop % 2 == 1;
        var way = _customEase != null ? _customEase(back ? 1 - time : time) : _ease.At(back ? 1 - time : time);
        _apply(_loopType == LoopType.Incremental ? loop + way : way);
    }
}
