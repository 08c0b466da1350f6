namespace Torvik.Quenbar.EventDefine;

/// <summary>Guests of a level.</summary>
public static partial class CustomerEventDefine
{
    /// <summary>The pause is in seconds.</summary>
    public sealed record SimulatedCustomerModifyMood(float ChangePercentage, float PauseUpdateMoodTime) : IEventMessage
    {
        public static void SendEventMessage(float changePercentage, float pauseUpdateMoodTime) =>
            Events.Send(new SimulatedCustomerModifyMood(changePercentage, pauseUpdateMoodTime));
    }
}
