namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>Several rewards under one id. They are unpacked before anything is granted.</summary>
public sealed class RewardBundleEntry : ItemEntry
{
    /// <summary>May hold further bundles.</summary>
    public List<RewardItem> BundledRewards = [];

    public int AnimationIndex;

    public override void OnRewarded(int amount, string reason, object? param)
    {
    }

    public override string GetTypeText() => TypeTextId;
}

public sealed class RewardBundleConfig : DataCollection<RewardBundleEntry>;
