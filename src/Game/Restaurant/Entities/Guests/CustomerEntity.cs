/*
 * Runs a guest through repeated visits. Initialize comes once, then each visit starts with
 * Refresh, which builds new patience, bill and walk objects, seats the guest in the entry and
 * fills the menu. Tick then walks the guest or spends patience, depending on CurMoveStatus. A
 * visit ends through FinishOrder when all is served, FailToLeave when patience is gone, or
 * OnGameOver; all three switch to Leaving, and at the exit Walk hands the object to the recycle
 * callback. Rest clears what is left before the next Refresh.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// One guest: walks in, orders, waits as long as the patience lasts, pays and walks out. The same object comes again later;
/// each visit has its own <see cref="Entities.Patience"/>, <see cref="CustomerBill"/> and <see cref="CustomerWalk"/>.
/// What others do to the patience is in <see cref="CustomerMood"/>.
/// </summary>
public class CustomerEntity : SceneComponent, ICustomer
{
    public const int HeartNormalNum = Patience.HeartNormalNum;
    public const int HeartMaxNum = Patience.HeartMaxNum;

    /// <summary>
    /// Refresh multiplies this by the level's and the guest's own factor: 5.8 with 1 and 1.2 gives
    /// 6.96.
    /// </summary>
    const float NormalSpeed = 5.8f;
    /// <summary>
    /// A factor on the current speed, not a speed: 5.8 becomes 12.76.
    /// </summary>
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

    /// <summary>
    /// Does nothing until Initialize replaces it, so it can be called without a null check.
    /// </summary>
    Action<CustomerEntity> _recycleCallBack = static _ => { };
    CustomerWalk _walk = null!;
    /// <summary>
    /// Set for a guest who was placed at the seat by Refresh; leaving then sends no CustomerLeft.
    /// </summary>
    bool _isForceInit;
    /// <summary>
    /// Keeps a visit from being settled twice; Rest clears it for the next one.
    /// </summary>
    bool _isFinishOrder;
    /// <summary>
    /// The visit in which the booster was last used on this guest. Visit counts up from 0, so -1
    /// matches none.
    /// </summary>
    int _quickSeatVisit = -1;

    /// <summary>
    /// The usual way is Entering, Waiting, perhaps WaitLeaving, Leaving, and None after Rest. In
    /// WaitLeaving the guest stands: Tick neither walks nor spends patience.
    /// </summary>
    public enum MoveStatus { None = 0, Entering = 1, Waiting = 2, Leaving = 3, WaitLeaving = 4 }

    public MenuEntity Menu { get; private set; } = null!;

    /// <summary>
    /// Replaced at each Refresh, so a reference kept from an earlier visit no longer tells anything
    /// about this guest. Null before the first visit, as are the properties that read from it.
    /// </summary>
    public Patience Patience { get; private set; } = null!;

    public CustomerBill Bill { get; private set; } = null!;

    /// <summary>Counts the visits, so that what was begun in one never touches the next.</summary>
    public int Visit { get; private set; }

    public LevelInfo LevelInfo { get; private set; } = null!;

    public PlayerType PlayerType { get; private set; }

    public CustomerSeatEntry SeatEntryInfo { get; private set; } = null!;

    /// <summary>
    /// Still valid while the guest walks out: leaving clears the seat's Customer but not this
    /// reference to the seat.
    /// </summary>
    public int SeatIndex => SeatEntryInfo.Index;

    /// <summary>The guest goes without having been served.</summary>
    public bool IsFailToLeave { get; private set; }

    /// <summary>Card energy that the order brings.</summary>
    public int Energy { get; private set; }

    public bool IsVip { get; set; }

    public MoveStatus CurMoveStatus { get; private set; }

    public bool IsWaiting => CurMoveStatus == MoveStatus.Waiting;

    public bool IsWaitLeaving => CurMoveStatus == MoveStatus.WaitLeaving;

    /// <summary>Cards may choose this guest.</summary>
    public virtual bool IsCanRole => IsWaiting && !Menu.IsDone;

    public bool IsUniversalMenu => Menu.IsHaveUniversalOrder;

    /// <summary>
    /// Counts guests who are coming or who can be served by either side right now; those who are
    /// leaving do not count.
    /// </summary>
    public bool IsActivity =>
        CurMoveStatus == MoveStatus.Entering || IsCanComplete(PlayerType.Player) || IsCanComplete(PlayerType.Opponent);

    /// <summary>
    /// Multiplied with CardinalRate in UpdateMood: 2 and 0.5 cancel out, and 0 stops the patience.
    /// </summary>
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
    /// <summary>
    /// May be a fraction: 25 seconds with 10 per heart are 2.5 hearts.
    /// </summary>
    public float CurrentHeartCount => Mood / MoodUnit;
    public bool IsUpdateMood => Patience.IsUpdateMood;
    public bool IsRecoveringMood => Patience.IsRecoveringMood;
    public bool IsLockMoodNotZero => Patience.IsLockMoodNotZero;

    /// <summary>
    /// Compares seconds left, not shares: 12 of 60 seconds is more than 10 of 10.
    /// </summary>
    public static bool operator >(CustomerEntity left, CustomerEntity right) => left.Mood > right.Mood;

    public static bool operator <(CustomerEntity left, CustomerEntity right) => left.Mood < right.Mood;

    /// <summary>
    /// Before the guest sits, or once the guest is going, no order can be completed, whatever the
    /// menu says.
    /// </summary>
    public bool IsCanComplete(PlayerType playerType) => IsWaiting && Menu.IsCanComplete(playerType);

    public List<BaseOrderEntity> GetAllCanCompleteOrders(PlayerType playerType) => Menu.GetAllCanCompleteOrders(playerType);

    /// <summary>
    /// One entry per matching order, so a dish ordered twice appears twice.
    /// </summary>
    public List<int> GetOrderIdWithDishGroup(int dishGroup) =>
        [.. Menu.Orders.Select(order => order.Id).Where(dish => GameConfig.Current.Get<DishConfig>().GetDishGroup(dish) == dishGroup)];

    /// <summary>Guests with a lower number are served first.</summary>
    public virtual int GetPayForPriority() => 0;

    static LevelManager Level => LevelManager.Instance!;

    /// <summary>Once for each object.</summary>
    public void Initialize(MenuEntity menu, LevelInfo levelInfo, Action<CustomerEntity> recycleCallBack)
    {
        // Must come before the first Refresh, which already reads both the menu and the level.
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
        // Seat and guest point at each other from here until the guest starts to leave.
        seat.Customer = this;
        Visit++;
        // The order matters: the bill takes the new patience, ChangeSpeed writes to the new walk,
        // and Menu.Init below reads HeartSumNum from the patience.
        Patience = new(LevelInfo.WaitTime, Level.LevelRuntimeData, InitMoodRate);
        Bill = new(this, Patience, Level);
        _walk = new(Object, BodyAni, entry, seat.Pos.X, exit.X);
        ChangeSpeed(Level.WalkSpeed * NormalSpeed * GameConfig.Current.Get<CustomerConfig>().GetWalkSpeed(Id));
        Object.IsActive = true;
        EmotionStatus = EmotionType.Standby;
        IsForceEmotion = false;
        // A seated guest also gets the entry's height; only x differs between the two cases.
        Object.Position = new(isForceInit ? seat.Pos.X : entry.X, entry.Y, 0);
        // Needed before the orders are made, as GenerateOrder asks the level for this side's
        // order.
        PlayerType = seat.GetAttribution();
        // Anything below 1 means that the level chooses the energy.
        Energy = energyCount < 1 ? LevelInfo.GenerateEnergy() : energyCount;
        Menu.Init(Energy, this, LevelInfo.GenerateSpecialRulesOrder(), HeartSumNum);
        // Only null asks the level for an order; an empty list is taken as it is and gives a menu
        // without dishes.
        if (dishes != null) InitMenu(dishes);
        else GenerateOrder();
        if (isForceInit)
        {
            // This way skips ArrivalSeat, so there is no talk and no ArrivedSeat event, and the
            // menu has to be shown here.
            ChangeMoveStatusForce(MoveStatus.Waiting);
            Menu.ShowMenu(null, isForceShow: true);
        }
        else ChangeCustomerMoveStatus(MoveStatus.Entering);
        _walk.HeadForSeat();
        // Sent last, when seat, menu and status can already be asked by whoever hears it.
        CustomerEventDefine.CustomerEnter.SendEventMessage(Id, SeatIndex, PlayerType);
    }

    /// <summary>The guest has left the stage: nothing of the visit stays.</summary>
    public virtual void Rest()
    {
        // Counted here as well as in Refresh, so work begun in the visit is already out of date
        // while the object lies unused.
        Visit++;
        TalkNodeTrans.IsActive = false;
        Menu.Reset();
        IsFailToLeave = false;
        _isFinishOrder = false;
        EffectRoot.DestroyAllChild();
        EmotionStatus = EmotionType.Standby;
        CurMoveStatus = MoveStatus.None;
    }

    /// <summary>
    /// If the level has no order to give, the guest gets an empty menu instead of a null list.
    /// </summary>
    public virtual void GenerateOrder() => InitMenu([.. LevelInfo.GenerateOrder(PlayerType) ?? []]);

    public void InitMenu(List<int> dishes)
    {
        // The callback is what leads from the last shown dish to FinishOrder; without it a served
        // guest would stay.
        Menu.SetCompleteOrderCallBack(CheckOrderStatus);
        Menu.Reset();
        Menu.InitOrders(OrderCountData.FromDishes(dishes));
    }

    /// <summary>The guest wants something else.</summary>
    public void ChangeMenu(List<int> dishes)
    {
        // Only the orders are replaced; the finish callback set by InitMenu is not set again.
        Menu.ResetOrders();
        Menu.InitOrders(OrderCountData.FromDishes(dishes));
    }

    /// <summary>Each frame in which guests move.</summary>
    public virtual void Tick()
    {
        // Patience runs only for a seated guest with an open menu and no pause.
        if (CurMoveStatus is MoveStatus.Entering or MoveStatus.Leaving) Walk();
        else if (IsWaiting && Menu.IsOpening && IsUpdateMood) UpdateMood();
    }

    /// <summary>The level is over: the guest hurries out, served or not, and is not lost.</summary>
    public void OnGameOver()
    {
        // Comes before the check, so that guests already on their way out hurry too.
        _walk.Speed *= HurrySpeed;
        if (CurMoveStatus == MoveStatus.Leaving) return;
        Menu.HideMenu();
        // IsFailToLeave stays false here, which is how the leaving event can tell this guest from
        // one who lost patience.
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    public void TryForceLeave() => FailToLeave();

    public void CheckFailToLeave() => FailToLeave();

    public virtual void FailToLeave()
    {
        if (CurMoveStatus == MoveStatus.Leaving) return;   // each visit ends once
        Menu.HideMenu();
        // Has to be set before the status changes, because that sends CustomerLeft with this flag.
        IsFailToLeave = true;
        CustomerTalk.Say(EmotionType.Angry);
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    /// <summary>
    /// Freezes the clips only; Tick still walks the guest and spends patience.
    /// </summary>
    public void PauseAnimation() => BodyAni.TimeScale = 0;

    public void ReplayAnimation() => BodyAni.TimeScale = 1;

    /// <summary>
    /// The speed belongs to the visit's walk, so it can be set only after Refresh has made one, and
    /// the next Refresh sets it anew.
    /// </summary>
    public void ChangeSpeed(float speed) => _walk.Speed = speed;

    public void UpdateTargetLocation(float x, float y) => _walk.TargetX = x;

    /// <summary>
    /// Writes the status and nothing else: no clip, no event, and the seat stays taken.
    /// </summary>
    public void ForceChangeMoveStatus(MoveStatus moveStatus) => CurMoveStatus = moveStatus;

    /// <summary>
    /// For Waiting this does not start ArrivalSeat, unlike ChangeCustomerMoveStatus.
    /// </summary>
    public void ChangeMoveStatusForce(MoveStatus moveStatus)
    {
        CurMoveStatus = moveStatus;
        Play(EmotionType.Standby);
    }

    public void ChangeCustomerMoveStatus(MoveStatus moveStatus)
    {
        // Leaving is final for the visit; a late dish must not make the guest stand still again.
        if (moveStatus == MoveStatus.WaitLeaving && CurMoveStatus == MoveStatus.Leaving) return;
        // Set before the work below, since ArrivalSeat checks IsWaiting and those who hear
        // CustomerLeft may ask for the status.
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
                // The seat is free before the event goes out and before the guest has walked off.
                SeatEntryInfo.Customer = null;
                if (_isForceInit) break;   // a scripted guest is not counted
                // Three endings can be told apart: a served guest has both flags false, one
                // without patience has IsFailToLeave true, and one sent home unserved at the end
                // of the level has only isSentHome true.
                CustomerEventDefine.CustomerLeft.SendEventMessage(
                    Id, Object.WorldPosition, IsFailToLeave, SeatIndex, PlayerType, isSentHome: !IsFailToLeave && !Menu.IsDone);
                break;
        }
    }

    public virtual float GetMood() => Mood;

    /// <summary>One step of waiting.</summary>
    public virtual void UpdateMood()
    {
        // A frame of 0.02 seconds with rates of 1 and 1.5 costs 0.03 seconds of patience.
        Patience.Spend(Clock.Game.Delta * ChangeRate * CardinalRate);
        var rate = MoodRate;
        Menu.UpdateMood(rate);
        // An empty guest leaves at once and gets no new mood. Otherwise the clip changes only when
        // the feeling does, and not while a forced one is playing. The event below is sent in both
        // cases.
        if (rate <= 0) FailToLeave();
        else if (!IsForceEmotion && EmotionStatus != Patience.Emotion) ChangeMoodStatus(Patience.Emotion, isForce: false);
        if (PlayerType == PlayerType.Player) CustomerGuides.CheckMood(rate, Level);
        CustomerEventDefine.UpdateMood.SendEventMessage(SeatIndex, rate, PlayerType);
    }

    public virtual void ChangeMoodStatus(EmotionType emotionStatus, bool isForce)
    {
        // Checked first, so a wrong value changes nothing.
        if (!Enum.IsDefined(emotionStatus)) throw new ArgumentOutOfRangeException(nameof(emotionStatus));
        IsForceEmotion = isForce;
        // The end of the clip lifts the force, after which the next step of waiting may show the
        // ordinary mood again.
        Play(emotionStatus, () => IsForceEmotion = false);
        CustomerTalk.Say(emotionStatus);
        EmotionStatus = emotionStatus;
    }

    protected virtual void LeaveExpense() => Bill.LeaveExpense();

    protected virtual void FinishOrder()
    {
        // Both checks are needed: the menu can report again, and a guest whose patience has run
        // out must not pay.
        if (_isFinishOrder || CurMoveStatus == MoveStatus.Leaving) return;
        _isFinishOrder = true;
        CustomerEventDefine.FinishOrder.SendEventMessage(PlayerType);
        // Expense, hearts and like are settled before the menu is hidden and the seat is given up.
        LeaveExpense();
        Bill.SettleHeartAndLike();
        Menu.HideMenu();
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    protected override void OnEnable()
    {
        Listen<LevelEventDefine.QuickSeatByUseShortcutProp>(message => QuickSeat(message.Target));
        // While the last coins land nobody gets on. A second chance may follow.
        Listen<LevelEventDefine.GameWaitFinish>(_ => { if (CurMoveStatus == MoveStatus.Entering) _walk.StopSteps(); });
        // Takes up the steps that the wait had stopped, only for guests still coming in.
        Listen<LevelEventDefine.GameRunning>(_ => { if (CurMoveStatus == MoveStatus.Entering) _walk.PlaySteps(); });
    }

    /// <summary>
    /// The same object is switched on for visit after visit, so listening has to end with each one.
    /// </summary>
    protected override void OnDisable() => StopListening();

    void CheckOrderStatus()
    {
        if (Menu.IsShowDone) FinishOrder();
    }

    /// <summary>
    /// The clip's name is the name of the enum value, such as "Veryhappy"; a derived guest with
    /// other clips can override this.
    /// </summary>
    protected virtual string ClipOf(EmotionType emotion) => emotion.ToString();

    protected void Play(EmotionType emotion, Action? completed = null) => BodyAni.Play(ClipOf(emotion), completed: completed);

    void Walk()
    {
        // The step comes first and arrival is looked at after the event, so the last progress is
        // sent as well.
        var hasArrived = _walk.Step(Clock.Game.Delta);
        if (CurMoveStatus == MoveStatus.Entering)
            CustomerEventDefine.UpdateEntryProgress.SendEventMessage(SeatIndex, _walk.EntryProgress, PlayerType);
        if (!hasArrived) return;
        if (CurMoveStatus == MoveStatus.Leaving)
        {
            Log.Verbose($"Recycle !!!!!!{Id}");
            Object.IsActive = false;
            // The last thing done for the visit: the owner may reuse the object from here on.
            _recycleCallBack(this);
            return;
        }
        // Puts the guest exactly on the seat before the change to Waiting starts the arrival.
        _walk.PlaceAtSeat();
        ChangeCustomerMoveStatus(MoveStatus.Waiting);
    }

    async Task ArrivalSeat()
    {
        await CustomerTalk.CheckShowTalk(this);
        // The talk takes time, and the guest may have been sent away meanwhile.
        if (!IsWaiting) return;
        // Holds from the way in end before the menu opens, so that they cannot stop the patience
        // of the seated guest.
        Patience.ReleaseHolds();
        _walk.SetDepth(-SeatIndex);
        Menu.ShowMenu(null, isForceShow: false);
        Play(EmotionType.Standby);
        CustomerEventDefine.ArrivedSeat.SendEventMessage(SeatIndex, Menu.WaitCompleteOrdersCount, PlayerType);
        CustomerGuides.CheckArrival(this);
    }

    /// <summary>A booster brings the player's guest to the seat at once.</summary>
    void QuickSeat(UIObject target)
    {
        // Concerns only the player's guests still walking in, and each of them once per visit,
        // even if the booster is used again while the ray is on its way.
        if (PlayerType != PlayerType.Player || CurMoveStatus != MoveStatus.Entering || _quickSeatVisit == Visit) return;
        _quickSeatVisit = Visit;
        var place = Camera.ToStage(Object.WorldPosition);
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(target.CentreInRoot, place, RayLight.Orange, () =>
        {
            // When the ray ends, the guest may have arrived, gone or been destroyed. Only the
            // place changes here; the status becomes Waiting when Walk next finds the guest
            // arrived.
            if (IsAlive && CurMoveStatus == MoveStatus.Entering) _walk.PlaceAtSeat();
        });
    }
}
