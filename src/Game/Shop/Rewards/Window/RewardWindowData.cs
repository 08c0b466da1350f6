using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Common.Reward.UI;

public enum GiftType { None = 0, Green = 1, Blue = 2, Purple = 3, Red = 4 }

public sealed class RewardWindowData
{
    public required IReadOnlyList<RewardItem> Rewards;
    public required string Reason;
    public Dictionary<RewardItem, UIObject>? RewardTargets;

    /// <summary>Runs exactly once, just before the rewards are granted: what it books reaches the save together with them.</summary>
    public Action? OnCollectButtonClick;

    public Action? OnClose;

    /// <summary>The gift box has come into view.</summary>
    public Action? ShowGiftBox;

    public GiftType GiftType;

    /// <summary>Where on the stage the box flies in from; unset, it stands in its place at once.</summary>
    public Vector2 GiftBoxEnterPos = SharedConsts.DefaultVector2;

    public float GiftBoxEnterScale;
}
