/*
 * Lists a node's rewards and hands them over in turn. InitializeUI makes an item for each reward
 * and picks the shelf; ShowPrize, which the base class calls after the bar and the dot, walks
 * through those items. A reward flies from its icon, and a new entry or an avatar also opens a
 * window. If the player leaves through that window's go button, its callback sets
 * IsClickUnlockWindowGoButton, and the walk ends.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>A node that gives rewards. They fly off one by one; what is new opens its window.</summary>
public class CompNormalRewardNode : CompGeneralNode
{
    const float BeforeUnlockWindow = 0.5f;
    const float BetweenRewards = 0.2f;
    const float AfterLastReward = 0.6f;

    [Child("ListReward")] readonly List _listRewardItems = null!;
    [Child] readonly Controller _shelf = null!;

    /// <summary>The player has left for the preparation: nothing more is shown.</summary>
    protected bool IsClickUnlockWindowGoButton { get; private set; }

    protected override void InitializeUI()
    {
        base.InitializeUI();
        // The row is bound again for other nodes, whose rewards would otherwise pile up in the
        // list.
        _listRewardItems.ReturnAll();
        // An id of 0 is an empty slot; it gets no item and does not count for the shelf.
        foreach (var reward in Entry.BundledRewards.Where(reward => reward.Id != 0))
        {
            var item = (CompNormalRewardItem)_listRewardItems.AddItem()!;
            item.SetData(reward);
            item.SetReceivedStatus(NodeData.StageIsFinished);
        }
        // A single reward changes sides with the node's id: 12 gives Left, 13 gives Right. More
        // than three rewards share the last page.
        _shelf.Page = _listRewardItems.Count switch
        {
            0 => "None",
            1 => Entry.Id % 2 == 0 ? "Left" : "Right",
            2 => "Two",
            _ => "Three",
        };
    }

    protected override async Task ShowPrize()
    {
        var othersWait = TrophyRoad.IsHaveWaitingReceiveRewardOtherStage(Entry);
        var items = _listRewardItems.Children.Cast<CompNormalRewardItem>().ToArray();
        foreach (var item in items)
        {
            // With no rewards the loop does not run, so items[^1] is not read from an empty array.
            var isLast = item == items[^1];
            item.SetReceivedStatus(true);
            // An amount of 0 skips the flight, but the item is still marked and may open its
            // window.
            if (item.Reward.Amount > 0) await RewardHelperNew.DisplayReward(item.Reward, item.RewardIcon);
            var isNew = EntryUnlockHelper.IsWaitingToDisplayUnlockedEntry(item.Reward.Id);
            if (isNew || item.Reward.ItemEntry is AvatarEntry)
            {
                await this.Pause(BeforeUnlockWindow);
                // The go button would cut the show short, so it is offered only on the last reward
                // and when no other node waits. An avatar that is not new gets the window without
                // it.
                await ShowSystemUnlockWindow(item.Reward.Id, item.RewardIcon, isNew && isLast && !othersWait);
            }
            else await this.Pause(isLast ? AfterLastReward : BetweenRewards);
            if (IsClickUnlockWindowGoButton) return;
        }
    }

    protected Task ShowSystemUnlockWindow(int unlockId, UIObject sourceObject, bool isCanShowUnlockGoButton) =>
        EntryUnlockHelper.OpenUnlockWindow(unlockId, sourceObject, isCanShowUnlockGoButton, () => IsClickUnlockWindowGoButton = true);
}

/// <summary>One reward of a node; a tap names it.</summary>
public sealed class CompNormalRewardItem : Button
{
    [Child("Status")] readonly Controller _statusCtrl = null!;
    [Child] readonly Loader _loaderReward = null!;
    [Child] readonly Loader _loaderRewardBlackMask = null!;
    [Child] readonly Text _textRewardCount = null!;

    public RewardItem Reward { get; private set; } = null!;

    public Loader RewardIcon => _loaderReward;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(BtnOnClick);
    }

    public void SetData(RewardItem reward)
    {
        Reward = reward;
        var ownIcon = reward.ItemEntry is AvatarEntry or SystemEntry ? PlayerGrowthHelper.OwnIconUrl(reward.Id) : null;
        // The mask takes the same picture, so it has the outline of the reward.
        _loaderRewardBlackMask.Url = _loaderReward.Url = ownIcon ?? reward.ImageUrl;
        // An amount of 5 reads x5; 1 and 0 show no count.
        _textRewardCount.Value = reward.Amount > 1 ? $"x{reward.Amount}" : "";
    }

    public void SetReceivedStatus(bool isReceived) => _statusCtrl.Page = isReceived ? "Received" : "Normal";

    void BtnOnClick()
    {
        // Avatars, frames and roles are told by name alone, other rewards with their amount before
        // the name.
        var isCounted = Reward.ItemEntry is not (AvatarEntry or FrameEntry or RoleEntry);
        var tips = isCounted ? $"{Reward.Amount} {Reward.GetItemName()}" : Reward.GetItemName();
        GeneralEventDefine.PlayPlayerGrowthClickReward.SendEventMessage(this, tips);
    }
}
