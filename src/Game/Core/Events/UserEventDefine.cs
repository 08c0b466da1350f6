/*
 * Announces changes to the player's props, cards, currencies, chests and appearance, and the
 * outcome of purchases. Each nested record is one message, which its static SendEventMessage
 * builds and hands to Events.Send; no balance is changed here, so the caller must update the data
 * itself. Some senders take their arguments in another order than the record's constructor, and
 * some fill in a value of their own. Look at the sender's signature, not at the record, when
 * adding a call.
 */
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.EventDefine;

/// <summary>What the player owns and is called.</summary>
public static partial class UserEventDefine
{
    public sealed record AddCustomerByUseShortcutProp(int Count) : IEventMessage
    {
        public static void SendEventMessage(int count) => Events.Send(new AddCustomerByUseShortcutProp(count));
    }

    /// <summary>Seconds.</summary>
    public sealed record AddGameTimeByUseShortcutProp(float Time) : IEventMessage
    {
        /// <summary>
        /// Takes whole seconds, which widen to the record's float: 15 becomes 15.0. A fraction of a
        /// second cannot be sent through this method.
        /// </summary>
        public static void SendEventMessage(int time) => Events.Send(new AddGameTimeByUseShortcutProp(time));
    }

    public sealed record OneMoreTimeByUseShortcutProp(int PropId) : IEventMessage
    {
        public static void SendEventMessage(int propId) => Events.Send(new OneMoreTimeByUseShortcutProp(propId));
    }

    /// <summary>
    /// Needs no PropId, unlike OneMoreTimeByUseShortcutProp, since no prop is spent; the type tells
    /// which way the extra time was obtained.
    /// </summary>
    public sealed record OneMoreTimeByWatchAD : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new OneMoreTimeByWatchAD());
    }

    public sealed record GetShortcutProp(int Id, int Count, SpentReason SpentReason, BoosterUsedLocation UsedLocation) : IEventMessage
    {
        /// <summary>
        /// Takes usedLocation before spentReason, while the record has them the other way round.
        /// Their types differ, so a mix-up does not compile, but id and count are both int and can
        /// be swapped unnoticed.
        /// </summary>
        public static void SendEventMessage(int id, int count, BoosterUsedLocation usedLocation, SpentReason spentReason) =>
            Events.Send(new GetShortcutProp(id, count, spentReason, usedLocation));
    }

    /// <summary>
    /// Count has no sign rule enforced here; the type, not the number, says that props were spent
    /// instead of gained.
    /// </summary>
    public sealed record CostShortcutProp(int Id, int Count, SpentReason SpentReason, BoosterUsedLocation UsedLocation) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, BoosterUsedLocation usedLocation, SpentReason spentReason) =>
            Events.Send(new CostShortcutProp(id, count, spentReason, usedLocation));
    }

    /// <summary>
    /// Brings only the id, neither the new count nor the difference, so a receiver has to read the
    /// current count itself.
    /// </summary>
    public sealed record ShortcutPropCountChanged(int Id) : IEventMessage
    {
        public static void SendEventMessage(int id) => Events.Send(new ShortcutPropCountChanged(id));
    }

    public sealed record GetCard(int Id, int Count, string Reason) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, string reason) => Events.Send(new GetCard(id, count, reason));
    }

    public sealed record UsedCard(int Id, int Count, string Reason) : IEventMessage
    {
        /// <summary>
        /// Here reason stands between the two numbers, unlike in GetCard, where it comes last. The
        /// call below puts the values back into the record's order.
        /// </summary>
        public static void SendEventMessage(int id, string reason, int count) => Events.Send(new UsedCard(id, count, reason));
    }

    public sealed record CardCountChanged(int Id) : IEventMessage
    {
        public static void SendEventMessage(int id) => Events.Send(new CardCountChanged(id));
    }

    public sealed record GetConsumables(int Id, int Count) : IEventMessage
    {
        public static void SendEventMessage(int id, int count) => Events.Send(new GetConsumables(id, count));
    }

    public sealed record UseConsumables(int Id, int Count, BoosterUsedLocation UsedLocation) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, BoosterUsedLocation usedLocation) =>
            Events.Send(new UseConsumables(id, count, usedLocation));
    }

    /// <summary>Gold and diamonds too; the change is negative when spent.</summary>
    public sealed record ConsumablesCountChanged(int Id, int ChangeCount, string Reason) : IEventMessage
    {
        /// <summary>
        /// One message serves gains and costs: spending 50 is sent as -50, and a gain of 50 as 50.
        /// Receivers that track only spending have to test the sign.
        /// </summary>
        public static void SendEventMessage(int id, int changeCount, string reason) =>
            Events.Send(new ConsumablesCountChanged(id, changeCount, reason));
    }

    public sealed record VirtualCurrencySpent(int Id, int Count, string Reason, int MaxMissionId, int BoosterId, int BoosterAmount)
        : IEventMessage
    {
        /// <summary>
        /// There is no parameter for MaxMissionId; default makes it 0 in messages sent from here.
        /// </summary>
        public static void SendEventMessage(int id, int count, string reason, int boosterId, int boosterAmount) =>
            Events.Send(new VirtualCurrencySpent(id, count, reason, default, boosterId, boosterAmount));
    }

    /// <summary>Asks to open the chest in a slot.</summary>
    public sealed record OpenChestOnSlot(int Index, bool Force) : IEventMessage
    {
        /// <summary>
        /// Asks for an ordinary opening: default makes Force false. A forced one has to be built as
        /// a record and given to Events.Send directly.
        /// </summary>
        public static void SendEventMessage(int index) => Events.Send(new OpenChestOnSlot(index, default));
    }

    public sealed record ChangeShortcutSlot(int Id) : IEventMessage
    {
        public static void SendEventMessage(int id) => Events.Send(new ChangeShortcutSlot(id));
    }

    public sealed record PlayerExpChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new PlayerExpChanged());
    }

    public sealed record PlayerNameChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new PlayerNameChanged());
    }

    public sealed record PlayerAvatarChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new PlayerAvatarChanged());
    }

    public sealed record PlayerRoleChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new PlayerRoleChanged());
    }

    public sealed record PlayerFrameChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new PlayerFrameChanged());
    }

    public sealed record StartUnlockChest(int SlotIndex) : IEventMessage
    {
        public static void SendEventMessage(int slotIndex) => Events.Send(new StartUnlockChest(slotIndex));
    }

    public sealed record ShopPurchaseSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ShopPurchaseSuccess());
    }

    /// <summary>
    /// A failure type of its own, so a receiver can respond to missing diamonds without examining
    /// an error value.
    /// </summary>
    public sealed record ShopPurchaseFailLackOfDiamond : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ShopPurchaseFailLackOfDiamond());
    }
}
