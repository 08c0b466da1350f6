using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>An object that is seen while a state is shown.</summary>
public sealed class TraShow
{
    public SceneObject ShowTra = null!;

    /// <summary>Seconds.</summary>
    public float DelayShowTra;
}

/// <summary>How a device shows one state of its product. The entry for None also stands for all states without one.</summary>
public sealed class AnimationSetting
{
    public ProductState ProductState = ProductState.None;

    /// <summary>The clip's name does not end in the stage.</summary>
    public bool Ignore;

    /// <summary>No clip plays when this ingredient came last.</summary>
    public int IgnoreId;

    public List<TraShow> TraShows = [];
}

/// <summary>Lets a device show what the product of one place is doing. It follows the place on or above its target by itself.</summary>
public class CookingAnimation : SceneComponent
{
    /// <summary>The device whose stage ends the names of its clips.</summary>
    public int LinkedId;

    /// <summary>Where the product is looked for; without it on its own object.</summary>
    public SceneObject? TargetTrans;

    public List<AnimationSetting> AnimationSettings = [];

    public ProductState CurProductState { get; private set; } = ProductState.None;

    protected AbstractProductCooking? ProductCooking { get; private set; }

    protected float NormalTimeScale => ProductCooking?.NormalTimeScale ?? 1;

    protected float DynamicTimeScale => ProductCooking?.DynamicTimeScale ?? 1;

    SceneObject Target => TargetTrans ?? Object;

    protected override void OnCreate()
    {
        Listen<LevelEventDefine.ProductCookingTimeFlowRateChanged>(message =>
        {
            if (message.ProductCooking == ProductCooking) OnCookerTimerFlowRateChanged();
        });
        if (Target.GetInParents<ProductContainer>() is not { } place) return;
        place.ProductStateChangedResponse.AddListener(OnProductStateChanged);
        place.DiscardResponse.AddListener(OnProductStateChanged);
    }

    protected override void OnStart()
    {
        if (CurProductState != ProductState.None || GetAnimationSetting(ProductState.None) is not { } idle) return;
        PlayIdleAnimation(idle.Ignore);
        ShowTra(ProductState.None);
    }

    public void OnProductStateChanged()
    {
        var product = Target.GetInChildren<AbstractProductCooking>();
        var state = product?.CurrentState ?? ProductState.None;
        if (GetAnimationSetting(state) is { } setting) ChangeState(product, setting);
        else CurProductState = state;
    }

    protected virtual void PlayCookingAnimation(bool ignoreLv) { }

    protected virtual void PlayIdleAnimation(bool ignoreLv) { }

    protected virtual void PlayBurntAnimation(bool ignoreLv) { }

    protected virtual void PlayDoneAnimation(bool ignoreLv) { }

    protected virtual void OnCookerTimerFlowRateChanged() { }

    AnimationSetting? GetAnimationSetting(ProductState state) =>
        AnimationSettings.Find(one => one.ProductState == state) ?? AnimationSettings.Find(one => one.ProductState == ProductState.None);

    void ChangeState(AbstractProductCooking? product, AnimationSetting setting)
    {
        if (setting.ProductState == CurProductState) return;
        (CurProductState, ProductCooking) = (setting.ProductState, product);
        ShowTra(CurProductState);
        if (setting.IgnoreId > 0 && (product as ProductCooking)?.LastReceivedId == setting.IgnoreId) return;
        switch (CurProductState)
        {
            case ProductState.Cooking: PlayCookingAnimation(setting.Ignore); break;
            case ProductState.Cooked or ProductState.Burning: PlayDoneAnimation(setting.Ignore); break;
            case ProductState.Burnt: PlayBurntAnimation(setting.Ignore); break;
            case ProductState.None: PlayIdleAnimation(setting.Ignore); break;
        }
    }

    void ShowTra(ProductState state)
    {
        foreach (var setting in AnimationSettings)
            foreach (var extra in setting.TraShows)
            {
                if (setting.ProductState != state) extra.ShowTra.IsActive = false;
                else Tween.Wait(extra.DelayShowTra, () => extra.ShowTra.IsActive = true).WithDevice(this);
            }
    }
}

/// <summary>Shows the states with the clips "idle", "work", "done" and "burnt" of a figure.</summary>
public class CookingAnimationWithSkeleton : CookingAnimation, IPlaysClips
{
    public SkeletalAnimator WorkAni = null!;

    /// <summary>The work clip is as much faster as the upgraded device is.</summary>
    public bool UseCookingAnimationTimeScale;

    float WorkTimeScale => UseCookingAnimationTimeScale && ProductCooking is { } product
        ? product.CookingAnimationTimeScale * DynamicTimeScale
        : DynamicTimeScale;

    public virtual void ListClips(ClipList clips)
    {
        foreach (var setting in AnimationSettings)
        {
            var stem = setting.ProductState switch
            {
                ProductState.None => "idle",
                ProductState.Cooking => "work",
                ProductState.Cooked or ProductState.Burning => "done",
                ProductState.Burnt => "burnt",
                _ => null,
            };
            if (stem != null) clips.Add(WorkAni, setting.Ignore ? stem : $"{stem}{clips.StageOf(LinkedId)}");
        }
    }

    protected override void PlayCookingAnimation(bool ignoreLv) =>
        WorkAni.PlaySkeletalClip(Clip("work", ignoreLv), isLoop: false, WorkTimeScale);

    protected override void PlayIdleAnimation(bool ignoreLv) => Loop(Clip("idle", ignoreLv));

    protected override void PlayDoneAnimation(bool ignoreLv) => Loop(Clip("done", ignoreLv));

    protected override void PlayBurntAnimation(bool ignoreLv) => Loop(Clip("burnt", ignoreLv));

    protected override void OnCookerTimerFlowRateChanged()
    {
        if (CurProductState == ProductState.Cooking && UseCookingAnimationTimeScale) WorkAni.SetTimeScale(WorkTimeScale);
    }

    protected void Loop(string clip) => WorkAni.PlaySkeletalClip(clip, isLoop: true, NormalTimeScale);

    string Clip(string stem, bool ignoreLv) => ignoreLv ? stem : $"{stem}{Stage.Of(LinkedId)}";
}
