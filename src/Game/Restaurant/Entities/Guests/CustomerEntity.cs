using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// One guest: walks in, orders, waits as long as the patience lasts, pays and walks out. The same object comes again later;
/// each visit has its own <see cref="Entities.Patience"/>, <see cref="CustomerBill"/> and <see cref="CustomerWalk"/>.
/// </summary>
public class CustomerEntity : SceneComponent, ICustomer
{
    public const int HeartNormalNum = Patience.HeartNormalNum;
    public const int HeartMaxNum = Patience.HeartMaxNum;

    const float NormalSpeed = 5.8f;
    const float HurrySpeed = 2.2f;

    /// <summary>How strongly this guest's patience runs.</summary>
    public float CardinalRate = 1;

    /// <summary>The row of the table of guests.</summary>
    public int Id;

    /// <summary>The part of the patience with which the guest comes.</summary>
    public float InitMoodRate = 1;

    /// <summary>Heard with the guest's line.</summary>
    public SoundEffect Greeting = SoundEffect.None;

    public Figure BodyAni = null!;
    public SceneObject TalkNodeTrans = null!;
    public SceneObject EffectRoot = null!;

    readonly Stack<IDisposable> _moodHolds = new();
    Action<CustomerEntity> _recycleCallBack = static _ => { };
    CustomerBill _bill = null!;
    CustomerWalk _walk = null!;
    bool _isForceInit;
    bool _isFinishOrder;
    int _quickSeatVisit = -1;

    public enum MoveStatus { None = 0, Entering = 1, Waiting = 2, Leaving = 3, WaitLeaving = 4 }

    public MenuEntity Menu { get; private set; } = null!;

    public Patience Patience { get; private set; } = null!;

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
    public float OrdersPrice => _bill.OrdersPrice;

    public bool IsVip { get; set; }

    public MoveStatus CurMoveStatus { get; private set; }

    public bool IsWaiting => CurMoveStatus == MoveStatus.Waiting;

    public bool IsWaitLeaving => CurMoveStatus == MoveStatus.WaitLeaving;

    /// <summary>Cards may choose this guest.</summary>
    public virtual bool IsCanRole => IsWaiting && !Menu.IsDone;

    public bool IsUniversalMenu => Menu.IsHaveUniversalOrder;

    public bool IsActivity =>
        CurMoveStatus == MoveStatus.Entering || IsCanComplete(PlayerType.Player) || IsCanComplete(PlayerType.Opponent);

    public float ChangeRate { get; set; } = 1;

    public EmotionType EmotionStatus { get; protected set; }

    /// <summary>A shown feeling lasts until its clip has played once.</summary>
    public bool IsForceEmotion { get; protected set; }

    // Of the visit's patience.
    public float Mood => Patience.Mood;
    public float MaxMood => Patience.MaxMood;
    public float MoodRate => Patience.MoodRate;
    public float MoodUnit => Patience.MoodUnit;
    public float HeartSumNum => Patience.HeartSumNum;
    public float ExtraCustomerHeart => Patience.ExtraCustomerHeart;
    public float MaxHeartCount => MaxMood / MoodUnit;
    public float CurrentHeartCount => Mood / MoodUnit;
    public float AddSatFaction => Patience.AddSatFaction;
    public bool GetLike => Patience.GetLike;
    public bool IsUpdateMood => Patience.IsUpdateMood;
    public bool IsRecoveringMood => Patience.IsRecoveringMood;
    public bool IsLockMoodNotZero => Patience.IsLockMoodNotZero;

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
        seat.Customer = this;
        Visit++;
        Patience = new(LevelInfo.WaitTime, RuntimeData, InitMoodRate);
        _bill = new(this, Patience, Level);
        _walk = new(Object, BodyAni, entry, seat.Pos.X, exit.X);
        ChangeSpeed(Level.WalkSpeed * NormalSpeed * GameConfig.Current.Get<CustomerConfig>().GetWalkSpeed(Id));
        Object.IsActive = true;
        EmotionStatus = EmotionType.Standby;
        IsForceEmotion = false;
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
        _walk.HeadForSeat();
        CustomerEventDefine.CustomerEnter.SendEventMessage(Id, SeatIndex, PlayerType);
    }

    /// <summary>The guest has left the stage: nothing of the visit stays.</summary>
    public virtual void Rest()
    {
        Visit++;
        TalkNodeTrans.IsActive = false;
        Menu.Reset();
        IsFailToLeave = false;
        _isFinishOrder = false;
        _moodHolds.Clear();
        EffectRoot.DestroyAllChild();
        EmotionStatus = EmotionType.Standby;
        CurMoveStatus = MoveStatus.None;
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
        _walk.Speed *= HurrySpeed;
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
        CustomerTalk.Say(EmotionType.Angry);
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    public void PauseAnimation() => BodyAni.TimeScale = 0;

    public void ReplayAnimation() => BodyAni.TimeScale = 1;

    public void ChangeSpeed(float speed) => _walk.Speed = speed;

    public void UpdateTargetLocation(float x, float y) => _walk.TargetX = x;

    public void ForceChangeMoveStatus(MoveStatus moveStatus) => CurMoveStatus = moveStatus;

    public void ChangeMoveStatusForce(MoveStatus moveStatus)
    {
        CurMoveStatus = moveStatus;
        Play(EmotionType.Standby);
    }

    public void ChangeCustomerMoveStatus(MoveStatus moveStatus)
    {
        if (moveStatus == MoveStatus.WaitLeaving && CurMoveStatus == MoveStatus.Leaving) return;
        CurMoveStatus = moveStatus;
        switch (moveStatus)
        {
            case MoveStatus.Entering:
                _walk.SetDepth(SeatIndex);
                Play(EmotionType.Standby);
                _walk.PlaySteps();
                break;
            case MoveStatus.Waiting:
                _walk.StopSteps();
                Start(ArrivalSeat);
                break;
            case MoveStatus.Leaving:
                _walk.SetDepth(SeatIndex);
                _walk.StopSteps();
                _walk.HeadForExit();
                SeatEntryInfo.Customer = null;
                if (_isForceInit) break;   // a scripted guest is not counted
                CustomerEventDefine.CustomerLeft.SendEventMessage(
                    Id, Object.WorldPosition, IsFailToLeave, SeatIndex, PlayerType, isSentHome: !IsFailToLeave && !Menu.IsDone);
                break;
        }
    }

    public virtual float GetMood() => Mood;

    public float GetWaitTime() => Patience.GetWaitTime();

    /// <summary>One step of waiting.</summary>
    public virtual void UpdateMood()
    {
        Patience.Spend(Clock.Game.Delta * ChangeRate * CardinalRate);
        var rate = MoodRate;
        Menu.UpdateMood(rate);
        if (rate <= 0) FailToLeave();
        else if (!IsForceEmotion && EmotionStatus != Patience.Emotion) ChangeMoodStatus(Patience.Emotion, isForce: false);
        CustomerGuides.CheckMood(rate, Level);
        CustomerEventDefine.UpdateMood.SendEventMessage(SeatIndex, rate, PlayerType);
    }

    public virtual void ChangeMoodStatus(EmotionType emotionStatus, bool isForce)
    {
        if (!Enum.IsDefined(emotionStatus)) throw new ArgumentOutOfRangeException(nameof(emotionStatus));
        IsForceEmotion = isForce;
        Play(emotionStatus, () => IsForceEmotion = false);
        CustomerTalk.Say(emotionStatus);
        EmotionStatus = emotionStatus;
    }

    public void ModifyMood(float rate)
    {
        Log.Verbose($"ModifyMood  Before Is {Mood}");
        Patience.SetMood(Mood * (1 + rate));
        Log.Verbose($"ModifyMood  After Is {Mood}");
    }

    public void ModifyMoodWithMaxMood(float rate)
    {
        Patience.SetMood(MaxMood * rate);
        Log.Verbose($"ModifyMoodWithMaxMood  After Is {Mood}");
    }

    /// <summary>A card gives or takes hearts; patience stands still for a while.</summary>
    public void ModifyMoodByHeartCount(float changeNum, float pauseUpdateTime) => Start(async () =>
    {
        using var hold = Patience.Hold();
        Patience.SetMood(Mood + changeNum * MoodUnit);
        Menu.UpdateMood(MoodRate);
        if (pauseUpdateTime > 0) await Clock.Level.Delay(pauseUpdateTime, this);
    });

    public void RecoverHeartByHarpSkill(int targetHeartCount) => Start(async () =>
    {
        var visit = Visit;
        using var hold = Patience.Hold();
        await Menu.HarpRecoverHeartEffect(targetHeartCount, _ => RestoreMood(targetHeartCount / HeartSumNum, visit), hold.Dispose);
    });

    /// <summary>A ray of light gives the guest patience back, heart by heart.</summary>
    public void RecoverMood(float rate, Vector2 source, RayLight rayLight, int propId)
    {
        var (patience, visit) = (Patience, Visit);
        var hold = patience.Hold();
        patience.IsRecoveringMood = true;
        Menu.ShowRecoverMoodAnimation(rate, source, rayLight, reached => RestoreMood(reached, visit), () =>
        {
            patience.IsRecoveringMood = false;
            hold.Dispose();
        }, propId);
    }

    public void RecoverMood() => Patience.RestoreTo(1);

    public void RelieveLimit() => Patience.SetMood(Mood + MaxMood / HeartNormalNum);

    /// <summary>A served dish gives a third of the patience back.</summary>
    public void ChangeMood()
    {
        if (!RuntimeData.DisableRecoverHeart) Patience.SetMood(Mood + AddSatFaction);
    }

    /// <summary>More hearts, still empty.</summary>
    public void AddExtraCustomerHeart(float count, bool isAlignBottom, float duration)
    {
        Patience.AddExtraCustomerHeart(count);
        Menu.ChangeLoadBarHeight(HeartSumNum, isAlignBottom, duration);
        Menu.UpdateMood(MoodRate);
    }

    /// <summary>Somebody is about to serve the guest, who will not leave before that.</summary>
    public void SetLockMoodNotZero(int count) => Patience.SetLockMoodNotZero(count);

    public void CancelLockMoodNotZero(int count) => Patience.CancelLockMoodNotZero(count);

    /// <summary>False takes a hold of the patience, true gives one back. <see cref="Patience.Hold"/> is the same as a scope.</summary>
    public void ChangeUpdateMoodState(bool state)
    {
        if (!state) _moodHolds.Push(Patience.Hold());
        else if (_moodHolds.TryPop(out var hold)) hold.Dispose();
    }

    public float GetDishPrice(int dishId, float orderRate, PlayerType playerType) => _bill.GetDishPrice(dishId, orderRate, playerType);

    public void ChangeExtraRate(float value) => _bill.ExtraRate += value;

    public void RestExtraRate() => _bill.ExtraRate = 1;

    public void CalculateSumPrice(float price) => _bill.OrdersPrice += price;

    public int SettleHeartNum() => Patience.SettleHeartNum();

    /// <summary>A dish flies to an order: it is paid at once, the guest waits until it has landed.</summary>
    public void PayForAssignedOrder(
        BaseOrderEntity order, Vector3 position, OrderSource orderSource, float priceRate, PlayerType playerType) =>
        _bill.PayForAssignedOrder(order, position, orderSource, priceRate, playerType);

    /// <summary>The guest chooses which of the orders it is for.</summary>
    public virtual SceneObject? TryPayForTheOrder(
        int dishId, Vector3 position, OrderSource orderSource, float priceRate, PlayerType playerType)
    {
        if (Menu.FindOrder(dishId, playerType) is not { } order) return null;
        var picture = order.Go;
        PayForAssignedOrder(order, position, orderSource, priceRate, playerType);
        return picture;
    }

    public BaseOrderEntity? TryReserveTheOrder(ProductHolder holder)
    {
        var order = Menu.CheckOrder(holder, PlayerType.Player);
        order?.SetReserved();
        return order;
    }

    /// <summary>A card fills a portion. Whoever shows it tells the gold and ends it with <see cref="AfterPayForTheOrder"/>.</summary>
    public float CompleteAssignedOrder(BaseOrderEntity order, PlayerType playerType) => _bill.CompleteAssignedOrder(order, playerType);

    /// <summary>Food for every taste fills a portion.</summary>
    public void UniversalFood(Vector2 source, BaseOrderEntity order, bool byCard) => _bill.UniversalFood(source, order, byCard);

    public void CompleteOrder(PlayerType playerType)
    {
        LevelEventDefine.CompleteOrder.SendEventMessage(playerType);
        if (!Menu.IsDone) ChangeMood();
    }

    /// <summary>The dish has been shown on the bubble.</summary>
    public void AfterPayForTheOrder()
    {
        ChangeMoodStatus(Menu.IsDone ? EmotionType.Veryhappy : EmotionType.Happy, isForce: true);
        if (Menu.IsDone) ChangeCustomerMoveStatus(MoveStatus.WaitLeaving);
        else UpdateMood();
        _bill.EndPortion();
        CustomerEventDefine.UpdateOrder.SendEventMessage(SeatIndex, Menu.WaitCompleteOrdersCount, PlayerType);
    }

    protected virtual void LeaveExpense() => _bill.LeaveExpense();

    protected virtual void FinishOrder()
    {
        if (_isFinishOrder || CurMoveStatus == MoveStatus.Leaving) return;
        _isFinishOrder = true;
        CustomerEventDefine.FinishOrder.SendEventMessage(PlayerType);
        LeaveExpense();
        _bill.SettleHeartAndLike();
        Menu.HideMenu();
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    protected override void OnEnable() => Listen<LevelEventDefine.QuickSeatByUseShortcutProp>(message => QuickSeat(message.Target));

    protected override void OnDisable() => StopListening();

    void CheckOrderStatus()
    {
        if (Menu.IsShowDone) FinishOrder();
    }

    void RestoreMood(float rate, int visit)
    {
        if (visit != Visit) return;
        Patience.RestoreTo(rate);
        UpdateMood();
    }

    protected virtual string ClipOf(EmotionType emotion) => emotion.ToString();

    protected void Play(EmotionType emotion, Action? completed = null) => BodyAni.Play(ClipOf(emotion), completed: completed);

    void Walk()
    {
        var hasArrived = _walk.Step(Clock.Game.Delta);
        if (CurMoveStatus == MoveStatus.Entering)
            CustomerEventDefine.UpdateEntryProgress.SendEventMessage(SeatIndex, _walk.EntryProgress, PlayerType);
        if (!hasArrived) return;
        if (CurMoveStatus == MoveStatus.Leaving)
        {
            Log.Verbose($"Recycle !!!!!!{Id}");
            Object.IsActive = false;
            _recycleCallBack(this);
            return;
        }
        _walk.PlaceAtSeat();
        ChangeCustomerMoveStatus(MoveStatus.Waiting);
    }

    async Task ArrivalSeat()
    {
        await CustomerTalk.CheckShowTalk(this);
        if (!IsWaiting) return;
        Patience.ReleaseHolds();
        _walk.SetDepth(-SeatIndex);
        Menu.ShowMenu(null, isForceShow: false);
        Play(EmotionType.Standby);
        CustomerEventDefine.ArrivedSeat.SendEventMessage(SeatIndex, Menu.WaitCompleteOrdersCount, PlayerType);
        CustomerGuides.CheckArrival(this);
    }

    /// <summary>A booster brings the guest to the seat at once.</summary>
    void QuickSeat(UIObject target)
    {
        if (CurMoveStatus != MoveStatus.Entering || _quickSeatVisit == Visit) return;
        _quickSeatVisit = Visit;
        var place = Camera.ToStage(Object.WorldPosition);
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(target.CentreInRoot, place, RayLight.Orange, () =>
        {
            if (IsAlive && CurMoveStatus == MoveStatus.Entering) _walk.PlaceAtSeat();
        });
    }
}
