/*
 * Carries what happens to the guests of a level, from entering and ordering to paying or leaving.
 * A caller uses the static SendEventMessage nested in a message, which builds the record and
 * passes it to Events.Send. Many messages name a PlayerType; these methods do no filtering, so a
 * receiver that stands for one side has to compare it itself. Some messages tell the guest by id
 * and seat, others hand over the entity, the seat model or the expense data.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.EventDefine;

/// <summary>Guests of a level.</summary>
public static partial class CustomerEventDefine
{
    /// <summary>
    /// Tells the guest by numbers only, in contrast to CustomerKill, which hands over the entity.
    /// </summary>
    public sealed record CustomerEnter(int CustomerId, int SeatIndex, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int customerId, int seatIndex, PlayerType playerType) =>
            Events.Send(new CustomerEnter(customerId, seatIndex, playerType));
    }

    /// <summary>
    /// Says only whose order is finished, without seat or guest. Energy and the way of completion
    /// travel in FinishSingleOrder.
    /// </summary>
    public sealed record FinishOrder(PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType) => Events.Send(new FinishOrder(playerType));
    }

    /// <summary>
    /// Hands over the scene object together with the amount of energy, so a receiver needs no
    /// lookup for either.
    /// </summary>
    public sealed record FinishSingleOrder(int Energy, SceneObject EnergyGo, PlayerType PlayerType,
        CompleteOrderType CompleteOrderType) : IEventMessage
    {
        public static void SendEventMessage(int energy, SceneObject energyGo, PlayerType playerType, CompleteOrderType completeOrderType) =>
            Events.Send(new FinishSingleOrder(energy, energyGo, playerType, completeOrderType));
    }

    /// <summary>A guest who fails leaves unserved.</summary>
    /// <param name="IsSentHome">The level ended before the guest was served: neither served nor lost.</param>
    public sealed record CustomerLeft(
        int CustomerId, Vector3 LeftPos, bool IsFailToLeave, int SeatIndex, PlayerType PlayerType, bool IsSentHome) : IEventMessage
    {
        /// <summary>
        /// An ordinary departure can omit isSentHome, but the end of a level has to pass true. With
        /// isFailToLeave false and isSentHome left out, the guest reads as served; with
        /// isFailToLeave false and isSentHome true, as neither served nor lost.
        /// </summary>
        public static void SendEventMessage(
            int customerId, Vector3 leftPos, bool isFailToLeave, int seatIndex, PlayerType playerType, bool isSentHome = false) =>
            Events.Send(new CustomerLeft(customerId, leftPos, isFailToLeave, seatIndex, playerType, isSentHome));
    }

    /// <summary>
    /// Tells only the side; guest id and seat are in CustomerEnter.
    /// </summary>
    public sealed record GenerateCustomer(PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType) => Events.Send(new GenerateCustomer(playerType));
    }

    public sealed record GoalDone(int Count, LevelGoal GoalType) : IEventMessage
    {
        /// <summary>
        /// Takes the goal first although the record stores the count first: SendEventMessage(goal,
        /// 3) becomes GoalDone(3, goal).
        /// </summary>
        public static void SendEventMessage(LevelGoal goalType, int count) => Events.Send(new GoalDone(count, goalType));
    }

    /// <summary>
    /// SettleHeart, SettleLike and SettleOrder have the same three fields, so only the type of the
    /// message tells what Count counts.
    /// </summary>
    public sealed record SettleHeart(int Count, Vector3 Pos, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int count, Vector3 pos, PlayerType playerType) =>
            Events.Send(new SettleHeart(count, pos, playerType));
    }

    public sealed record SettleLike(int Count, Vector3 Pos, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int count, Vector3 pos, PlayerType playerType) =>
            Events.Send(new SettleLike(count, pos, playerType));
    }

    public sealed record SettleOrder(int Count, Vector3 Pos, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int count, Vector3 pos, PlayerType playerType) =>
            Events.Send(new SettleOrder(count, pos, playerType));
    }

    public sealed record UpdateOrder(int SeatIndex, int OrdersCount, PlayerType PlayerType) : IEventMessage
    {
        /// <summary>
        /// Seat and count are both int, seat first: (2, 1, side) means seat 2 with a count of 1,
        /// and the reverse would compile too.
        /// </summary>
        public static void SendEventMessage(int seatIndex, int ordersCount, PlayerType playerType) =>
            Events.Send(new UpdateOrder(seatIndex, ordersCount, playerType));
    }

    /// <summary>
    /// Progress is passed on without clamping, so receivers get whatever range the sender uses.
    /// </summary>
    public sealed record UpdateMood(int SeatIndex, float Progress, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int seatIndex, float progress, PlayerType playerType) =>
            Events.Send(new UpdateMood(seatIndex, progress, playerType));
    }

    /// <summary>
    /// Has the same fields as UpdateOrder, so a receiver can take the first count of orders from
    /// here and later ones from there.
    /// </summary>
    public sealed record ArrivedSeat(int SeatIndex, int OrdersCount, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int seatIndex, int ordersCount, PlayerType playerType) =>
            Events.Send(new ArrivedSeat(seatIndex, ordersCount, playerType));
    }

    /// <summary>
    /// Has the same fields as UpdateMood; the type alone tells which progress is meant.
    /// </summary>
    public sealed record UpdateEntryProgress(int SeatIndex, float Progress, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int seatIndex, float progress, PlayerType playerType) =>
            Events.Send(new UpdateEntryProgress(seatIndex, progress, playerType));
    }

    /// <summary>The pause is in seconds.</summary>
    public sealed record SimulatedCustomerModifyMood(float ChangePercentage, float PauseUpdateMoodTime) : IEventMessage
    {
        /// <summary>
        /// Both arguments are floats, the change first: (10, 2) is a change of 10 with a pause of
        /// two seconds. No guest is named, so the message can't single one out.
        /// </summary>
        public static void SendEventMessage(float changePercentage, float pauseUpdateMoodTime) =>
            Events.Send(new SimulatedCustomerModifyMood(changePercentage, pauseUpdateMoodTime));
    }

    /// <summary>The robot's card serves one dish to one of its own guests.</summary>
    public sealed record SimulatedCustomerDoServe(SimulatedCustomer Customer) : IEventMessage
    {
        public static void SendEventMessage(SimulatedCustomer customer) => Events.Send(new SimulatedCustomerDoServe(customer));
    }

    /// <summary>A free seat asks for its next guest.</summary>
    public sealed record RequestCustomer(CustomerSeatModel CustomerSeatModel, PlayerType PlayerType, float MoodRate) : IEventMessage
    {
        /// <summary>
        /// Hands over the seat model rather than an index, so whoever answers can work on that seat
        /// directly.
        /// </summary>
        public static void SendEventMessage(CustomerSeatModel customerSeatModel, PlayerType playerType, float moodRate) =>
            Events.Send(new RequestCustomer(customerSeatModel, playerType, moodRate));
    }

    /// <summary>
    /// Carries neither the outcome nor the seat as fields of its own; CustomerLeft has both.
    /// </summary>
    public sealed record CustomerKill(CustomerEntity Entity) : IEventMessage
    {
        public static void SendEventMessage(CustomerEntity entity) => Events.Send(new CustomerKill(entity));
    }

    /// <summary>A served guest leaves money on the table.</summary>
    public sealed record LeaveExpense(ExpenseData ExpenseData) : IEventMessage
    {
        /// <summary>
        /// Has no PlayerType, so anything a receiver needs beyond the fact itself has to come from
        /// ExpenseData.
        /// </summary>
        public static void SendEventMessage(ExpenseData expenseData) => Events.Send(new LeaveExpense(expenseData));
    }

    /// <summary>A special guest makes finished dishes vanish.</summary>
    public sealed record MagicThief(CustomerEntity Entity) : IEventMessage
    {
        /// <summary>
        /// Names the guest who does it, not the dishes that vanish.
        /// </summary>
        public static void SendEventMessage(CustomerEntity entity) => Events.Send(new MagicThief(entity));
    }

    /// <summary>A special guest howls, which cheers the others up.</summary>
    public sealed record WolfScream(CustomerEntity Entity) : IEventMessage
    {
        /// <summary>
        /// Says who howls, not by how much the moods rise.
        /// </summary>
        public static void SendEventMessage(CustomerEntity entity) => Events.Send(new WolfScream(entity));
    }
}
