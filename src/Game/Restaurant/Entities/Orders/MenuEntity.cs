/*
 * Runs a guest's order bubble from its setup to its last portion. Init stores the guest and the
 * rules, InitOrders fills the slots, and ShowMenu unfolds the bubble. InitOrders only adds to
 * Orders, so ResetOrders has to clear an earlier guest's first. A served portion is counted at
 * once and shown later by Complete, which drops an order after its last tick. Steps that wait
 * compare _changes or Customer.Visit afterwards to notice that the bubble or the guest has moved
 * on. MenuLayout arranges the slots and HeartRecovery returns hearts.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The order bubble of a guest: the dishes, the hearts, and how each portion is completed. Lengths are world units.</summary>
public sealed class MenuEntity : SceneComponent
{
    const int FirstRobotLevel = 2;
    const int FirstCookGuide = 32000121;

    /// <summary>
    /// Heights reached one after the other, with a swing past full size, in 0.2 s altogether.
    /// ShowMenu opens the bubble at the entry that is exactly 1, so one must remain.
    /// </summary>
    static readonly (float Height, float Seconds)[] Unfolding = [(0.93f, 0.05f), (1.05f, 0.05f), (0.98f, 0.05f), (1, 0.05f)];

    const string UniversalEffect = Effects.Folder + "UniversalOrder.prefab";

    public SceneObject Root = null!;
    public HeartBar LoadBar = null!;
    public SceneObject HeartGo = null!;

    /// <summary>Shown only where likes are the goal.</summary>
    public SceneObject LikeGo = null!;

    /// <summary>The bubble's panels for up to two and for three orders, and the masks of the slots.</summary>
    public SceneObject SmallPanel = null!;

    public SceneObject LargePanel = null!;
    public MaskArea Mask = null!;

    /// <summary>The slots, from above.</summary>
    public List<SceneObject> OrderRoots = [];

    public float TipsMultiple = 1;

    Action _completeCallBack = static () => { };
    /// <summary>
    /// How many slots get energy; a number above the slots in use gives it to all of them.
    /// </summary>
    int _energy;
    SpecialRulesType _specialRulesType;

    /// <summary>Grows whenever the bubble opens or closes, so that an unfolding ends where the next change begins.</summary>
    int _changes;

    public enum Status { Open = 0, Hide = 1 }

    public Status MenuStatus { get; private set; } = Status.Hide;

    public CustomerEntity Customer { get; private set; } = null!;

    /// <summary>What is still ordered or just being shown as done.</summary>
    public List<BaseOrderEntity> Orders { get; } = [];

    public bool IsOpening => MenuStatus == Status.Open;

    /// <summary>Every portion is done or on its way.</summary>
    public bool IsDone => Orders.TrueForAll(order => order.AllOrderDone);

    /// <summary>Every portion was shown as done.</summary>
    public bool IsShowDone => Orders.Count == 0;

    /// <summary>
    /// Counts orders, not portions: one order with three portions left counts as 1.
    /// </summary>
    public int WaitCompleteOrdersCount => Orders.Count(order => !order.AllOrderDone);

    public bool IsHaveUniversalOrder => Orders.Exists(order => order.IsUniversal);

    public bool HaveSpecialRulesType => _specialRulesType != SpecialRulesType.None;

    MenuLayout Layout => field ??= new(this);

    static bool IsLikeLevel => LevelInfo.Current.LevelGoal == LevelGoal.Like;

    /// <summary>
    /// Has to run before InitOrders, which reads the energy and the special rule stored here.
    /// </summary>
    public void Init(int energy, CustomerEntity customer, SpecialRulesType specialRulesType, float maxHeartCount)
    {
        _energy = energy;
        Customer = customer;
        _specialRulesType = specialRulesType;
        LoadBar.SetHearts(maxHeartCount);
        LoadBar.Value = 1;
        foreach (var slot in OrderRoots) Layout.InitOrderRoot(slot);
    }

    /// <summary>Lays the bubble out for its orders and fills them in.</summary>
    public void InitOrders(List<OrderCountData> dishes)
    {
        if (dishes.Count > OrderRoots.Count) Log.Error($"[Orders] {dishes.Count} dishes do not fit into {OrderRoots.Count} slots");
        // Dishes beyond the slots are logged and dropped: 4 dishes in 3 slots give 3 orders.
        var count = Math.Min(dishes.Count, OrderRoots.Count);
        // Leaves Orders untouched. If it is empty, IsDone and IsShowDone are both true.
        if (count == 0 || Game.Current.Find<ProductManager>() is not { } catalogue) return;
        Layout.LayOut(count);
        // Shuffles the slot numbers and takes the first ones, so no slot is drawn twice: the order
        // 2, 0, 1 with an energy of 2 picks slots 2 and 0.
        var energySlots = RandomUtils.RandomizeList(Enumerable.Range(0, count)).Take(_energy).ToArray();
        // One slot at most carries the special rule; -1 matches no slot.
        var specialSlot = HaveSpecialRulesType ? Game.Current.Random.Next(count) : -1;
        for (var i = 0; i < count; i++)
        {
            var parent = OrderRoots[i].Find("RootNode/Bg/OrderRoot")!;
            // Clears the slot's old content before CreateOrder receives the same parent.
            parent.DestroyAllChild();
            Orders.Add(new OrderEntity(OrderRoots[i], catalogue.CreateOrder(dishes[i].Id, i, parent), dishes[i], this,
                energySlots.Contains(i) ? 1 : 0, i == specialSlot ? _specialRulesType : SpecialRulesType.None));
        }
    }

    public void Reset() => ResetOrders();

    /// <summary>Empties the bubble and hides it; <see cref="ShowMenu"/> opens it with its new orders.</summary>
    public void ResetOrders()
    {
        // Comes first, so that an unfolding still under way stops at its next check and does not
        // open the emptied bubble.
        Change(Status.Hide);
        Root.IsActive = false;
        // Height 0 is the line from which ShowMenu unfolds.
        Root.Scale = new(1, 0, 1);
        LikeGo.IsActive = IsLikeLevel;
        foreach (var order in Orders) order.Reset();
        Orders.Clear();
        foreach (var slot in OrderRoots) slot.IsActive = false;
    }

    /// <summary>
    /// Sets only the status. _changes stays as it is, so an unfolding under way goes on.
    /// </summary>
    public void ChangeMenuStatus(Status status) => MenuStatus = status;

    public void SetCompleteOrderCallBack(Action callback) => _completeCallBack = callback;

    /// <summary>Unfolds from a line; the dishes rise into their slots when it is nearly open.</summary>
    public void ShowMenu(Action? callback, bool isForceShow)
    {
        Root.IsActive = true;
        // Keeps the status but ends earlier changes. A hidden bubble therefore accepts no dish
        // through IsCanComplete until Open is reached.
        Change(MenuStatus);
        // The forced way shows full size at once and returns without invoking the callback.
        if (isForceShow)
        {
            Root.Scale = Vector3.One;
            Open(withAnimation: false);
            return;
        }
        Start(async () =>
        {
            var change = _changes;
            foreach (var (height, seconds) in Unfolding)
            {
                // Reached after 0.15 s, so the dishes start while the last step still runs.
                if (height == 1) Open(withAnimation: true);
                _ = ScaleTo(height, seconds);
                await GameTweenManager.Instance.DelayAsync(seconds, this);
                // Another show, hide or reset came during the wait. It now owns the bubble, so
                // this run stops without its callback.
                if (change != _changes) return;
            }
            callback?.Invoke();
        });
    }

    public void HideMenu()
    {
        Change(Status.Hide);
        // The status is Hide from the start of the folding; the object is switched off only when
        // the 0.1 s are over.
        ScaleTo(0, 0.1f).OnComplete(() => Root.IsActive = false);
    }

    public void UpdateMood(float percent)
    {
        LoadBar.Value = percent;
        // The like appears from half the mood upwards: 0.5 shows it, 0.49 hides it.
        RefreshLikeGo(percent >= 0.5f);
    }

    public void RefreshLikeGo(bool state)
    {
        if (IsLikeLevel) LikeGo.IsActive = state;
    }

    void Change(Status status)
    {
        _changes++;
        MenuStatus = status;
        Game.Current.Tweens.Kill(Root);
    }

    void Open(bool withAnimation)
    {
        MenuStatus = Status.Open;
        Start(() => ShowOrder(withAnimation));
    }

    async Task ShowOrder(bool withAnimation)
    {
        // Goes through a copy, because orders can be removed during the delays and a changed list
        // would break the loop.
        foreach (var order in Orders.ToArray())
        {
            // Not awaited, so the dishes overlap: three of them start at 0, 0.05 and 0.1 s.
            Start(() => order.ShowOrder(withAnimation));
            if (withAnimation) await GameTweenManager.Instance.DelayAsync(0.05f, this);
        }
        var guide = GameSave.Current.Get<GuideProfile>();
        // Asked at every opening, after the dishes have started, until the guide counts as
        // completed.
        if (guide.NoviceLevel == FirstRobotLevel && !guide.IsCompleted(FirstCookGuide))
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { "PveWithRobot", "FirstCook" });
    }

    /// <summary>
    /// Starts from the present height, so a bubble caught halfway folds or unfolds without a jump.
    /// </summary>
    Tween ScaleTo(float height, float seconds) =>
        Tween.Value(Root.Scale.Y, height, seconds, y => Root.Scale = new(1, y, 1))
            .WithLevel(Root);

    public bool IsCanComplete(PlayerType playerType) => IsOpening && Orders.Exists(order => order.IsCanComplete(playerType));

    /// <summary>
    /// Looks only at the orders; a caller that needs an open bubble has to ask IsOpening or
    /// IsCanComplete.
    /// </summary>
    public List<BaseOrderEntity> GetAllCanCompleteOrders(PlayerType playerType) => Orders.FindAll(order => order.IsCanComplete(playerType));

    public BaseOrderEntity? CheckOrder(ProductHolder productHolder, PlayerType playerType) => FindOrder(productHolder.DishId, playerType);

    /// <summary>The first order that a side can complete with a dish.</summary>
    public BaseOrderEntity? FindOrder(int dishId, PlayerType playerType) =>
        Orders.Find(order => order.Accepts(dishId) && order.IsCanComplete(playerType));

    /// <summary>The portion counts as done at once, so no second dish can go to it.</summary>
    public void FlyToOrder(
        int dishId, Vector3 position, BaseOrderEntity order, OrderSource orderSource, PlayerType playerType, Action callback)
    {
        // The promise is made and redeemed at once. An order for 2 has 1 portion left to serve
        // while the first dish is still flying.
        order.SetReserved();
        order.DoneOrder();
        LevelEventDefine.FlyOrder.SendEventMessage(new()
        {
            DishId = dishId,
            SourcePosition = position,
            TargetPosition = order.Go?.WorldPosition ?? Root.WorldPosition,
            PlayerType = playerType,
            OrderSource = orderSource,
            CompleteCB = flown => CompleteOrder(order, playerType, CompleteOrderType.Normal, flown, callback),
        });
    }

    /// <summary>Shows one portion as done. Who completes it without a dish counts it done before.</summary>
    public void CompleteOrder(
        BaseOrderEntity order, PlayerType playerType, CompleteOrderType completeOrderType, SceneObject? flyOrderGo, Action? completeCB) =>
        Start(() => Complete((OrderEntity)order, playerType, completeOrderType, flyOrderGo, completeCB));

    /// <summary>A ray of light brings food for every taste.</summary>
    public void ShowUniversalFood(Vector2 source, BaseOrderEntity order, Action callback) =>
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
        source, Camera.ToStage(order.Go!.WorldPosition), RayLight.Orange, () => Start(() => CompleteUniversalOrder(order, callback)));

    /// <summary>
    /// Shows a portion that was already counted. Several runs can overlap for one order, so what
    /// belongs to this portion is kept in locals before the first wait.
    /// </summary>
    async Task Complete(OrderEntity order, PlayerType playerType, CompleteOrderType type, SceneObject? flown, Action? completeCB)
    {
        using var effect = new ShownEffect(nameof(MenuEntity));   // the level waits for it
        // The place serves the events after the picture may have been hidden, and the visit is
        // compared at the end.
        var (place, visit) = (order.Go?.WorldPosition ?? Root.WorldPosition, Customer.Visit);
        var energy = order.Energy >= 1 && type != CompleteOrderType.Card ? 1 : 0;
        if (order.SpecialRulesType != SpecialRulesType.None && order.SpecialRulesGo is { } mark)
        {
            LevelEventDefine.RulesOrderCompleted.SendEventMessage(mark, order.SpecialRulesType, playerType);
            // Without its mark the order does not report the special rule again at its next
            // portion.
            order.SpecialRulesGo = null;
        }
        order.CompleteOrder();
        // Read after CompleteOrder and before any wait, so it tells whether this very portion was
        // the last.
        var isLast = order.LastOrderCount == 0;
        var ticked = new TaskCompletionSource();
        var shown = order.PlayCompleteOrderAnimation(flown, playerType, ticked.SetResult);
        Start(() => shown);
        // The tick sets the task and lets the events go out while the animation plays on.
        await Task.WhenAny(ticked.Task, shown);   // also a tick that could not be shown counts
        // The picture goes now, but the order stays in the list for 0.2 s more, so IsShowDone
        // remains false that long.
        if (isLast) order.Go.TrySetActive(false);
        CustomerEventDefine.FinishSingleOrder.SendEventMessage(energy, order.EnergyGo, playerType, type);
        CustomerEventDefine.SettleOrder.SendEventMessage(1, new(Camera.ToStage(place), 0), playerType);
        LevelEventDefine.ShowCompleteOrderFinished.SendEventMessage(order, playerType);
        if (LevelManager.Instance is { CheckCombo: true } level && playerType == PlayerType.Player)
            PlayCombo(level.CurComboLv, place, playerType);
        await GameTweenManager.Instance.DelayAsync(0.2f, this);
        // Has to precede both callbacks, so that IsShowDone is already true for them when no other
        // order is left.
        if (isLast) Orders.Remove(order);
        completeCB?.Invoke();
        if (!isLast) return;
        // A guest whose visit changed during the waits must not be reported as served by the old
        // order.
        if (visit == Customer.Visit) _completeCallBack();
        order.DestroySelf();
    }

    static void PlayCombo(int combo, Vector3 position, PlayerType playerType) =>
        LevelEventDefine.ShowOrderCombo.SendEventMessage(new(position.X, position.Y + 0.2f, 0), combo, playerType);

    /// <summary>
    /// The first child of the order's picture, or null when there is no picture or it has no child.
    /// </summary>
    static SceneObject? HolderOf(BaseOrderEntity order) => order.Go?.Children.FirstOrDefault();

    static void HideHolder(BaseOrderEntity order) => HolderOf(order).TrySetActive(false);

    /// <summary>
    /// Completes a portion without a flown dish. Its own ShownEffect covers the 0.3 s before
    /// Complete takes over with another.
    /// </summary>
    async Task CompleteUniversalOrder(BaseOrderEntity order, Action completeCB)
    {
        using var effect = new ShownEffect(nameof(MenuEntity));   // its guest has not paid yet
        HideHolder(order);
        if (order.Go is { IsAlive: true } picture) Effects.Show(UniversalEffect, picture.Parent ?? Root, seconds: 0.8f);
        await GameTweenManager.Instance.DelayAsync(0.3f, this);
        CompleteOrder(order, PlayerType.Player, CompleteOrderType.Normal, null, () =>
        {
            // Looks the dish up again and shows it only if portions remain; after the last one it
            // stays hidden.
            if (!order.AllOrderDone) HolderOf(order).TrySetActive(true);
            completeCB();
        });
    }

    /// <param name="duration">0 changes it at once; anything else takes 0.2 s.</param>
    public void ChangeLoadBarHeight(float maxHeartCount, bool isAlignBottom, float duration)
    {
        // Both heights are taken before SetHearts overwrites the old one. A difference below 0.001
        // changes nothing.
        var (from, to) = (LoadBar.Height, HeartBar.HeightOf(maxHeartCount));
        var bar = LoadBar.Object;
        if (Math.Abs(from - to) < 0.001f) return;
        LoadBar.SetHearts(maxHeartCount);
        var middle = bar.Position.Y;
        void Grow(float height)
        {
            LoadBar.SetHeight(height);
            // Half the growth goes into the position, which holds the lower edge: from 3 to 5
            // hearts the bar grows by 0.68 and its middle rises by 0.34.
            if (isAlignBottom) bar.Position = bar.Position with { Y = middle + (height - from) / 2 };
        }
        if (duration == 0) Grow(to);
        else Tween.Value(from, to, 0.2f, Grow).SetEase(Ease.Linear).WithLevel(LoadBar);
    }

    /// <summary>
    /// The hearts start when the ray reports its arrival at the lower end of the bar.
    /// </summary>
    public void ShowRecoverMoodAnimation(
        float rate, Vector2 source, RayLight rayLight, Action<float> changeMood, Action onComplete, int propId) =>
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
            source, Camera.ToStage(LoadBar.Object.ToWorld(new(0, -LoadBar.Height / 2, 0))), rayLight,
            () => Start(() => new HeartRecovery(this).StartRecoverMoodEffect(rate, changeMood, onComplete)), iconId: propId);

    /// <summary>
    /// Returns the running task, so the caller can wait until the heart has been shown.
    /// </summary>
    public Task HarpRecoverHeartEffect(int targetHeartCount, Action<float> changeMood, Action onComplete) =>
        new HeartRecovery(this).HarpRecoverHeartEffect(targetHeartCount, changeMood, onComplete);
}
