using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A piece of the kitchen that looks different at each upgrade stage.</summary>
public abstract class UpgradableEntity : SceneComponent
{
    const string UnlockEffect = Effects.Folder + "DeviceUnlock.prefab";
    const int UnlockEffectOrder = 102;
    const float BeforeChange = 0.6f;
    const float Swell = 1.2f;
    const float StepTime = 0.05f;

    public int LinkedId;

    /// <summary>A device whose stage shapes the look too; 0 for none.</summary>
    public int DeviceId;

    public bool IsPlayUnLockAnimation = true;

    public bool IsPlayUpgradeAnimation = true;

    /// <summary>Where the sparkle of a new piece appears; its own place without one.</summary>
    public SceneObject? UnLockEffectTrs;

    /// <summary>It is prepared also while it is hidden.</summary>
    public bool ForceInit;

    public int GraphLevel { get; protected set; }

    public int DishGroup => GameConfig.Current.QueryById<UpgradableEntry>(LinkedId)!.DishGroup;

    protected Vector3 InitScale { get; private set; } = Vector3.One;

    public void SetActive(bool value) => Object.IsActive = value;

    public virtual void Initialize(int graphLevel)
    {
        GraphLevel = graphLevel;
        InitScale = Object.NormalScale();
        InitGraph();
        foreach (var below in Object.GetAll<UpgradableEntity>()) if (below.Object != Object) below.Initialize(Stage.Of(below.LinkedId));
    }

    /// <summary>Shows how it looked before its last upgrade.</summary>
    public void ResetGraphBeforeUpgrade()
    {
        GraphLevel = Math.Max(GraphLevel - 1, 0);
        InitGraph();
    }

    public void RefreshTargetGraph()
    {
        if (IsPlayUnLockAnimation) Initialize(Stage.Of(LinkedId));
    }

    /// <summary>A new piece pops out of nothing.</summary>
    public void PlayUnLockAnimation()
    {
        if (IsPlayUnLockAnimation) Start(UnLock);
        else Object.Scale = Vector3.One;
    }

    /// <summary>Squashes and stretches it.</summary>
    public virtual void PlayElasticAnimation() => CommonTween.DoElastic(Object, InitScale);

    public virtual void PlayUsingAnimation() => PlayElasticAnimation();

    /// <summary>Shows the step from the last stage to the next.</summary>
    public abstract void ShowUpgradeAnimation();

    protected abstract void InitGraph();

    protected virtual void PlaySound()
    {
    }

    protected virtual void PlayUnLockEffect()
    {
        SEManager.Instance.Play(SoundEffect.RestaurantContentUnlock);
        Effects.Show(UnlockEffect, UnLockEffectTrs ?? Object, seconds: 2, scale: Swell, order: UnlockEffectOrder);
    }

    /// <summary>Swells, vanishes and comes back in its new look.</summary>
    protected void ShowUpgradeAnimation(SceneObject target)
    {
        if (IsPlayUpgradeAnimation) Start(() => Upgrade(target));
    }

    async Task Upgrade(SceneObject target)
    {
        var normal = target.Scale;
        await Clock.Game.Delay(BeforeChange, this);
        GraphLevel++;
        Tween Grow(float from, float to, float seconds, Ease ease) =>
            Tween.Value(from, to, seconds, scale => target.Scale = normal * scale).SetEase(ease);
        _ = new Sequence().Append(Grow(1, Swell, 0.1f, Ease.CircIn)).AppendInterval(0.15f).Append(Grow(Swell, 0, 0.35f, Ease.CircOut))
            .AppendCallback(InitGraph)
            .Append(Grow(0, Swell, 0.4f, Ease.CircIn))
            .Append(Grow(Swell, 1, 0.2f, Ease.CircOut))
            .SetTarget(target);
    }

    async Task UnLock()
    {
        await Clock.Game.Delay(BeforeChange, this);
        Object.Scale = Vector3.Zero;
        RefreshTargetGraph();
        Tween Grow(float from, float to, Ease ease) => Tween.Value(from, to, StepTime, scale => Object.Scale = new(scale)).SetEase(ease);
        _ = new Sequence().Append(Grow(0, Swell, Ease.Linear)).Append(Grow(Swell, 1, Ease.CircOut)).SetTarget(Object);
        await Clock.Game.Delay(StepTime, this);
        PlayUnLockEffect();
    }
}

/// <summary>One picture for each stage.</summary>
public class UpgradableEntitySprite : UpgradableEntity
{
    public Sprite Render = null!;
    public string[] Sprites = [];

    public override void ShowUpgradeAnimation() => ShowUpgradeAnimation(Render.Object);

    protected override void InitGraph()
    {
        var number = Stage.OfBoth(Stage.Of(DeviceId), GraphLevel);
        if (number > Sprites.Length)
            Log.Error($"SpirteWorkTableEntity ID {LinkedId} GraphLevel  Greater Than Sprites Length {number} {Sprites.Length}");
        Render.Src = Stage.Picture(Sprites, number);
    }
}

/// <summary>What a dish is served on.</summary>
public sealed class UpgradablePlateEntity : UpgradableEntitySprite
{
    /// <summary>Chooses among several plates of a group.</summary>
    public List<int> DishIds = [];

    public int DishGroupId;
}
