/*
 * Builds and runs a flight of reward icons in which the caller's FlyConfig is turned step by step
 * into an IconFlyConfig. PlayFlyingAnim sets the order: correct the caller's config, derive the
 * shared settings, let InitIconFlyConfig choose scatter and timing, then settle icon, target and
 * path before any icon is made. Subclasses change the effect paths, the sound, the easing and the
 * scatter through virtual members. The steps pass data through BaseFlyConfig and IconFlyConfig,
 * which are null until PlayFlyingAnim has set them.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Common.IconFly;

/// <summary>
/// Icons burst out around the place where a reward was earned and stream to its counter, which bumps as they arrive.
/// A controller runs one flight; the player may go on tapping meanwhile.
/// </summary>
public class RandomSurroundFlyController
{
    const float BeforeLaunch = 0.06f;
    const int LandingsPerBump = 3;
    const float LongFlight = 1000;

    /// <summary>
    /// Counts landings and is not reset between flights, so only a new controller is sure to bump
    /// on its first landing.
    /// </summary>
    int _flyEndIndex;

    /// <summary>Positions are centres on the stage.</summary>
    public sealed class FlyConfig
    {
        public const float DefaultFlyTime = 1.3f;

        /// <summary>Bumps on landings, and is flown to unless <see cref="FlyTargetPos"/> is given.</summary>
        public UIObject? FlyTarget;

        public float FlyTime = DefaultFlyTime;
        public Vector2 FlyTargetPos = IconFlySharedConsts.TempVector2;
        public Vector2 FlySourcePos;
        public int FlyCount = 10;
        public string FlyIconUrl = "";
        public Vector2 FlyObjSize = new(140);
        public Action? FirstFlightEndCallBack;
        public Action? StartFlyCallBack;

        /// <summary>
        /// Either a counter or a position is enough; CorrectFlyConfig supplies a default place only
        /// when both are missing.
        /// </summary>
        internal bool HasTarget => FlyTarget != null || !FlyTargetPos.IsUnset();
    }

    public FlyConfig BaseFlyConfig { get; private set; } = null!;

    public IconFlyConfig IconFlyConfig { get; private set; } = null!;

    /// <summary>
    /// An empty path switches off the burst and its sound together.
    /// </summary>
    protected virtual string AppearEffectPath => "";

    protected virtual string TrailingEffectPath => "";

    protected virtual string FlyEndEffectPath => "";

    protected virtual SoundEffect FlyEndSound => SoundEffect.GoalDish;

    protected virtual Vector2 EaseControlPoint => new(0.265f, 0.1175f);

    /// <summary>Offsets of the way are given for icons of 200 units.</summary>
    protected float SizeFactor => BaseFlyConfig.FlyObjSize.X / 200;

    /// <summary>Ends when the last icon can have landed.</summary>
    public virtual async Task PlayFlyingAnim(FlyConfig flyConfig)
    {
        // BaseFlyConfig must be set before the next steps, because CreateIconFlyConfig, SizeFactor
        // and EveryFlightEndCallBack read it.
        CorrectFlyConfig(flyConfig);
        BaseFlyConfig = flyConfig;
        IconFlyConfig = CreateIconFlyConfig();
        InitIconFlyConfig();
        CorrectIconFlyConfig();
        await PlayFlyAnimation();
    }

    protected virtual void CorrectFlyConfig(FlyConfig flyConfig)
    {
        if (!flyConfig.HasTarget) flyConfig.FlyTargetPos = new(100, IconFlyHelper.AboveScreen);
    }

    /// <summary>What all kinds of reward share.</summary>
    IconFlyConfig CreateIconFlyConfig() => new()
    {
        SourcePos = BaseFlyConfig.FlySourcePos,
        FlyObjSize = BaseFlyConfig.FlyObjSize,
        FlyCount = BaseFlyConfig.FlyCount,
        FlyTime = BaseFlyConfig.FlyTime,
        AppearType = IconAppearType.RandomSurround,
        Midpoint = new(0.5f, 0),
        TweenMoveCustomEase = IconMotion.Bezier(EaseControlPoint),
        TweenToScale = Math.Min(100 / BaseFlyConfig.FlyObjSize.X, 1),
        TweenToScaleTime = 0.3f,
        TweenRotateType = Ease.SineIn,
        TrailingEffectScale = 0.8f,
        TrailingEffectPath = TrailingEffectPath,
        FirstFlightEndCallBack = FirstFlightEndCallBack,
        EveryFlightEndCallBack = EveryFlightEndCallBack,
    };

    /// <summary>Scatter and timing.</summary>
    protected virtual void InitIconFlyConfig()
    {
        var config = IconFlyConfig;
        // With the default icon size of 140 this gives 105 on both axes.
        config.RandomRange = new(0.75f * config.FlyObjSize.X);
        config.TweenToScaleDelay = 0.9f;
        config.TweenToRotationDelay = 0.4f;
        config.TweenToRotationTime = 0.4f;
        config.RandomFlyIntervalArray(0.02f, 0.04f);
        config.RandomTweenToRotationArray(0, 60, isRandomSign: true);
        config.RandomResidenceTimeArray(0.1f, 0.15f);
        // The same default size makes SizeFactor 0.7, so the bounds here become -10.5 to 10.5 and
        // -7 to 14, and the disorder below -42 to 42.
        config.RandomMidpointOffsetPosArray(-15 * SizeFactor, 15 * SizeFactor, -10 * SizeFactor, 20 * SizeFactor);
        config.RandomDisorderOffsetPosArray(-60 * SizeFactor, 60 * SizeFactor);
    }

    /// <summary>
    /// Runs after the overridable step, so the target set here wins over one set by a subclass,
    /// while an icon chosen there survives if FlyIconUrl is empty.
    /// </summary>
    void CorrectIconFlyConfig()
    {
        var config = IconFlyConfig;
        if (BaseFlyConfig.FlyIconUrl.Length > 0) config.IconData = BaseFlyConfig.FlyIconUrl;
        config.TargetPos = BaseFlyConfig.FlyTargetPos;
        IconFlyHelper.OrganizeIconFlyConfig(null, BaseFlyConfig.FlyTarget, config);
        // Read after OrganizeIconFlyConfig, so that changes it makes to the positions count. Y
        // grows downwards, so the rise is positive for a target above the source. From 1500 up to
        // 100 it is 1400, and the midpoint becomes (0.5, 0.024); up to 1000 the midpoint stays as
        // it was.
        var rise = config.SourcePos.Y - config.TargetPos.Y;
        if (rise > LongFlight) config.Midpoint = new(0.5f, (rise - LongFlight) * 0.00006f);
    }

    async Task PlayFlyAnimation()
    {
        var flyItems = new List<IocnFlyBase>();
        for (var i = 0; i < IconFlyConfig.FlyCount; i++)
        {
            var item = new IconFlyWithCommonFlyItem();
            // Each item is fully initialised before the next, and all before the launch, which
            // finds them by index. FlyCount must therefore not change in between.
            await item.Initialize(IconFlyConfig, i);
            flyItems.Add(item);
        }
        PlayAppearEffect();
        await Clock.Game.Delay(BeforeLaunch);
        BaseFlyConfig.StartFlyCallBack?.Invoke();
        await IconFlyHelper.Launch(IconFlyConfig, index => Task.FromResult(flyItems[index]));
    }

    void PlayAppearEffect()
    {
        if (AppearEffectPath.Length == 0) return;
        // Sizes the burst to the scatter plus one icon: (105 + 140) / 3.8 is about 64.5, before
        // the division by the world unit.
        var scale = (IconFlyConfig.RandomRange.X + BaseFlyConfig.FlyObjSize.X) / 3.8f;
        IconFlyHelper.ShowFlyEndEffect(IconFlyConfig.AppearCenterPos, scale / Camera.WorldUnit, AppearEffectPath);
        SEManager.Instance.Play(SoundEffect.ReceiveCurrency);
    }

    /// <summary>
    /// An override has to call the base method, or the caller's own callback is not run.
    /// </summary>
    protected virtual void FirstFlightEndCallBack() => BaseFlyConfig.FirstFlightEndCallBack?.Invoke();

    void EveryFlightEndCallBack()
    {
        // The old value is tested, so landings 1, 4, 7 and 10 pass, which makes four bumps for ten
        // icons. The sound needs no counter, but everything after it does.
        if (_flyEndIndex++ % LandingsPerBump != 0) return;
        SEManager.Instance.Play(FlyEndSound);
        if (BaseFlyConfig.FlyTarget is not { IsDisposed: false } target) return;
        // A bump may still be running from an earlier landing or another flight. Ending it and
        // resetting the scale lets each bump start from 1 instead of from a half-swollen counter.
        Game.Current.Tweens.Kill(target);
        target.Scale = Vector2.One;
        if (!target.PivotIsAnchor) target.Pivot = new(0.5f);
        target.ScaleTo(new(1.4f), 0.06f).OnComplete(() => target.ScaleTo(Vector2.One, 0.04f));
        if (FlyEndEffectPath.Length > 0) IconFlyHelper.ShowFlyEndEffect(target.CentreInRoot, target.Width / 320, FlyEndEffectPath);
    }
}
