using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A place that is a rod: it casts only while it is idle, and throws its catch back when all places after it cook.</summary>
public sealed class FishingRodProductContainer : ProductContainer
{
    bool AreAllTargetsBusy => ContainerGroup.Target.OfType<ContainerGroup>()
        .SelectMany(device => device.ProductContainers)
        .All(place => place.ProductHolder?.ProductCooking != null);

    public override bool OnServed(IServeSource source, bool serveAll)
    {
        if (Object.Get<CustomContainerFishingRod>() is not { } rod) return false;
        if (!AreAllTargetsBusy) return rod.IsIdle && base.OnServed(source, serveAll);
        if (base.OnServed(source, serveAll)) return true;
        if (!IsReadyToServe) return false;
        Start(() => rod.Transit(null));
        RemoveReservedTarget();
        ConsumeProduct();
        return false;
    }
}

/// <summary>Plays the clips of the rod on the same object: the cast, the bite, the pull and the fish that gets away.</summary>
public sealed class CustomContainerFishingRod : SceneComponent, IProductTransition, IPlaysClips
{
    const float CastSoundDelay = 0.4f;
    const float PullSoundDelay = 0.2f;

    /// <summary>How high the fish flies above the straight way.</summary>
    const float CatchArc = 1.4f;

    /// <summary>The item whose stage ends the names of its clips; without one they end in 0.</summary>
    public int LinkId1;

    public SkeletalAnimator PuppetAnimation = null!;
    public ContainerGroup ContainerGroup = null!;

    /// <summary>A hidden fish at the hook. During the pull it flies to its place, or back into the water.</summary>
    public SceneObject? Catch;

    bool _isWork;

    public bool IsIdle { get; private set; }

    ProductContainer Container => Object.Get<ProductContainer>()!;

    float CastScale => Container.CookingAnimationTimeScale * TableMotion.FlowRate;

    float NormalScale => ContainerGroup.GetProductHolder()?.ProductCooking?.NormalTimeScale ?? 1;

    protected override void OnEnable()
    {
        Listen<LevelEventDefine.WorkTableStartPrepare>(_ => PlayIdle());
        Listen<LevelEventDefine.CookerTimerFlowRateChanged>(message =>
        {
            if (message.PlayerType == PlayerType.Player && _isWork) PuppetAnimation.SetTimeScale(CastScale);
        });
    }

    protected override void OnDisable() => StopListening();

    public void PlayIdle()
    {
        _isWork = false;
        IsIdle = true;
        AllowTaps(true);
        PuppetAnimation.PlaySkeletalClip(GetAnimationName("idle"), isLoop: true);
    }

    /// <summary>For the place's OnReplenishResponse.</summary>
    public void OnWork()
    {
        if (TableMotion.IsFlashWork) { FlashWork(); return; }
        _isWork = true;
        SEManager.Instance.Play(SoundEffect.CastingRod, delay: CastSoundDelay);
        PuppetAnimation.PlaySkeletalClip(GetAnimationName("work"), isLoop: false, CastScale);
    }

    public void FlashWork() => OnBurning();

    /// <summary>For the place's ProductStateChangedResponse.</summary>
    public void OnStateChange()
    {
        var state = Container.ProductHolder?.ProductCooking?.CurrentState;
        if (state == ProductState.Burnt) Start(OnBurnt);
        else if (state == ProductState.Burning) OnBurning();
    }

    public async Task Transit(SceneObject? target)
    {
        AllowTaps(false);
        SEManager.Instance.Play(SoundEffect.PullRod, delay: PullSoundDelay);
        if (Catch != null) Start(() => FlyCatch(Catch, target));
        await PlayUntilIdle("done");
        AllowTaps(true);   // also when a new cast has cut the pull short
    }

    public void ListClips(ClipList clips)
    {
        foreach (var stem in new[] { "idle", "work", "burning", "done", "burnt" })
            clips.Add(PuppetAnimation, $"{stem}{clips.StageOf(LinkId1, none: 0)}");
    }

    async Task FlyCatch(SceneObject hooked, SceneObject? target)
    {
        var fish = Templates.Copy(hooked, Object);
        var from = hooked.WorldPosition;
        var to = target?.WorldPosition ?? from;
        var flight = new Tween(PuppetAnimation.GetAnimationTime(GetAnimationName("done")), way =>
        {
            fish.WorldPosition = Vector3.Lerp(from, to, way) + new Vector3(0, 4 * CatchArc * way * (1 - way), 0);
            fish.Rotation = float.Lerp(-90, -360, way);   // it hung head up
        });
        fish.IsActive = true;
        try { await flight.SetEase(Ease.Linear).WithDevice(this); }
        finally { fish.Destroy(); }
    }

    void OnBurning()
    {
        LeaveIdle();
        PuppetAnimation.PlaySkeletalClip(GetAnimationName("burning"), isLoop: false);
    }

    Task OnBurnt()
    {
        Container.RemoveProduct(isThrow: false);
        return PlayUntilIdle("burnt");
    }

    async Task PlayUntilIdle(string stem)
    {
        LeaveIdle();
        if (await PuppetAnimation.PlayAsync(GetAnimationName(stem))) PlayIdle();
    }

    void LeaveIdle()
    {
        IsIdle = false;
        _isWork = false;
        PuppetAnimation.SetTimeScale(NormalScale);
    }

    void AllowTaps(bool isAllowed) => Object.Get<TapArea>()?.IsEnabled = isAllowed;

    string GetAnimationName(string stem) => $"{stem}{(LinkId1 < 1 ? 0 : Stage.Of(LinkId1))}";
}
