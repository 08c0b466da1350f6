using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Server;

public static class ServerRewards
{
    /// <summary>What a server's answer names, as rewards of the game's tables.</summary>
    public static List<RewardItem> ToRewardItems(this IEnumerable<RewardData> rewards) =>
        [.. rewards.Select(reward => new RewardItem(reward.Id, reward.Amount, reward.Reason ?? ""))];
}
