using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>One place of a device. It holds at most one product, which cooks here or is put together here.</summary>
public partial class ProductContainer : AbstractContainer, IServeSource, IServeTarget, ITapResponder
{
    const int AnyButSingle = -1;

    /// <summary>Where the product lies; the place itself without it.</summary>
    public SceneObject? TransformRoot;

    /// <summary>Its number within the device, from 0.</summary>
    public int ContainerIndex;

    /// <summary>It is there also when the device has fewer places.</summary>
    public bool ForceActive;

    /// <summary>Some target must be free.</summary>
    public bool ServiceTargetSingleAssociation;

    /// <summary>Some target must hold something.</summary>
    public bool ServiceTargetEmptyAssociation;

    /// <summary>Some target must take what comes.</summary>
    public bool CanServeAssociation;

    /// <summary>All targets must be empty.</summary>
    public bool ServeTargetAssociation;

    public bool SingleCanThrow;

    /// <summary>Only burnt food may be thrown away.</summary>
    public bool ThrowMustBurnt;

    /// <summary>More ingredients than this may be thrown away; -1: anything but a single one.</summary>
    public int DiscardedIngredientCount = AnyButSingle;

    /// <summary>While this place holds a product, only that may come here.</summary>
    public ProductContainer? MutexTarget;

    public bool ServerAllTarget;

    /// <summary>What lies on its targets counts when the look of its product is chosen.</summary>
    public bool TransferDependencies;

    public int TargetsCount;

    /// <summary>Takes only what can still become a dish.</summary>
    public bool NeedCheckMakeAnyDish = true;

    public SceneEvent CookedResponse = new();
    public SceneEvent DiscardResponse = new();
    public SceneEvent OnReplenishResponse = new();
    public SceneEvent ProductStateChangedResponse = new();
    public SceneEvent ReservedResponse = new();
    public SceneEvent ReserveRemovedResponse = new();
    public SceneEvent SuccessfulServeResponse = new();
    public SceneEvent FailServeResponse = new();

    [Authored] IServeSource? _source = null;
    [Authored] List<IServeTarget> _targets = [];

    bool _isBeReserved;   // something automatic is at work on it
    bool _isReceiving;

    public ProductHolder? ProductHolder { get; private set; }

    public ContainerGroup ContainerGroup { get; private set; } = null!;

    /// <summary>Where its product will go.</summary>
    public IServeTarget? ReservedTarget { get; private set; }

    /// <summary>Whose product will come here.</summary>
    public IServeSource? ReservedSource { get; private set; }

    public int LastReceivedId { get; private set; }

    public List<IServeTarget> Targets => _targets.Count > 0 ? _targets : ContainerGroup.Target;

    public IServeSource? Source => _source ?? ContainerGroup.Source;

    public override bool TapToFill => ContainerGroup.TapToFill;

    public override bool AutoServe => ContainerGroup.AutoServe;

    public override bool ServeAll => ContainerGroup.ServeAll;

    public override bool NoStorage => ContainerGroup.NoStorage;

    public override bool IsEmpty => ProductHolder == null;

    public int LinkedId => ContainerGroup.LinkedId;

    public float CookTime => ContainerGroup.CookTime;

    public float OverCookTime => ContainerGroup.OverCookTime;

    public float CookingAnimationTimeScale => ContainerGroup.CookingAnimationTimeScale;

    public List<int> Ingredients => ProductHolder?.Ingredients ?? [];

    public List<int> LinkedTargets => ContainerGroup.LinkedTargets;

    public int LinkedTargetsCount => TargetsCount;

    public int DishId => ProductHolder?.DishId ?? -1;

    public bool IsBurnt => ProductHolder?.IsBurnt == true;

    public bool IsSingleFood => ProductHolder?.IsSingleFood == true;

    public bool IsAccepting => ProductHolder?.IsAccepting != false;

    public bool IsReserved => ReservedSource?.CheckReserved(this) == true;

    public bool IsReadyToServe => !_isBeReserved && ProductHolder?.IsReadyToServe == true && !IsReserved && !_isReceiving;

    /// <summary>Called by the device before each level.</summary>
    public virtual void Initialize(ContainerGroup containerGroup, bool active)
    {
        ContainerGroup = containerGroup;
        try
        {
            SetVisible(active || ForceActive);
            ChangeIdleObj(WorkState.idle);
            if (IsServingCustomers) Listen<CustomerEventDefine.MagicThief>(_ => Start(MagicThiefShowEffect));
        }
        // the other places still work
        catch (Exception error) { Log.Error($"this Name {Name}  parent Name {Object.Parent?.Name} {error}"); }
    }

    /// <param name="isThrow">The player threw it away; that counts.</param>
    public void RemoveProduct(bool isThrow)
    {
        if (isThrow) LevelEventDefine.ThrowProduct.SendEventMessage(this);
        ChangeIdleObj(WorkState.idle);
        ProductHolder?.Dispose();
        ProductHolder = null;
        StopCookedMusic();
        _wrongDishTweener?.Kill();
        DiscardResponse.Invoke();
        ContainerGroup.TryAutoFill();
    }

    protected virtual void ConsumeProduct() => RemoveProduct(isThrow: false);

    public void OnProductStateChanged() => ProductStateChangedResponse.Invoke();

    ProductHolder GetOrCreateProductHolder() => ProductHolder ??= Game.Current.Get<ProductManager>().CreateProductHolder(
        GameConfig.Current.QueryById<UpgradableEntry>(LinkedId)!.DishGroup, TransformRoot ?? Object, ContainerIndex);

    void ReserveTarget(IServeTarget target)
    {
        if (target is ContainerGroup) return;
        ReservedTarget = target;
        if (target is not ProductContainer place) return;
        place.ReservedSource = this;
        place.ReservedResponse.Invoke();
    }

    public void RemoveReservedTarget()
    {
        if (ReservedTarget is ProductContainer place)
        {
            place.ReserveRemovedResponse.Invoke();
            place.ReservedSource = null;
        }
        ReservedTarget = null;
    }
}
