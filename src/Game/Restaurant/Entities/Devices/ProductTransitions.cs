namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Turns the stages of one or two items into the end of a clip's name.</summary>
public sealed class AnimationData
{
    /// <summary>0 for none.</summary>
    public int LinkId1;

    public int LinkId2;
    public BaseAnimationType BaseAnimationType = BaseAnimationType.None;

    string? _suffix;

    /// <summary>The stages are read once.</summary>
    public string GetAnimationNameSuffix() => _suffix ??= Suffix(Stage.Of);

    internal string Suffix(Func<int, int> stageOf)
    {
        int Level(int id) => id > 0 ? stageOf(id) : 0;
        return BaseAnimationType switch
        {
            BaseAnimationType.CtrByFirst => $"{Level(LinkId1)}",
            BaseAnimationType.CtrByBoth => $"{Level(LinkId1)}_{Level(LinkId2)}",
            _ => "",
        };
    }
}

/// <summary>A hand-over in which an object turns, moves to the target and plays clips.</summary>
public abstract class CarryingTransition : SceneComponent, IProductTransition, IPlaysClips
{
    public AnimationData AnimationData = new();
    public SkeletalAnimator? SkeletalAnimator;
    public SceneObject MoveTrans = null!;
    public bool DoMove;

    /// <summary>Added to the target's position.</summary>
    public Vector3 FixPos;

    /// <summary>Seconds.</summary>
    public float MoveTime;

    /// <summary>Degrees at the start; 0 leaves it as it is.</summary>
    public float Rotation;

    protected abstract string[] Stems { get; }

    public abstract Task Transit(SceneObject? target);

    public void ListClips(ClipList clips)
    {
        var suffix = AnimationData.Suffix(id => clips.StageOf(id));
        foreach (var stem in Stems) if (stem.Length > 0) clips.Add(SkeletalAnimator, stem + suffix);
    }

    protected void Turn()
    {
        if (Rotation != 0) MoveTrans.Rotation = Rotation;
    }

    protected async Task Move(SceneObject? target)
    {
        if (DoMove && target != null) await this.MoveTo(MoveTrans, target.WorldPosition + FixPos, MoveTime);
    }

    /// <summary>An empty stem plays nothing.</summary>
    protected void Play(string stem, bool isLoop)
    {
        if (stem.Length > 0) SkeletalAnimator?.PlaySkeletalClip(stem + AnimationData.GetAnimationNameSuffix(), isLoop);
    }

    protected Task PlayAnimationAsync(string stem) =>
        stem.Length > 0 && SkeletalAnimator != null
            ? SkeletalAnimator.PlayAsync(stem + AnimationData.GetAnimationNameSuffix())
            : Task.CompletedTask;
}

/// <summary>A ladle: it moves to the target, works there and is back at once.</summary>
public sealed class ProductTransition : CarryingTransition
{
    Vector3 _initPosition;
    float _initRotation;
    int _journeys;

    protected override string[] Stems => ["work", "idle"];

    protected override void OnCreate() => (_initPosition, _initRotation) = (MoveTrans.Position, MoveTrans.Rotation);

    public override async Task Transit(SceneObject? target)
    {
        _journeys++;
        Turn();
        await Move(target);
        await PlayAnimationAsync("work");
        if (--_journeys > 0) return;   // it is on its way to the next target already
        (MoveTrans.Position, MoveTrans.Rotation) = (_initPosition, _initRotation);
        Play("idle", isLoop: true);
    }
}

/// <summary>A journey with a clip for each of its parts. Its owner brings the moved object back.</summary>
public sealed class CustomProductTransition : CarryingTransition
{
    const float BeforeMove = 0.1f;

    // Stems of clips; an empty one is left out.
    public string StartAnimationName = "";
    public string TransingAnimationName = "";
    public string AfterTransAnimationName = "";
    public string ResetAnimationName = "";

    public bool FixInitSortingLayer;
    public string InitSortingLayer = "Default";
    public int InitOrderInLayer;
    public bool FixTransingSortingLayer;
    public string TransingSortingLayer = "Default";
    public int TransingOrderInLayer;

    Action? _startTransAction;
    Action? _transingAction;
    Action? _afterTransingAction;

    /// <summary>The product has not arrived yet, though the clips may be over.</summary>
    public bool IsUnderWay { get; private set; }

    protected override string[] Stems => [StartAnimationName, TransingAnimationName, AfterTransAnimationName, ResetAnimationName];

    public void SetAction(Action? startTransAction, Action? transingAction, Action? afterTransingAction)
    {
        _startTransAction = startTransAction;
        _transingAction = transingAction;
        _afterTransingAction = afterTransingAction;
    }

    public void InitIdleAnimation() => Play(ResetAnimationName, isLoop: false);

    public override async Task Transit(SceneObject? target)
    {
        IsUnderWay = true;
        _startTransAction?.Invoke();
        if (FixTransingSortingLayer) SkeletalAnimator?.SetSortingLayer(TransingOrderInLayer, TransingSortingLayer);
        Turn();
        await PlayAnimationAsync(StartAnimationName);
        _transingAction?.Invoke();
        Play(TransingAnimationName, isLoop: true);
        await this.Delay(BeforeMove);
        Start(PlayAfterTransAnimation);
        await Move(target);
        IsUnderWay = false;
    }

    async Task PlayAfterTransAnimation()
    {
        await PlayAnimationAsync(AfterTransAnimationName);
        _afterTransingAction?.Invoke();
        InitIdleAnimation();
        if (FixInitSortingLayer) SkeletalAnimator?.SetSortingLayer(InitOrderInLayer, InitSortingLayer);
    }
}
