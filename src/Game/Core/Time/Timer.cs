namespace Torvik.Quenbar.Common.TimeCore;

/// <summary>Calls back after a duration, once or again and again. Times are in seconds.</summary>
public sealed class Timer
{
    readonly IOwner? _linkObject;
    readonly Action? _onComplete;
    readonly Action? _onUpdate;
    double _lastUpdateTime;
    double _startTime;
    double? _timeElapsedBeforeCancel;
    double? _timeElapsedBeforePause;

    Timer(float duration, Action? onComplete, Action<float>? onUpdate, bool isRemaining, bool isLooped, bool useRealTime, IOwner? linkObj)
    {
        Duration = duration;
        _onComplete = onComplete;
        _linkObject = linkObj;
        // made once, called each frame
        if (onUpdate != null) _onUpdate = () => onUpdate(isRemaining ? GetTimeRemaining() : GetTimeElapsed());
        IsRemaining = isRemaining;
        IsLooped = isLooped;
        UsesRealTime = useRealTime;
        _startTime = _lastUpdateTime = GetWorldTime();
    }

    public float Duration { get; }

    public bool IsLooped { get; set; }

    public bool IsCompleted { get; set; }

    /// <summary>The update callback is told the remaining instead of the elapsed time.</summary>
    public bool IsRemaining { get; }

    /// <summary>Runs on while the game's time stands still.</summary>
    public bool UsesRealTime { get; }

    public bool IsPaused => _timeElapsedBeforePause != null;

    public bool IsCancelled => _timeElapsedBeforeCancel != null;

    public bool IsLinkObjDestroyed => _linkObject is { IsAlive: false };

    public bool IsDone => IsCompleted || IsCancelled || IsLinkObjDestroyed;

    /// <summary>Starts a timer; its first frame is the next one.</summary>
    /// <param name="onUpdate">Called at once and then each frame.</param>
    /// <param name="linkObj">The timer ends with this object.</param>
    public static Timer Register(float duration, Action? onComplete, Action<float>? onUpdate = null, bool isRemaining = false,
        bool isLooped = false, bool useRealTime = false, IOwner? linkObj = null)
    {
        var timer = new Timer(duration, onComplete, onUpdate, isRemaining, isLooped, useRealTime, linkObj);
        TimerManager.Instance.RegisterTimer(timer);
        onUpdate?.Invoke(duration);
        return timer;
    }

    public static void Cancel(Timer? timer) => timer?.Cancel();

    public static void Pause(Timer? timer) => timer?.Pause();

    public static void Resume(Timer? timer) => timer?.Resume();

    public void Cancel()
    {
        if (IsDone) return;
        _timeElapsedBeforeCancel = GetTimeElapsed();
        _timeElapsedBeforePause = null;
    }

    public void Pause()
    {
        if (!IsPaused && !IsDone) _timeElapsedBeforePause = GetTimeElapsed();
    }

    public void Resume()
    {
        if (IsPaused && !IsDone) _timeElapsedBeforePause = null;
    }

    public float GetTimeElapsed()
    {
        var now = GetWorldTime();
        if (IsCompleted || now >= GetFireTime()) return Duration;
        return (float)(_timeElapsedBeforeCancel ?? _timeElapsedBeforePause ?? now - _startTime);
    }

    public float GetTimeRemaining() => Duration - GetTimeElapsed();

    public float GetRatioComplete() => GetTimeElapsed() / Duration;

    public float GetRatioRemaining() => GetTimeRemaining() / Duration;

    public double GetWorldTime() => (UsesRealTime ? Clock.Real : Clock.Game).Now;

    public double GetFireTime() => _startTime + Duration;

    public double GetTimeDelta() => GetWorldTime() - _lastUpdateTime;

    internal void Update()
    {
        if (IsDone) return;
        var now = GetWorldTime();
        if (IsPaused) _startTime += GetTimeDelta();
        _lastUpdateTime = now;
        if (IsPaused) return;
        if (_onUpdate != null) Call(_onUpdate);
        if (now < GetFireTime() || IsCancelled) return;
        if (_onComplete != null) Call(_onComplete);
        if (IsLooped) _startTime = now;   // a late frame does not hurry the next run
        else IsCompleted = true;
    }

    /// <summary>One faulty callback must neither come back each frame nor keep other timers from running.</summary>
    static void Call(Action callback)
    {
        try { callback(); }
        catch (Exception error) { Mistakes.Report($"[Timer] {error}"); }
    }
}
