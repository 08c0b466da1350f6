using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>Pays what the player's trophies have reached. Each node is marked and paid in the same saved step, so it pays once.</summary>
public static class TrophyRoad
{
    const string Reason = "MainWindowPlayerLevelInfo";

    /// <summary>Gives the rewards of all nodes passed since the last time, and returns them. Unlocks wait to be shown.</summary>
    public static List<RewardItem> GrantReached()
    {
        var (profile, road, given) =
            (GameSave.Current.Get<PlayerGrowthProfile>(), GameConfig.Current.Get<PlayerGrowthConfig>(), new List<RewardItem>());
        profile.CheckFixLastDisplayExp();
        while (profile.MainWindowLastDisplayExp < profile.Exp && road.QueryEntryByExp(profile.MainWindowLastDisplayExp) is { } node)
        {
            var isReached = node.RequiresExp <= profile.Exp;
            profile.SetMainWindowLastDisplayExp(
                isReached && node.RequiresExp > profile.MainWindowLastDisplayExp ? node.RequiresExp : profile.Exp);
            if (!isReached) break;
            profile.SetPlayerGrowthWindowLastDisplayExp(profile.MainWindowLastDisplayExp);
            if (node.DisplayType != DisplayType.Stage && node.UnlockItem > 0)
                EntryUnlockHelper.AddWaitingToDisplayUnlockedEntries(node.UnlockItem);
            RewardHelperNew.OnRewardNotDisplay(node.BundledRewards, Reason);
            given.AddRange(node.BundledRewards);
        }
        return given;
    }
}
