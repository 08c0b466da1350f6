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
        if (!_idle.TryPop(out var tween)) tween = new Tween(0, null).OnKill(() => EndWait(tween!));
        tween.Duration = duration;
        return tween.Restart().Pause();
    }

    public void ReturnTweener(Tween tween)
    {
        tween.Pause();
        _active.GetValueOrDefault(TweenerType.DelayCall)?.Remove(tween);
        _idle.Push(tween);
    }

    /// <summary>Waits seconds in which the level is not paused; it counts also before the level has begun.</summary>
    public Task DelayAsync(float duration)
    {
        var tween = GetDelayTweener(duration);
        var done = _waits[tween] = new(TaskCreationOptions.RunContinuationsAsynchronously);
        tween.Play().SetControlType(TweenerType.DelayCall);
        return done.Task;
    }

    public Task DelayAsync(float duration, bool ignoreGamePause) =>
        ignoreGamePause ? Clock.Game.Delay(duration).AsTask() : DelayAsync(duration);

    public void PauseTweeners()
    {
        Log.Notice("------------PauseTweeners");
        ForControlled(static tween => tween.Pause());
    }

    public void ResumeTweeners() => ForControlled(static tween => tween.Play());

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
    /// <summary>Lets a tween stop with the level; during a pause it begins paused.</summary>
    public static Tween SetControlType(this Tween tween, TweenerType controlType)
    {
        GameTweenManager.Instance.SetControlType(tween, controlType);
        return LevelManager.Instance?.IsPaused == true ? tween.Pause() : tween;
    }
}
