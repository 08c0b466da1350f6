/// <summary>Windows that open and close.</summary>
public static partial class UISystemEventDefine
{
    /// <summary>
    /// The window is chosen by a plain string that is not checked here, so a misspelt ViewName
    /// compiles and is sent all the same.
    /// </summary>
    public sealed record OpenWindow(string ViewName) : IEventMessage
    {
        public static void SendEventMessage(string viewName) => Events.Send(new OpenWindow(viewName));
    }

    /// <summary>The only way to close the busy window.</summary>
    public sealed record CloseBusynessWindow : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CloseBusynessWindow());
    }

    /// <summary>
    /// Has no values, as do the other close messages around it except CloseUnlockWindow. A receiver
    /// learns which window is meant from the type, and learns nothing about what the player did in
    /// it.
    /// </summary>
    public sealed record CloseWorkTableUpgradeWindow : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CloseWorkTableUpgradeWindow());
    }

    public sealed record CloseDebugWindow : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CloseDebugWindow());
    }

    public sealed record ClosePlayerGrowthWindow : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClosePlayerGrowthWindow());
    }

    public sealed record CloseTreasureChestRewardWindow : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CloseTreasureChestRewardWindow());
    }

    /// <summary>
    /// One type covers the unlock windows of different items, so UnlockId is needed to tell which
    /// of them is meant. Receivers interested in a single unlock have to compare it.
    /// </summary>
    public sealed record CloseUnlockWindow(int UnlockId) : IEventMessage
    {
        public static void SendEventMessage(int unlockId) => Events.Send(new CloseUnlockWindow(unlockId));
    }

    /// <summary>
    /// Belongs to the end of a view being shown, not to its closing, so it must not be handled like
    /// the close messages beside it.
    /// </summary>
    public sealed record RestaurantSelectViewShowEnd : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new RestaurantSelectViewShowEnd());
    }

    /// <summary>Asks to forget the windows that would open by themselves.</summary>
    public sealed record ClearAutoOpenWindowQueue : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClearAutoOpenWindowQueue());
    }

    public sealed record CloseCardLuckyBoxWindow : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CloseCardLuckyBoxWindow());
    }

    public sealed record CloseLuckySpinWindow : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CloseLuckySpinWindow());
    }
}
