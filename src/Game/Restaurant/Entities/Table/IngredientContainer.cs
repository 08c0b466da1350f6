using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A box, a jar or a tap that never runs out: each tap gives the same ingredients to its one target.</summary>
public class IngredientContainer : AbstractContainer, IServeSource, ITapResponder
{
    [Authored] List<int> _ingredients = [];
    [Authored] IServeTarget _target = null!;
    [Authored] List<int> _linkedTargets = [];
    public int TargetsCount;
    [Authored] bool _tapToFill = false;
    [Authored] bool _autoServe = false;
    [Authored] bool _serveAll = false;
    [Authored] bool _noStorage = false;

    // Which place of the target is meant first.
    public bool NonEmptyContainerFirst;
    public bool CustomerOrderFirst;
    public bool EmptyContainerFirst;
    public bool OnlyFristPos;

    /// <summary>It gives nothing before something was added to it.</summary>
    public bool NeedExteraIngredients;

    /// <summary>It waits until the target's ingredients have stopped moving.</summary>
    public bool IsAwaitBeforeCooked;

    /// <summary>The device in whose manner its ingredients are shown.</summary>
    public int LinkID = -1;

    public int ContainerIndex;
    public bool IsNotPlayPlayElasticAnimation;

    [Authored] TapContainerSound _touchSound = TapContainerSound.None;
    [Authored] TapContainerSound _addSound = TapContainerSound.None;

    public SceneEvent ClickEvent = new();
    public SceneEvent ClickEventAfterServe = new();
    public SceneEvent ServeEvent = new();

    List<int> _additionalIngredients = [];
    IServeTarget? _reservedTarget;
    Vector3 _initScale = Vector3.One;

    /// <summary>Only there while ingredients go straight to a guest.</summary>
    public ProductHolder? ProductHolder { get; private set; }

    public IServeTarget Target => _target;

    public override bool TapToFill => _tapToFill;

    public override bool AutoServe => _autoServe;

    public override bool ServeAll => _serveAll;

    public override bool NoStorage => _noStorage;

    public List<int> Ingredients => [.. _ingredients, .. _additionalIngredients];

    public List<int> LinkedTargets => _linkedTargets;

    public int LinkedTargetsCount => TargetsCount;

    protected override void OnCreate() => _initScale = Object.NormalScale();

    public virtual bool OnSingleTapped()
    {
        if (!IsNotPlayPlayElasticAnimation) CommonTween.DoElastic(Object, _initScale);
        ClickEvent.Invoke();
        if (NeedExteraIngredients && _additionalIngredients.Count == 0) return false;
        if (!Serve())
        {
            SEManager.Instance.Play(_touchSound.Convert2SoundEffect());
            return false;
        }
        SEManager.Instance.Play(_addSound.Convert2SoundEffect());
        ClickEventAfterServe.Invoke();
        _additionalIngredients = [];
        return true;
    }

    public bool OnDoubleTapped() => false;

    public bool Serve()
    {
        if (_target is CustomerManager) MakeProduct();
        if (IsAwaitBeforeCooked && _target is ContainerGroup device && Array.Exists(device.ProductContainers, IsStillMoving)) return false;
        var served = _target.OnServed(this, ServeAll);
        RemoveProduct();
        if (served) ServeEvent.Invoke();
        return served;
    }

    public virtual async Task TransferTo(IServeTarget target)
    {
        var ingredients = Ingredients;   // as they are now: the tap clears what was added
        await Transit(target);
        target.OnReceived(ingredients, false);
    }

    public IServeSource OnRequestToServe(IServeTarget target)
    {
        _reservedTarget = target;
        return this;
    }

    /// <summary>It serves whoever asked last; nobody asked: anyone.</summary>
    public bool CheckReserved(IServeTarget target) => _reservedTarget == null || _reservedTarget == target;

    public void RemoveProduct()
    {
        ProductHolder?.Object.Destroy();
        ProductHolder = null;
    }

    /// <summary>The order that a helper would serve with these ingredients.</summary>
    public BaseOrderEntity? GetAutoServeTarget()
    {
        if (_target is not CustomerManager { HaveWaitingCustomer: true } guests) return null;
        MakeProduct();
        guests.FindTargetToReserve(this, out var order);
        RemoveProduct();
        return order;
    }

    public void OnAutoServe()
    {
    }

    public void SetAdditionalIngredients(List<int> additionalIngredients) => _additionalIngredients = additionalIngredients;

    static bool IsStillMoving(ProductContainer place) =>
        place.ProductHolder?.GetProductIngredientWithPuppets().TrueForAll(part => part.IsCooking()) == true;

    void MakeProduct()
    {
        ProductHolder ??= Game.Current.Get<ProductManager>()
            .CreateProductHolder(GameConfig.Current.QueryById<UpgradableEntry>(_ingredients[0])!.DishGroup, Object, ContainerIndex);
        ProductHolder.AddIngredientsData(_ingredients);
        ProductHolder.AddIngredients(_ingredients, isOrder: false, LinkID);
    }
}
