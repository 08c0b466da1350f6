/*
 * Turns a product's cooking state into clips of one figure. OnProductStateChanged is bound to the
 * state machine's change event and picks the work, done or burnt clip, whose name is a stem plus a
 * suffix made from the upgrade stages. While a work clip plays, the flow-rate message rescales it
 * to keep pace with the cooking timer. ListClips goes through the same naming methods, so a change
 * to them reaches both playing and listing. The subclass for products with servings puts the
 * number taken into the done clip's name.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Shows a product's state with the clips "work", "done" and "burn" of a figure.</summary>
public class ProductAnimationSkeleton : ProductAnimation, IPlaysClips
{
    protected const string AniNameWork = "work";
    protected const string AniNameDone = "done";
    protected const string AniNameBurnt = "burn";

    public SkeletalAnimator? Entity;

    // The clip's name does not end in a stage.
    public bool IsIgnoreWorkLevel;
    public bool IsIgnoreDoneLevel;
    public bool IsIgnoreBurntLevel;

    // The clip is not played.
    public bool IsIgnoreWorkAni;
    public bool IsIgnoreDoneAni;
    public bool IsIgnoreBurntAni;

    public bool PlayDoneAnim = true;

    /// <summary>
    /// Kept as a field because a speed message can arrive during a stop: WorkTimeScale then yields
    /// 0 and the clip stays frozen.
    /// </summary>
    bool _aniStopping;

    protected float NormalTimeScale => CookerProduct?.NormalTimeScale ?? 1;

    /// <summary>A work clip that is as long as the device's first cook time ends with the ring at this speed.</summary>
    protected float WorkTimeScale => _aniStopping || CookerProduct is not { } product
        ? 0
        : product.CookingAnimationTimeScale * product.DynamicTimeScale / (LevelManager.Instance?.DeviceSpeedRate ?? 1);

    protected bool ShowsDone => PlayDoneAnim && !IsIgnoreDoneAni;

    protected override void OnCreate() => Listen<LevelEventDefine.ProductCookingTimeFlowRateChanged>(message =>
    {
        // The message names one product but is not addressed to its figure, so those of other
        // products are filtered out here.
        if (message.ProductCooking == CookerProduct && !IsIgnoreWorkAni) FollowCookingSpeed();
    });

    /// <summary>The kitchen has become faster or slower while a work clip plays.</summary>
    protected virtual void FollowCookingSpeed() => Entity?.SetTimeScale(WorkTimeScale);

    public override void OnProductStateChanged()
    {
        switch (CookerProduct?.CurrentState)
        {
            case ProductState.Cooking when !IsIgnoreWorkAni:
                Entity?.PlaySkeletalClip(WorkClip(GraphLevel1, GraphLevel2), isLoop: false, WorkTimeScale);
                break;
            // The guard covers all three states. With done clips switched off no case matches, and
            // the clip that was set last stays.
            case ProductState.Cooked or ProductState.Burning or ProductState.Consume when ShowsDone:
                Loop(Entity, DoneClip(GraphLevel1, GraphLevel2));
                break;
            case ProductState.Burnt when !IsIgnoreBurntAni:
                Loop(Entity, BurntClip(GraphLevel1, GraphLevel2));
                break;
        }
    }

    public override void SetAnimRunningState(bool isStop)
    {
        _aniStopping = isStop;
        Entity?.SetTimeScale(isStop ? 0 : CookerProduct?.DynamicTimeScale ?? 1);
    }

    public virtual void ListClips(ClipList clips) => ListClips(clips, Entity, clips.StageOf(LinkId1));

    protected void ListClips(ClipList clips, SkeletalAnimator? figure, int first)
    {
        // The stages are asked of the list, not read from GraphLevel1 and GraphLevel2, so the
        // caller decides which stages are listed.
        var second = clips.StageOf(LinkId2);
        if (!IsIgnoreWorkAni) clips.Add(figure, WorkClip(first, second));
        if (ShowsDone) clips.Add(figure, DoneClip(first, second));
        if (!IsIgnoreBurntAni && Burns(clips)) clips.Add(figure, BurntClip(first, second));
    }

    protected bool Burns(ClipList clips) => Object.Get<AbstractProductCooking>() is { } product && clips.Burns(product.LinkedId);

    protected void Loop(SkeletalAnimator? figure, string clip, int track = 0) =>
        figure?.PlaySkeletalClip(clip, isLoop: true, NormalTimeScale, trackIndex: track);

    protected string WorkClip(int first, int second) =>
        AniNameWork + (IsIgnoreWorkLevel ? "" : GetAnimationNameSuffix(CookingAniType, first, second));

    protected virtual string DoneClip(int first, int second) =>
        AniNameDone + (IsIgnoreDoneLevel ? "" : GetAnimationNameSuffix(DoneAniType, first, second));

    protected string BurntClip(int first, int second) =>
        AniNameBurnt + (IsIgnoreBurntLevel ? "" : GetAnimationNameSuffix(BurntAniType, first, second));

    protected virtual string GetAnimationNameSuffix(BaseAnimationType type, int first, int second)
    {
        // For first 2 and second 3, CtrByFirst gives "2" and CtrByBoth "3_2", so the work clips
        // are "work2" and "work3_2".
        if (type == BaseAnimationType.CtrByFirst) return $"{first}";
        if (type == BaseAnimationType.CtrByBoth) return $"{second}_{first}";
        // Other types are logged and leave the bare stem, such as "work".
        Log.Error($"[Cooking] '{Object.Path}': the animation type {type} is not supported");
        return "";
    }
}

/// <summary>A product with several servings: the name of its done clip ends in the number of those that were taken.</summary>
public sealed class ConsumeProductAnimationSkeleton : ProductAnimationSkeleton
{
    public void OnConsumeCountChanged(int count) => Loop(Entity, $"{AniNameDone}{GraphLevel1}_{count}");

    public override void ListClips(ClipList clips)
    {
        base.ListClips(clips);
        var servings = clips.PortionsOf(Object.Get<AbstractProductCooking>()?.LinkedId ?? 0);
        // The clip for 0 taken comes from the base through DoneClip. With 3 servings this adds 1
        // and 2; with 0 or 1 it adds nothing.
        for (var taken = 1; taken < servings; taken++) clips.Add(Entity, $"{AniNameDone}{clips.StageOf(LinkId1)}_{taken}");
    }

    /// <summary>
    /// Nothing has been taken when the product is done, so stage 2 starts with "done2_0";
    /// OnConsumeCountChanged then moves on to "done2_1".
    /// </summary>
    protected override string DoneClip(int first, int second) => $"{AniNameDone}{first}_0";
}
