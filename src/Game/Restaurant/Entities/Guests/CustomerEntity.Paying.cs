/*
 * Takes the money side of a visit: prices each served dish, collects the sum in OrdersPrice and
 * settles tip, hearts and like when the guest is done. Each way of filling an order raises
 * _pauseCount, completes the order and later reaches AfterPayForTheOrder, which lowers the count
 * again; until then patience stands still. A flown dish adds its price after a short delay, card
 * and universal food at once. The menu calls CheckOrderStatus, and once it reports everything
 * shown, FinishOrder settles the visit a single time and sends the guest to the exit.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// What a guest pays for each dish, and leaves at the end.
public partial class CustomerEntity
{
    const float GoldDelay = 0.1f;
    /// <summary>
    /// Above this share of patience the tip is not reduced; at or below it the share itself scales
    /// the tip.
    /// </summary>
    const float FullTipFrom = 0.8f;
    const float TipFrom = 0.2f;

    /// <summary>
    /// All rates multiply: a dish of 20 with seat rate 1, order rate 1, extra rate 1.5 and a coin
    /// multiplier of 2 costs 60.
    /// </summary>
    public float GetDishPrice(int dishId, float orderRate, PlayerType playerType) =>
        SeatEntryInfo.PriceRate * orderRate * _extraRate * Level.GetCoinsMultiplier() * GameConfig.Current.Get<DishConfig>()
            .GetDishPrice(dishId);

    /// <summary>
    /// Changes add up instead of multiplying: from 1, calls with 0.5 and 0.25 give 1.75, and a
    /// negative value takes a bonus back.
    /// </summary>
    public void ChangeExtraRate(float value) => _extraRate += value;

    public void RestExtraRate() => _extraRate = 1;

    /// <summary>A dish flies to an order: it is paid at once, the guest waits until it has landed.</summary>
    public void PayForAssignedOrder(
        BaseOrderEntity order, Vector3 position, OrderSource orderSource, float priceRate, PlayerType playerType)
    {
        _pauseCount++;
        // Price, place and visit are taken now, because the order's picture may have moved or the
        // guest may have begun another visit when the dish lands.
        var (price, place, visit) = (GetDishPrice(order.Id, priceRate, playerType), OnStage(order.Go), Visit);
        Menu.FlyToOrder(order.Id, position, order, orderSource, playerType, () =>
        {
            LevelEventDefine.AfterSettleSingleOrderGold.SendEventMessage(price, place, playerType);
            // The coins are told in any case, but a visit that has ended must not have its mood,
            // status or pause count touched.
            if (visit == Visit) AfterPayForTheOrder();
        });
        Start(() => SettleGold(price, playerType));
        CompleteOrder(playerType);
    }

    /// <summary>The guest chooses which of the orders it is for.</summary>
    public virtual SceneObject? TryPayForTheOrder(
        int dishId, Vector3 position, OrderSource orderSource, float priceRate, PlayerType playerType)
    {
        if (Menu.FindOrder(dishId, playerType) is not { } order) return null;
        // The picture is fetched before paying, since paying completes the order. Null tells the
        // caller that no order wants this dish.
        var picture = order.Go;
        PayForAssignedOrder(order, position, orderSource, priceRate, playerType);
        return picture;
    }

    public BaseOrderEntity? TryReserveTheOrder(ProductHolder holder)
    {
        var order = Menu.CheckOrder(holder, PlayerType.Player);
        // Only marks the order as taken; price, pause and completion are left to a later payment.
        order?.SetReserved();
        return order;
    }

    /// <summary>A card fills a portion. Whoever shows it tells the gold and ends it with <see cref="AfterPayForTheOrder"/>.</summary>
    public float CompleteAssignedOrder(BaseOrderEntity order, PlayerType playerType)
    {
        // The matching decrement is in AfterPayForTheOrder, so a caller that never gets there
        // leaves the guest's patience standing still.
        _pauseCount++;
        // Set before DoneOrder, so that the flag already holds while the order is being finished.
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
        _pauseCount++;
        order.CompleteByCard = byCard;
        order.SetReserved();
        order.DoneOrder();
        var price = GetDishPrice(order.Id, 1, PlayerType.Player);
        CompleteOrder(PlayerType.Player);
        LevelEventDefine.SettleSingleOrderGold.SendEventMessage(price, PlayerType);
        CalculateSumPrice(price);
        var place = OnStage(order.Go);
        Menu.ShowUniversalFood(source, order, () =>
        {
            LevelEventDefine.AfterSettleSingleOrderGold.SendEventMessage(price, place, PlayerType);
            AfterPayForTheOrder();
        });
    }

    public void CalculateSumPrice(float price) => OrdersPrice += price;

    public void CompleteOrder(PlayerType playerType)
    {
        LevelEventDefine.CompleteOrder.SendEventMessage(playerType);
        // The last portion gives no patience back, so tip and hearts are settled from the patience
        // the guest really had left.
        if (!Menu.IsDone) ChangeMood();
    }

    /// <summary>The dish has been shown on the bubble.</summary>
    public void AfterPayForTheOrder()
    {
        if (Menu.IsDone)
        {
            // Forced, so that the ordinary mood of a waiting step cannot replace the clip before
            // it has played once.
            ChangeMoodStatus(EmotionType.Veryhappy, isForce: true);
            // A guest already on the way out must not be stopped again.
            if (CurMoveStatus != MoveStatus.Leaving) ChangeCustomerMoveStatus(MoveStatus.WaitLeaving);
        }
        else
        {
            ChangeMoodStatus(EmotionType.Happy, isForce: true);
            // Runs one step of waiting by hand, as the regular steps are still paused here; it
            // brings the shown hearts up to the patience just regained.
            UpdateMood();
        }
        _pauseCount--;
        CustomerEventDefine.UpdateOrder.SendEventMessage(SeatIndex, Menu.WaitCompleteOrdersCount, PlayerType);
    }

    /// <summary>
    /// A begun heart counts as a whole one: 42 % of 5 hearts is 2.1 and settles as 3. Only empty
    /// patience gives 0.
    /// </summary>
    public int SettleHeartNum() => (int)MathF.Ceiling(MoodRate * HeartSumNum);

    protected virtual void LeaveExpense()
    {
        // In levels before this one nothing is left at the seat, and no tip is worked out.
        if (LevelInfo.LevelId < SharedConsts.MinCreateExpenseLevelId) return;
        SeatEntryInfo.IsNoExpense = false;
        CustomerEventDefine.LeaveExpense.SendEventMessage(new()
        {
            Seat = SeatEntryInfo,
            Tips = MathF.Ceiling(GetTips()),
            PlayerType = PlayerType
        });
    }

    protected virtual void FinishOrder()
    {
        // The menu may report more than once, and a guest who is leaving has been dealt with;
        // either would otherwise be paid twice.
        if (_isFinishOrder || CurMoveStatus == MoveStatus.Leaving) return;
        _isFinishOrder = true;
        CustomerEventDefine.FinishOrder.SendEventMessage(PlayerType);
        LeaveExpense();
        // With shared guests on one screen neither hearts nor likes are settled.
        if (LevelInfo.LevelEntry.ServeCustomerState != ServeCustomerState.SameScreenAndSharedCustomer)
        {
            Menu.HeartGo.IsActive = false;
            CustomerEventDefine.SettleHeart.SendEventMessage(SettleHeartNum(), OnStage(Menu.HeartGo), PlayerType);
            SettleLike();
        }
        Menu.HideMenu();
        ChangeCustomerMoveStatus(MoveStatus.Leaving);
    }

    void CheckOrderStatus()
    {
        if (Menu.IsShowDone) FinishOrder();
    }

    void SettleLike()
    {
        // Needs at least half of the patience: 25 of 50 seconds earns the like, 24 does not.
        if (!GetLike) return;
        Menu.LikeGo.IsActive = false;
        CustomerEventDefine.SettleLike.SendEventMessage(1, OnStage(Menu.LikeGo), PlayerType);
    }

    /// <summary>Whoever had to wait long gives less; below a fifth of the patience nothing.</summary>
    float GetTips()
    {
        // With orders of 100, a tips rate of 0.25 and a multiple of 1, a rate of 0.9 gives 25 and
        // a rate of 0.5 gives 12.5, which LeaveExpense rounds up to 13. Above the lower limit the
        // tip is at least 1.
        var rate = MoodRate;
        if (!LevelInfo.TipsEnabled || rate <= TipFrom) return 0;
        return Math.Max((rate > FullTipFrom ? 1 : rate) * OrdersPrice * LevelInfo.TipsRate * Menu.TipsMultiple, 1);
    }

    async Task SettleGold(float price, PlayerType playerType)
    {
        // OrdersPrice grows only after this delay, which is tied to the guest.
        await GameTweenManager.Instance.DelayAsync(GoldDelay, this);
        CalculateSumPrice(price);
        LevelEventDefine.SettleSingleOrderGold.SendEventMessage(price, playerType);
    }

    /// <summary>
    /// Without an object the place is the zero vector, so events can be sent even if there is no
    /// picture.
    /// </summary>
    static Vector3 OnStage(SceneObject? thing) => thing == null ? default : new(Camera.ToStage(thing.WorldPosition), 0);
}
