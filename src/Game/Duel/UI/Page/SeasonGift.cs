using Torvik.Quenbar.Common.Reward.UI;

namespace Torvik.Quenbar.Duel;

/// <summary>Hands over what the list of tiers has promised for a season that is over.</summary>
static class SeasonGift
{
    /// <summary>Does nothing while something else is open: the rewards wait in the save for the next visit.</summary>
    public static void Offer()
    {
        var windows = UISystem.Current;
        if (RestaurantPvpProfile.Current.UnclaimedRewards.Count == 0) return;
        if (windows.IsOpening || windows.GetTopWindow() is not IMainWindow) return;
        UIWindowHelper.Open(nameof(CommonTipsWindow), new CommonTipsWindowData
        {
            Title = StringUtils.GetLocalizedString("DUEL_SEASON_OVER_TITLE"),
            Tips = StringUtils.GetLocalizedString("DUEL_SEASON_OVER"),
            ShowConfirmButton = true,
            CloseCallback = Present,
        });
    }

    static void Present()
    {
        var owed = RestaurantPvpProfile.Current.UnclaimedRewards;
        if (owed.Count == 0) return;
        UIWindowHelper.Open(nameof(RewardWindow), new RewardWindowData
        {
            Rewards = [.. owed],
            Reason = nameof(SeasonGift),
            OnCollectButtonClick = owed.Clear,
        });
    }
}
