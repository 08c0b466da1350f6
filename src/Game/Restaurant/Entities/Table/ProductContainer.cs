using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>One place of a device. It holds at most one product, which cooks here or is put together here.</summary>
public class ProductContainer : AbstractContainer, IServeSource, IServeTarget, ITapResponder
{
    const int AnyButSingle = -1;
    const float WrongDishDelay = 0.2f;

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

    Tween? _wrongDishTweener;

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

    Vector3 _initScale = Vector3.One;
    readonly DeviceSound _sound = new();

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

    AcceptRules Rules => field ??= new(this);

    /// <summary>Called by the device before each level.</summary>
    public virtual void Initialize(ContainerGroup containerGroup, bool active)
    {
        ContainerGroup = containerGroup;
        try
        {
            SetVisible(active || ForceActive);
            ChangeIdleObj(WorkState.idle);
            if (IsServingCustomers) Listen<CustomerEventDefine.MagicThief>(_ => Start(this.MagicThiefShowEffect));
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

    internal ProductHolder GetOrCreateProductHolder() => ProductHolder ??= Game.Current.Get<ProductManager>().CreateProductHolder(
        GameConfig.Current.QueryById<UpgradableEntry>(LinkedId)!.DishGroup, TransformRoot ?? Object, ContainerIndex);

    public void RemoveReservedTarget() => Reservation.RemoveReservedTarget();

    /// <summary>Somebody was offered a dish that nobody waits for. A moment later it counts, if it still lies there.</summary>
    public bool CheckServeWrongDish()
    {
        if (ProductHolder == null || Targets is not [CustomerManager { HaveWaitingCustomer: true }]) return false;
        if (_wrongDishTweener is not { IsActive: true })
            _wrongDishTweener = CommonTween.DelayCall(WrongDishDelay, this.PunishWrongDish).SetTarget(this);
        return true;
    }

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
            ChangeIdleObj(WorkState.work);
        PlayElasticAnimation();
    }

    public void OnEnterCooking()
    {
        if (_workSounds.Count > 0) _sound.PlayWorking(OfStage(_workSounds).Convert2SoundEffect(), _isLoop);
    }

    /// <param name="isIntoCooked">It stays as it is; else it begins to burn.</param>
    public void OnCooked(bool isIntoCooked)
    {
        if (_isLoop && _workSounds.Count > 0) _sound.Stop(OfStage(_workSounds).Convert2SoundEffect(), !_isNotFade);
        SEManager.Instance.Play(_completeSound.Convert2SoundEffect());
        if (_cookedSounds.Count > 0) _sound.PlayLooping(OfStage(_cookedSounds).Convert2SoundEffect());
        CookedResponse.Invoke();
        ChangeIdleObj(isIntoCooked ? WorkState.cooked : WorkState.burning);
        if (AutoServe) Serve();
    }

    public void OnEnterBurnt()
    {
        StopCookedMusic();
        ChangeIdleObj(WorkState.burn);
    }

    public void PlayElasticAnimation()
    {
        if (!UseSprite && !ForceElastic) return;
        Game.Current.Tweens.Kill(Object);
        Object.Scale = _initScale;
        if (!NoElasticIDs.IsTrueContainsAll(Ingredients)) CommonTween.DoElastic(Object);
    }

    public void PlayElasticAnimation(SceneObject target)
    {
        if (UseSprite || ForceElastic) CommonTween.DoElastic(target, _initScale);
    }

    void SetVisible(bool visible)
    {
        Object.IsActive = visible;
        if (!visible) foreach (var render in RenderGOs) render.IsActive = false;
        NoBurntPan?.Initialize(Stage.Of(LinkedId) - 1);
        _initScale = Object.NormalScale();
    }

    internal void ChangeIdleObj(WorkState look)
    {
        if (ObjDisableNotChangeIdleObj && !IsActing) return;
        var canBurn = LevelManager.Instance?.CanBurnt != false;
        var cookedLooksIdle = look == WorkState.cooked && (CookedObjs.Length == 0 || canBurn);
        var burntLooksIdle = look == WorkState.burn && BurnObjs.Length == 0;
        Show(IdleGOs, look == WorkState.idle || cookedLooksIdle || burntLooksIdle);
        Show(WorkGOs, look == WorkState.work || look == WorkState.burning && CookedObjs.Length == 0);
        Show(BurnObjs, look == WorkState.burn);
        Show(CookedObjs, look == (canBurn ? WorkState.burning : WorkState.cooked));

        static void Show(SceneObject[] things, bool isShown)
        {
            foreach (var thing in things) thing.IsActive = isShown;
        }
    }

    void StopCookedMusic()
    {
        if (_cookedSounds.Count > 0) _sound.Stop(OfStage(_cookedSounds).Convert2SoundEffect(), isNeedFade: true);
    }

    T OfStage<T>(List<T> sounds) => sounds[Math.Clamp(Stage.Of(ContainerGroup.LinkedIdForCookerTime) - 1, 0, sounds.Count - 1)];

    protected override void OnUpdate() => _sound.Follow(Object);

    public virtual bool OnSingleTapped()
    {
        if (!IsActing) return false;
        PlayTap();
        return Rules.CheckLinkedIngredients(ContainerGroup.LinkedSources)
            && Ingredients.Count >= ContainerGroup.LinkSourceNum
            && TryServe(checkServeWrong: true);
    }

    /// <summary>A tap on the device that reaches this place.</summary>
    public bool FireClick(bool checkServeWrong)
    {
        if (!IsActing) return false;
        PlayTap();
        return TryServe(checkServeWrong);
    }

    public virtual bool OnDoubleTapped()
    {
        if (!IsActing || !CheckCanThrow()) return false;
        SEManager.Instance.Play(SoundEffect.Throw);
        RemoveProduct(isThrow: true);
        return true;
    }

    public bool CheckCanThrow()
    {
        if (ProductHolder == null || IsReserved || Reservation.IsBusy || ProductHolder.IsCooking) return false;
        if (IsBurnt || SingleCanThrow) return true;
        if (ThrowMustBurnt) return false;
        return DiscardedIngredientCount == AnyButSingle ? !IsSingleFood : ProductHolder.IsOverFoodCount(DiscardedIngredientCount);
    }

    public virtual bool Serve()
    {
        if (!IsReadyToServe || !Offer())
        {
            FailServeResponse.Invoke();
            return false;
        }
        RemoveReservedTarget();
        StopCookedMusic();   // the next product may begin to cook at once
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

    bool TryServe(bool checkServeWrong)
    {
        if (IsReserved && ReservedSource != _source || Reservation.IsBusy) return false;
        var served = ProductHolder != null
            && (Serve() || ProductHolder?.OnSingleTapped() == true || checkServeWrong && CheckServeWrongDish());
        if (served || !TapToFill) return served;
        return RequestToServe(null)?.Serve() == true;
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
    IServeSource? RequestToServe(IServeTarget? from)
    {
        if (!IsEmpty && !TapToFill || Source?.OnRequestToServe(this) is not { } source) return null;
        if (!NoStorage) return source;
        if ((from ?? Reservation.TryReserveTarget(source, ServeAll)) is not { } target) return null;
        Reservation.ReserveTarget(target);
        return source;
    }

    void PlayTap()
    {
        PlayElasticAnimation();
        SEManager.Instance.Play(_touchSound.Convert2SoundEffect());
        if (IsBurnt) ThrowHint.Show(Object);
    }
}
