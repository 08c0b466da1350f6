/*
 * Gathers messages of several features that share no state here: login, navigation, currency,
 * trophy road, unlocks and experiments. Each static SendEventMessage puts its arguments unchanged
 * into a new record and gives that to Events.Send. Some messages report what has happened, while
 * others ask a window to act. Those that start an animation on the trophy road also carry
 * callbacks, by which control can return to the sender.
 */
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.EventDefine;

/// <summary>Login, main screen, trophy road and unlocks.</summary>
public static partial class GeneralEventDefine
{
    /// <summary>
    /// Carries neither account nor result; its arrival is the whole news.
    /// </summary>
    public sealed record BackendLoginCompleted : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new BackendLoginCompleted());
    }

    public sealed record ClaimedRestaurantStageReward(int RestaurantId, int Stage) : IEventMessage
    {
        /// <summary>
        /// Both arguments are ints, restaurant first: (3, 1) is stage 1 of restaurant 3, and
        /// swapped values would still compile.
        /// </summary>
        public static void SendEventMessage(int restaurantId, int stage) =>
            Events.Send(new ClaimedRestaurantStageReward(restaurantId, stage));
    }

    /// <summary>Asks the main window for the page of this button.</summary>
    public sealed record SetSelectedNavigationButton(NavigationButtonType ButtonType, bool IsPlayAnimation, bool IsScrollToView)
        : IEventMessage
    {
        /// <summary>
        /// The two flags are both bool and stand side by side, so it helps to name them at the
        /// call: (button, true, false) asks for animation without scrolling, and the reverse
        /// compiles too.
        /// </summary>
        public static void SendEventMessage(NavigationButtonType buttonType, bool isPlayAnimation, bool isScrollToView) =>
            Events.Send(new SetSelectedNavigationButton(buttonType, isPlayAnimation, isScrollToView));
    }

    /// <summary>The bar of a row of the trophy road begins to rise.</summary>
    public sealed record PlayerGrowthProgressBarValueChanged(NodeComponent NodeComponent) : IEventMessage
    {
        public static void SendEventMessage(NodeComponent nodeComponent) =>
            Events.Send(new PlayerGrowthProgressBarValueChanged(nodeComponent));
    }

    /// <summary>
    /// Either callback may be null, so a receiver has to test them before calling. A sender that
    /// waits for the window or for the end depends on the receiver to invoke them.
    /// </summary>
    public sealed record PlayPlayerGrowthStageSeasonOpensAnimation(PlayerGrowthEntry PlayerGrowthEntry, UIObject SourceObject,
        Action? ShowWindowCallback, Action? CompleteCallback) : IEventMessage
    {
        public static void SendEventMessage(PlayerGrowthEntry playerGrowthEntry, UIObject sourceObject, Action? showWindowCallback,
            Action? completeCallback) =>
            Events.Send(
                new PlayPlayerGrowthStageSeasonOpensAnimation(playerGrowthEntry, sourceObject, showWindowCallback, completeCallback));
    }

    public sealed record PlayPlayerGrowthNewStageUnlockAnimation(PlayerStageEntry NewStageEntry, UIObject SourceObject,
        Action? StageIconMoveCallback, Action? CompleteCallback) : IEventMessage
    {
        /// <summary>
        /// The two callbacks have the same type, so a swap would compile and run the completion
        /// step when the icon moves. The one for the icon comes first.
        /// </summary>
        public static void SendEventMessage(PlayerStageEntry newStageEntry, UIObject sourceObject, Action? stageIconMoveCallback,
            Action? completeCallback) =>
            Events.Send(new PlayPlayerGrowthNewStageUnlockAnimation(newStageEntry, sourceObject, stageIconMoveCallback, completeCallback));
    }

    /// <summary>
    /// Has the same fields as DailyTasksClickTaskReward but is an unrelated type, so the one can't
    /// stand in for the other.
    /// </summary>
    public sealed record PlayPlayerGrowthClickReward(UIObject Target, string TipsStr) : IEventMessage
    {
        public static void SendEventMessage(UIObject target, string tipsStr) =>
            Events.Send(new PlayPlayerGrowthClickReward(target, tipsStr));
    }

    public sealed record ClickMainWindowDiamondHud : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClickMainWindowDiamondHud());
    }

    /// <summary>Counters show a gain only from now on.</summary>
    public sealed record CurrencyFirstFlightEnd(int Id) : IEventMessage
    {
        /// <summary>
        /// The id tells which currency is meant; a counter has to compare it with its own before it
        /// begins to show gains.
        /// </summary>
        public static void SendEventMessage(int id) => Events.Send(new CurrencyFirstFlightEnd(id));
    }

    public sealed record UnlockWindowClickGoButton : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new UnlockWindowClickGoButton());
    }

    /// <summary>
    /// Only the id is sent, so a receiver that needs more about what was unlocked has to look it
    /// up.
    /// </summary>
    public sealed record UnlockEntry(int Id) : IEventMessage
    {
        public static void SendEventMessage(int id) => Events.Send(new UnlockEntry(id));
    }

    public sealed record MainWindowPlayerLevelInfoShowUnlock(int UnlockId) : IEventMessage
    {
        public static void SendEventMessage(int unlockId) => Events.Send(new MainWindowPlayerLevelInfoShowUnlock(unlockId));
    }

    /// <summary>Asks the navigation bar for a page.</summary>
    public sealed record DisplayAppointMainView(NavigationButtonType NavigationType) : IEventMessage
    {
        /// <summary>
        /// Names only the page. A sender that wants to decide about animation and scrolling has
        /// SetSelectedNavigationButton for that.
        /// </summary>
        public static void SendEventMessage(NavigationButtonType navigationType) => Events.Send(new DisplayAppointMainView(navigationType));
    }

    public sealed record ShopViewShowEnd : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ShopViewShowEnd());
    }

    /// <summary>
    /// Carries the id of the entry but not the level reached, which a receiver has to look up.
    /// </summary>
    public sealed record WorkTableUpgradeFinished(int EntryId) : IEventMessage
    {
        public static void SendEventMessage(int entryId) => Events.Send(new WorkTableUpgradeFinished(entryId));
    }

    /// <summary>
    /// Holds an entry id only; the name and group of an experiment travel in ExperimentGrouping and
    /// ExperimentGroupChanged.
    /// </summary>
    public sealed record Experiment(int EntryId) : IEventMessage
    {
        public static void SendEventMessage(int entryId) => Events.Send(new Experiment(entryId));
    }

    public sealed record ExperimentGrouping(string ExperimentName, string ExperimentGroup) : IEventMessage
    {
        /// <summary>
        /// Name and group are both strings, name first, so the compiler doesn't notice swapped
        /// arguments.
        /// </summary>
        public static void SendEventMessage(string experimentName, string experimentGroup) =>
            Events.Send(new ExperimentGrouping(experimentName, experimentGroup));
    }

    /// <summary>
    /// Only one group is carried, so a receiver that wants to compare before and after has to
    /// remember the previous one itself.
    /// </summary>
    public sealed record ExperimentGroupChanged(string ExperimentName, string ExperimentGroup) : IEventMessage
    {
        public static void SendEventMessage(string experimentName, string experimentGroup) =>
            Events.Send(new ExperimentGroupChanged(experimentName, experimentGroup));
    }
}
