using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Which tweens stand still while the level is paused: all but the normal ones.</summary>
public enum TweenerType { Normal = 0, DelayCall = 1, RestaurantEffect = 2 }

/// <summary>Holds the level's tweens and waits during a pause. It lives as long as a level.</summary>
public sealed class GameTweenManager
{
    static readonly TweenerType[] Controlled = [TweenerType.DelayCall, TweenerType.RestaurantEffect];

    readonly EventGroup _events = new();
    readonly Dictionary<Tween, TaskCompletionSource> _waits = [];
    Dictionary<TweenerType, List<Tween>> _active = [];
    Stack<Tween> _idle = new();

    public GameTweenManager()
    {
        _events.Listen<LevelEventDefine.GameRunning>(_ => ResumeTweeners());
        _events.Listen<LevelEventDefine.GamePause>(_ => PauseTweeners());
    }

    public static GameTweenManager Instance => Game.Current.Get<GameTweenManager>();

    public static void DestroySingleton()
    {
        Game.Current.Find<GameTweenManager>()?._events.Dispose();
        Game.Current.Set<GameTweenManager>(null);
    }

    /// <summary>A new level begins with nothing of the last one.</summary>
    public void Reset() => (_active, _idle) = ([], new());

    /// <summary>From now on the tween stops and goes on with the level, unless it is a normal one.</summary>
    public void SetControlType(Tween tween, TweenerType controlType)
    {
        if (!_active.TryGetValue(controlType, out var tweens)) _active[controlType] = tweens = [];
        tweens.Add(tween);
    }

    /// <summary>A paused tween that only measures time. Waits come often, so each is used again after its end.</summary>
    public Tween GetDelayTweener(float duration)
    {
        if (!_idle.TryPop(out var tween)) tween = NewDelayTweener();
        tween.Duration = duration;
        return tween.Restart().Pause();
    }

    public void ReturnTweener(Tween tween)
    {
        tween.Pause();
        _active.GetValueOrDefault(TweenerType.DelayCall)?.Remove(tween);
        _idle.Push(tween);
    }

    /// <summary>
    /// Waits seconds in which the level is not paused; it counts also before the level has begun. Ends as cancelled when its owner is gone.
    /// </summary>
    public async Task DelayAsync(float duration, IOwner owner)
    {
        var tween = GetDelayTweener(duration);
        var done = _waits[tween] = new(TaskCreationOptions.RunContinuationsAsynchronously);
        _ = tween.Play().SetControlType(TweenerType.DelayCall);
        await done.Task;
        if (!owner.IsAlive) throw new OperationCanceledException();
    }

    public Task DelayAsync(float duration, IOwner owner, bool ignoreGamePause) =>
        ignoreGamePause ? Clock.Game.Delay(duration, owner).AsTask() : DelayAsync(duration, owner);

    public void PauseTweeners()
    {
        Log.Verbose("------------PauseTweeners");
        ForControlled(static tween => tween.Pause());
    }

    public void ResumeTweeners() => ForControlled(static tween => tween.Play());

    Tween NewDelayTweener()
    {
        var tween = new Tween(0, null);
        return tween.OnKill(() => EndWait(tween));
    }

    void ForControlled(Action<Tween> action)
    {
        foreach (var type in Controlled)
        {
            if (!_active.TryGetValue(type, out var tweens)) continue;
            tweens.RemoveAll(static tween => !tween.IsActive);
            tweens.ForEach(action);
        }
    }

    /// <summary>A tween that was killed ends its wait too.</summary>
    void EndWait(Tween tween)
    {
        ReturnTweener(tween);
        if (_waits.Remove(tween, out var done)) done.SetResult();
    }
}

public static class GameTweenManagerHelper
{
    /// <summary>The way to let a tween stop with the level: it stands in a pause, also one under way, and ends with its target.</summary>
    public static Tween WithLevel(this Tween tween, IOwner? target) => tween.SetTarget(target).SetControlType(TweenerType.RestaurantEffect);

    /// <summary>What <see cref="WithLevel"/> and the manager's waits are built on.</summary>
    public static Tween SetControlType(this Tween tween, TweenerType controlType)
    {
        GameTweenManager.Instance.SetControlType(tween, controlType);
        return LevelManager.Instance?.IsPaused == true ? tween.Pause() : tween;
    }

    public static Tween ReturnTweener(this Tween tween)
    {
        GameTweenManager.Instance.ReturnTweener(tween);
        return tween;
    }
}
