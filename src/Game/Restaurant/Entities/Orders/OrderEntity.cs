/*
 * Draws one order in a slot. The constructor clears what a former order may have left there,
 * ShowOrder brings the slot in, and a finished portion goes through CompleteOrder and then
 * PlayCompleteOrderAnimation, which reads the counters changed by the former. RootNode, the slot,
 * outlives the order, whereas Reset destroys Go. A possession runs alongside: PossessOrder starts
 * it, level updates drain it, and Reset or DestroySelf ends it. The slot's tweens and waits are
 * bound to RootNode, the delays of the possession to Go.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// One slot of an order bubble. A portion counts as done as soon as its dish is on its way; the slot shows it only when
/// the dish has landed, so it counts for itself.
/// </summary>
public sealed class OrderEntity : BaseOrderEntity
{
    const string BombMark = "Assets/Game/Restaurants/Common/Prefabs/Menu/OrderBomb.prefab";

    // World units within the slot.
    const float Below = -3.8f;
    const float FinishedPlace = 1.8f;

    const float BeforePossess = 0.8f;
    const float BlockInterval = 0.15f;
    const float FullUntil = 1.07f;
    const float BlinkFrom = 0.3f;

    readonly SceneObject _finishedOrderRoot;
    readonly SceneObject _baseOrderBg;
    readonly SceneObject? _orderCountTrans;
    readonly Label? _textOrderCount;
    /// <summary>
    /// Read from the slot when the order is made, so the slot has to be at its resting height by
    /// then.
    /// </summary>
    readonly float _initPosY;

    /// <summary>
    /// Splashes made so far, reused by the next effect until EndPossess destroys them.
    /// </summary>
    readonly List<SceneObject> _orderPossessPaintBlockAnims = [];
    SceneObject? _orderPossess;
    Sprite? _orderPossessImage;
    /// <summary>
    /// Set from the first PossessOrder until EndPossess, even when the possession itself has run
    /// out. DestroySelf reads it as the sign that this order still has something to end.
    /// </summary>
    EventGroup? _eventGroup;
    bool _isRunOrderPossessAnim;
    bool _isPlayingOrderPossessEndTips;

    public OrderEntity(
        SceneObject root, SceneObject go, OrderCountData data, MenuEntity menu, int energy, SpecialRulesType specialRulesType)
        : base(go, data.Id, data.Count, menu, isUniversal: false)
    {
        RootNode = root;
        Energy = energy;
        SpecialRulesType = specialRulesType;
        _initPosY = root.Position.Y;
        _baseOrderBg = root.Find("RootNode/Bg")!;
        _finishedOrderRoot = root.Find("RootNode/FinishedOrderRoot")!;
        EnergyGo = root.Find("EnergyItem")!;
        _orderCountTrans = root.Find("OrderCount");
        _textOrderCount = _orderCountTrans?.Find("Text")?.Get<Label>();
        // This call needs RootNode, and the ones below need the count, the rule and the energy, so
        // they stay behind the assignments.
        InitPossess();
        // Panels of portions finished for a former order may still hang here.
        _finishedOrderRoot.DestroyAllChild();
        // The last finished portion hides the background, so a slot used again has to get it back.
        _baseOrderBg.IsActive = true;
        InitOrderCount();
        CheckSpecialRule();
        RefreshEnergyTrans();
    }

    public SceneObject RootNode { get; }

    public SceneObject EnergyGo { get; }

    /// <summary>Card energy that the next portion brings.</summary>
    public int Energy { get; private set; }

    public SpecialRulesType SpecialRulesType { get; private set; }

    /// <summary>The mark of the special rule. Whoever shows its effect takes it.</summary>
    public SceneObject? SpecialRulesGo { get; set; }

    /// <summary>Portions shown as done.</summary>
    public int CompleteCount { get; private set; }

    /// <summary>
    /// Portions not yet shown as done: 3 ordered and 1 completed leave 2.
    /// </summary>
    public int LastOrderCount => Count - CompleteCount;

    /// <summary>The bubble begins to show one more portion as done.</summary>
    public void CompleteOrder()
    {
        CompleteCount++;
        // Stops at 0, where RefreshEnergyTrans hides the energy mark.
        Energy = Math.Max(0, Energy - 1);
        SpecialRulesType = SpecialRulesType.None;
    }

    public override async Task ShowOrder(bool withAnimation)
    {
        RootNode.IsActive = true;
        if (!withAnimation) { SetHeight(_initPosY); return; }
        SetHeight(Below);
        // The slot overshoots and settles: with a resting height of 0.5 it goes from -3.8 to 0.6,
        // 0.45 and 0.5 within 0.2 seconds.
        foreach (var (offset, seconds) in new[] { (0.1f, 0.1f), (-0.05f, 0.05f), (0, 0.05f) })
        {
            _ = Move(RootNode.Position.Y, _initPosY + offset, seconds, SetHeight);
            await GameTweenManager.Instance.DelayAsync(seconds, RootNode);
        }
        // The last delay and the last tween need not end on the same frame, so the exact height is
        // set once more.
        SetHeight(_initPosY);

        void SetHeight(float y) => RootNode.Position = RootNode.Position with { Y = y };
    }

    /// <summary>The dish swells and vanishes, a tick pops up, and the finished panel slides aside.</summary>
    /// <param name="flown">The dish that has landed; without one the slot paints its own.</param>
    /// <param name="ticked">The tick can be seen.</param>
    public async Task PlayCompleteOrderAnimation(SceneObject? flown, PlayerType playerType, Action ticked)
    {
        // Taken before the first wait, as another portion may raise CompleteCount while this one
        // still plays. CompleteOrder must have run already: for the first portion number is 1, not
        // 0.
        var (number, left) = (CompleteCount, LastOrderCount);
        var finished = new SceneObject("Finished", _finishedOrderRoot) { Index = 0 };
        finished.Add<SortingGroup>().Order = number;
        Picture(finished, "Bg", SideTexture("Panel2", playerType), 0);
        var dish = TakeDish(flown, finished);
        var tick = Picture(finished, "Tick", SideTexture("Complete", playerType), 200);
        tick.Scale = Vector3.Zero;
        // Both tweens multiply the dish's own scale, so a dish that is not at scale 1 neither
        // jumps nor gets distorted.
        var full = dish.Scale;
        _ = Move(1, 1.2f, 0.1f, scale => dish.Scale = full * scale)
            .OnComplete(() => Move(1.2f, 0, 0.15f, scale => dish.Scale = full * scale));
        // The tick starts while the dish still shrinks: swelling takes 0.1 seconds and shrinking
        // another 0.15.
        await Wait(0.12f);
        _ = Move(0, 1.3f, 0.15f, scale => tick.Scale = new(scale)).OnComplete(() => Move(1.3f, 1, 0.1f, scale => tick.Scale = new(scale)));
        await Wait(0.2f);
        // The finished panels hang under a node of their own and stay visible when the background
        // goes; the possession panel lies below the background and goes with it.
        if (left == 0) _baseOrderBg.IsActive = false;
        RefreshEnergyTrans();
        UpdateOrderCount(left);
        // Called about 0.32 seconds after the start, so a caller can react to the tick without
        // awaiting the whole animation.
        ticked();
        await Wait(0.3f);
        _ = Move(1, 0, 0.1f, alpha => tick.Alpha = alpha);
        // Later panels stop further left: for 2 portions at 1.55 and 1.3, for 3 at 1.65, 1.5 and
        // 1.35. The slide is not awaited, so the task ends before the panel has arrived.
        _ = Move(0, FinishedPlace - number * (Count <= 2 ? 0.25f : 0.15f), 0.2f, x => finished.Position = new(x, 0, 0));
    }

    /// <summary>The slot may belong to another order by now: a reset has ended this one before.</summary>
    public override void DestroySelf()
    {
        if (_eventGroup != null) EndPossess();
        base.DestroySelf();
    }

    public override void Reset()
    {
        EndPossess();
        Go?.Destroy();
        SpecialRulesGo?.Destroy();
        // A null Go ends the splash loop, and a portion that finishes later is placed at the
        // origin of its panel.
        Go = null;
        SpecialRulesGo = null;
    }

    /// <summary>
    /// Yields an object in every case: the flown dish while it is alive, else a new picture, else
    /// an empty object. The animation can therefore scale it without a null check.
    /// </summary>
    SceneObject TakeDish(SceneObject? flown, SceneObject finished)
    {
        var dish = flown is { IsAlive: true }
            ? flown
            : Game.Current.Find<ProductManager>()?.CreateOrder(Id, 0, finished) ?? new SceneObject("Dish", finished);
        // Comes before the position is set, because that position is local to the new parent.
        if (dish == flown) dish.SetParent(finished);
        dish.Position = Go is { IsAlive: true } ? finished.ToLocal(Go.WorldPosition) : default;
        dish.IsActive = true;
        return dish;
    }

    void InitOrderCount()
    {
        if (_orderCountTrans == null) return;
        _orderCountTrans.IsActive = LastOrderCount > 1;
        // A former order in this slot may have faded the count to 0 on its way to the last
        // portion.
        _orderCountTrans.Alpha = 1;
        if (_textOrderCount != null) _textOrderCount.Text = $"{Count}";
    }

    void UpdateOrderCount(int orderCount)
    {
        if (_orderCountTrans == null) return;
        // An order of 3 shows 3, then 2, and the number fades away once a single portion is left.
        if (orderCount < 2) Move(_orderCountTrans.Alpha, 0, 0.1f, alpha => _orderCountTrans.Alpha = alpha);
        else if (_textOrderCount != null) _textOrderCount.Text = $"{orderCount}";
    }

    void CheckSpecialRule()
    {
        // The bomb is the one rule that gets a mark here; for others SpecialRulesGo stays null.
        if (SpecialRulesType != SpecialRulesType.Bomb) return;
        SpecialRulesGo = Game.Current.Templates.Create(BombMark, RootNode);
        if (SpecialRulesGo != null) SpecialRulesGo.Position = new(-0.6f, 0.37f, 0);
    }

    void RefreshEnergyTrans() => EnergyGo.IsActive = Energy > 0;

    /// <summary>The address of a picture in the colour of a side.</summary>
    static string SideTexture(string name, PlayerType side) =>
        $"Assets/Game/Restaurants/Common/Textures/SharedMenu/{name}_{(side == PlayerType.Player ? "Blue" : "Red")}.png";

    static SceneObject Picture(SceneObject parent, string name, string address, int order)
    {
        var thing = new SceneObject(name, parent);
        var sprite = thing.Add<Sprite>();
        sprite.Src = address;
        sprite.Order = order;
        return thing;
    }

    /// <summary>Stands still while the level is paused, and ends with the slot.</summary>
    Tween Move(float from, float to, float seconds, Action<float> set) =>
        Tween.Value(from, to, seconds, set).WithLevel(RootNode);

    Task Wait(float seconds) => GameTweenManager.Instance.DelayAsync(seconds, RootNode);

    /// <param name="duration">Seconds on the level's clock.</param>
    public override void PossessOrder(PlayerType playerType, float duration)
    {
        var now = LevelManager.Instance?.IntervalTime ?? 0;
        PossessData = new() { PlayerType = playerType, Duration = duration, EndTime = now + duration };
        _isRunOrderPossessAnim = false;
        if (_eventGroup != null) return;
        _eventGroup = new();
        _eventGroup.Listen<LevelEventDefine.LevelUpdate>(_ => UpdateOrderPossessStatus());
    }

    /// <param name="orderPossessPaintBlock">Address of a splash of paint with a puppet that can play "idle1" and "idle2".</param>
    public void ShowPossessEffect(string orderPossessPaintBlock) => Work.Start(async () =>
    {
        // Not awaited: three splashes at intervals of 0.15 seconds take about 0.45, so they are
        // out before the panel follows at 0.8.
        Work.Start(ShowOrderPossessPaintBlock(orderPossessPaintBlock), "Orders");
        await Clock.Game.Delay(BeforePossess, Go);
        if (PossessData is not { } possess || _orderPossess == null || _orderPossessImage == null) return;
        _orderPossessImage.Src = SideTexture("OrderPossess", possess.PlayerType);
        Game.Current.Tweens.Kill(_orderPossessImage);
        _orderPossessImage.Amount = 1;
        _isPlayingOrderPossessEndTips = false;
        _isRunOrderPossessAnim = true;
        _orderPossessImage.Alpha = 1;
        // A panel still visible from an earlier possession is filled up at once and not faded in
        // again.
        if (_orderPossess.IsActive) return;
        _orderPossess.IsActive = true;
        _ = Fade(0, 1, 0.2f);
    }, "Orders");

    public void CancelPossessOrder(bool playAnim)
    {
        PossessData = null;
        _isRunOrderPossessAnim = false;
        _isPlayingOrderPossessEndTips = false;
        if (_orderPossess == null || _orderPossessImage == null) return;
        Game.Current.Tweens.Kill(_orderPossessImage);
        // Starts from the present alpha, since a blink may have left it anywhere between 0.4 and
        // 1.
        if (playAnim) Fade(_orderPossessImage.Alpha, 0, 0.2f).OnComplete(() => _orderPossess.IsActive = false);
        else _orderPossess.IsActive = false;
    }

    void InitPossess()
    {
        _orderPossess = RootNode.Find("RootNode/Bg/OrderPossess");
        _orderPossessImage = _orderPossess?.Find("Image")?.Get<Sprite>();
        _orderPossess.TrySetActive(false);
    }

    void EndPossess()
    {
        // Updates stop first, and the null lets a later PossessOrder listen again.
        _eventGroup?.Dispose();
        _eventGroup = null;
        CancelPossessOrder(playAnim: false);
        foreach (var block in _orderPossessPaintBlockAnims) block.Destroy();   // the slot stays for the next guest
        _orderPossessPaintBlockAnims.Clear();
    }

    void UpdateOrderPossessStatus()
    {
        var now = LevelManager.Instance?.IntervalTime ?? 0;
        // The listener outlives the possession, so updates without data are normal.
        if (PossessData is not { } possess) return;
        if (now >= possess.EndTime) { CancelPossessOrder(playAnim: true); return; }
        if (!_isRunOrderPossessAnim || _orderPossessImage == null) return;
        // With 5 of 10 seconds left this gives 0.5 * 1.07 = 0.535; with 9.5 left, 1.0165 is cut to
        // 1.
        _orderPossessImage.Amount = Math.Clamp((possess.EndTime - now) / possess.Duration * FullUntil, 0, 1);
        if (_isPlayingOrderPossessEndTips || _orderPossessImage.Amount > BlinkFrom) return;
        _isPlayingOrderPossessEndTips = true;
        Fade(1, 0.4f, 0.4f).SetEase(Ease.Linear).SetLoops(-1, LoopType.BackAndForth);
    }

    async Task ShowOrderPossessPaintBlock(string address)
    {
        var places = RandomPaintBlockPos();
        for (var i = 0; i < places.Count && Go is { IsAlive: true } && _orderPossess != null; i++)
        {
            if (i == _orderPossessPaintBlockAnims.Count && Game.Current.Templates.Create(address, RootNode) is { } made)
                _orderPossessPaintBlockAnims.Add(made);
            // Reached when no splash could be made, or when EndPossess emptied the list during the
            // wait.
            if (i >= _orderPossessPaintBlockAnims.Count) return;
            var block = _orderPossessPaintBlockAnims[i];
            block.IsActive = true;
            block.Position = places[i];
            block.GetInChildren<Figure>()?.Play(PossessData?.PlayerType == PlayerType.Opponent ? "idle1" : "idle2", loop: false);
            await Clock.Game.Delay(BlockInterval, Go);
        }
    }

    /// <summary>Two or three splashes, from left to right.</summary>
    static List<Vector3> RandomPaintBlockPos()
    {
        var random = Game.Current.LookRandom;
        (float, float)[] columns = random.Next(10) <= 3
            ? [(-0.4f, -0.25f), (0.23f, 0.4f)]
            : [(-0.4f, -0.25f), (-0.1f, 0.1f), (0.25f, 0.4f)];
        return [.. columns.Select(column => new Vector3(Between(column.Item1, column.Item2), Between(-0.18f, 0.12f), 0))];

        // Scales a random number from 0 up to 1 into the range: 0.5 in the first column gives
        // -0.325.
        float Between(float from, float to) => from + (to - from) * random.NextSingle();
    }

    /// <summary>
    /// The target is what lets Kill find this tween by the image; without it a blink would run on
    /// after a cancel.
    /// </summary>
    Tween Fade(float from, float to, float seconds) =>
        Tween.Value(from, to, seconds, alpha => _orderPossessImage!.Alpha = alpha).SetTarget(_orderPossessImage);
}
