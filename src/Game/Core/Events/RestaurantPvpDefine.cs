/*
 * Signals the steps of a duel, from matchmaking and connection through level play to emojis and
 * skills. Most records are empty: they announce that something happened, and the receiver reads
 * the details from the duel's data. The skill and emoji-sending messages carry their values
 * themselves. Each SendEventMessage builds its record and gives it to Events.Send, without
 * checking whether the duel is in a fitting state, so the order of messages is up to the senders.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.EventDefine;

/// <summary>The duel. What arrived lies in the duel's own data before its message is sent.</summary>
public static partial class RestaurantPvpDefine
{
    public sealed record UpdateLocalUserTierData : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new UpdateLocalUserTierData());
    }

    public sealed record MatchmakingSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new MatchmakingSuccess());
    }

    public sealed record OnOpenEvent : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new OnOpenEvent());
    }

    public sealed record OnCloseEvent : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new OnCloseEvent());
    }

    public sealed record OnConnectionErrorEvent : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new OnConnectionErrorEvent());
    }

    public sealed record OnLoginEvent : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new OnLoginEvent());
    }

    public sealed record OnLoginFailedEvent : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new OnLoginFailedEvent());
    }

    public sealed record ReceivedLevelData : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedLevelData());
    }

    /// <summary>
    /// Holds no score, so a receiver reads whatever value is current when it looks. If two scores
    /// arrive before it does so, it sees the later one both times.
    /// </summary>
    public sealed record ReceivedPlayerScore : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedPlayerScore());
    }

    public sealed record ReceivedLevelStart : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedLevelStart());
    }

    public sealed record ReceivedLevelTick : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedLevelTick());
    }

    public sealed record ReceivedLevelEnd : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedLevelEnd());
    }

    public sealed record ReceivedSessionEnd : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedSessionEnd());
    }

    public sealed record ReceivedDisconnect : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedDisconnect());
    }

    public sealed record ReceivedPlayerEmoji : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReceivedPlayerEmoji());
    }

    /// <summary>
    /// Carries the protocol message itself, so a receiver gets the exact use of an item that was
    /// sent, even if another one follows at once.
    /// </summary>
    public sealed record ReceivedSkill(MessageUseItem Message) : IEventMessage
    {
        public static void SendEventMessage(MessageUseItem message) => Events.Send(new ReceivedSkill(message));
    }

    /// <summary>
    /// Same payload as ReceivedSkill but a type of its own, which lets a receiver treat a robot's
    /// skill separately. Code that handles ReceivedSkill does not get this one by inheritance,
    /// since both records are sealed.
    /// </summary>
    public sealed record RobotReceivedSkill(MessageUseItem Message) : IEventMessage
    {
        public static void SendEventMessage(MessageUseItem message) => Events.Send(new RobotReceivedSkill(message));
    }

    public sealed record RobotMatchmakingSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new RobotMatchmakingSuccess());
    }

    public sealed record UpdateRestaurantCD : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new UpdateRestaurantCD());
    }

    public sealed record ResultCanShowEmoji : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ResultCanShowEmoji());
    }

    /// <summary>
    /// Carries the id of the emoji, in contrast to ReceivedPlayerEmoji, which is empty.
    /// </summary>
    public sealed record OnSendEmoji(int EmojiId) : IEventMessage
    {
        public static void SendEventMessage(int emojiId) => Events.Send(new OnSendEmoji(emojiId));
    }

    /// <summary>
    /// Describes the skill by plain id and value instead of a MessageUseItem, so no protocol object
    /// has to be built to announce it.
    /// </summary>
    public sealed record SelfReleasedSkill(int SkillId, float SkillValue) : IEventMessage
    {
        public static void SendEventMessage(int skillId, float skillValue) => Events.Send(new SelfReleasedSkill(skillId, skillValue));
    }

    public sealed record TriggerTornadoSkill : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TriggerTornadoSkill());
    }

    /// <summary>
    /// Empty like TriggerTornadoSkill, so the type alone names the skill, and any strength or
    /// duration must come from elsewhere.
    /// </summary>
    public sealed record TriggerDemonSkill : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TriggerDemonSkill());
    }
}
