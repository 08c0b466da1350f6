/*
 * Offers up to two rewards to ask the team for and sends the tapped one as a request. The offer is
 * kept in the team's counters and not in the window, so reopening shows the same one until it is
 * replaced. PlayShowAnimation draws it on the two buttons, both at the start and after each
 * replacement. An ad pays for a replacement: ShowAd passes Replace on as a callback, which counts
 * the use, stores a new offer and draws it. A tap on a reward ends in Ask, which closes the window
 * and sends the request.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Services.Ads;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Team.Model;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The player chooses one of two things to ask the team for.</summary>
public sealed class TeamRequestHelpWindow : UIWindowView, IClosableWindow
{
    /// <summary>
    /// Has to match the number of buttons in Items: a larger offer would lose its surplus when the
    /// two are paired.
    /// </summary>
    public const int TeamRequestHelpItemCount = 2;

    /// <summary>How often an ad may replace the offer in one period.</summary>
    public const int MaxRequestCount = 2;

    const float BetweenItems = 0.1f;
    const AdPlacement Placement = AdPlacement.RewardedVideTeamRequestReplace;

    [Child] readonly Button _btnClose = null!;
    [Child] readonly Button _btnRequestReplace = null!;
    [Child("BtnRequestReplace/TextLeft")] readonly Text _textReplaceLeft = null!;
    [Child] readonly TeamRequestHelpItem _btnTeamRequestItem1 = null!;
    [Child] readonly TeamRequestHelpItem _btnTeamRequestItem2 = null!;
    [Child] readonly Text _textNothing = null!;

    TeamRequestHelpItem[] Items => [_btnTeamRequestItem1, _btnTeamRequestItem2];

    static List<RewardItem> Offer => TeamManager.Counters.TeamRequestRewards;

    public override Task Initialize<T>(T data)
    {
        // Draws only when nothing is stored, so closing and reopening can't be used to get another
        // offer.
        if (Offer.Count == 0) TeamManager.Counters.SetTeamRequestReward(RandomReward());
        _btnClose.Click.Add(CloseWindow);
        _btnRequestReplace.Click.Add(ShowAd);
        // An ad may finish loading while the window is open, and the button then has to turn from
        // loading to ready.
        Listen<AdsEventDefine.AdLoadedCompleted>(_ =>
        {
            if (_btnRequestReplace.Visible) SetReplaceButtonDisplay();
        });
        return Task.CompletedTask;
    }

    public override void OnShown()
    {
        base.OnShown();
        Start(PlayShowAnimation);
    }

    public void CloseWindow() => Close();

    /// <summary>By weight; the two differ unless only one thing can be offered.</summary>
    static List<RewardItem> RandomReward()
    {
        var rows = GameConfig.Current.Get<TeamConfig>().RequestRewardEntries;
        // Locked rewards are left out. Rows without a positive weight have to go too, so that the
        // sum is above zero and each draw finds a row.
        var candidates = rows.FindAll(row => row.Weight > 0 && EntryUnlockHelper.RewardIsUnlock(row.Id));
        List<RewardItem> offer = [];
        while (candidates.Count > 0 && offer.Count < TeamRequestHelpItemCount)
        {
            // A number below the total is reduced by each weight in turn, and the row that takes
            // it below zero wins. With weights 5, 3 and 2 the draw is 0 to 9: a 6 becomes 1, then
            // -2, and picks the second row.
            var left = Game.Current.Random.Next(candidates.Sum(row => row.Weight));
            var picked = candidates.First(row => (left -= row.Weight) < 0);
            offer.Add(new(picked.Id, picked.Amount));
            // Removing the picked row makes the second one differ. A lone row stays, so it fills
            // both places; with no rows at all the offer is empty.
            if (candidates.Count > 1) candidates.Remove(picked);
        }
        return offer;
    }

    async Task PlayShowAnimation()
    {
        // Held until the method ends, so no reward can be tapped while the buttons are still
        // appearing.
        using var block = UITouchController.Block(this);
        SetReplaceButtonDisplay();
        _textNothing.Visible = Offer.Count == 0;
        // Hidden first, so a button without a reward stays hidden and the others can appear one by
        // one.
        foreach (var item in Items) item.Visible = false;
        // Zip stops at the shorter side, so a short offer is no error. ToList fixes the pairs
        // before the delays, so the loop doesn't read the stored offer while it waits.
        foreach (var (item, reward) in Items.Zip(Offer).ToList())
        {
            item.SetData(reward, Ask);
            item.Show();
            await Clock.Game.Delay(BetweenItems, this);
        }
        await Clock.Game.Delay(BetweenItems, this);
    }

    void SetReplaceButtonDisplay()
    {
        var left = MaxRequestCount - TeamManager.Counters.TeamRequestReplaceCount;
        var isReady = AdsProvider.Instance.IsRewardedAdReady(Placement);
        // Used-up replacements or an empty offer hide the button, while a missing ad only disables
        // it. After one replacement 2 - 1 = 1 is left and it stays.
        _btnRequestReplace.Visible = left > 0 && Offer.Count > 0;
        _btnRequestReplace.Enabled = isReady;
        _btnRequestReplace.Title = Say(isReady ? "SHOP_LUCKY_BOX_BUTTON_REPLACE_1" : "LOADING");
        _textReplaceLeft.Value = Say("SHOP_LUCKY_BOX_BUTTON_REPLACE_2", left);
    }

    void ShowAd()
    {
        // Asked again at the tap, as the ad may have gone since the button was last drawn.
        if (AdsProvider.Instance.IsRewardedAdReady(Placement))
            AdsProvider.Instance.ShowRewardedAd(Placement, Replace, SetReplaceButtonDisplay);
    }

    void Replace()
    {
        TeamManager.Counters.OnTeamRequestReplace();
        TeamManager.Counters.SetTeamRequestReward(RandomUtils.DrawAnother(Offer, RandomReward, reward => reward.Id));
        // Count and offer are stored even if the window closed during the ad, and the new offer
        // then appears at the next opening; only the animation needs the window.
        if (!IsClose) Start(PlayShowAnimation);
    }

    void Ask(RewardItem reward)
    {
        if (IsOffline()) return;
        // Closes before the request is started, so the same offer can't be tapped twice.
        Close();
        Start(() => Manager.TeamRequest(reward));
    }
}

/// <summary>
/// One reward on offer. The window hides it, fills it with SetData and then calls Show, so old
/// content is not seen.
/// </summary>
public sealed class TeamRequestHelpItem : Button
{
    [Child("CompBase/RewardType")] readonly Controller _rewardType = null!;
    [Child("CompBase/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompBase/TextName")] readonly Text _textName = null!;
    [Child("CompBase/CompCount")] readonly UIComponent _compCount = null!;
    [Child("CompBase/CompCount/TextCount")] readonly Text _textCount = null!;
    [Child("Show")] readonly Transition _show = null!;

    public void SetData(RewardItem reward, Action<RewardItem> clickHandler)
    {
        _textCount.Value = $"{reward.Amount}";
        // A single piece shows no number.
        _compCount.Visible = reward.Amount > 1;
        _textName.Value = reward.GetItemName();
        _loaderIcon.Url = reward.PileUrl;
        _rewardType.Page = RewardKind(reward);
        // Set and not Add, because SetData runs again after a replacement and a tap must ask for
        // the new reward alone.
        Click.Set(() => clickHandler(reward));
    }

    public void Show()
    {
        Visible = true;
        _show.Play();
    }
}
