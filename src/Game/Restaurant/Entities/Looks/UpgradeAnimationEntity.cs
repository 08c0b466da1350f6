using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// Presents an upgrade when the next level opens: the old look swells and vanishes, the new one pops in and sparkles.
/// Beside an <see cref="UpgradableEntity"/> it needs no settings.
/// </summary>
public sealed class UpgradeAnimationEntity : SceneComponent
{
    const string UnlockEffect = "Assets/Game/Effect/RestaurantEffect/prefab/Effect_UI_shebeijiesuo.prefab";
    const int UnlockEffectOrder = 102;
    const float BeforeChange = 0.6f;
    const float Swell = 1.2f;

    /// <summary>The upgraded item; 0 takes that of the piece on the same object.</summary>
    public int LinkedId;

    /// <summary>What swells and comes back; its own object without one.</summary>
    public SceneObject? Target;

    /// <summary>The pieces whose look changes; without any, those of the item at and below the target.</summary>
    public List<UpgradableEntity> TargetEntity = [];

    /// <summary>When that one plays too, it carries this one.</summary>
    public UpgradeAnimationEntity? ParentNode;

    /// <summary>Reveals below it that do not play are carried along.</summary>
    public SceneObject? BaseNode;

    SceneObject? _originParent;

    event Action? OnRefreshGraph;

    event Action? OnAnimComplete;

    /// <summary>It plays in this level.</summary>
    public bool PlayUpgrade { get; private set; }

    SceneObject Shown => Target ?? Object;

    UpgradeAnimationEntity Outermost => ParentNode is { PlayUpgrade: true } parent ? parent.Outermost : this;

    protected override void OnCreate()
    {
        _originParent = Object.Parent;
        if (LinkedId == 0) LinkedId = Object.Get<UpgradableEntity>()!.LinkedId;
        if (TargetEntity.Count == 0)
            TargetEntity = Shown.GetAll<UpgradableEntity>(evenInactive: true).FindAll(piece => piece.LinkedId == LinkedId);
    }

    /// <summary>Shows the look from before the upgrade until the reveal plays.</summary>
    public void Initialize()
    {
        PlayUpgrade = true;
        foreach (var piece in TargetEntity) piece.ResetGraphBeforeUpgrade();
    }

    public void PlayUpgradeAnimation()
    {
        if (CheckParentNeedPlay()) return;
        CheckBindChildren();
        Start(Reveal);
    }

    public void AddRefreshGraphEvent(Action callback) => Outermost.OnRefreshGraph += callback;

    public void AddCompleteAnimEvent(Action callback) => Outermost.OnAnimComplete += callback;

    bool CheckParentNeedPlay()
    {
        if (ParentNode is not { PlayUpgrade: true } parent) return false;
        Object.SetParent(parent.Object);
        AddRefreshGraphEvent(RefreshTargetGraph);
        AddCompleteAnimEvent(ResetParent);
        return true;
    }

    void CheckBindChildren()
    {
        foreach (var carried in BaseNode?.GetAll<UpgradeAnimationEntity>(evenInactive: true) ?? [])
        {
            if (carried.PlayUpgrade) continue;
            carried._originParent ??= carried.Object.Parent;
            carried.Object.SetParent(Object);
            AddCompleteAnimEvent(carried.ResetParent);
        }
    }

    async Task Reveal()
    {
        var target = Shown;
        var normal = target.Scale;
        await Clock.Game.Delay(BeforeChange, this);
        var old = target.CopyLooks(target.Parent);
        target.Scale = Vector3.Zero;
        SEManager.Instance.Play(SoundEffect.UpgradeWorktable);
        _ = Tween.Value(1f, 0, 0.4f, alpha => old.Alpha = alpha).SetTarget(old);
        await ScaleTo(old, normal * Swell, 0.1f, Ease.CircIn);
        await ScaleTo(old, new(0.5f), 0.15f, Ease.CircOut);
        _ = ScaleTo(old, Vector3.Zero, 0.15f, Ease.QuadOut);
        RefreshTargetGraph();
        OnRefreshGraph?.Invoke();
        _ = Tween.Value(0f, 1, 0.3f, alpha => target.Alpha = alpha).SetEase(Ease.Linear).SetTarget(target);
        _ = Tween.Wait(0.2f, PlayUnLockAnimation).SetTarget(Object);
        await ScaleTo(target, normal * Swell, 0.3f, Ease.Linear);
        old.Destroy();
        await ScaleTo(target, normal, 0.1f, Ease.CircOut);
        OnAnimComplete?.Invoke();
    }

    static Tween ScaleTo(SceneObject thing, Vector3 scale, float seconds, Ease ease) =>
        Tween.Value(thing.Scale, scale, seconds, now => thing.Scale = now).SetEase(ease).SetTarget(thing);

    void RefreshTargetGraph()
    {
        if (!PlayUpgrade) return;
        foreach (var piece in TargetEntity) piece.Initialize(Stage.Of(LinkedId));
    }

    void ResetParent()
    {
        if (!PlayUpgrade && Object.Parent == _originParent) return;
        Object.SetParent(_originParent);
        if (TargetEntity.Count > 0) PlayUnLockAnimation();
    }

    void PlayUnLockAnimation() => Effects.Show(UnlockEffect, Object, seconds: 2, scale: Swell, order: UnlockEffectOrder);
}
