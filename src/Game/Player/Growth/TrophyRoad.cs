using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>How the road pays. The road's window and the strip of the main screen share one marker: whoever moves it, pays.</summary>
public static class TrophyRoad
{
    static PlayerGrowthProfile Profile => GameSave.Current.Get<PlayerGrowthProfile>();

    /// <summary>The marker has come into a stage that the player has not entered: the game ended between the two.</summary>
    public static bool IsStageWaiting()
    {
        var league = GameSave.Current.Get<PlayerStageProfile>();
        var due = GameConfig.Current.Get<PlayerStageConfig>().QueryPlayerCurrentStageEntryByExp(Profile.PlayerGrowthWindowLastDisplayExp);
        return due?.IsAbove(league.Stage, league.StageLevel) == true;
    }

    /// <summary>
    /// Moves the marker up to a node, or as far as the trophies go. A node that it reaches is paid in the same saved step,
    /// before anything is shown, and only once.
    /// </summary>
    public static void Advance(PlayerGrowthEntry node, string reason)
    {
        var target = Math.Min(node.RequiresExp, Profile.Exp);
        if (target <= Profile.PlayerGrowthWindowLastDisplayExp) return;
        Profile.SetPlayerGrowthWindowLastDisplayExp(target);
        if (target < node.RequiresExp) return;
        if (node.DisplayType == DisplayType.FunctionUnlock) EntryUnlockHelper.AddWaitingToDisplayUnlockedEntries(node.UnlockItem);
        RewardHelperNew.OnRewardNotDisplay(node.BundledRewards, reason);
        Profile.SaveToFile();
    }

    /// <summary>A later node is earned already and has something to show; a Go button would lead away from it.</summary>
    public static bool IsHaveWaitingReceiveRewardOtherStage(PlayerGrowthEntry node) =>
        GameConfig.Current.Get<PlayerGrowthConfig>().Entries.Exists(later => later.Id > node.Id
            && later.RequiresExp <= Profile.Exp
            && (later.DisplayType == DisplayType.FunctionUnlock || later.BundledRewards.Count > 0));
}
