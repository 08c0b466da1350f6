using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The order bubble of a guest: the dishes, the hearts, and how each portion is completed. Lengths are world units.</summary>
public sealed partial class MenuEntity : SceneComponent
{
    const int FirstRobotLevel = 2;
    const int FirstCookGuide = 32000121;

    static readonly (float Height, float Seconds)[] Unfolding = [(0.93f, 0.05f), (1.05f, 0.05f), (0.98f, 0.05f), (1, 0.05f)];

    /// <summary>Where the middles of the slots lie below the upper edge, for one, two and three orders.</summary>
    static readonly float[][] SlotPlaces = [[1.16f], [0.64f, 1.68f], [0.62f, 1.66f, 2.7f]];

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
    int _energy;
    SpecialRulesType _specialRulesType;
    float _smallMaskHeight;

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

    public int WaitCompleteOrdersCount => Orders.Count(order => !order.AllOrderDone);

    public bool IsHaveUniversalOrder => Orders.Exists(order => order.IsUniversal);

    public bool HaveSpecialRulesType => _specialRulesType != SpecialRulesType.None;

    static bool IsLikeLevel => LevelInfo.Current.LevelGoal == LevelGoal.Like;

    public void Init(int energy, CustomerEntity customer, SpecialRulesType specialRulesType, float maxHeartCount)
    {
        _energy = energy;
        Customer = customer;
        _specialRulesType = specialRulesType;
        LoadBar.SetHearts(maxHeartCount);
        LoadBar.Value = 1;
        foreach (var slot in OrderRoots) InitOrderRoot(slot);
    }

    /// <summary>Lays the bubble out for its orders and fills them in.</summary>
    public void InitOrders(List<OrderCountData> dishes)
    {
        if (dishes.Count > OrderRoots.Count) Log.Error($"[Orders] {dishes.Count} dishes do not fit into {OrderRoots.Count} slots");
        var count = Math.Min(dishes.Count, OrderRoots.Count);
        if (count == 0 || Game.Current.Find<ProductManager>() is not { } catalogue) return;
        LayOut(count);
        var energySlots = RandomUtils.RandomizeList(Enumerable.Range(0, count)).Take(_energy).ToArray();
        var specialSlot = HaveSpecialRulesType ? Game.Current.Random.Next(count) : -1;
        for (var i = 0; i < count; i++)
        {
            var parent = OrderRoots[i].Find("RootNode/Bg/OrderRoot")!;
            parent.DestroyAllChild();
            Orders.Add(new OrderEntity(OrderRoots[i], catalogue.CreateOrder(dishes[i].Id, i, parent), dishes[i], this,
                energySlots.Contains(i) ? 1 : 0, i == specialSlot ? _specialRulesType : SpecialRulesType.None));
        }
    }

    public void Reset()
    {
        ResetOrders();
        Change(Status.Hide);
        (Root.IsActive, Root.Scale) = (false, new(1, 0, 1));
    }

    public void ResetOrders()
    {
        LikeGo.IsActive = IsLikeLevel;
        foreach (var order in Orders) order.Reset();
        Orders.Clear();
        foreach (var slot in OrderRoots) slot.IsActive = false;
    }

    public void ChangeMenuStatus(Status status) => MenuStatus = status;

    public void SetCompleteOrderCallBack(Action callback) => _completeCallBack = callback;

    /// <summary>Unfolds from a line; the dishes rise into their slots when it is nearly open.</summary>
    public void ShowMenu(Action? callback, bool isForceShow)
    {
        Root.IsActive = true;
        Change(MenuStatus);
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
                if (height == 1) Open(withAnimation: true);
                _ = ScaleTo(height, seconds);
                await GameTweenManager.Instance.DelayAsync(seconds, this);
                if (change != _changes) return;
            }
            callback?.Invoke();
        });
    }

    public void HideMenu()
    {
        Change(Status.Hide);
        ScaleTo(0, 0.1f).OnComplete(() => Root.IsActive = false);
    }

    public void UpdateMood(float percent)
    {
        LoadBar.Value = percent;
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
        foreach (var order in Orders.ToArray())
        {
            Start(() => order.ShowOrder(withAnimation));
            if (withAnimation) await GameTweenManager.Instance.DelayAsync(0.05f, this);
        }
        var guide = GameSave.Current.Get<GuideProfile>();
        if (guide.NoviceLevel == FirstRobotLevel && !guide.IsCompleted(FirstCookGuide))
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { "PveWithRobot", "FirstCook" });
    }

    void LayOut(int count)
    {
        if (_smallMaskHeight == 0) _smallMaskHeight = Mask.Size.Y;
        var isLarge = count > 2;
        (SmallPanel.IsActive, LargePanel.IsActive) = (!isLarge, isLarge);
        var height = isLarge ? _smallMaskHeight + 1 : _smallMaskHeight;
        // The mask hangs from its upper edge, the slots from the bubble's.
        Mask.Object.Position = Mask.Object.Position with { Y = -height / 2 };
        Mask.Size = Mask.Size with { Y = height };
        for (var i = 0; i < count; i++) OrderRoots[i].Position = OrderRoots[i].Position with { Y = height / 2 - SlotPlaces[count - 1][i] };
        LoadBar.Object.Position = LoadBar.Object.Position with { Y = -height / 2 };
    }

    /// <summary>Where guests of both sides wait on one screen, the slots carry the colour of their side.</summary>
    void InitOrderRoot(SceneObject slot)
    {
        const string Folder = "Assets/Game/Restaurants/Common/Textures/";
        slot.IsActive = false;
        var entry = LevelInfo.Current.LevelEntry;
        var side = Customer.PlayerType == PlayerType.Opponent ? "Red" : "Blue";
        if (slot.Find("RootNode/Bg/Bg2")?.Get<Sprite>() is { } panel)
        {
            panel.Object.IsActive = entry.SameScreenAndStandalone;
            if (entry.SameScreenAndStandalone) panel.Src = $"{Folder}SharedMenu/Panel3_{side}.png";
        }
        if (entry.ServeCustomerState == ServeCustomerState.SameScreenAndSharedCustomer) side = "Common";
        if (slot.Find("EnergyItem/Icon")?.Get<Sprite>() is { } energy) energy.Src = $"{Folder}NewMenu/Energy_{side}.png";
    }

    Tween ScaleTo(float height, float seconds) =>
        Tween.Value(Root.Scale.Y, height, seconds, y => Root.Scale = new(1, y, 1))
            .WithLevel(Root);
}
