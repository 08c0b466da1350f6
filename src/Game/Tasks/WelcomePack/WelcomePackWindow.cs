/*
 * Shows the welcome pack's rewards and remaining time and hands the rewards out once. ShowRewards
 * fills both the list and the data that ClaimReward later pays out, so what is seen is what is
 * given. Updates of the activity redraw the pack or disable the button when it is no longer
 * active.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

public sealed class WelcomePackWindow : UIWindowView, IClosableWindow
{
    [Child] readonly List _listReward = null!;
    [Child] readonly Button _btnBuy = null!;
    [Child] readonly Button _btnClose = null!;
    [Child("CompTime/title")] readonly RemainingTime _textCountDown = null!;

    readonly ReceivedRewardData _rewards = new();

    public override Task Initialize<T>(T data)
    {
        var pack = WelcomePackProfile.Current;
        pack.ChangeAutoOpenWindow(false);
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Add(CloseWindow);
        _btnBuy.Click.Add(() => Start(ClaimReward));
        ShowRewards(pack);
        // When its time is up the ladder moves on to another pack, and that is the one to be taken.
        Listen<ActivityEventDefine.ActivityEntryUpdate>(message =>
        {
            // A disabled button also means that the pack is being claimed or is over; redrawing
            // then would swap the rewards in the middle of the payout.
            if (message.ActivityName != pack.ActivityName || !_btnBuy.Enabled) return;
            if (pack.GetStatus() == ActivityStatus.IsActive) ShowRewards(pack);
            else _btnBuy.Enabled = false;
        });
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    void ShowRewards(WelcomePackProfile pack)
    {
        _listReward.ReturnAll();
        // Rewards of the previous pack must not stay behind as keys. Each reward is mapped to the
        // picture that shows it.
        _rewards.SourceObj.Clear();
        _rewards.Rewards = [.. pack.Rewards];
        foreach (var reward in _rewards.Rewards)
        {
            var item = (WelcomePackRewardItem)_listReward.AddItem()!;
            item.SetData(reward);
            _rewards.SourceObj[reward] = item.LoaderProduct;
        }
        _textCountDown.CountTo(pack.EndDateTime);
    }

    /// <summary>The shop's note that it is taken and the rewards are saved together; the shop also tells the side menu.</summary>
    async Task ClaimReward()
    {
        // Disabled before anything else, so that a second tap cannot claim again during the wait.
        _btnBuy.Enabled = false;
        var shop = ShopProfile.Current;
        // If the pack was already taken or the shop has moved past the welcome packs, the window
        // just closes.
        if (shop.GiftData is { IsWelcomePark: true, IsPurchasedCurrentGift: false })
        {
            shop.OnPurchaseGift(shop.GiftData.GiftEntry.Id);
            shop.SaveToCache();
            await RewardHelperNew.OnRewarded(_rewards, nameof(WelcomePackWindow));
        }
        Close();
    }
}
