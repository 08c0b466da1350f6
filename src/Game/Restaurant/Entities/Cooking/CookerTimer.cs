/*
 * Counts cooking and burning time and draws it as a ring with pulsing icons. StartCounting clears
 * the old ring and sets the new one, OnUpdate adds time scaled by FlowRate, and Complete resets
 * everything before it calls the stored callback. The looping tweens are tied to a target, this
 * timer or the speed icon, and are ended through that target. WaitNext shows a hint and counts
 * nothing.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// The ring over a product that fills while it cooks or burns. It runs only while the work tables do. Whoever starts it
/// is called when it is full.
/// </summary>
public sealed class CookerTimer : SceneComponent
{
    const float RestingIcon = 0.8f;
    const float GrownIcon = 0.9f;
    const float ColourTime = 0.5f;
    const float ScaleTime = 0.7f;
    const float ShakeFrom = 0.5f;
    const float ShakeTime = 0.25f;
    const float HandedBack = 0.2f;

    /// <summary>
    /// White with no alpha, so the pulse of the speed icon has to raise nothing but the alpha.
    /// </summary>
    static readonly Color Unseen = Color.White.WithAlpha(0);
    static readonly Color Flash = new(0xb3, 0xff, 0xff);

    public SceneObject WorkNode = null!;
    public Sprite WorkingLoadBar = null!;
    public Sprite NormalIcon = null!;
    public Sprite SpeedIcon = null!;
    public SceneObject BurntNode = null!;
    public Sprite BurningLoadBar = null!;
    public Sprite BurningIcon = null!;
    public Sprite BurnBg = null!;
    public SceneObject ChangeSideNode = null!;
    public Sprite ChangeSideIcon = null!;
    public Color BurningStartColor = Color.White;
    public Color BurningEndColor = Color.White;

    /// <summary>The product never asks for its next step.</summary>
    public bool HideWaitNextTip;

    /// <summary>While set the ring stands still.</summary>
    public bool StopWorking;

    Type _type;
    float _maxTime = -1;
    float _curTime;
    bool _isCounting;
    /// <summary>
    /// Reset leaves this set, so a jump asked for before a ring starts takes effect on that ring;
    /// Complete clears it.
    /// </summary>
    bool _isJumpCount;
    Tween? _shakeTweener;
    Vector3 _burntNodeScale = Vector3.One;

    public enum Type { None, Working, Burning, WaitNext }

    public event Action? OnComplete;

    /// <summary>Seconds of the ring for one second of the level.</summary>
    public float FlowRate { get; set; } = 1;

    public bool IsWorking => _type == Type.Working;

    /// <summary>
    /// A rate of exactly 1 counts as normal speed.
    /// </summary>
    public bool ShowSpeedUp => FlowRate > 1;

    /// <summary>How full the ring is, 0 to 1.</summary>
    public float Progress => _maxTime <= 0 ? 0 : Math.Clamp(_curTime / _maxTime, 0, 1);

    protected override void OnCreate()
    {
        // The authored scale must be read before Reset, which writes this field back to the node.
        _burntNodeScale = BurntNode.Scale;
        Reset();
    }

    /// <summary>Ends what it counted before, without calling anybody.</summary>
    public void StartCounting(Type type, float maxTime, Action? onComplete, float flowRate)
    {
        // Has to come first: it sets the type to None and the rate to 1, which would undo the
        // values set below.
        Reset();
        SetCountDownState(type);
        _maxTime = maxTime;
        FlowRate = flowRate;
        OnComplete = onComplete;
        _curTime = 0;
        // Time never ends a WaitNext, so its callback is not called from OnUpdate.
        _isCounting = type != Type.WaitNext;
        if (type == Type.WaitNext) Breathe(ChangeSideIcon);
        else if (type == Type.Working) RefreshWorkIcon(ShowSpeedUp);
        else if (type == Type.Burning)
        {
            // The colour runs back and forth without end until Reset kills the tweens of this
            // timer.
            Tween.Value(BurningStartColor, BurningEndColor, ColourTime, colour => BurningIcon.Color = colour)
                .SetTarget(this).SetClock(Clock.Level).SetLoops(-1, LoopType.BackAndForth);
            Breathe(BurningIcon);
        }
    }

    public void SetCountDownState(Type type)
    {
        _type = type;
        WorkNode.IsActive = type == Type.Working;
        BurntNode.IsActive = type == Type.Burning;
        ChangeSideNode.IsActive = type == Type.WaitNext && !HideWaitNextTip;
    }

    public void Reset()
    {
        Game.Current.Tweens.Kill(this);
        // Null lets the next burning ring start its own shake.
        _shakeTweener = null;
        _isCounting = false;
        SetCountDownState(Type.None);
        (WorkingLoadBar.Amount, BurningLoadBar.Amount) = (0, 0);
        (BurningIcon.Color, BurningIcon.Object.Scale) = (BurningStartColor, new(RestingIcon));
        BurntNode.Scale = _burntNodeScale;
        BurnBg.Color = Color.White;
        HideSpeed();
        FlowRate = 1;
    }

    public void RefreshWorkIcon(bool isShowSpeedUp)
    {
        // The speed icon is the target of its own tweens, so a change of speed ends its pulse and
        // leaves the others running.
        Game.Current.Tweens.Kill(SpeedIcon);
        HideSpeed();
        (NormalIcon.IsEnabled, SpeedIcon.IsEnabled) = (!isShowSpeedUp, isShowSpeedUp);
        if (!isShowSpeedUp) return;
        Tween.Value(0f, 1f, ColourTime, alpha => SpeedIcon.Alpha = alpha)
            .SetTarget(SpeedIcon)
            .SetClock(Clock.Level)
            .SetLoops(-1, LoopType.BackAndForth);
        Breathe(SpeedIcon, SpeedIcon);
    }

    /// <summary>A player who goes on after a failure gets a fifth of the time back before something burns.</summary>
    public void RelieveLimit()
    {
        // With 10 seconds in all, 7 elapsed become 5, and 1 elapsed becomes 0 because the result
        // is held at zero.
        if (_type == Type.Burning) _curTime = Math.Max(0, _curTime - HandedBack * _maxTime);
    }

    /// <summary>The ring fills at once, as soon as the tables run.</summary>
    public void SetJumpCount(bool isJumpCount) => _isJumpCount = isJumpCount;

    /// <summary>
    /// Elapsed seconds are kept, so the ring jumps: 4 of 10 seconds is 0.4, and with a new maximum
    /// of 8 it is 0.5. A maximum at or below the elapsed time completes the ring at the next
    /// running update.
    /// </summary>
    public void UpdateMaxTime(float maxTime) => _maxTime = maxTime;

    public void SetCookingRunningState(bool isStopWorking) => StopWorking = isStopWorking;

    /// <summary>Stops without calling anybody.</summary>
    public void Dispose() => (_isCounting, OnComplete) = (false, null);

    protected override void OnUpdate()
    {
        if (!_isCounting || LevelManager.Instance?.WorktableIsRunning != true) return;
        // Stands before the StopWorking check, so a jump finishes even a ring that stands still. A
        // maximum of 0 also completes here, at the first running update.
        if (_curTime >= _maxTime || _isJumpCount) { Complete(); return; }
        if (StopWorking) return;
        // At a rate of 2 a ring of 10 seconds is full after 5.
        _curTime += Clock.Game.Delta * FlowRate;
        (_type == Type.Working ? WorkingLoadBar : BurningLoadBar).Amount = Progress;
        // The tween field keeps the shake from being started again on every later frame.
        if (_type == Type.Burning && Progress >= ShakeFrom && _shakeTweener == null) Shake();
        if (_curTime >= _maxTime) Complete();
    }

    protected override void OnDestroy()
    {
        Game.Current.Tweens.Kill(this);
        Game.Current.Tweens.Kill(SpeedIcon);
    }

    void Complete()
    {
        _isJumpCount = false;
        // The callback is called after Reset because it may start the next ring, which a later
        // Reset would wipe out.
        var complete = OnComplete;
        Reset();
        complete?.Invoke();
    }

    /// <summary>Half of the time is over: it hurries.</summary>
    void Shake()
    {
        _shakeTweener = Tween.Value(0f, 1f, ShakeTime, way =>
        {
            // Swells from the authored scale to 1.2 times that and back.
            BurntNode.Scale = _burntNodeScale * (1 + 0.2f * way);
            BurnBg.Color = Color.Mix(Flash, Color.White, way);
        }).SetEase(Ease.SineInOut).SetTarget(this).SetClock(Clock.Level).SetLoops(-1, LoopType.BackAndForth);
    }

    void Breathe(Sprite icon, object? target = null) =>
        Tween.Value(RestingIcon, GrownIcon, ScaleTime, scale => icon.Object.Scale = new(scale))
            .SetTarget(target ?? this)
            .SetClock(Clock.Level)
            .SetLoops(-1, LoopType.BackAndForth);

    void HideSpeed() => (SpeedIcon.Color, SpeedIcon.Object.Scale) = (Unseen, new(RestingIcon));
}
