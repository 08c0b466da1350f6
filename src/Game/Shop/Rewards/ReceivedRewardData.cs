using Torvik.Quenbar.Common.IconFly;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>Rewards that are granted and shown together.</summary>
public sealed class ReceivedRewardData
{
    public List<RewardItem> Rewards = [];

    /// <summary>Where each reward is seen before it flies; without one it starts in the middle of the screen.</summary>
    public Dictionary<RewardItem, UIObject> SourceObj = [];

    public Dictionary<RewardItem, UIObject> TargetObj = [];
    public Vector2 DefaultFlyTargetPos = SharedConsts.DefaultVector2;

    /// <summary>Gold, diamonds and trophies fly to these counters instead of the main window's.</summary>
    public CommonHudListContent? FlyTargetHud;

    public bool IsCanShowUnlockGoButton = true;

    public bool IsHaveDefaultFlyTargetPos => !DefaultFlyTargetPos.IsUnset();

    public UIObject? GetSourceObj(RewardItem rewardItem) => SourceObj.GetValueOrDefault(rewardItem);

    public UIObject? GetTargetObj(RewardItem rewardItem) => TargetObj.GetValueOrDefault(rewardItem);
}

/// <summary>One reward with the way that it flies.</summary>
public sealed class ReceivedRewardItemData(RewardItem rewardItem)
{
    public RewardItem RewardItem = rewardItem;
    public UIObject? SourceObj;
    public UIObject? TargetObj;
    public Vector2 FlyTargetPos = SharedConsts.DefaultVector2;
}
