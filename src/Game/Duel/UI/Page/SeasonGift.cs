using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Duel;

/// <summary>Hands over what the list of tiers has promised for a season that is over.</summary>
sealed class SeasonGift
{
    bool _isOffered;

    static List<RewardItem> Owed => RestaurantPvpProfile.Current.UnclaimedRewards;

    /// <summary>Does nothing while something else is open: the rewards wait in the save for the next visit.</summary>
    public async Task Offer()
    {
        var windows = UISystem.Current;
        if (_isOffered || Owed.Count == 0 || windows.IsOpening || windows.GetTopWindow() is not IMainWindow) return;
        _isOffered = true;
        try
        {
            await WindowVisit.Run(nameof(CommonTipsWindow), closed => new CommonTipsWindowData
            {
                Title = StringUtils.GetLocalizedString("DUEL_SEASON_OVER_TITLE"),
                Tips = StringUtils.GetLocalizedString("DUEL_SEASON_OVER"),
                ShowConfirmButton = true,
                CloseCallback = closed,
            });
            await WindowVisit.Run(nameof(RewardWindow), closed => new RewardWindowData
            {
                Rewards = [.. Owed],
                Reason = nameof(SeasonGift),
                OnCollectButtonClick = Owed.Clear,
                OnClose = closed,
            });
        }
        finally { _isOffered = false; }
    }
}
