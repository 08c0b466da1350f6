/*
 * Wraps what happens to dishes, orders and money into immutable messages. Each nested record is
 * one kind of message, and its static SendEventMessage builds the record from its arguments and
 * hands it straight to Events.Send. Nothing is checked, stored or changed on the way, so the
 * caller must have brought the objects it passes up to date first. The messages hold references to
 * live entities, not snapshots of them.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.EventDefine;

// What dishes, orders and money on the tables tell the rest of the level.
public static partial class LevelEventDefine
{
    /// <summary>A served dish is on its way. Whoever shows the flight calls back when it lands, exactly once.</summary>
    public sealed record FlyOrder(FlyOrderData FlyOrderData) : IEventMessage
    {
        public static void SendEventMessage(FlyOrderData flyOrderData) => Events.Send(new FlyOrder(flyOrderData));
    }

    /// <summary>The tick of one portion has been shown.</summary>
    public sealed record ShowCompleteOrderFinished(BaseOrderEntity Order, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(BaseOrderEntity order, PlayerType playerType) =>
            Events.Send(new ShowCompleteOrderFinished(order, playerType));
    }

    /// <summary>
    /// The message keeps the caller's own list, not a copy. Clearing or refilling that list after
    /// sending also changes what a receiver sees if it held on to the message.
    /// </summary>
    public sealed record DisplayBombOrder(List<BaseOrderEntity> Orders, Vector3 Position) : IEventMessage
    {
        public static void SendEventMessage(List<BaseOrderEntity> orders, Vector3 position) =>
            Events.Send(new DisplayBombOrder(orders, position));
    }

    /// <summary>
    /// ProductHolder may be null here, unlike in ServeWrongDish, so a receiver has to test it
    /// before reading it. Target is declared as required.
    /// </summary>
    public sealed record ProductBurnt(ProductHolder? ProductHolder, SceneObject Target) : IEventMessage
    {
        public static void SendEventMessage(ProductHolder? productHolder, SceneObject target) =>
            Events.Send(new ProductBurnt(productHolder, target));
    }

    /// <summary>A dish was offered that nobody has ordered.</summary>
    public sealed record ServeWrongDish(ProductHolder ProductHolder, SceneObject Target) : IEventMessage
    {
        public static void SendEventMessage(ProductHolder productHolder, SceneObject target) =>
            Events.Send(new ServeWrongDish(productHolder, target));
    }

    public sealed record ThrowProduct(ProductContainer Container) : IEventMessage
    {
        public static void SendEventMessage(ProductContainer container) => Events.Send(new ThrowProduct(container));
    }

    public sealed record ProductCookingTimeFlowRateChanged(AbstractProductCooking ProductCooking) : IEventMessage
    {
        public static void SendEventMessage(AbstractProductCooking productCooking) =>
            Events.Send(new ProductCookingTimeFlowRateChanged(productCooking));
    }

    public sealed record NewExpenseCreated(Expense Expense) : IEventMessage
    {
        public static void SendEventMessage(Expense expense) => Events.Send(new NewExpenseCreated(expense));
    }

    /// <summary>The pile's side is the one that collected it.</summary>
    public sealed record ExpenseCharged(Expense Expense) : IEventMessage
    {
        /// <summary>
        /// No PlayerType travels beside the expense, so its side must already be set to the
        /// collector when this is called.
        /// </summary>
        public static void SendEventMessage(Expense expense) => Events.Send(new ExpenseCharged(expense));
    }

    /// <summary>
    /// The three shortcut prop messages carry the same Id, Info and Target. The record type alone
    /// tells them apart, so sending the wrong one still compiles.
    /// </summary>
    public sealed record CoinMagnetByUseShortcutProp(int Id, ShortcutPropUsingInfo Info, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, ShortcutPropUsingInfo info, UIObject target) =>
            Events.Send(new CoinMagnetByUseShortcutProp(id, info, target));
    }

    public sealed record MusicPlayerByUseShortcutProp(int Id, ShortcutPropUsingInfo Info, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, ShortcutPropUsingInfo info, UIObject target) =>
            Events.Send(new MusicPlayerByUseShortcutProp(id, info, target));
    }

    public sealed record QuickSeatByUseShortcutProp(int Id, ShortcutPropUsingInfo Info, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, ShortcutPropUsingInfo info, UIObject target) =>
            Events.Send(new QuickSeatByUseShortcutProp(id, info, target));
    }
}
