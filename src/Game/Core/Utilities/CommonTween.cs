namespace CTween;

/// <summary>The game's usual waits and small movements. Times are seconds of game time.</summary>
public static class CommonTween
{
    const float ElasticStep = 0.05f;

    /// <summary>Calls back after a time; stopping the tween stops the call.</summary>
    public static Tween DelayCall(float delayTime, Action? cb, string ID = "") =>
        Tween.Wait(delayTime, cb).SetId(ID.Length == 0 ? null : ID);

    /// <summary>Calls back only if the object still exists then.</summary>
    public static Tween DelayCallLinkObj(IOwner? obj, float delayTime, Action? cb) =>
        DelayCallLinkObj(obj, delayTime, 1, LoopType.Restart, cb);

    public static Tween DelayCallLinkObj(IOwner? obj, float delayTime, int LoopTime, LoopType type, Action? cb) =>
        Tween.Wait(delayTime, () => { if (obj is { IsAlive: true }) cb?.Invoke(); }).SetLoops(LoopTime, type);

    /// <summary>Counts down.</summary>
    /// <param name="update">Is told the whole seconds that remain, once a second.</param>
    public static Tween DelayCallWithPerCall(float delayTime, Action? cb, Action<int>? update, string id = "")
    {
        var left = (int)delayTime;
        return DelayCall(delayTime, cb, id).OnUpdate(Count(delayTime, () => { if (--left > 0) update?.Invoke(left); }));
    }

    public static void CancelAllTween() => Game.Current.Tweens.KillAll();

    public static void PauseAll() => Game.Current.Tweens.PauseAll();

    public static void PlayByTargetOrId(object targetOrId) => Game.Current.Tweens.Play(targetOrId);

    public static void PauseByTargetOrId(object targetOrId) => Game.Current.Tweens.Pause(targetOrId);

    /// <param name="complete">First let them jump to their end.</param>
    public static void KillByTargetOrId(object targetOrId, bool complete) => Game.Current.Tweens.Kill(targetOrId, complete);

    public static void ShowNormalScaleShake(SceneObject? transform, Action? cb = null) =>
        Pulse(transform, cb, Ease.QuadOut, (0.95f, 0.1f), (1.02f, 0.1f), (1, 0.1f));

    public static void PlayReviveAnimation(SceneObject? transform, Action? cb = null) =>
        Pulse(transform, cb, Ease.Linear, (1.04f, 0.1f), (0, 0.2f));

    public static void PlayOpenAnimation(SceneObject? transform, Action? cb = null) =>
        Pulse(transform, cb, Ease.Linear, (1.05f, 0.2f), (0.9f, 0.1f), (1.02f, 0.08f), (1, 0.07f));

    public static void Shake(SceneObject? transform, Action? cb = null)
    {
        if (transform == null) return;
        Game.Current.Tweens.Kill(transform);
        Pulse(transform, cb, Ease.Linear, (2, 0.2f), (0.85f, 0.1f), (1.2f, 0.08f), (1, 0.07f));
    }

    /// <summary>Swells to a scale and swings back to its size.</summary>
    public static void CustomShake(SceneObject? transform, float scale, float time, Action? cb = null)
    {
        if (transform == null) return;
        Game.Current.Tweens.Kill(transform);
        var rest = (scale - 1) * 0.3f;
        Pulse(transform, cb, Ease.Linear, (scale, 0.5f * time), (1 - rest, 0.36f * time), (1 + rest, 0.07f * time), (1, 0.07f * time));
    }

    /// <summary>Squashes and stretches a thing that was touched. Its scale at this moment counts as its normal one.</summary>
    public static void DoElastic(SceneObject? transform)
    {
        if (transform == null) return;
        var normal = transform.Scale;
        var heights = new Steps(Ease.QuadOut, 1, (0.93f, ElasticStep), (1.05f, ElasticStep), (0.98f, ElasticStep), (1, ElasticStep));
        var widths = new Steps(Ease.QuadOut, 1, (1.07f, ElasticStep), (0.95f, ElasticStep), (1.02f, ElasticStep), (1, ElasticStep));
        new Tween(heights.Length, way => transform.Scale = new(normal.X * widths.At(way), normal.Y * heights.At(way), transform.Scale.Z))
            .SetEase(Ease.Linear).SetTarget(transform);
    }

    /// <summary>The same for a thing that may still be moving from the touch before.</summary>
    public static void DoElastic(SceneObject transform, Vector3 normalScale)
    {
        Game.Current.Tweens.Kill(transform);
        transform.Scale = normalScale;
        DoElastic(transform);
    }

    /// <summary>Swells and shrinks without end.</summary>
    public static Tween PlayTransBreathingAnim(SceneObject transform, float targetScale, float time, float originScale)
    {
        Game.Current.Tweens.Kill(transform);
        transform.Scale = new(originScale);
        return Tween.Value(originScale, targetScale, time, scale => transform.Scale = new(scale))
            .SetEase(Ease.Linear).SetLoops(-1, LoopType.BackAndForth).SetTarget(transform);
    }

    /// <summary>Lets a text count from one number to another, fast at first.</summary>
    public static void DynamicChangeValue(Text textComp, int startValue, int endValue, float time)
    {
        Game.Current.Tweens.Kill(textComp);
        textComp.Count(startValue, endValue, time);
    }

    /// <summary>Tells a number that falls by one each second, for as long as its object lives.</summary>
    public static Tween? OneSecondUpdate(double startValue, IOwner? trans, Action<double> onUpdatecb) =>
        trans == null ? null : new Tween(1, null).SetLoops(-1).SetTarget(trans).OnLoop(() => onUpdatecb(--startValue));

    /// <summary>Over with the tween or its first loop. A tween that is killed or paused before ends it as cancelled.</summary>
    public static Task ToAwaitable(Tween tweener)
    {
        if (!tweener.IsActive) return tweener.AsTask();
        var over = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        tweener.OnLoop(() => over.TrySetResult()).OnComplete(() => over.TrySetResult())
            .OnPause(() => over.TrySetCanceled()).OnKill(() => over.TrySetCanceled());
        return over.Task;
    }

    static void Pulse(SceneObject? transform, Action? cb, Ease ease, params (float Scale, float Time)[] steps)
    {
        if (transform == null) return;
        var way = new Steps(ease, transform.Scale.X, steps);
        new Tween(way.Length, progress => transform.Scale = new(way.At(progress))).SetEase(Ease.Linear).SetTarget(transform).OnComplete(cb);
    }

    /// <summary>Calls at each whole second of a tween.</summary>
    static Action Count(float duration, Action eachSecond)
    {
        var (start, counted) = (Clock.Game.Now, 0);
        return () =>
        {
            while (counted + 1 < duration && Clock.Game.Now - start >= counted + 1) { counted++; eachSecond(); }
        };
    }

    /// <summary>One value that goes through several others, each in its time.</summary>
    sealed class Steps(Ease ease, float from, params (float To, float Time)[] steps)
    {
        public float Length { get; } = steps.Sum(step => step.Time);

        public float At(float progress)
        {
            var (last, time) = (from, progress * Length);
            foreach (var step in steps)
            {
                if (time < step.Time) return last + (step.To - last) * ease.At(time / step.Time);
                (last, time) = (step.To, time - step.Time);
            }
            return last;
        }
    }
}
