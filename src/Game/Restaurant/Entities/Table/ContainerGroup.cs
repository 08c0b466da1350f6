/*
 * Stands between those who give food and the places of one device. Init has to run first: it reads
 * the player's levels, sets the number of places and the times, initializes the places and settles
 * their order. After that OnServed offers incoming food to the places by the preferences of its
 * giver, while taps and requests turn to filled places first. All of these work on
 * ProductContainers, whose order decides between places that are equally suitable. The group keeps
 * no food itself, so Serve and TransferTo throw.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

public enum EAutoFill { None = 0, AutoServeWhenAnyEmpty = 1, AutoServeWhenAllEmpty = 2 }

/// <summary>A row of places that share a device: a waffle iron, plates, glasses. It chooses which place takes what is offered.</summary>
public class ContainerGroup : AbstractContainer, IServeSource, IServeTarget, ITapResponder
{
    const float FromTable = -1;

    // This device is filled again by itself once it was upgraded, and the next one with it.
    const int SelfFillingDevice = 22000205;

    public int LinkedId;

    // Each of these reads one property of another device.
    [Authored] bool _enableLinkedIdForCookerNum = false;
    [Authored] int _linkedIdForCookerNum = 0;
    [Authored] bool _enableLinkedIdForCookerTime = false;
    [Authored] int _linkedIdForCookerTime = 0;
    [Authored] bool _enableLinkedIdForOverCookTime = false;
    [Authored] int _linkedIdForOverCookTime = 0;
    [Authored] bool _enableLinkedIdForUnLock = false;
    [Authored] int _linkedIdForUnLock = 0;

    /// <summary>Seconds; -1 for the device's own.</summary>
    [Authored] float _fixWorkTime = FromTable;

    [Authored] bool _tapToFill = false;
    [Authored] bool _autoServe = false;
    [Authored] bool _serveAll = false;
    [Authored] bool _noStorage = false;

    public EAutoFill eAutoFill;

    /// <summary>In the order in which they are served.</summary>
    public ProductContainer[] ProductContainers = [];

    /// <summary>Another order, when it is not the one on the table.</summary>
    public ProductContainer[] ProductContainersServiceSequence = [];

    [Authored] List<IServeTarget> _target = [];
    [Authored] IServeSource? _source = null;
    [Authored] List<int> _linkedTargets = [];
    public int TargetsCount;

    /// <summary>Sequences of ingredients that may be put together here; none for the steps of the table.</summary>
    public List<IngredientSequence> AcceptSequences = [];

    [Authored] List<int> _linkedSource = [];

    /// <summary>A place must hold all ingredients that are asked for, not just one.</summary>
    public bool LinkedSourceFullMatch;

    [Authored] int _linkedSourceNum = 0;

    /// <summary>A tap reaches every place.</summary>
    public bool TapOnEach;

    public bool TapAnimation;
    public bool NonEmptyContainerFirst;
    public bool OnlyEmptyContainer;
    [Authored] bool _onlyFristPosServe = false;
    [Authored] bool _isPriorityServerCustomNeedDish = false;

    Vector3 _initScale = Vector3.One;
    float _maxCookTime;

    public List<IServeTarget> Target => _target;

    public List<int> LinkedTargets => _linkedTargets;

    public List<int> LinkedSources => _linkedSource;

    /// <summary>Places in use.</summary>
    public int ContainerNum { get; private set; }

    /// <summary>Seconds.</summary>
    public float CookTime { get; private set; }

    /// <summary>Seconds until something done is burnt; 0 never.</summary>
    public float OverCookTime { get; private set; }

    public override bool TapToFill => _tapToFill;

    public override bool AutoServe => _autoServe;

    public override bool ServeAll => _serveAll;

    public override bool NoStorage => _noStorage;

    /// <summary>
    /// Places out of use are asked too, and a device without places counts as empty.
    /// </summary>
    public override bool IsEmpty => Array.TrueForAll(ProductContainers, place => place.IsEmpty);

    /// <summary>
    /// Here only acting places matter: with two of three acting and both filled, the device is full
    /// although the third is empty.
    /// </summary>
    public bool IsFull => !Array.Exists(ProductContainers, place => place.IsActing && place.IsEmpty);

    public int ProductContainerEmptyCount => ProductContainers.Count(place => place.IsEmpty);

    public int ProductContainerHolderCount => ProductContainers.Count(place => !place.IsEmpty);

    /// <summary>
    /// Cooking in 3 seconds against a reference of 6 gives 2, so the animation runs twice as fast.
    /// A time of 0 gives 1 and avoids the division.
    /// </summary>
    public float CookingAnimationTimeScale => CookTime > 0 ? _maxCookTime / CookTime : 1;

    /// <summary>
    /// LinkedId is the fallback for this and the three properties that follow. With its switch set,
    /// one property follows another device while the rest stay with LinkedId.
    /// </summary>
    public int LinkedIdForCookerNum => _enableLinkedIdForCookerNum ? _linkedIdForCookerNum : LinkedId;

    public int LinkedIdForCookerTime => _enableLinkedIdForCookerTime ? _linkedIdForCookerTime : LinkedId;

    public int LinkedIdForOverCookTime => _enableLinkedIdForOverCookTime ? _linkedIdForOverCookTime : LinkedId;

    /// <summary>The item that brings this device into the kitchen.</summary>
    public int LinkedIdForUnLock => _enableLinkedIdForUnLock ? _linkedIdForUnLock : LinkedId;

    public IServeSource? Source => _source;

    public int LinkedTargetsCount => TargetsCount;

    public List<List<int>> AcceptIngredients { get; private set; } = [];

    public int LinkSourceNum => _linkedSourceNum;

    /// <summary>A device itself hands over nothing; its places do.</summary>
    public List<int> Ingredients => [];

    /// <summary>Prepares the device for a level as far as the player has upgraded it.</summary>
    public virtual void Init()
    {
        var (devices, profile) = (GameConfig.Current.Get<DeviceConfig>(), GameSave.Current.Get<RestaurantProfile>());
        ContainerNum = devices.GetCookerNum(LinkedIdForCookerNum, profile.GetEntityLevel(LinkedIdForCookerNum));
        // Only exactly -1 asks the table; any other value, 0 included, is taken as seconds and
        // ignores the player's level.
        CookTime = _fixWorkTime != FromTable
            ? _fixWorkTime
            : devices.GetCookTime(LinkedIdForCookerTime, profile.GetEntityLevel(LinkedIdForCookerTime));
        // This is the reference for CookingAnimationTimeScale. A fixed time sets both values
        // alike, so the scale is then 1 unless that time is 0 or less, which also gives 1.
        _maxCookTime = _fixWorkTime != FromTable ? _fixWorkTime : devices.GetCookTime(LinkedIdForCookerTime, -1);
        OverCookTime = devices.GetOverCookTime(LinkedIdForOverCookTime, profile.GetEntityLevel(LinkedIdForOverCookTime));
        _initScale = Object.NormalScale();
        AcceptIngredients = AcceptSequences.ConvertAll(sequence => sequence.Ingredients);
        // This has to come before the reordering, because a place is in use or not by its index in
        // the authored order.
        InitializeProductContainers();
        // Active places come first, since false sorts before true, and the sort is stable, so the
        // service sequence holds within both halves. A sequence of another length is ignored.
        if (ProductContainersServiceSequence.Length > 0 && ProductContainersServiceSequence.Length == ProductContainers.Length)
            ProductContainers = [.. ProductContainersServiceSequence.OrderBy(place => !place.Object.IsActive)];
        // Both devices read the level of the first one, and the result replaces whatever eAutoFill
        // was authored.
        if (LinkedId is SelfFillingDevice or SelfFillingDevice + 1)
            eAutoFill = profile.GetEntityLevel(SelfFillingDevice) != 1 ? EAutoFill.AutoServeWhenAnyEmpty : EAutoFill.None;
    }

    public ProductHolder? GetProductHolder() => Array.Find(ProductContainers, place => !place.IsEmpty)?.ProductHolder;

    /// <summary>Fills places that are free, if the device does that by itself.</summary>
    public void TryAutoFill()
    {
        // One mode waits until the last place is empty, the other is due as soon as one is. With
        // one of three places still filled, only AutoServeWhenAnyEmpty goes on.
        var isDue = eAutoFill == EAutoFill.AutoServeWhenAllEmpty && IsEmpty
            || eAutoFill == EAutoFill.AutoServeWhenAnyEmpty && ProductContainerEmptyCount > 0;
        if (!isDue) return;
        foreach (var place in ProductContainers) place.TryRequestToServe();
    }

    protected virtual void InitializeProductContainers()
    {
        // With three places and a ContainerNum of 2, indexes 0 and 1 are initialized as in use and
        // index 2 as not.
        for (var i = 0; i < ProductContainers.Length; i++) ProductContainers[i].Initialize(this, i < ContainerNum);
    }

    /// <summary>
    /// False sorts before true, so filled places lead, and each half keeps the order of
    /// ProductContainers.
    /// </summary>
    IEnumerable<ProductContainer> NonEmptyFirst => ProductContainers.OrderBy(place => place.IsEmpty);

    ProductContainer[] NonEmpty => Array.FindAll(ProductContainers, place => !place.IsEmpty);

    ProductContainer[] Empty => Array.FindAll(ProductContainers, place => place.IsEmpty);

    static CustomerManager? Guests => LevelManager.Instance?.CustomerManager;

    public virtual bool OnServed(IServeSource source, bool serveAll)
    {
        Log.Verbose("------------OnServed-------------");
        var box = source as IngredientContainer;
        // This is the device the product comes from, not this one: the flags read from it are the
        // giver's wishes.
        var device = (source as ProductContainer)?.ContainerGroup;
        // If no place suits an order, or the best one refuses, the food goes on to the rules that
        // follow.
        if (box?.CustomerOrderFirst == true && BestForOrders(box)?.OnServed(source, false) == true) return true;
        // This rule is final: when no empty place accepts, filled ones are not tried. The
        // preferences after it merely go first and fall through on refusal.
        if (device?.OnlyEmptyContainer == true) return Offer(Empty, source);
        if ((box?.NonEmptyContainerFirst == true || device?.NonEmptyContainerFirst == true) && Offer(NonEmpty, source)) return true;
        if (box?.EmptyContainerFirst == true && Offer(Empty, source)) return true;
        if (box != null && _isPriorityServerCustomNeedDish && ServeWhatIsWaitedFor(box, serveAll)) return true;
        return OfferInTurn(source, box, serveAll);
    }

    public IServeTarget? FindTargetToReserve(IServeSource source, bool serveAll)
    {
        // The first place that finds a target decides. With serveAll the whole device is returned
        // instead of that target, as the food is meant for more than one place.
        foreach (var place in ProductContainers)
            if (place.FindTargetToReserve(source, false) is { } found) return serveAll ? this : found;
        return null;
    }

    public void OnReceived(List<int> ingredients, bool force)
    {
    }

    public IServeSource? OnRequestToServe(IServeTarget target)
    {
        // A filled place answers before an empty one. If none answers, the refill is only started,
        // and the caller still gets null this time.
        foreach (var place in NonEmptyFirst) if (place.OnRequestToServe(target) is { } source) return source;
        TryAutoFill();
        return null;
    }

    public bool CheckReserved(IServeTarget target) => Array.Exists(ProductContainers, place => place.CheckReserved(target));

    public bool Serve() => throw new NotSupportedException("The places of a device serve, not the device");

    public Task TransferTo(IServeTarget target) => throw new NotSupportedException("The places of a device serve, not the device");

    public virtual bool OnSingleTapped()
    {
        Log.Verbose("On Single Tapped");
        PlayElasticAnimation();
        var served = false;
        foreach (var place in NonEmptyFirst.ToArray())
        {
            // The check for a wrong dish is put off until all taps are done, so that one refusing
            // place raises no alarm while another can still serve.
            served |= place.FireClick(checkServeWrong: false);
            // After a success the loop goes on only with TapOnEach; before one it goes on unless
            // _onlyFristPosServe is set. If the first of three places refuses and the second
            // serves, the third is normally left alone; with _onlyFristPosServe the second is not
            // even tapped.
            if (served ? !TapOnEach : _onlyFristPosServe) break;
        }
        if (!served) CheckServeWrongDish();
        return served;
    }

    public bool OnDoubleTapped()
    {
        var thrown = false;
        foreach (var place in NonEmptyFirst.ToArray())
        {
            thrown |= place.OnDoubleTapped();
            if (thrown && !TapOnEach) break;
        }
        return thrown;
    }

    /// <summary>
    /// Exists stops at the first place that reports a wrong dish, so later ones are not asked.
    /// </summary>
    public bool CheckServeWrongDish() => Array.Exists(ProductContainers, place => place.Taps.CheckServeWrongDish());

    public void PlayElasticAnimation()
    {
        if (TapAnimation) CommonTween.DoElastic(Object, _initScale);
    }

    static bool Offer(ProductContainer[] places, IServeSource source) => Array.Exists(places, place => place.OnServed(source, false));

    bool OfferInTurn(IServeSource source, IngredientContainer? box, bool serveAll)
    {
        var served = false;
        foreach (var place in ProductContainers)
        {
            // A place that already has what the box gives ends the round: neither it nor any place
            // after it is offered the food.
            if (box?.OnlyFristPos == true && place.Ingredients.IsTrueContainsAll(box.Ingredients)) break;
            // A source reserved for one place skips the others here.
            if (source.CheckReserved(place)) served |= place.OnServed(source, serveAll);
            if (served && !serveAll) break;
        }
        return served;
    }

    /// <summary>The place that is farthest on the way to a dish that somebody has ordered.</summary>
    ProductContainer? BestForOrders(IngredientContainer box)
    {
        if (Guests is not { } guests) return null;
        var dishes = GameConfig.Current.Get<DishConfig>();
        // The first ingredient alone selects the dish group, so the box must have at least one.
        var group = GameConfig.Current.Get<IngredientConfig>().GetDishGroupById(box.Ingredients[0]);
        var ordered = guests.GetAllCustomerOrdersWithDishGroup(group).ConvertAll(dish => dishes.GetIngredients(dish) ?? []);
        // A place qualifies if some ordered dish contains its ingredients together with the box's;
        // the fullest one wins. For an order of 1, 2 and 3 and a box giving 3, a place with 1 and
        // 2 beats a place with 1. With none left the result is null.
        return NonEmpty.Where(place => ordered.Exists(dish => dish.IsTrueContainsAll(place.Ingredients.Concat(box.Ingredients))))
            .MaxBy(place => place.Ingredients.Count);
    }

    /// <summary>A topping goes onto the dish that a guest waits for.</summary>
    bool ServeWhatIsWaitedFor(IngredientContainer box, bool serveAll)
    {
        if (Guests is not { } guests) return false;
        var (dishes, groups) = (GameConfig.Current.Get<DishConfig>(), GameConfig.Current.Get<DishGroupConfig>());
        var ordered = guests.GetAllCustomerAllOrderEntities().Select(order => order.Id).Distinct().ToArray();
        foreach (var place in NonEmpty)
        {
            // The dish must contain what is already there plus the topping, otherwise adding it
            // would spoil the product for that order.
            var wanted = place.Ingredients.Concat(box.Ingredients).ToArray();
            var possible = groups.QueryById(place.ProductHolder!.DishGroupId)?.Dishes ?? [];
            // OnServed stands last because it acts, while the tests before it only look. Unlike
            // BestForOrders this takes the first place that accepts, not the fullest.
            foreach (var dish in ordered.Where(possible.Contains))
                if (dishes.GetIngredients(dish)?.IsContainsAll(wanted) == true && box.CheckReserved(place) && place.OnServed(box, serveAll))
                    return true;
        }
        return false;
    }
}

/// <summary>Ingredients in the order in which they must come.</summary>
public sealed class IngredientSequence
{
    public List<int> Ingredients = [];
}
