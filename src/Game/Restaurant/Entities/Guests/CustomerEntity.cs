using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// One guest: walks in, orders, waits as long as the patience lasts, pays and walks out. The same object comes again later.
/// </summary>
public partial class CustomerEntity : SceneComponent, ICustomer
{
    const float NormalSpeed = 5.8f;
    const float HurrySpeed = 2.2f;

    /// <summary>How strongly this guest's patience runs.</summary>
    public float CardinalRate = 1;

    /// <summary>The row of the table of guests.</summary>
    public int Id;

    /// <summary>The part of the patience with which the guest comes.</summary>
    public float InitMoodRate = 1;

    public Figure BodyAni = null!;
    public SceneObject TalkNodeTrans = null!;
    public SceneObject EffectRoot = null!;

    Action<CustomerEntity> _recycleCallBack = static _ => { };
    float _extraRate = 1;
    bool _isForceInit;
    bool _isFinishOrder;

    public enum MoveStatus { None = 0, Entering = 1, Waiting = 2, Leaving = 3, WaitLeaving = 4 }

    public MenuEntity Menu { get; private set; } = null!;

    /// <summary>Counts the visits, so that what was begun in one never touches the next.</summary>
    public int Visit { get; private set; }

    public LevelInfo LevelInfo { get; private set; } = null!;

    public PlayerType PlayerType { get; private set; }

    public CustomerSeatEntry SeatEntryInfo { get; private set; } = null!;

    public int SeatIndex => SeatEntryInfo.Index;

    /// <summary>The guest goes without having been served.</summary>
    public bool IsFailToLeave { get; private set; }

    /// <summary>Card energy that the order brings.</summary>
    public int Energy { get; private set; }

    /// <summary>What the guest has paid in this visit.</summary>
    public float OrdersPrice { get; private set; }

    public bool IsVip { get; set; }

    public MoveStatus CurMoveStatus { get; private set; }

    public bool IsWaiting => CurMoveStatus == MoveStatus.Waiting;

    public bool IsWaitLeaving => CurMoveStatus == MoveStatus.WaitLeaving;

    /// <summary>Cards may choose this guest.</summary>
    public virtual bool IsCanRole => IsWaiting && !Menu.IsDone;

    public bool IsUniversalMenu => Menu.IsHaveUniversalOrder;

    public bool IsActivity =>
        CurMoveStatus == MoveStatus.Entering || IsCanComplete(PlayerType.Player) || IsCanComplete(PlayerType.Opponent);

    public bool IsCanComplete(PlayerType playerType) => IsWaiting && Menu.IsCanComplete(playerType);

    public List<BaseOrderEntity> GetAllCanCompleteOrders(PlayerType playerType) => Menu.GetAllCanCompleteOrders(playerType);

    public List<int> GetOrderIdWithDishGroup(int dishGroup) =>
        [.. Menu.Orders.Select(order => order.Id).Where(dish => GameConfig.Current.Get<DishConfig>().GetDishGroup(dish) == dishGroup)];

    /// <summary>Guests with a lower number are served first.</summary>
    public virtual int GetPayForPriority() => 0;

    static LevelManager Level => LevelManager.Instance!;

    static LevelRuntimeData RuntimeData => Level.LevelRuntimeData;

    /// <summary>Once for each object.</summary>
    public void Initialize(MenuEntity menu, LevelInfo levelInfo, Action<CustomerEntity> recycleCallBack)
    {
        Menu = menu;
        LevelInfo = levelInfo;
        _recycleCallBack = recycleCallBack;
        menu.Object.IsActive = true;
    }

    /// <summary>Begins a visit.</summary>
    /// <param name="isForceInit">The guest sits already.</param>
    /// <param name="dishes">What to order; null for the next order of the level.</param>
    public virtual void Refresh(CustomerSeatEntry seat, Vector2 entry, Vector2 exit, bool isForceInit, List<int>? dishes, int energyCount)
    {
        SeatEntryInfo = seat;
        _isForceInit = isForceInit;
        _initPos = entry;
        _leavePos = exit;
        seat.Customer = this;
        Visit++;
        _speed = Level.WalkSpeed * NormalSpeed * GameConfig.Current.Get<CustomerConfig>().GetWalkSpeed(Id);
        Object.IsActive = true;
        ResetMood();
        Object.Position = new(isForceInit ? seat.Pos.X : entry.X, entry.Y, 0);
        PlayerType = seat.GetAttribution();
        Energy = energyCount < 1 ? LevelInfo.GenerateEnergy() : energyCount;
        Menu.Init(Energy, this, LevelInfo.GenerateSpecialRulesOrder(), HeartSumNum);
        if (dishes != null) InitMenu(dishes);
        else GenerateOrder();
        if (isForceInit)
        {
            ChangeMoveStatusForce(MoveStatus.Waiting);
            Menu.ShowMenu(null, isForceShow: true);
        }
        else ChangeCustomerMoveStatus(MoveStatus.Entering);
        _targetPosX = seat.Pos.X;
        CalculateDirection();
        CustomerEventDefine.CustomerEnter.SendEventMessage(Id, SeatIndex, PlayerType);
    }

    /// <summary>The guest has left the stage: nothing of the visit stays.</summary>
    public virtual void Rest()
    {
        Visit++;
        TalkNodeTrans.IsActive = false;
        Menu.Reset();
        IsFailToLeave = false;
        OrdersPrice = 0;
        _isFinishOrder = false;
        _lockMoodNotZeroCount = 0;
        ExtraCustomerHeart = 0;
        _extraRate = 1;
        EffectRoot.DestroyAllChild();
        EmotionStatus = EmotionType.Standby;
        CurMoveStatus = MoveStatus.None;
        IsRecoveringMood = false;
    }

    public virtual void GenerateOrder() => InitMenu([.. LevelInfo.GenerateOrder(PlayerType) ?? []]);

    public void InitMenu(List<int> dishes)
    {
        Menu.SetCompleteOrderCallBack(CheckOrderStatus);
        Menu.Reset();
        Menu.InitOrders(OrderCountData.FromDishes(dishes));
    }

    /// <summary>The guest wants something else.</summary>
    public void ChangeMenu(List<int> dishes)
    {
        Menu.ResetOrders();
        Menu.InitOrders(OrderCountData.FromDishes(dishes));
    }

    /// <summary>Each frame in which guests move.</summary>
    public virtual void Tick()
    {
        if (CurMoveStatus is MoveStatus.Entering or MoveStatus.Leaving) Walk();
        else if (IsWaiting && Menu.IsOpening && IsUpdateMood) UpdateMood();
    }

    /// <summary>The level is over: the guest hurries out, served or not, and is not lost.</summary>
    public void OnGameOver()
    {
        _speed *= HurrySpeed;
        if (CurMoveStatus == MoveStatus.Leaving) return;
        Menu.HideMenu();
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    public void TryForceLeave() => FailToLeave();

    public void CheckFailToLeave() => FailToLeave();

    public virtual void FailToLeave()
    {
        if (CurMoveStatus == MoveStatus.Leaving) return;   // each visit ends once
        Menu.HideMenu();
        IsFailToLeave = true;
        Say(EmotionType.Angry);
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    public void PauseAnimation() => BodyAni.TimeScale = 0;

    public void ReplayAnimation() => BodyAni.TimeScale = 1;

    protected override void OnEnable() => Listen<LevelEventDefine.QuickSeatByUseShortcutProp>(message => QuickSeat(message.Target));

    protected override void OnDisable() => StopListening();

    /// <summary>A booster brings the guest to the seat at once.</summary>
    void QuickSeat(UIObject target)
    {
        if (CurMoveStatus != MoveStatus.Entering) return;
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
            target.CentreInRoot, Camera.ToStage(Object.WorldPosition), RayLight.Orange,
            () =>
        {
            if (IsAlive && CurMoveStatus == MoveStatus.Entering) Object.Position = new(SeatEntryInfo.Pos.X, _initPos.Y, 0);
        });
    }
}
