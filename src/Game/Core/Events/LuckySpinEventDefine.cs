/*
 * Connects the parts of the lucky spin through messages sent by each record's static
 * SendEventMessage. Switching, showing and playing have a separate record for the general and the
 * super wheel, with no payload. The reward and the play count use one record for both wheels and
 * carry a LuckySpinType instead, so a receiver of those must look at Type.
 */
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.EventDefine;

/// <summary>The lucky spin with its two wheels.</summary>
public static partial class LuckySpinEventDefine
{
    public sealed record LuckySpinSwitchToGeneral : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new LuckySpinSwitchToGeneral());
    }

    public sealed record LuckySpinShowGeneral : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new LuckySpinShowGeneral());
    }

    public sealed record LuckySpinSwitchToSuper : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new LuckySpinSwitchToSuper());
    }

    public sealed record LuckySpinShowSuper : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new LuckySpinShowSuper());
    }

    public sealed record LuckySpinPlayGeneral : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new LuckySpinPlayGeneral());
    }

    public sealed record LuckySpinPlaySuper : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new LuckySpinPlaySuper());
    }

    public sealed record LuckySpinGetReward(LuckySpinType Type, RewardItem RewardItem, Loader LoadReward) : IEventMessage
    {
        public static void SendEventMessage(LuckySpinType type, RewardItem rewardItem, Loader loadReward) =>
            Events.Send(new LuckySpinGetReward(type, rewardItem, loadReward));
    }

    /// <summary>
    /// Says which wheel's count has changed but not the new count, so the count must be updated
    /// before this is sent.
    /// </summary>
    public sealed record LuckySpinUpdatePlayCnt(LuckySpinType Type) : IEventMessage
    {
        public static void SendEventMessage(LuckySpinType type) => Events.Send(new LuckySpinUpdatePlayCnt(type));
    }
}
