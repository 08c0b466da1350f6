/*
 * Shows products made of several ingredients or steps, with skeletal clips or with particles. One
 * class plays each ingredient on its own track of a single figure, one switches on a separate part
 * per ingredient and remembers the step at which it came, and one plays a particle system chosen
 * by stage. All react to OnProductStateChanged by reading the product's current state. The
 * skeletal classes also list their clips, and those names must be built as they are when played.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>One figure with a track for each ingredient; the one that came last shows the product's state.</summary>
public sealed class MultipleIngredientProductAnimationSkeleton : ProductAnimationSkeleton
{
    public List<ProductAnimationSetting> ProductSettings = [];

    ProductAnimationSetting? _curProductSetting;

    /// <summary>
    /// Must be called before the state change that the ingredient causes, or that change is shown
    /// with the previous setting. For an unknown id the setting becomes null, and state changes
    /// show nothing until a known one comes.
    /// </summary>
    public void AddNewIngredient(int id)
    {
        _curProductSetting = ProductSettings.Find(setting => setting.IngredientId == id);
        if (_curProductSetting == null) Log.Error($"[Cooking] '{Object.Path}' has no clips for {id}");
    }

    public override void OnProductStateChanged()
    {
        if (_curProductSetting is not { } setting || CookerProduct == null) return;
        Log.Verbose($"---------OnProductStateChanged _ingredientId {setting.IngredientId} {Name} {CookerProduct.CurrentState}");
        // Each ingredient plays on its own track, so those added earlier are not replaced by the
        // newest.
        var track = setting.AnimationIndex;
        string Named(string stem, BaseAnimationType type) => Clip(setting, stem, type, GraphLevel1, Stage.Of(setting.IngredientId));
        switch (CookerProduct.CurrentState)
        {
            case ProductState.Cooking:
                Entity?.PlaySkeletalClip(Named(AniNameWork, setting.CookingAnimationType), isLoop: false, WorkTimeScale, trackIndex: track);
                break;
            case ProductState.WaitNext or ProductState.Cooked or ProductState.Burning:
                var done = Named(AniNameDone, setting.DoneAnimationType);
                // With a separate done-work clip, that clip plays once and the done clip follows
                // in a loop.
                if (!setting.HaveDoneWorkAnimation) Loop(Entity, done, track);
                else Entity?.PlaySkeletalClip(Named(AniNameWork, setting.DoneAnimationType), false, done, isNextLoop: true, null, track);
                break;
            case ProductState.Burnt:
                Loop(Entity, Named(AniNameBurnt, setting.BurntAnimationType), track);
                break;
        }
        SEManager.Instance.Play(setting.WorkSounds.Convert2SoundEffect());
    }

    public override void ListClips(ClipList clips)
    {
        // Takes the stages from the list instead of the fields, so it does not depend on
        // Initialize.
        foreach (var setting in ProductSettings)
        {
            void Add(string stem, BaseAnimationType type) =>
                clips.Add(Entity, Clip(setting, stem, type, clips.StageOf(LinkId1), clips.StageOf(setting.IngredientId)));
            Add(AniNameWork, setting.CookingAnimationType);
            Add(AniNameDone, setting.DoneAnimationType);
            // The work clip is listed a second time because here it is named by the done type,
            // which can give another name than the cooking type.
            if (setting.HaveDoneWorkAnimation) Add(AniNameWork, setting.DoneAnimationType);
            if (Burns(clips)) Add(AniNameBurnt, setting.BurntAnimationType);
        }
    }

    /// <summary>
    /// For index 2, stem "work", first stage 1 and ingredient stage 3 this gives "2work3" by first,
    /// "2work1_3" by both and "2work" otherwise. By first therefore means the stage of the
    /// ingredient here, not that of LinkId1.
    /// </summary>
    static string Clip(ProductAnimationSetting setting, string stem, BaseAnimationType type, int first, int ingredient) => type switch
    {
        BaseAnimationType.CtrByFirst => $"{setting.AnimationIndex}{stem}{ingredient}",
        BaseAnimationType.CtrByBoth => $"{setting.AnimationIndex}{stem}{first}_{ingredient}",
        _ => $"{setting.AnimationIndex}{stem}",
    };
}

public enum AnimState { Work = 0, Burn = 1, Done = 2 }

/// <summary>The part of a product that one ingredient brings.</summary>
public sealed class MultipleSkeletonAnimModular
{
    public int ProductLinkId;
    public SceneObject SkeletonOrSprite = null!;

    /// <summary>Goes when the part comes.</summary>
    public SceneObject? HideObj;

    /// <summary>The step at which it came; 0 before.</summary>
    internal int Step { get; set; }

    /// <summary>
    /// Null when the part has no skeleton, which is why the clips are played through a null check.
    /// </summary>
    internal SkeletalAnimator? Figure => SkeletonOrSprite.Get<SkeletalAnimator>();
}

/// <summary>A product of several steps whose parts appear with their ingredients, in any order.</summary>
public sealed class MultipleProductAnimationSkeletonDisorder : ProductAnimationSkeleton
{
    public List<MultipleSkeletonAnimModular> MultipleSkeletonAnimList = [];

    /// <summary>They play "work" while it cooks and "idle" while it waits, with the stage of the first link.</summary>
    public List<SkeletalAnimator> ExtraAnimList = [];

    public override void OnProductStateChanged()
    {
        // Needs a MultipleStepProductStateMachine on the same object, as the step and the arrival
        // order come from there.
        var machine = Object.Get<MultipleStepProductStateMachine>()!;
        var step = machine.CurrentStep;
        // The first step begins before the machine is told its ingredient.
        var held = CookerProduct?.Container?.Ingredients ?? [];
        ShowParts(machine.Ingredients.Count > 0 ? machine.Ingredients : [GraphLevel1, .. held], step);
        // Parts that were active from the start have step 0 and pass as well. The query runs when
        // it is looped over, so it sees the steps that ShowParts has set.
        var shown = MultipleSkeletonAnimList.Where(part => part.SkeletonOrSprite.IsActiveInTree && part.Step <= step);
        switch (CookerProduct?.CurrentState)
        {
            // Only parts of this step and the one before play their work clip: at step 3 those
            // that came at step 2 or 3, but not at step 1.
            case ProductState.Cooking:
                PlayExtras("work", WorkTimeScale);
                foreach (var part in Worked(step))
                    part.Figure?.PlaySkeletalClip(WorkClip(Stage.Of(part.ProductLinkId), GraphLevel2), isLoop: false, WorkTimeScale);
                break;
            case ProductState.WaitNext or ProductState.Cooked or ProductState.Burning:
                PlayExtras("idle", NormalTimeScale);
                foreach (var part in shown) Loop(part.Figure, DoneClip(Stage.Of(part.ProductLinkId), GraphLevel2));
                break;
            case ProductState.Burnt:
                foreach (var part in shown) Loop(part.Figure, BurntClip(Stage.Of(part.ProductLinkId), GraphLevel2));
                break;
        }
    }

    /// <summary>
    /// Picks the same parts as the cooking case above, so a change of speed reaches the clips
    /// started there.
    /// </summary>
    protected override void FollowCookingSpeed()
    {
        foreach (var extra in ExtraAnimList) extra.SetTimeScale(WorkTimeScale);
        foreach (var part in Worked(Object.Get<MultipleStepProductStateMachine>()!.CurrentStep)) part.Figure?.SetTimeScale(WorkTimeScale);
    }

    public bool CheckIsIgnoreLevel(AnimState animState) => animState switch
    {
        AnimState.Work => IsIgnoreWorkLevel,
        AnimState.Burn => IsIgnoreBurntLevel,
        AnimState.Done => IsIgnoreDoneLevel,
        _ => false,
    };

    public override void ListClips(ClipList clips)
    {
        // These names must match what PlayExtras builds from its stem and GraphLevel1.
        foreach (var extra in ExtraAnimList) clips.Add(extra, $"work{clips.StageOf(LinkId1)}", $"idle{clips.StageOf(LinkId1)}");
        foreach (var part in MultipleSkeletonAnimList) ListClips(clips, part.Figure, clips.StageOf(part.ProductLinkId));
    }

    /// <summary>
    /// For stages 2 and 1 this gives "2" by first, "2_1" by both, and nothing otherwise.
    /// </summary>
    protected override string GetAnimationNameSuffix(BaseAnimationType type, int first, int second) => type switch
    {
        BaseAnimationType.CtrByFirst => $"{first}",
        BaseAnimationType.CtrByBoth => $"{first}_{second}",
        _ => "",
    };

    /// <summary>What has come with this step or the one before it.</summary>
    IEnumerable<MultipleSkeletonAnimModular> Worked(int step) =>
        MultipleSkeletonAnimList.Where(part => part.Step != 0 && step - part.Step is 0 or 1);

    void ShowParts(List<int> ingredients, int step)
    {
        foreach (var part in MultipleSkeletonAnimList.Where(part => ingredients.Contains(part.ProductLinkId)))
        {
            part.SkeletonOrSprite.IsActive = true;
            // Set once, because this runs at every state change: a part that came at step 2 must
            // still say 2 at step 3, or it would count as new again.
            if (part.Step == 0) part.Step = step;
            part.HideObj.TrySetActive(false);
        }
    }

    void PlayExtras(string stem, float timeScale)
    {
        foreach (var extra in ExtraAnimList)
        {
            extra.Object.IsActive = true;
            extra.PlaySkeletalClip($"{stem}{GraphLevel1}", isLoop: true, timeScale);
        }
    }
}

/// <summary>Shows a product's state with particles, one system for each stage. Those of an earlier state play on.</summary>
public sealed class ProductAnimationEffect : ProductAnimation
{
    public Particles[] WorkEffects = [];
    public Particles[] DoneEffects = [];
    public Particles[] BurnEffects = [];

    /// <summary>The first system serves all stages.</summary>
    public bool IgnoreWorkLevel;

    /// <summary>
    /// By both adds the stages, so 1 and 2 give 3, which becomes index 2. None gives -1, which ends
    /// as index 0 after the clamp.
    /// </summary>
    public int GetEffectsLevel(BaseAnimationType type) => type switch
    {
        BaseAnimationType.CtrByFirst => GraphLevel1,
        BaseAnimationType.CtrByBoth => GraphLevel1 + GraphLevel2,
        _ => -1,
    };

    public override void OnProductStateChanged()
    {
        var effects = CookerProduct?.CurrentState switch
        {
            ProductState.Cooking => WorkEffects,
            ProductState.Cooked or ProductState.Burning => DoneEffects,
            ProductState.Burnt => BurnEffects,
            _ => [],
        };
        // The length check also protects the clamp, which throws when its upper bound of -1 lies
        // below 0. A stage beyond the last system uses the last one.
        if (effects.Length > 0) effects[Math.Clamp(GetEffectIndex(), 0, effects.Length - 1)].Play();
    }

    int GetEffectIndex() => IgnoreWorkLevel ? 0 : GetEffectsLevel(DoneAniType) - 1;
}
