using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

public sealed class ProductGroup
{
    public List<ProductContainer> ProductItems = [];
}

/// <summary>A lever or button that taps several places at once: those of the first group that has something to serve.</summary>
public sealed class DeviceTrigger : SceneComponent, ITapResponder
{
    public List<ProductGroup> ProductContainers = [];
    public TapContainerSound TouchSound = TapContainerSound.None;

    /// <summary>Only places that hold all of these are tapped.</summary>
    public List<int> EssentialIngredients = [];

    /// <summary>One place serves at most.</summary>
    public bool SingleTrigger;

    public bool OnSingleTapped()
    {
        SEManager.Instance.Play(TouchSound.Convert2SoundEffect());
        return ProductContainers.Exists(Fire);
    }

    public bool OnDoubleTapped() => false;

    public void PutTriggerOn() => OnSingleTapped();

    bool Fire(ProductGroup group)
    {
        var fired = false;
        foreach (var place in group.ProductItems)
        {
            if (!place.IsActing || place.IsEmpty || !place.Ingredients.IsTrueContainsAll(EssentialIngredients)) continue;
            fired |= place.FireClick(checkServeWrong: true);
            if (fired && SingleTrigger) break;
        }
        return fired;
    }
}

/// <summary>Turns taps into the calls that its template names.</summary>
public sealed class CustomClick : SceneComponent, ITapResponder
{
    public SceneEvent? SingleTapEvent;
    public SceneEvent? DoubleTaoEvent;

    public bool OnSingleTapped() => Raise(SingleTapEvent);

    public bool OnDoubleTapped() => Raise(DoubleTaoEvent);

    static bool Raise(SceneEvent? calls)
    {
        calls?.Invoke();
        return calls != null;
    }
}

/// <summary>Lids over the places of a device: each stage takes one more away, the first stage the first.</summary>
public sealed class DeviceCover : UpgradableEntity
{
    public SceneRenderer[] Renders = [];

    /// <summary>All lids stay until this item is in the kitchen; -1 for none.</summary>
    public int UnLockLinkId = -1;

    public override void PlayElasticAnimation() { }

    public override void ShowUpgradeAnimation() { }

    protected override void PlayUnLockEffect() { }

    protected override void InitGraph()
    {
        if (UnLockLinkId != -1 && LevelManager.Instance?.CheckEntityActivity(UnLockLinkId) == false) return;
        foreach (var lid in Renders.Take(GraphLevel)) lid.IsEnabled = false;
    }
}

/// <summary>Shows on a place that nothing burns in this level.</summary>
public sealed class NoBurntPan : SceneComponent
{
    const float EntryTime = 0.3f;
    const float Shake = 1.3f;
    const float ShakeTime = 0.4f;
    const float SparkleTime = 1;

    public Vector2 EnterPos;
    public Sprite Entity = null!;
    public SceneObject? PsGo;
    public bool ShowEntryMove = true;
    public string[] Sprites = [];

    int _index;

    /// <param name="index">The stage of the device, from 0.</param>
    public void Initialize(int index)
    {
        _index = index;
        UpdateBurntState();
    }

    public void UpdateBurntState() => ShowEffect(LevelManager.Instance?.CanBurnt != false);

    public void ShowEffect(bool canBurn)
    {
        Entity.Object.IsActive = !canBurn;
        if (canBurn) return;
        Entity.Src = Stage.Picture(Sprites, _index + 1);
        if (ShowEntryMove) Enter(Entity.Object);
        PsGo.TrySetActive(true);
        Tween.Wait(SparkleTime, () => PsGo.TrySetActive(false)).WithDevice(this);
    }

    void Enter(SceneObject pan)
    {
        Show(0);
        new Tween(EntryTime, Show).SetDelay(EntryTime).WithDevice(this).OnComplete(() => CommonTween.CustomShake(pan, Shake, ShakeTime));

        void Show(float way) => (pan.Position, pan.Scale) = (new(EnterPos * (1 - way), 0), new(way));
    }
}

/// <summary>A place that lies elsewhere on an upgraded device.</summary>
public sealed class DynamicPositionProductContainer : ProductContainer
{
    /// <summary>One for each stage.</summary>
    public Vector3[] ContainerPosArr = [];

    /// <summary>Degrees, one for each stage.</summary>
    public float[] ContainerRotArr = [];

    public override void Initialize(ContainerGroup containerGroup, bool active)
    {
        base.Initialize(containerGroup, active);
        if (active) ResetContainerPosition();
    }

    public void ResetContainerPosition()
    {
        var index = Stage.Of(ContainerGroup.LinkedIdForCookerNum) - 1;
        if (index < 0) return;
        if (index < ContainerPosArr.Length) Object.Position = ContainerPosArr[index];
        if (index < ContainerRotArr.Length) Object.Rotation = ContainerRotArr[index];
    }
}

public sealed class LevelPosition
{
    /// <summary>A stage of the device.</summary>
    public int Level;

    public List<Vector3> Pos = [];
}

/// <summary>Lays objects out by the stage of a device; at a stage without an entry they stay where they are.</summary>
public sealed class ContainerPosition : SceneComponent
{
    public int LinkedId;
    public List<SceneObject> Trans = [];
    public List<LevelPosition> LevelPositions = [];

    public void Initialize(int level)
    {
        if (LevelPositions.Find(one => one.Level == level) is not { } layout) return;
        foreach (var (thing, position) in Trans.Zip(layout.Pos)) thing.Position = position;
    }
}

/// <summary>A moment at which a product goes from one place to another.</summary>
public sealed class ProductTransitEvent
{
    Action<ProductContainer, ProductContainer>? _calls;

    public void AddListener(Action<ProductContainer, ProductContainer> call) => _calls += call;

    public void Invoke(ProductContainer from, ProductContainer to) => _calls?.Invoke(from, to);
}
