using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>One place of a device. It holds at most one product, which cooks here or is put together here.</summary>
public class ProductContainer : AbstractContainer, IServeSource, IServeTarget, ITapResponder
{
    internal const int AnyButSingle = -1;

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

    public SceneObject[] IdleGOs = [];
    public SceneObject[] WorkGOs = [];
    public SceneObject[] CookedObjs = [];
    public SceneObject[] BurnObjs = [];

    /// <summary>Hidden together with the place.</summary>
    public SceneObject[] RenderGOs = [];

    public bool ObjDisableNotChangeIdleObj;

    /// <summary>Ingredients lie here as they are; nothing cooks.</summary>
    public bool UseSprite;

    public bool ForceElastic;

    /// <summary>It does not bounce while it holds only these or nothing.</summary>
    public List<int> NoElasticIDs = [];

    public NoBurntPan? NoBurntPan;

    [Authored] TapContainerSound _touchSound = TapContainerSound.None;
    [Authored] List<DeviceWorkingSound> _workSounds = [];
    [Authored] bool _isLoop = false;
    [Authored] bool _isNotFade = false;
    [Authored] DeviceCompleteSound _completeSound = DeviceCompleteSound.None;
    [Authored] List<DeviceCookedSound> _cookedSounds = [];

    public ProductHolder? ProductHolder { get; private set; }

    public ContainerGroup ContainerGroup { get; private set; } = null!;

    /// <summary>Where its product will go.</summary>
    public IServeTarget? ReservedTarget => Reservation.ReservedTarget;

    /// <summary>Whose product will come here.</summary>
    public IServeSource? ReservedSource => Reservation.ReservedSource;

    public int LastReceivedId { get; private set; }

    public List<IServeTarget> Targets => _targets.Count > 0 ? _targets : ContainerGroup.Target;

    /// <summary>Those that replace its device's.</summary>
    internal List<IServeTarget> OwnTargets => _targets;

    /// <summary>The one that replaces its device's.</summary>
    internal IServeSource? OwnSource => _source;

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

    public bool IsReserved => Reservation.IsReserved;

    public bool IsReadyToServe => !Reservation.IsBusy && ProductHolder?.IsReadyToServe == true && !IsReserved;

    internal bool IsServingCustomers => Targets is [CustomerManager];

    internal Reservation Reservation => field ??= new(this);

    internal AcceptRules Rules => field ??= new(this);

    internal PlaceLooks Looks => field ??= new(this);

    internal PlaceTaps Taps => field ??= new(this);

    internal PlaceSounds Sounds => field ??= new(this, _touchSound, _workSounds, _isLoop, _isNotFade, _completeSound, _cookedSounds);

    /// <summary>Called by the device before each level.</summary>
    public virtual void Initialize(ContainerGroup containerGroup, bool active)
    {
        ContainerGroup = containerGroup;
        try
        {
            Looks.SetVisible(active || ForceActive);
            Looks.ChangeIdleObj(WorkState.idle);
            if (IsServingCustomers) Listen<CustomerEventDefine.MagicThief>(_ => Start(this.MagicThiefShowEffect));
        }
        // the other places still work
        catch (Exception error) { Mistakes.Report($"this Name {Name}  parent Name {Object.Parent?.Name} {error}"); }
    }

    /// <param name="isThrow">The player threw it away; that counts.</param>
    public void RemoveProduct(bool isThrow)
    {
        if (isThrow) LevelEventDefine.ThrowProduct.SendEventMessage(this);
        Looks.ChangeIdleObj(WorkState.idle);
        ProductHolder?.Dispose();
        ProductHolder = null;
        Sounds.StopAll();
        Taps.CancelWrongDish();
        DiscardResponse.Invoke();
        ContainerGroup.TryAutoFill();
    }

    protected virtual void ConsumeProduct() => RemoveProduct(isThrow: false);

    public void OnProductStateChanged() => ProductStateChangedResponse.Invoke();

    internal ProductHolder GetOrCreateProductHolder() => ProductHolder ??= Game.Current.Get<ProductManager>().CreateProductHolder(
        GameConfig.Current.QueryById<UpgradableEntry>(LinkedId)!.DishGroup, TransformRoot ?? Object, ContainerIndex);

    public void RemoveReservedTarget() => Reservation.RemoveReservedTarget();

    public virtual bool OnServed(IServeSource source, bool serveAll)
    {
        if (!IsActing || !Rules.CanAccept(source)) return false;
        if (NoStorage && ReservedTarget == null)
        {
            if (Reservation.TryReserveTarget(source, serveAll) is not { } next) return false;
            Reservation.ReserveTarget(next);
        }
        Reservation.BeginHandOver();
        GetOrCreateProductHolder().AddIngredientsData(source.Ingredients);
        Start(() => source.TransferTo(this));
        OnReplenishResponse.Invoke();
        return true;
    }

    public IServeTarget? FindTargetToReserve(IServeSource source, bool serveAll) =>
        IsActing && !IsReserved && Rules.CanAccept(source) ? this : null;

    public void OnReceived(List<int> ingredients, bool force)
    {
        Reservation.EndHandOver();
        if (ProductHolder == null)
        {
            Log.Error($"[ProductContainer.OnReceived()] 容器 {LinkedId} 的 ProductHolder 为空，请检查。");
            return;
        }
        LastReceivedId = ingredients.FirstOrDefault();
        if (UseSprite) ProductHolder.AddIngredients(ingredients, isOrder: false, LinkedId);
        else if (ProductHolder.ProductCooking is { } cooking)
        {
            cooking.FireTrigger(new ProductIngredientTrigger(ingredients, force));
            return;
        }
        else ProductHolder.AddCooking(this, LinkedId, force);
        if (ProductHolder != null && ProductHolder.ProductCooking?.CurrentState is not (ProductState.Cooked or ProductState.Burning))
            Looks.ChangeIdleObj(WorkState.work);
        Looks.PlayElasticAnimation();
    }

    public void OnEnterCooking() => Sounds.PlayWorking();

    /// <param name="isIntoCooked">It stays as it is; else it begins to burn.</param>
    public void OnCooked(bool isIntoCooked)
    {
        Sounds.PlayCooked();
        CookedResponse.Invoke();
        Looks.ChangeIdleObj(isIntoCooked ? WorkState.cooked : WorkState.burning);
        if (AutoServe) Serve();
    }

    public void OnEnterBurnt()
    {
        Sounds.StopCookedMusic();
        Looks.ChangeIdleObj(WorkState.burn);
    }

    protected override void OnUpdate() => Sounds.Follow();

    public virtual bool OnSingleTapped() => Taps.OnSingleTapped();

    public virtual bool OnDoubleTapped() => Taps.OnDoubleTapped();

    /// <summary>A tap on the device that reaches this place.</summary>
    public bool FireClick(bool checkServeWrong) => Taps.FireClick(checkServeWrong);

    public bool CheckCanThrow() => Taps.CheckCanThrow();

    public virtual bool Serve()
    {
        if (!IsReadyToServe || !Offer())
        {
            FailServeResponse.Invoke();
            return false;
        }
        RemoveReservedTarget();
        Sounds.StopCookedMusic();   // the next product may begin to cook at once
        ConsumeProduct();
        SuccessfulServeResponse.Invoke();
        return true;
    }

    /// <summary>Lets the way be seen, then hands over what the product holds now.</summary>
    public virtual async Task TransferTo(IServeTarget target)
    {
        var ingredients = Ingredients;   // the holder goes, its list stays
        await Transit(target);
        target.OnReceived(ingredients, false);
    }

    public IServeSource? OnRequestToServe(IServeTarget target)
    {
        if (!IsActing) return null;
        if (IsReadyToServe) return this;
        return AutoServe && !TapToFill ? RequestToServe(target) : null;
    }

    public bool CheckReserved(IServeTarget target) => Reservation.CheckReserved(target);

    public override void TryRequestToServe()
    {
        Log.Verbose($"StartWork  {LinkedId}  name {Name}");
        RequestToServe(null)?.Serve();
    }

    bool Offer()
    {
        if (ReservedTarget != null) return ReservedTarget.OnServed(this, ServeAll);
        var served = false;
        foreach (var target in Targets)
        {
            served |= target.OnServed(this, ServeAll);
            if (served && !ServerAllTarget) break;
        }
        return served;
    }

    /// <summary>Asks its own source for more.</summary>
    /// <param name="from">Where the product would go on to, when that is known.</param>
    internal IServeSource? RequestToServe(IServeTarget? from)
    {
        if (!IsEmpty && !TapToFill || Source?.OnRequestToServe(this) is not { } source) return null;
        if (!NoStorage) return source;
        if ((from ?? Reservation.TryReserveTarget(source, ServeAll)) is not { } target) return null;
        Reservation.ReserveTarget(target);
        return source;
    }
}
