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

    /// <summary>A level does not end while an effect is showing.</summary>
    public sealed record ShowRestaurantEffectStart(string Source) : IEventMessage
    {
        public static void SendEventMessage(string source) => Events.Send(new ShowRestaurantEffectStart(source));
    }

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

    public sealed record ComboLvChanged(int ComboLv) : IEventMessage
    {
        public static void SendEventMessage(int comboLv) => Events.Send(new ComboLvChanged(comboLv));
    }

    /// <summary>0 after a reset.</summary>
    public sealed record ComboLevelUpdate(int Level) : IEventMessage
    {
        public static void SendEventMessage(int level) => Events.Send(new ComboLevelUpdate(level));
    }

    public sealed record GetGoldByCombo(int Count) : IEventMessage
    {
        public static void SendEventMessage(int count) => Events.Send(new GetGoldByCombo(count));
    }

    public sealed record AvoidedBurning : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new AvoidedBurning());
    }

    public sealed record PassedLevelUpdate(int LevelId) : IEventMessage
    {
        public static void SendEventMessage(int levelId) => Events.Send(new PassedLevelUpdate(levelId));
    }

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

    public sealed record LevelGoalChangedForSinglePlayer(int StartValue, int EndValue) : IEventMessage
    {
        public static void SendEventMessage(int startValue, int endValue) => Events.Send(new LevelGoalChangedForSinglePlayer(startValue, endValue));
    }

    public sealed record OpponentLevelScoreChanged(int Score) : IEventMessage
    {
        public static void SendEventMessage(int score) => Events.Send(new OpponentLevelScoreChanged(score));
    }

    public sealed record RoleEnter : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new RoleEnter());
    }

    public sealed record SingleRoleEnter(int EnterIndex) : IEventMessage
    {
        public static void SendEventMessage(int enterIndex) => Events.Send(new SingleRoleEnter(enterIndex));
    }

    public sealed record ShowGameResultHintWindow(bool IsWin) : IEventMessage
    {
        public static void SendEventMessage(bool isWin) => Events.Send(new ShowGameResultHintWindow(isWin));
    }
}
