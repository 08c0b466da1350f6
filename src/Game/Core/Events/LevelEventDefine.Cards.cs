/*
 * Carries news and orders about cards, energy, buffs and shortcut props inside a level; each
 * nested SendEventMessage builds its record and passes it to Events.Send, and no state is held
 * here. In the ByUseCard and ByUseShortcutProp messages the method takes the id first, while the
 * record stores the count first. Both are ints, so code that builds or deconstructs such a record
 * directly must keep to the record's order. Where a PlayerType is present, receivers have to
 * compare it themselves.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.EventDefine;

/// <summary>Cards, energy, buffs and boosters in a level.</summary>
public static partial class LevelEventDefine
{
    /// <summary>
    /// PlayAnim travels with the value, so the sender decides whether the change is to be animated.
    /// </summary>
    public sealed record CardEnergyUnitsChanged(int Energy, PlayerType PlayerType, bool PlayAnim) : IEventMessage
    {
        public static void SendEventMessage(int energy, PlayerType playerType, bool playAnim) =>
            Events.Send(new CardEnergyUnitsChanged(energy, playerType, playAnim));
    }

    /// <summary>
    /// Carries no amount and no PlayerType, only the scene object and a callback that may be null.
    /// </summary>
    public sealed record RobotObtainEnergy(SceneObject EnergyGo, Action? Callback) : IEventMessage
    {
        public static void SendEventMessage(SceneObject energyGo, Action? callback) =>
            Events.Send(new RobotObtainEnergy(energyGo, callback));
    }

    public sealed record FlashPotByUseCard(int Count, int Id, UIObject Target) : IEventMessage
    {
        /// <summary>
        /// Swaps the first two arguments: id 41 and count 2 become FlashPotByUseCard(2, 41,
        /// target). Changing the order on one side alone would still compile and exchange id and
        /// count.
        /// </summary>
        public static void SendEventMessage(int id, int count, UIObject target) => Events.Send(new FlashPotByUseCard(count, id, target));
    }

    public sealed record RecoverCustomerByUseCard(int Count, int Id, float RecoverRate, UIObject Target) : IEventMessage
    {
        /// <summary>
        /// The rate is passed on without scaling, so sender and receiver have to share its unit.
        /// </summary>
        public static void SendEventMessage(int id, int count, float recoverRate, UIObject target) =>
            Events.Send(new RecoverCustomerByUseCard(count, id, recoverRate, target));
    }

    public sealed record ComboFreezerOver : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ComboFreezerOver());
    }

    /// <summary>
    /// Has the same fields as AlterOrderByUseCard, so only the type tells a receiver which of the
    /// two changes is asked for.
    /// </summary>
    public sealed record MiniAlterOrderByUseCard(int Count, int Id, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, UIObject target) =>
            Events.Send(new MiniAlterOrderByUseCard(count, id, target));
    }

    public sealed record AlterOrderByUseCard(int Count, int Id, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, UIObject target) => Events.Send(new AlterOrderByUseCard(count, id, target));
    }

    /// <summary>
    /// Shares its fields with VipSeatByUseCard and BlossomingDelicaciesByUseCard, so Rate takes its
    /// meaning from the type of the message.
    /// </summary>
    public sealed record VipCustomerByUseCard(int Count, int Id, float Rate, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, float rate, UIObject target) =>
            Events.Send(new VipCustomerByUseCard(count, id, rate, target));
    }

    public sealed record VipSeatByUseCard(int Count, int Id, float Rate, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, float rate, UIObject target) =>
            Events.Send(new VipSeatByUseCard(count, id, rate, target));
    }

    public sealed record BlossomingDelicaciesByUseCard(int Count, int Id, float Rate, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, float rate, UIObject target) =>
            Events.Send(new BlossomingDelicaciesByUseCard(count, id, rate, target));
    }

    /// <summary>
    /// Tells neither amount nor side, so a receiver has to read the present state itself;
    /// CardEnergyUnitsChanged carries both.
    /// </summary>
    public sealed record EnergyStateChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new EnergyStateChanged());
    }

    /// <summary>
    /// Param is untyped and may be null, so a receiver has to test its class before using it.
    /// </summary>
    public sealed record UseCardInGame(int CardId, PlayerType PlayerType, object? Param) : IEventMessage
    {
        public static void SendEventMessage(int cardId, PlayerType playerType, object? param) =>
            Events.Send(new UseCardInGame(cardId, playerType, param));
    }

    /// <summary>
    /// Names neither card nor side, so a receiver can't tell from it which effect has ended.
    /// </summary>
    public sealed record CardEffectDisposeInGame : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CardEffectDisposeInGame());
    }

    /// <summary>
    /// The source position has two dimensions, unlike the Vector3 positions in CustomerEventDefine.
    /// The callback may be null and has to be tested before the call.
    /// </summary>
    public sealed record ShowOpponentFoodTrucksOnServeEffect(Vector2 SourcePos, int SeatIndex, Action? Callback) : IEventMessage
    {
        public static void SendEventMessage(Vector2 sourcePos, int seatIndex, Action? callback) =>
            Events.Send(new ShowOpponentFoodTrucksOnServeEffect(sourcePos, seatIndex, callback));
    }

    /// <summary>
    /// Score is a float, whereas GoalDone counts in whole numbers, so a part such as 0.5 can be
    /// sent and rounding is left to the receiver.
    /// </summary>
    public sealed record AddSkillScore(PlayerType PlayerType, float Score, LevelGoal GoalType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, float score, LevelGoal goalType) =>
            Events.Send(new AddSkillScore(playerType, score, goalType));
    }

    /// <summary>
    /// Has the same fields in the same order as AddSkillScore; the type alone tells the two sources
    /// of score apart.
    /// </summary>
    public sealed record AddGoalScoreByCard(PlayerType PlayerType, float Score, LevelGoal GoalType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, float score, LevelGoal goalType) =>
            Events.Send(new AddGoalScoreByCard(playerType, score, goalType));
    }

    /// <summary>
    /// Coins are whole numbers here, so a sender that computes a fraction has to round it first.
    /// </summary>
    public sealed record ObtainGoldCoinByCard(PlayerType PlayerType, int Value) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, int value) => Events.Send(new ObtainGoldCoinByCard(playerType, value));
    }

    /// <summary>
    /// EndDisplayCardEffect carries the same two fields, so a receiver can pair start and end by
    /// card and player. ReleasePlayer is the one who plays the card, which need not be the side it
    /// acts on.
    /// </summary>
    public sealed record StartDisplayCardEffect(int CardId, PlayerType ReleasePlayer) : IEventMessage
    {
        public static void SendEventMessage(int cardId, PlayerType releasePlayer) =>
            Events.Send(new StartDisplayCardEffect(cardId, releasePlayer));
    }

    public sealed record EndDisplayCardEffect(int CardId, PlayerType ReleasePlayer) : IEventMessage
    {
        public static void SendEventMessage(int cardId, PlayerType releasePlayer) =>
            Events.Send(new EndDisplayCardEffect(cardId, releasePlayer));
    }

    /// <summary>
    /// Begins a second span, apart from StartDisplayCardEffect though its fields are the same. It
    /// is closed by EndDisplayCardEffectBlackCurtain, not by EndDisplayCardEffect.
    /// </summary>
    public sealed record StartDisplayCardEffectBlackCurtain(int CardId, PlayerType ReleasePlayer) : IEventMessage
    {
        public static void SendEventMessage(int cardId, PlayerType releasePlayer) =>
            Events.Send(new StartDisplayCardEffectBlackCurtain(cardId, releasePlayer));
    }

    public sealed record EndDisplayCardEffectBlackCurtain(int CardId, PlayerType ReleasePlayer) : IEventMessage
    {
        public static void SendEventMessage(int cardId, PlayerType releasePlayer) =>
            Events.Send(new EndDisplayCardEffectBlackCurtain(cardId, releasePlayer));
    }

    /// <summary>
    /// Doesn't say which card was clicked.
    /// </summary>
    public sealed record ClickHudCard : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClickHudCard());
    }

    /// <summary>The cooling lasts for the given seconds.</summary>
    public sealed record SkillPreparationStageEnd(PlayerType PlayerType, int CardId, float CoolingDuration) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, int cardId, float coolingDuration) =>
            Events.Send(new SkillPreparationStageEnd(playerType, cardId, coolingDuration));
    }

    public sealed record RestaurantCardItemStatusChanged(PlayerType PlayerType, RestaurantCardItemStatus CardItemStatus,
        float CoolingDuration, float CoolingEndTime, bool PlayEnergyResetAnim) : IEventMessage
    {
        /// <summary>
        /// coolingDuration is a length and coolingEndTime a point in time, both floats side by
        /// side. A cooling of 5 that starts at 20 gives 5 and 25; swapped values would compile, and
        /// the end time has to come from the clock that the receiver reads.
        /// </summary>
        public static void SendEventMessage(PlayerType playerType, RestaurantCardItemStatus cardItemStatus, float coolingDuration,
            float coolingEndTime, bool playEnergyResetAnim) =>
            Events.Send(
                new RestaurantCardItemStatusChanged(playerType, cardItemStatus, coolingDuration, coolingEndTime, playEnergyResetAnim));
    }

    /// <summary>
    /// Value and Duration are only in this message. AddBuffEnd and RemoveBuffEnd repeat PlayerType,
    /// SourceId and BuffType, so a receiver that needs strength or length later has to keep them
    /// under these three.
    /// </summary>
    public sealed record AddBuff(PlayerType PlayerType, int SourceId, BuffType BuffType, float Value, float Duration) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, int sourceId, BuffType buffType, float value, float duration) =>
            Events.Send(new AddBuff(playerType, sourceId, buffType, value, duration));
    }

    public sealed record AddBuffEnd(PlayerType PlayerType, int SourceId, BuffType BuffType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, int sourceId, BuffType buffType) =>
            Events.Send(new AddBuffEnd(playerType, sourceId, buffType));
    }

    /// <summary>
    /// Has the same fields as AddBuffEnd, so a receiver can find what it stored for the buff by
    /// player, source and type.
    /// </summary>
    public sealed record RemoveBuffEnd(PlayerType PlayerType, int SourceId, BuffType BuffType) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, int sourceId, BuffType buffType) =>
            Events.Send(new RemoveBuffEnd(playerType, sourceId, buffType));
    }

    /// <summary>
    /// Serves both directions: true when the freeze begins, false when it ends.
    /// </summary>
    public sealed record WorktableFreezeStatusChanged(PlayerType PlayerType, bool IsFreeze) : IEventMessage
    {
        public static void SendEventMessage(PlayerType playerType, bool isFreeze) =>
            Events.Send(new WorktableFreezeStatusChanged(playerType, isFreeze));
    }

    public sealed record CookerTimerFlowRateChanged(PlayerType PlayerType, bool IsFlashWork, float FlowRate) : IEventMessage
    {
        /// <summary>
        /// Takes the rate before the flag although the record stores the flag first. The types
        /// differ, so the compiler catches a mistake here, unlike with id and count.
        /// </summary>
        public static void SendEventMessage(PlayerType playerType, float flowRate, bool isFlashWork) =>
            Events.Send(new CookerTimerFlowRateChanged(playerType, isFlashWork, flowRate));
    }

    public sealed record RestoreCustomerMoodByUseShortcutProp(int Count, int Id, float Rate, UIObject Target) : IEventMessage
    {
        /// <summary>
        /// Puts count before id, as the card messages do: id 7 and count 1 become (1, 7, rate,
        /// target).
        /// </summary>
        public static void SendEventMessage(int id, int count, float rate, UIObject target) =>
            Events.Send(new RestoreCustomerMoodByUseShortcutProp(count, id, rate, target));
    }

    /// <summary>
    /// OrderBoomByUseShortcutProp and EnergyAgentByUseShortcutProp have these same three fields, so
    /// the type alone tells which effect is wanted.
    /// </summary>
    public sealed record CleanWorkTableByUseShortcutProp(int Count, int Id, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, UIObject target) =>
            Events.Send(new CleanWorkTableByUseShortcutProp(count, id, target));
    }

    public sealed record OrderBoomByUseShortcutProp(int Count, int Id, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, UIObject target) =>
            Events.Send(new OrderBoomByUseShortcutProp(count, id, target));
    }

    public sealed record EnergyAgentByUseShortcutProp(int Count, int Id, UIObject Target) : IEventMessage
    {
        public static void SendEventMessage(int id, int count, UIObject target) =>
            Events.Send(new EnergyAgentByUseShortcutProp(count, id, target));
    }

    /// <summary>
    /// Names only the kind of effect. The interval isn't carried, so the receiver has to get it
    /// elsewhere.
    /// </summary>
    public sealed record DoShortcutPropEventWithInterval(ShortcutPropEffectType EffectType) : IEventMessage
    {
        public static void SendEventMessage(ShortcutPropEffectType effectType) =>
            Events.Send(new DoShortcutPropEventWithInterval(effectType));
    }
}
