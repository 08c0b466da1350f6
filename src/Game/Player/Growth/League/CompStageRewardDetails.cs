/*
 * Fills a panel with a stage's name, lines and rewards. Show rebuilds the list each time, with one
 * CompStageRewardDetailsRewardItem for each cell, and Hide reports to the owner through the
 * callback from SetHandler.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>Names a stage and lists its rewards in two columns.</summary>
public sealed class CompStageRewardDetails : AbstractUIComponent
{
    [Child] readonly CompStageItemLine _compTopLine = null!;
    [Child] readonly Loader _loaderDownLine = null!;
    [Child] readonly Text _textStage = null!;
    [Child] readonly List _listReward = null!;
    [Child] readonly Button _btnClose = null!;

    Action? _hideCallback;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnClose.Click.Add(Hide);
    }

    public void SetHandler(Action hideCallback) => _hideCallback = hideCallback;

    public void Show(PlayerStageEntry stageEntry, bool showDownLine)
    {
        _compTopLine.SetData(stageEntry.Stage);
        _loaderDownLine.Url = CompStageItemLine.LineUrl(stageEntry.Stage);
        _loaderDownLine.Visible = showDownLine;
        _textStage.Value = $"{StringUtils.GetLocalizedString(stageEntry.TextId)} {StringUtils.IntToRoman(stageEntry.StageLevel)}";
        // The spread makes a new list, so the gap that ShowReward may insert does not end up in
        // the stage's own rewards.
        ShowReward([.. stageEntry.BundledRewards]);
        Visible = true;
    }

    public void Hide()
    {
        Visible = false;
        // Runs after the panel is hidden, on the close button as on a direct call, so the owner
        // can put back what it had covered.
        _hideCallback?.Invoke();
    }

    /// <summary>Of an odd number the first stands alone in its row; a single one stands in the middle.</summary>
    void ShowReward(List<RewardItem?> rewards)
    {
        _listReward.ReturnAll();
        // Three rewards A, B, C become A, gap, B, C: A stands in the first row, B and C fill the
        // second. Two rewards need no gap.
        if (rewards.Count > 1 && rewards.Count % 2 == 1) rewards.Insert(1, null);
        foreach (var reward in rewards) ((CompStageRewardDetailsRewardItem)_listReward.AddItem()!).SetData(reward);
    }
}

public sealed class CompStageRewardDetailsRewardItem : AbstractUIComponent
{
    [Child] readonly Controller _type = null!;
    [Child] readonly Loader _loaderRewardIcon = null!;
    [Child] readonly Text _textCount = null!;

    /// <param name="reward">Null for an empty cell.</param>
    public void SetData(RewardItem? reward)
    {
        // Covers a gap as well as a reward without an item. Only the page changes; icon and count
        // keep their old values.
        if (reward?.ItemEntry is not { } item)
        {
            _type.Page = "Empty";
            return;
        }
        // Coins and gems take their icons from the road's package, other items bring their own.
        var isCurrency = reward.Id is SharedConsts.CoinId or SharedConsts.GemId;
        // A consumable that yields a random card is laid out like a card.
        _type.Page = item is CardEntry or ConsumablesEntry { Type: ConsumableType.RandomCard } ? "Card" : "Normal";
        _loaderRewardIcon.Url = isCurrency ? $"{PlayerGrowthHelper.RoadPackage}icon_{reward.Id}" : item.IconUrl;
        _textCount.Value = $"{reward.Amount}";
    }
}
