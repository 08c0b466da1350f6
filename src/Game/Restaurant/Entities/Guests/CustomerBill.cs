using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What a guest pays in one visit: each dish, and at the end tip, hearts and like.</summary>
public sealed class CustomerBill(CustomerEntity guest, Patience patience, LevelManager level)
{
    const float GoldDelay = 0.1f;

    /// <summary>One hold of the patience for each portion that is paid but not yet shown as done.</summary>
    readonly Queue<IDisposable> _portionsUnderWay = new();

    /// <summary>What the guest has paid so far.</summary>
    public float OrdersPrice { get; private set; }

    public float ExtraRate { get; private set; } = 1;

    MenuEntity Menu => guest.Menu;

    bool IsOfThisVisit => guest.Patience == patience && guest.CurMoveStatus != CustomerEntity.MoveStatus.None;

    public float GetDishPrice(int dishId, float orderRate, PlayerType playerType)
    {
        var basePrice = playerType == PlayerType.Opponent && level is LevelManagerWithRobot { Robot: { } robot }
            ? robot.GetDishPrice(dishId)
            : GameConfig.Current.Get<DishConfig>().GetDishPrice(dishId);
        return guest.SeatEntryInfo.PriceRate * orderRate * ExtraRate * level.GetCoinsMultiplier() * basePrice;
    }

    public void ChangeExtraRate(float value) => ExtraRate += value;

    public void RestExtraRate() => ExtraRate = 1;

    public void CalculateSumPrice(float price) => OrdersPrice += price;

    /// <summary>Promises a portion to a product that somebody will bring.</summary>
    public BaseOrderEntity? TryReserveTheOrder(ProductHolder holder)
    {
        var order = Menu.CheckOrder(holder, PlayerType.Player);
        order?.SetReserved();
        return order;
    }

    /// <summary>The guest chooses which of the orders it is for.</summary>
    public SceneObject? TryPayForTheOrder(int dishId, Vector3 position, OrderSource orderSource, float priceRate, PlayerType playerType)
    {
        if (Menu.FindOrder(dishId, playerType) is not { } order) return null;
        var picture = order.Go;
        PayForAssignedOrder(order, position, orderSource, priceRate, playerType);
        return picture;
    }

    /// <summary>A dish flies to an order: it is paid at once, the guest waits until it has landed.</summary>
    public void PayForAssignedOrder(
        BaseOrderEntity order, Vector3 position, OrderSource orderSource, float priceRate, PlayerType playerType)
    {
        _portionsUnderWay.Enqueue(patience.Hold());
        var price = GetDishPrice(order.Id, priceRate, playerType);
        var place = OnStage(order.Go);
        Menu.FlyToOrder(order.Id, position, order, orderSource, playerType, () => Landed(price, place, playerType));
        Work.Start(SettleGold(price, playerType), nameof(CustomerBill));
        CompleteOrder(playerType);
    }

    /// <summary>A card fills a portion. Whoever shows it tells the gold and ends it with <see cref="AfterPayForTheOrder"/>.</summary>
    public float CompleteAssignedOrder(BaseOrderEntity order, PlayerType playerType)
    {
        _portionsUnderWay.Enqueue(patience.Hold());
        order.CompleteByCard = true;
        order.DoneOrder();
        var price = GetDishPrice(order.Id, 1, playerType);
        CompleteOrder(playerType);
        CalculateSumPrice(price);
        return price;
    }

    /// <summary>Food for every taste fills a portion.</summary>
    public void UniversalFood(Vector2 source, BaseOrderEntity order, bool byCard)
    {
        order.SetReserved();
        var price = CompleteAssignedOrder(order, PlayerType.Player);
        order.CompleteByCard = byCard;
        var side = guest.PlayerType;
        var place = OnStage(order.Go);
        LevelEventDefine.SettleSingleOrderGold.SendEventMessage(price, side);
        Menu.ShowUniversalFood(source, order, () => Landed(price, place, side));
    }

    /// <summary>One of the paid portions was shown as done.</summary>
    public void AfterPayForTheOrder()
    {
        guest.ChangeMoodStatus(Menu.IsDone ? EmotionType.Veryhappy : EmotionType.Happy, isForce: true);
        if (Menu.IsDone) guest.ChangeCustomerMoveStatus(CustomerEntity.MoveStatus.WaitLeaving);
        else guest.UpdateMood();
        if (_portionsUnderWay.TryDequeue(out var hold)) hold.Dispose();
        CustomerEventDefine.UpdateOrder.SendEventMessage(guest.SeatIndex, Menu.WaitCompleteOrdersCount, guest.PlayerType);
    }

    /// <summary>The seat stays taken until the money is picked up.</summary>
    public void LeaveExpense()
    {
        if (guest.LevelInfo.LevelId < SharedConsts.MinCreateExpenseLevelId) return;
        guest.SeatEntryInfo.IsNoExpense = false;
        CustomerEventDefine.LeaveExpense.SendEventMessage(new()
        {
            Seat = guest.SeatEntryInfo,
            Tips = MathF.Ceiling(GetTips()),
            PlayerType = guest.PlayerType
        });
    }

    public void SettleHeartAndLike()
    {
        if (guest.LevelInfo.LevelEntry.ServeCustomerState == ServeCustomerState.SameScreenAndSharedCustomer) return;
        Menu.HeartGo.IsActive = false;
        CustomerEventDefine.SettleHeart.SendEventMessage(patience.SettleHeartNum(), OnStage(Menu.HeartGo), guest.PlayerType);
        if (!patience.GetLike) return;
        Menu.LikeGo.IsActive = false;
        CustomerEventDefine.SettleLike.SendEventMessage(1, OnStage(Menu.LikeGo), guest.PlayerType);
    }

    void CompleteOrder(PlayerType playerType)
    {
        LevelEventDefine.CompleteOrder.SendEventMessage(playerType);
        if (!Menu.IsDone) guest.ChangeMood();
    }

    void Landed(float price, Vector3 place, PlayerType playerType)
    {
        LevelEventDefine.AfterSettleSingleOrderGold.SendEventMessage(price, place, playerType);
        if (IsOfThisVisit) AfterPayForTheOrder();
    }

    float GetTips()
    {
        if (!guest.LevelInfo.TipsEnabled || patience.TipRate == 0) return 0;
        return Math.Max(patience.TipRate * OrdersPrice * guest.LevelInfo.TipsRate * Menu.TipsMultiple, 1);
    }

    async Task SettleGold(float price, PlayerType playerType)
    {
        await GameTweenManager.Instance.DelayAsync(GoldDelay, guest);
        CalculateSumPrice(price);
        LevelEventDefine.SettleSingleOrderGold.SendEventMessage(price, playerType);
    }

    static Vector3 OnStage(SceneObject? thing) => thing == null ? default : new(Camera.ToStage(thing.WorldPosition), 0);
}
