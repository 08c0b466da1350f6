using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

public enum GenerateCustomerType
{
    /// <summary>One guest after the other, to any free seat.</summary>
    Normal = 0,

    /// <summary>Each seat asks for its own next guest.</summary>
    CoveringSeat = 1,
}

/// <summary>Brings guests in, keeps those on stage, and takes the dishes that are served to them.</summary>
public sealed class CustomerManager : SceneComponent, IServeTarget
{
    const float NoRate = -1;
    const int AnySeat = -1;
    const int LastLeftSeat = 2;

    /// <summary>Both ends of the street, on the line on which everybody walks.</summary>
    public Vector2[] InitialPosition = [];

    /// <summary>Every guest lies below it.</summary>
    public SceneObject Root = null!;

    /// <summary>Order bubbles hang higher.</summary>
    public bool IsTop = true;

    public SeatManager SeatManager = null!;

    /// <summary>Percent on top of a level's chance for special guests.</summary>
    [Authored] float _specialCustomerFixWeight = 0;

    readonly List<CustomerEntity> _activatedCustomers = [];
    CustomerPool _pool = null!;
    LevelInfo _levelInfo = null!;
    GenerateCustomerType _generateCustomerType;
    int _pauseUpdateCount;
    int _pauseServeCount;

    /// <summary>Everybody on stage, in the order of the last sorting.</summary>
    public IReadOnlyList<CustomerEntity> ActivatedCustomers => _activatedCustomers;

    bool _isCanPresentCustomer;
    float _lastCustomerGenerateTime;

    public bool IsInitialized { get; private set; }

    /// <summary>Nobody is on stage.</summary>
    public bool NoActivityCustomer => _activatedCustomers.Count == 0;

    public bool HaveWaitingCustomer => _activatedCustomers.Exists(guest => guest.IsWaiting && IsGuestOf(guest, PlayerType.Player));

    /// <summary>One of the player's guests walks in, or may still set out.</summary>
    public bool ExpectsGuests => !HasCustomerLimit() || !HasNoMoreCustomers(PlayerType.Player) || _activatedCustomers
        .Exists(guest => guest is { PlayerType: PlayerType.Player, CurMoveStatus: CustomerEntity.MoveStatus.Entering });

    public bool IsPauseUpdate => _pauseUpdateCount > 0;

    public bool IsPauseServe => _pauseServeCount > 0;

    static LevelManager Level => LevelManager.Instance!;

    public Task Initialize()
    {
        _levelInfo = LevelInfo.Current;
        _generateCustomerType = _levelInfo.LevelEntry.SceneStandAlone ? GenerateCustomerType.Normal : GenerateCustomerType.CoveringSeat;
        SeatManager.Init();
        _pool = new(this, _levelInfo, _specialCustomerFixWeight, RecycleObjCustomer);
        _pool.LoadGuests();
        RegisterEvents();
        IsInitialized = true;
        return Task.CompletedTask;
    }

    /// <summary>The player's most impatient guest who waits.</summary>
    public CustomerEntity? GetWaitingCustomer() => GetWaitingCustomers(PlayerType.Player).FirstOrDefault();

    public List<CustomerEntity> GetWaitingCustomers(PlayerType playerType) => GetCustomers(playerType).FindAll(guest => guest.IsWaiting);

    /// <summary>The guests of a side, the most impatient first. Where sides share their guests, all of them.</summary>
    public List<CustomerEntity> GetCustomers(PlayerType playerType)
    {
        SortedCustomers();
        return _activatedCustomers.FindAll(guest => IsGuestOf(guest, playerType));
    }

    bool IsGuestOf(CustomerEntity guest, PlayerType side) => !_levelInfo.LevelEntry.SameScreenAndStandalone || guest.PlayerType == side;

    public void SortedCustomers()
    {
        var sorted = _activatedCustomers.OrderBy(guest => guest.GetPayForPriority()).ThenBy(guest => guest.Mood).ToArray();
        _activatedCustomers.Clear();
        _activatedCustomers.AddRange(sorted);
    }

    public CustomerSeatEntry? GetSeatByIndex(int index) => SeatManager.GetSeatByIndex(index);

    public CustomerSeatEntry? TryGetEmptySeat() => SeatManager.TryGetEmptySeat();

    /// <summary>Pauses are counted: the last one to end lets guests go on.</summary>
    public void ChangePauseUpdateStatus(bool isPause)
    {
        _pauseUpdateCount += isPause ? 1 : -1;
        Log.Verbose($"CustomerAreaSimulator ChangePauseUpdateStatus IsPause = {isPause}, PauseUpdateCount = {_pauseUpdateCount}");
    }

    public void ChangePauseServeStatus(bool isPause)
    {
        _pauseServeCount += isPause ? 1 : -1;
        Log.Verbose($"CustomerAreaSimulator ChangePauseServeStatus IsPause = {isPause}, PauseServeCount = {_pauseServeCount}");
    }

    /// <summary>The level is over: everybody hurries out, and nobody counts as lost.</summary>
    public void WalkOffAllCustomer()
    {
        foreach (var guest in _activatedCustomers.ToArray()) guest.OnGameOver();
    }

    /// <summary>A lost level loses its guests too; on a won one they only go home.</summary>
    public void ForceLeave()
    {
        if (Level.Result is LevelResult.TimeOverWin or LevelResult.CustomerOverWin) return;
        foreach (var guest in _activatedCustomers.ToArray()) guest.TryForceLeave();
    }

    protected override void OnUpdate()
    {
        if (!IsInitialized || IsPauseUpdate || Level.Status is not (LevelStatus.Running or LevelStatus.Finish)) return;
        if (_generateCustomerType == GenerateCustomerType.CoveringSeat) SeatManager.Tick();
        else TryCreateCustomer();
        for (var i = _activatedCustomers.Count - 1; i >= 0; i--) if (i < _activatedCustomers.Count) _activatedCustomers[i].Tick();
    }

    void RegisterEvents()
    {
        Listen<LevelEventDefine.StartCreateCustomer>(_ => StartCreateCustomer());
        Listen<LevelEventDefine.TimeOverWin>(_ => WalkOffAllCustomer());
        Listen<LevelEventDefine.GameFinish>(_ => ForceLeave());
        Listen<UserEventDefine.OneMoreTimeByUseShortcutProp>(_ => this.RecoverEverybody());
        Listen<CustomerEventDefine.RequestCustomer>(SeatAsks);
        Listen<CustomerEventDefine.WolfScream>(message => this.WolfScream(message.Entity));
        Listen<LevelEventDefine.RestoreCustomerMoodByUseShortcutProp>(this.RestoreMoodByBooster);
        Listen<LevelEventDefine.OrderBoomByUseShortcutProp>(message =>
            this.CheckShowOrderBoomEffect(message.Id, message.Target, message.Count));
    }

    public CustomerEntity GetCustomer(bool forceNormal) => _pool.GetCustomer(forceNormal);

    public void StartCreateCustomer()
    {
        _isCanPresentCustomer = true;
        _lastCustomerGenerateTime = Level.TotalIntervalTime + _levelInfo.StartWaitTIme;
    }

    public bool IsCanCreateCustomer(PlayerType playerType)
    {
        if (!_isCanPresentCustomer || Level.IsFinish || HasCustomerLimit() && HasNoMoreCustomers(playerType)) return false;
        return _generateCustomerType == GenerateCustomerType.CoveringSeat || Level.TotalIntervalTime >= _lastCustomerGenerateTime;
    }

    /// <summary>A level against the clock never runs out of guests.</summary>
    bool HasCustomerLimit() => _levelInfo.LimitTimer < 1;

    /// <summary>A robot with guests of its own in this room has as many as the player.</summary>
    static bool HasNoMoreCustomers(PlayerType playerType) =>
        playerType == PlayerType.Opponent && Level is LevelManagerWithRobot { SameScreenAndStandalone: true, Robot: { } robot }
            ? !robot.CanCreateCustomer
            : !Level.CanCreateCustomer;

    void TryCreateCustomer()
    {
        if (!IsCanCreateCustomer(PlayerType.Player) || SeatManager.TryGetEmptySeat() is not { } seat) return;
        GenerateCustomer(seat, NoRate);
    }

    /// <summary>A scripted guest who sits already. He is not counted.</summary>
    public void ForceCreateCustomer(List<int> dishes, float rate, int seatIndex, int energyCount)
    {
        if (Seat(seatIndex) is not { } seat) return;
        var guest = GetCustomer(forceNormal: false);
        _activatedCustomers.Add(guest);
        guest.Refresh(seat, InitialPosition[0], InitialPosition[1], isForceInit: true, dishes, energyCount);
        if (rate > 0)
        {
            guest.ModifyMoodWithMaxMood(rate);
            guest.UpdateMood();
        }
        _lastCustomerGenerateTime += _levelInfo.Spawn;
    }

    public void ForceCreateCustomerWithRate(float rate, int seatIndex)
    {
        if (Seat(seatIndex) is { } seat) GenerateCustomer(seat, rate);
    }

    /// <summary>For tests and pictures: one of the level's guests walks to a seat.</summary>
    public CustomerEntity ForceCreateCustomerById(int id, int seatIndex)
    {
        var guest = _pool.GetCustomer(id);
        _activatedCustomers.Add(guest);
        guest.Refresh(Seat(seatIndex)!, InitialPosition[0], InitialPosition[1], isForceInit: false, null, 0);
        return guest;
    }

    CustomerSeatEntry? Seat(int index) => index == AnySeat ? SeatManager.TryGetEmptySeat() : SeatManager.GetSeatByIndex(index);

    /// <summary>The next guest is due a while after this one was, also when this one had to wait for a seat.</summary>
    void GenerateCustomer(CustomerSeatEntry seat, float moodRate)
    {
        Place(seat, moodRate, _levelInfo.NearestSeat);
        _lastCustomerGenerateTime += _levelInfo.Spawn;
        CustomerEventDefine.GenerateCustomer.SendEventMessage(PlayerType.Player);
    }

    void SeatAsks(CustomerEventDefine.RequestCustomer request)
    {
        var isShared = _levelInfo.LevelEntry.SameScreenAndStandalone;
        var isOnThisStage = request.PlayerType == PlayerType.Player || isShared;
        if (!isOnThisStage || !IsCanCreateCustomer(request.PlayerType) || request.CustomerSeatModel.Entry is not { } seat) return;
        Place(seat, request.MoodRate, _levelInfo.NearestSeat || isShared);
        CustomerEventDefine.GenerateCustomer.SendEventMessage(request.PlayerType);
    }

    void Place(CustomerSeatEntry seat, float moodRate, bool isNearest)
    {
        var guest = GetCustomer(forceNormal: false);
        var entry = isNearest ? seat.Index > LastLeftSeat ? 1 : 0 : Game.Current.Random.Next(2);
        _activatedCustomers.Add(guest);
        guest.Refresh(seat, InitialPosition[entry], InitialPosition[1 - entry], isForceInit: false, null, 0);
        if (moodRate > NoRate) guest.ModifyMood(moodRate);
    }

    void RecycleObjCustomer(CustomerEntity guest)
    {
        guest.Rest();
        _pool.Return(guest);
        _activatedCustomers.Remove(guest);
    }

    public bool OnServed(IServeSource source, bool serveAll)
    {
        var holder = HolderOf(source);
        if (IsPauseServe || holder == null || PayForTheOrder(holder, PlayerType.Player) == null) return false;
        Start(() => source.TransferTo(this));
        return true;
    }

    public IServeTarget FindTargetToReserve(IServeSource source, bool serveAll) =>
        throw new NotSupportedException("Guests promise nothing: places that serve them must not ask for a promise");

    /// <summary>Promises a portion to a product that somebody will bring.</summary>
    public CustomerEntity? FindTargetToReserve(IServeSource source, out BaseOrderEntity? order)
    {
        order = null;
        if (HolderOf(source) is not { IsFinishedDish: true } holder) return null;
        foreach (var guest in GetCanCompleteCustomers(PlayerType.Player).OrderBy(guest => guest.Mood))
            if ((order = guest.Bill.TryReserveTheOrder(holder)) != null) return guest;
        return null;
    }

    public void OnReceived(List<int> ingredients, bool force)
    {
    }

    /// <returns>The picture of the order that was paid, or null when nobody wants the dish.</returns>
    public SceneObject? PayForTheOrder(ProductHolder holder, PlayerType playerType) =>
        holder.IsFinishedDish ? PayForTheOrder(holder.DishId, holder.Object.WorldPosition, OrderSource.Worktable, playerType, 1) : null;

    public SceneObject? PayForTheOrder(int dishId, Vector3 position, OrderSource orderSource, PlayerType playerType, float priceRate)
    {
        var urgent = _levelInfo.IsSpecialRuleLevel ? GetHighPriorityOrders(PlayerType.Player).Find(order => order.Id == dishId) : null;
        var possible = urgent == null ? GetAllCanCompleteOrders(dishId, playerType) : [urgent];
        // What a side has kept for itself is safe, so it serves the others first.
        if ((possible.Find(order => !order.IsPossess(playerType)) ?? possible.FirstOrDefault()) is not { Menu: { } menu } chosen)
            return null;
        var picture = chosen.Go;
        menu.Customer.Bill.PayForAssignedOrder(chosen, position, orderSource, priceRate, playerType);
        return picture;
    }

    public List<CustomerEntity> GetCanCompleteCustomers(PlayerType playerType) =>
        GetCustomers(playerType).FindAll(guest => guest.IsCanComplete(playerType));

    public List<BaseOrderEntity> GetAllCanCompleteOrders(int dishId, PlayerType playerType) =>
        GetAllCanCompleteOrder(playerType).FindAll(order => order.Accepts(dishId));

    public List<BaseOrderEntity> GetAllCanCompleteOrder(PlayerType playerType) =>
        [.. GetCanCompleteCustomers(playerType).SelectMany(guest => guest.GetAllCanCompleteOrders(playerType))];

    /// <summary>Orders with a special rule.</summary>
    public List<BaseOrderEntity> GetHighPriorityOrders(PlayerType playerType) =>
        GetAllCanCompleteOrder(playerType).FindAll(order => order is OrderEntity { SpecialRulesType: not SpecialRulesType.None });

    /// <summary>Dishes that the player's guests have ordered, served or not.</summary>
    public List<int> GetAllCustomerOrdersWithDishGroup(int dishGroup) =>
        [.. GetCustomers(PlayerType.Player).SelectMany(guest => guest.GetOrderIdWithDishGroup(dishGroup))];

    /// <summary>All that the player's guests have ordered, served or not.</summary>
    public List<BaseOrderEntity> GetAllCustomerAllOrderEntities() =>
        [.. GetCustomers(PlayerType.Player).SelectMany(guest => guest.Menu.Orders)];

    static ProductHolder? HolderOf(IServeSource source) => source switch
    {
        ProductContainer place => place.ProductHolder,
        IngredientContainer box => box.ProductHolder,
        _ => null,
    };
}
