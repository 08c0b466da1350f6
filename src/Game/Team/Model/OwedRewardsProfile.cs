using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Team.Model;

/// <summary>What the server has given, and will not give again, but the player has not collected yet.</summary>
public sealed class OwedRewardsProfile : SavedProfile
{
    /// <summary>Each carries the reason for which it is granted.</summary>
    public List<RewardItem> Rewards = [];

    /// <summary>
    /// Opens the reward window. The rewards are on the disk before it opens, so not even a crash loses them.
    /// The task ends when the window is open.
    /// </summary>
    public async Task Present(RewardWindowData data)
    {
        var owed = data.Rewards.Select(reward => new RewardItem(reward.Id, reward.Amount, data.Reason)).ToList();
        Rewards.AddRange(owed);
        SaveToCache();
        GameSave.StoreCacheFile(true);
        data.OnCollectButtonClick += () => Settle(owed);
        await UISystem.Current.Open<RewardWindow, RewardWindowData>(data);
    }

    /// <summary>Grants, without a show, what no window got to grant. Only while no reward window is open.</summary>
    public void GrantLeftOver()
    {
        foreach (var batch in Rewards.GroupBy(reward => reward.Reason).ToList())
        {
            Settle([.. batch]);
            RewardHelperNew.GrantUnseen([.. batch], batch.Key);
        }
    }

    /// <summary>Reaches the disk together with the grant that follows.</summary>
    void Settle(List<RewardItem> paid)
    {
        Rewards.RemoveAll(paid.Contains);
        SaveToCache();
    }
}
