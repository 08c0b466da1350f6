namespace Torvik.Quenbar.UI;

/// <summary>
/// The safe way to play the clips of the <see cref="Figure"/> on the same object. Nothing happens once the object is
/// gone, and a clip that the figure lacks counts as ended at once.
/// </summary>
public sealed class SkeletalAnimator : SceneComponent
{
    readonly List<Action> _completeOnce = [];
    Figure? _figure;
    TaskCompletionSource<bool>? _awaitedClip;
    float _timeScale = 1;

    /// <summary>The puppet that it moves.</summary>
    public Figure? Figure => _figure ??= Find();

    /// <summary>A playing clip.</summary>
    public readonly record struct TrackEntry(Figure Figure, int Track)
    {
        /// <summary>Seconds since its start.</summary>
        public float TrackTime => Figure.Time(Track);
    }

    Figure? Find()
    {
        var figure = Object.Get<Figure>();
        if (figure != null) figure.Completed += OnCompleted;
        return figure;
    }

    protected override void OnCreate()
    {
        if (Figure == null) Log.Once(LogLevel.Warning, $"[SkeletalAnimator] '{Object.Path}' has no figure");
    }

    void OnCompleted(string clip)
    {
        if (_completeOnce.Count == 0) return;
        var calls = _completeOnce.ToArray();
        _completeOnce.Clear();
        foreach (var call in calls) call();
    }

    /// <summary>Starts a clip at once. What waited for the end of an earlier one is forgotten.</summary>
    /// <param name="complete">Called once, at the end of the clip's first run.</param>
    public TrackEntry? PlaySkeletalClip(string animClipName, bool isLoop, Action? complete = null, int trackIndex = 0) =>
        Play(animClipName, isLoop, complete, trackIndex) ? new TrackEntry(_figure!, trackIndex) : null;

    /// <param name="timeScale">Stays for the clips that follow.</param>
    public TrackEntry? PlaySkeletalClip(string animClipName, bool isLoop, float timeScale, Action? complete = null, int trackIndex = 0)
    {
        SetTimeScale(timeScale);
        return PlaySkeletalClip(animClipName, isLoop, complete, trackIndex);
    }

    /// <summary>Plays a clip and then another.</summary>
    /// <param name="complete">Called at the end of the first one.</param>
    public void PlaySkeletalClip(
        string animClipName, bool isLoop, string nextClipName, bool isNextLoop, Action? complete = null, int trackIndex = 0)
    {
        if (Play(animClipName, isLoop, complete, trackIndex)) _figure!.Queue(nextClipName, isNextLoop, trackIndex);
        else PlaySkeletalClip(nextClipName, isNextLoop, null, trackIndex);
    }

    public TrackEntry? PlaySkeletalClip(SkeletalAnimationData data) =>
        PlaySkeletalClip(data.AnimClipName, data.IsLoop, data.TimeScale, data.Complete, data.TrackIndex);

    /// <summary>Clips one after the other, each at its own speed. Only the last one's call counts.</summary>
    public void PlaySkeletalClip(IReadOnlyList<SkeletalAnimationData> clips)
    {
        if (!IsAlive || clips.Count == 0 || Figure is not { } figure) return;
        ClearComplete();
        SetTimeScale(clips[0].TimeScale);
        for (var i = 0; i < clips.Count; i++)
        {
            var next = i + 1 < clips.Count ? clips[i + 1].TimeScale : clips[i].TimeScale;
            if (i == 0) figure.Play(clips[i].AnimClipName, clips[i].IsLoop, clips[i].TrackIndex, () => SetTimeScale(next));
            else figure.Queue(clips[i].AnimClipName, clips[i].IsLoop, clips[i].TrackIndex, () => SetTimeScale(next));
        }
        if (clips[^1].Complete is { } complete) SetCompleteOnce(complete);
    }

    /// <summary>Plays a clip once. The wait always ends: also when the clip is missing or replaced, or its object is hidden.</summary>
    /// <returns>False when another clip has taken over, which the caller should leave alone.</returns>
    public async Task<bool> PlayAsync(string animClipName)
    {
        var ended = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        Play(animClipName, isLoop: false, () => ended.TrySetResult(true), track: 0);
        _awaitedClip = ended;
        var isWhole = !IsActing || await ended.Task;
        if (!IsAlive) throw new OperationCanceledException();
        return isWhole && _awaitedClip == ended;
    }

    /// <summary>Plays the clip only if the figure has it.</summary>
    public bool TryPlaySkeletalClip(string animClipName, bool isLoop, Action? complete = null) =>
        CheckHaveAnim(animClipName) && Play(animClipName, isLoop, complete, 0);

    bool Play(string clip, bool isLoop, Action? complete, int track)
    {
        if (!IsAlive) return false;
        ClearComplete();
        if (Figure is not { } figure || !figure.Has(clip))
        {
            Mistakes.Report($"[SkeletalAnimator] 播放动画错误:{Object.Path} {clip}");
            complete?.Invoke();
            return false;
        }
        figure.TimeScale = _timeScale;
        figure.Play(clip, isLoop, track);
        if (complete != null) _completeOnce.Add(complete);
        return true;
    }

    /// <summary>Clips that follow each other; only the last one may repeat.</summary>
    public void AddAnimationQueue(IReadOnlyList<string> animClipNames, bool isLoop, Action? complete = null)
    {
        if (!IsAlive) return;
        for (var i = 0; i < animClipNames.Count; i++) Figure?.Queue(animClipNames[i], isLoop && i == animClipNames.Count - 1);
        if (complete != null) SetCompleteOnce(complete);
    }

    public void SetCompleteOnce(Action complete) => _completeOnce.Add(complete);

    public void ClearComplete()
    {
        _completeOnce.Clear();
        _awaitedClip?.TrySetResult(false);
        _awaitedClip = null;
    }

    /// <summary>0 stands still.</summary>
    public void SetTimeScale(float scale)
    {
        _timeScale = scale;
        if (Figure is { } figure) figure.TimeScale = scale;
    }

    public float GetTimeScale() => IsAlive ? _timeScale : 0;

    public bool IsPause() => GetTimeScale() == 0;

    public void PauseAnimation() => SetTimeScale(0);

    public void RunAnimation() => SetTimeScale(1);

    /// <summary>Shows another figure.</summary>
    public void LoadSkeleton(string path)
    {
        if (Figure is { } figure) figure.Src = path;
    }

    public void SetSortingLayer(int sortOrder, string layerName = "Default")
    {
        if (Figure is { } figure) (figure.Order, figure.Layer) = (sortOrder, layerName);
    }

    public Tween? DoSkeletonAlpha(float endValue, float duration, Action? complete = null) =>
        Figure is { } figure
            ? Tween.Value(figure.Alpha, endValue, duration, SetSkeletonAlpha).SetTarget(Object).OnComplete(complete)
            : null;

    public void SetSkeletonAlpha(float a)
    {
        if (Figure is { } figure) figure.Alpha = a;
    }

    public void SetColor(Color c)
    {
        if (Figure is { } figure) figure.Color = c;
    }

    /// <param name="grey">0 is black, 1 the figure's own colours.</param>
    public void SetColorWithSourceAlpha(float grey)
    {
        if (Figure is { } figure) figure.Color = Color.Mix(Color.Black, Color.White, grey).WithAlpha(figure.Color.Alpha);
    }

    /// <param name="value">It looks the other way.</param>
    public void SetFlipX(bool value)
    {
        if (Figure is { } figure) figure.Mirrored = value;
    }

    public bool CheckHaveAnim(string aniName) => Figure?.Has(aniName) == true;

    /// <summary>The first clip with "work" in its name, or null.</summary>
    public string? GetDefaultWorkAnimationName() => Figure?.Clips.FirstOrDefault(clip => clip.Contains("work", StringComparison.Ordinal));

    /// <summary>Seconds of a clip, 0 when there is none.</summary>
    public float GetAnimationTime(string animClipName) => Figure?.Length(animClipName) ?? 0;

    public void ClearTracks() => Figure?.StopAll();

    public void ClearTrack(int trackIndex) => Figure?.Stop(trackIndex);

    /// <summary>Adds or removes whoever is told of the labels that clips pass.</summary>
    public void SetEvent(Action<string> func, bool isAdd = true)
    {
        if (Figure is not { } figure) return;
        if (isAdd) figure.Passed += func;
        else figure.Passed -= func;
    }

    protected override void OnDisable() => _awaitedClip?.TrySetResult(true);

    protected override void OnDestroy()
    {
        _completeOnce.Clear();
        if (_figure != null) _figure.Completed -= OnCompleted;
    }
}

/// <summary>A clip and how it is played.</summary>
public readonly record struct SkeletalAnimationData(
    string AnimClipName, bool IsLoop, float TimeScale, int TrackIndex = 0, Action? Complete = null);
