/*
 * Lets the player pay gold or gems to the team and receive rewards for it. The window makes one
 * DonationItem for each payable kind, and that item fills its reward list with DonationRewardItem
 * rows. A tap on the price button checks the funds, then the network, then asks the server; once
 * the server has agreed, Book takes the payment, raises the count and grants the rewards. New
 * lobby data makes an item look up its record again by kind.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.Rewards;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>Gives gold or gems to the team, a few times a day.</summary>
public sealed class TeamDonationWindow : UIWindowView, IClosableWindow
{
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/ListDonation")] readonly List _listDonation = null!;

    public override Task Initialize<T>(T data)
    {
        _btnClose.Click.Add(CloseWindow);
        // No donation data gives an empty list rather than an error.
        var kinds = Manager.GetTeamDonate()?.TeamDonates ?? [];
        foreach (var kind in kinds.Where(kind => kind.Type is DonateType.Gold or DonateType.Gem))   // the game cannot pay others
            ((DonationItem)_listDonation.AddItem()!).Initialize(kind);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();
}

/// <summary>One kind of donation with its price and what it earns.</summary>
public sealed class DonationItem : UIComponent
{
    const string Reason = "TeamDonation";

    [Child] readonly Text _textTitle = null!;
    [Child] readonly Text _textRemainingTimes = null!;
    [Child] readonly Loader _loaderPile = null!;
    [Child] readonly List _listReward = null!;
    [Child] readonly PriceButton _btnDonation = null!;

    TeamDonateInfo _teamDonate = null!;
    List<DonationRewardItem> _rewardItems = [];

    bool IsGold => _teamDonate.Type == DonateType.Gold;

    public int DonateId => IsGold ? SharedConsts.CoinId : SharedConsts.GemId;

    public int DonateAmount => _teamDonate.Amount;

    protected override void OnConstruct()
    {
        _btnDonation.Click.Add(() => Start(Donate));
        Listen<TeamEventDefine.GetTeamLobbyDataFinished>(_ => Renew());   // a donation may have been booked late
    }

    public void Initialize(TeamDonateInfo info)
    {
        _teamDonate = info;
        _textTitle.Value = Say(IsGold ? "GUILD_COIN_DONATION" : "GUILD_GEM_DONATION");
        _loaderPile.Url = new RewardItem(DonateId, DonateAmount).PileUrl;
        _btnDonation.SetPrice(DonateId, DonateAmount);
        _listReward.ReturnAll();
        foreach (var reward in info.Rewards.ToRewardItems()) ((DonationRewardItem)_listReward.AddItem()!).Initialize(reward);
        _rewardItems = [.. _listReward.Children.Cast<DonationRewardItem>()];
        ShowRemaining();
    }

    void Renew()
    {
        // Keeps the old record when the new data lacks this kind.
        _teamDonate = Manager.GetTeamDonate()?.TeamDonates.Find(kind => kind.Type == _teamDonate.Type) ?? _teamDonate;
        ShowRemaining();
    }

    void ShowRemaining()
    {
        // Held between 0 and Limit: with a limit of 3, a count of 1 leaves 2, a count of 5 leaves
        // 0 and a count of -1 still leaves 3.
        var remaining = Math.Max(0, Math.Min(_teamDonate.Limit - _teamDonate.DonateCount, _teamDonate.Limit));
        _textRemainingTimes.Value = Say("GUILD_DONATION_REMAIN_TIMES", remaining);
        _btnDonation.Enabled = remaining > 0;
    }

    async Task Donate()
    {
        if (!_btnDonation.IsAffordable)
        {
            // Too little gold gets a tip, too few gems open the purchase window; neither reaches
            // the server.
            if (IsGold) UIWindowHelper.ShowTips(Say("TIPS_NOT_ENOUGH_MONEY", $"<img src='{Icons.Gold}' width='100' height='100'/>"));
            else UIWindowHelper.OpenPurchaseDiamondWindow();
            return;
        }
        if (IsOffline()) return;
        if (await Manager.Covered(() => Manager.TeamDonate(_teamDonate.Type))) await Book();
        else Manager.ShowNetworkAnomalyTips();
    }

    /// <summary>Pays, counts and grants in one step, also when the window has closed meanwhile.</summary>
    async Task Book()
    {
        GameSave.Current.Get<ConsumablesProfile>().UseConsumable(DonateId, nameof(TeamDonationWindow), DonateAmount);
        // Counted on the local record at once, so ShowRemaining is right before new lobby data
        // arrives.
        _teamDonate.DonateCount++;
        // Sent before the IsDisposed check, so listeners such as the donation button of the quests
        // page hear of it even when the window is gone.
        TeamEventDefine.TeamDonationSuccess.SendEventMessage();
        var rewards = _rewardItems.ConvertAll(item => item.Reward);
        if (IsDisposed)
        {
            // A closed window has no icons for the rewards to start from, so this path passes the
            // rewards alone.
            RewardHelperNew.GrantUnseen(rewards, Reason);
            return;
        }
        ShowRemaining();
        var grant = new ReceivedRewardData
        {
            Rewards = rewards,
            SourceObj = _rewardItems.ToDictionary(item => item.Reward, UIObject (item) => item.LoaderIcon),
            TargetObj = QuestsPageTeamInfo.XpTargets(rewards),
            IsCanShowUnlockGoButton = false,
        };
        await RewardHelperNew.OnRewarded(grant, Reason);
    }
}

public sealed class DonationRewardItem : UIComponent
{
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly Text _textAmount = null!;
    [Child] readonly Controller _amountStatus = null!;

    public Loader LoaderIcon => _loaderIcon;

    /// <summary>
    /// An empty item until Initialize runs; Book reads the rewards to grant from here.
    /// </summary>
    public RewardItem Reward { get; private set; } = new();

    public void Initialize(RewardItem reward)
    {
        Reward = reward;
        _loaderIcon.Url = reward.ImageUrl;
        _textAmount.Value = $"{reward.Amount}";
        // A single piece hides its number: 1 gives Hide, 2 gives Show.
        _amountStatus.Page = reward.Amount > 1 ? "Show" : "Hide";
    }
}
