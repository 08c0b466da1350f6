/*
 * Defines the messages by which parts of a running level reach each other without direct calls.
 * Code that has something to announce calls the static SendEventMessage of the fitting record,
 * which builds an immutable message and passes it to Events.Send. Records without parameters say
 * everything by their type, and the others carry the values a receiver needs. No state is kept
 * here and no order is enforced, so pairs such as the start and end of an effect rely on the
 * senders to keep them balanced.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.EventDefine;

/// <summary>A level from its first second to its result: flow, orders, payments, goals and their display.</summary>
public static partial class LevelEventDefine
{
    public sealed record StartCreateCustomer : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new StartCreateCustomer());
    }

    public sealed record WaveStart : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new WaveStart());
    }

    /// <summary>The tutorial stops and restarts the level with it.</summary>
    public sealed record ChangeGameStatus(LevelStatus LevelStatus) : IEventMessage
    {
        public static void SendEventMessage(LevelStatus levelStatus) => Events.Send(new ChangeGameStatus(levelStatus));
    }

    /// <summary>
    /// Has no payload, so any two instances are equal and a receiver can't tell from the message
    /// who asked for the pause. GameRunning works the same way.
    /// </summary>
    public sealed record GamePause : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new GamePause());
    }

    public sealed record GameRunning : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new GameRunning());
    }

    public sealed record GameWaitFinish : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new GameWaitFinish());
    }

    public sealed record GameFinish : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new GameFinish());
    }

    public sealed record TimeOverWin : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TimeOverWin());
    }

    /// <summary>
    /// A separate type from TimeOverWin, with no shared base beyond IEventMessage. Code that must
    /// react to both kinds of win has to handle both messages.
    /// </summary>
    public sealed record CustomerOverWin : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CustomerOverWin());
    }

    public sealed record NoviceLevelShowPrepareCooking : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new NoviceLevelShowPrepareCooking());
    }

    /// <summary>Seconds of level time since the last one.</summary>
    public sealed record LevelUpdate(float IntervalTime) : IEventMessage
    {
        /// <summary>
        /// The value is a step, not a running total. A receiver that wants elapsed time must add
        /// the steps up: 0.5 followed by 0.25 makes 0.75 seconds.
        /// </summary>
        public static void SendEventMessage(float intervalTime) => Events.Send(new LevelUpdate(intervalTime));
    }

    public sealed record StartSettlement : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new StartSettlement());
    }

    /// <summary>Sent each frame while the result is being settled.</summary>
    public sealed record Settling : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new Settling());
    }

    public sealed record SettlementExpense : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new SettlementExpense());
    }

    /// <summary>
    /// Gold is a float, so fractions survive up to the receiver, and any rounding is left to it.
    /// </summary>
    public sealed record SettleSingleOrderGold(float Gold, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(float gold, PlayerType playerType) => Events.Send(new SettleSingleOrderGold(gold, playerType));
    }

    /// <summary>
    /// Repeats the gold and the side from SettleSingleOrderGold and adds a position. It is a
    /// message of its own and is not sent by that one, so the sender has to issue both.
    /// </summary>
    public sealed record AfterSettleSingleOrderGold(float Gold, Vector3 Pos, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(float gold, Vector3 pos, PlayerType playerType) =>
            Events.Send(new AfterSettleSingleOrderGold(gold, pos, playerType));
    }

    /// <summary>A level does not end while an effect is showing.</summary>
    public sealed record ShowRestaurantEffectStart(string Source) : IEventMessage
    {
        public static void SendEventMessage(string source) => Events.Send(new ShowRestaurantEffectStart(source));
    }

    /// <summary>
    /// Source is what ties an end to its start. Strings compare by exact characters, so both calls
    /// need the same spelling and case: "Combo" does not match "combo". An end that is left out
    /// would leave its effect counted as still showing.
    /// </summary>
    public sealed record ShowRestaurantEffectEnd(string Source) : IEventMessage
    {
        public static void SendEventMessage(string source) => Events.Send(new ShowRestaurantEffectEnd(source));
    }

    public sealed record WorkTableStartPrepare : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new WorkTableStartPrepare());
    }

    public sealed record WorkTablePrepared : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new WorkTablePrepared());
    }

    public sealed record WorkTableStartWork : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new WorkTableStartWork());
    }

    public sealed record AutoServeOrder(UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(UIObject target) => Events.Send(new AutoServeOrder(target));
    }

    /// <summary>
    /// Has the same single int as ComboLevelUpdate but is a different message. Sending one does not
    /// send the other.
    /// </summary>
    public sealed record ComboLvChanged(int ComboLv) : IEventMessage
    {
        public static void SendEventMessage(int comboLv) => Events.Send(new ComboLvChanged(comboLv));
    }

    /// <summary>0 after a reset.</summary>
    public sealed record ComboLevelUpdate(int Level) : IEventMessage
    {
        public static void SendEventMessage(int level) => Events.Send(new ComboLevelUpdate(level));
    }

    public sealed record RulesOrderCompleted(SceneObject Go, SpecialRulesType SpecialRulesType, PlayerType ReleaserType) : IEventMessage
    {
        public static void SendEventMessage(SceneObject go, SpecialRulesType specialRulesType, PlayerType releaserType) =>
            Events.Send(new RulesOrderCompleted(go, specialRulesType, releaserType));
    }

    /// <summary>
    /// Sending this collects nothing by itself. It passes on whose expenses are meant and the
    /// GetAll flag unchanged.
    /// </summary>
    public sealed record GetExpense(PlayerType PlayerType, bool GetAll) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, bool getAll) => Events.Send(new GetExpense(playerType, getAll));
    }

    public sealed record GetGoldByCombo(int Count) : IEventMessage
    {
        public static void SendEventMessage(int count) => Events.Send(new GetGoldByCombo(count));
    }

    /// <summary>
    /// Unlike GetGoldByCombo, which carries a bare count, this also names the target of the flight
    /// and the side it belongs to.
    /// </summary>
    public sealed record FlyComboGold(int Count, SceneObject FlyTarget, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(int count, SceneObject flyTarget, PlayerType playerType) =>
            Events.Send(new FlyComboGold(count, flyTarget, playerType));
    }

    public sealed record ShowOrderCombo(int Combo, Vector3 TargetPos, PlayerType PlayerType) : IEventMessage
    {
        /// <summary>
        /// The sender takes the position first, while the record stores the combo first. Building
        /// the record directly therefore needs the other order.
        /// </summary>
        public static void SendEventMessage(Vector3 targetPos, int combo, PlayerType playerType) =>
            Events.Send(new ShowOrderCombo(combo, targetPos, playerType));
    }

    public sealed record AvoidedBurning : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new AvoidedBurning());
    }

    public sealed record CompleteOrder(PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType) => Events.Send(new CompleteOrder(playerType));
    }

    public sealed record PassedLevelUpdate(int LevelId) : IEventMessage
    {
        public static void SendEventMessage(int levelId) => Events.Send(new PassedLevelUpdate(levelId));
    }

    /// <summary>
    /// Carries a level id just as PassedLevelUpdate does, and nothing here compares the two or
    /// checks that the id has risen. The sender decides when a new maximum has been reached.
    /// </summary>
    public sealed record MaxLevelUpdate(int LevelId) : IEventMessage
    {
        public static void SendEventMessage(int levelId) => Events.Send(new MaxLevelUpdate(levelId));
    }

    public sealed record UsePropResume(int PropId, bool WithAd) : IEventMessage
    {
        public static void SendEventMessage(int propId, bool withAd) => Events.Send(new UsePropResume(propId, withAd));
    }

    public sealed record GameResume : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new GameResume());
    }

    public sealed record LevelGoalChanged(PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType) => Events.Send(new LevelGoalChanged(playerType));
    }

    /// <summary>
    /// Kept apart from LevelGoalChanged, although both carry the same side, so that a receiver can
    /// tell a change made by a card from any other. Neither message holds the new goal value, which
    /// must be read elsewhere.
    /// </summary>
    public sealed record LevelGoalChangedByCard(PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType) => Events.Send(new LevelGoalChangedByCard(playerType));
    }

    /// <summary>
    /// Carries both ends of the change, so a receiver can work out the difference without
    /// remembering the old value: 20 to 35 is a step of 15. It names no side.
    /// </summary>
    public sealed record LevelGoalChangedForSinglePlayer(int StartValue, int EndValue) : IEventMessage
    {
        public static void SendEventMessage(int startValue, int endValue) =>
            Events.Send(new LevelGoalChangedForSinglePlayer(startValue, endValue));
    }

    public sealed record OpponentLevelScoreChanged(int Score) : IEventMessage
    {
        public static void SendEventMessage(int score) => Events.Send(new OpponentLevelScoreChanged(score));
    }

    public sealed record LevelSideGoalChanged(SideGoal SideGoal, PlayerType PlayerType) : IEventMessage
    {
        public static void SendEventMessage(SideGoal sideGoal, PlayerType playerType) =>
            Events.Send(new LevelSideGoalChanged(sideGoal, playerType));
    }

    /// <summary>
    /// Both parameters are Loaders, so the compiler can't catch them in the wrong order. The
    /// player's own card comes first, the opponent's second.
    /// </summary>
    public sealed record FlyCardOnGameStart(Loader SelfSourceCard, Loader OpponentSourceCard) : IEventMessage
    {
        public static void SendEventMessage(Loader selfSourceCard, Loader opponentSourceCard) =>
            Events.Send(new FlyCardOnGameStart(selfSourceCard, opponentSourceCard));
    }

    public sealed record RoleEnter : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new RoleEnter());
    }

    /// <summary>
    /// EnterIndex is passed on without a range check, so it must be valid for whatever list the
    /// receiver looks it up in.
    /// </summary>
    public sealed record SingleRoleEnter(int EnterIndex) : IEventMessage
    {
        public static void SendEventMessage(int enterIndex) => Events.Send(new SingleRoleEnter(enterIndex));
    }

    public sealed record ShowGameResultHintWindow(bool IsWin) : IEventMessage
    {
        public static void SendEventMessage(bool isWin) => Events.Send(new ShowGameResultHintWindow(isWin));
    }

    /// <summary>
    /// Callback may be null when the sender has nothing to do afterwards, so a receiver must test
    /// it before calling. Nothing here runs it.
    /// </summary>
    public sealed record DisplayGetEnergy(PlayerType PlayerType, SceneObject SourceObj, UIObject TargetObj, Action? Callback)
        : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, SceneObject sourceObj, UIObject targetObj, Action? callback) =>
            Events.Send(new DisplayGetEnergy(playerType, sourceObj, targetObj, callback));
    }

    /// <summary>
    /// TargetObj and TargetGoalIcon share a type and stand side by side, so swapping them compiles.
    /// SourcePos is a Vector2, while DisplayGetEnergy gives its source as a scene object.
    /// </summary>
    public sealed record DisplayGetGoal(Vector2 SourcePos, UIObject TargetObj, UIObject TargetGoalIcon, Action? Callback) : IEventMessage
    {
        public static void SendEventMessage(Vector2 sourcePos, UIObject targetObj, UIObject targetGoalIcon, Action? callback) =>
            Events.Send(new DisplayGetGoal(sourcePos, targetObj, targetGoalIcon, callback));
    }

    public sealed record ShowRayLightEffect(Vector2 SourcePos, Vector2 EndPos, RayLight RayLight, Action? OnComplete, float Scale,
        UIComponent? Parent, bool IgnoreGamePause, int IconId) : IEventMessage
    {
        /// <summary>
        /// The defaults belong to this method and not to the record, so a direct construction must
        /// give all eight values. A call with just two positions, a ray light and null yields Scale
        /// 100, Parent null, IgnoreGamePause false and IconId -1. C# copies defaults into the
        /// calling code, so callers in other assemblies need rebuilding after a change.
        /// </summary>
        public static void SendEventMessage(Vector2 sourcePos, Vector2 endPos, RayLight rayLight, Action? onComplete, float scale = 100,
            UIComponent? parent = null, bool ignoreGamePause = false, int iconId = -1) =>
            Events.Send(new ShowRayLightEffect(sourcePos, endPos, rayLight, onComplete, scale, parent, ignoreGamePause, iconId));
    }
}
