namespace Torvik.Quenbar.EventDefine;

/// <summary>Cards, energy, buffs and boosters in a level.</summary>
public static partial class LevelEventDefine
{
    public sealed record ComboFreezerOver : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ComboFreezerOver());
    }

    public sealed record EnergyStateChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new EnergyStateChanged());
    }

    public sealed record CardEffectDisposeInGame : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CardEffectDisposeInGame());
    }

    public sealed record ShowOpponentFoodTrucksOnServeEffect(Vector2 SourcePos, int SeatIndex, Action? Callback) : IEventMessage
    {
        public static void SendEventMessage(Vector2 sourcePos, int seatIndex, Action? callback) =>
            Events.Send(new ShowOpponentFoodTrucksOnServeEffect(sourcePos, seatIndex, callback));
    }

    public sealed record ClickHudCard : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClickHudCard());
    }
}
