/*
 * Lists what a duel has paid, the Exp amount above the gold, and reveals it item by item.
 * InitializeUI adds an item only for an amount above 0, leaves it hidden and fits both lists to
 * their content. PlayAnimation comes later and makes the items visible through the animation that
 * they share in DuelRewardItem.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>
/// The member's name becomes part of the icon's url, Exp giving icon_Exp, so a new name needs an
/// icon to match.
/// </summary>
public enum BaseRewardType { Exp = 0 }

/// <summary>The trophies and the gold that a duel has paid.</summary>
public sealed class RestaurantPvpRewardContent : UIComponent
{
    [Child] readonly List _listBaseReward = null!;
    [Child] readonly List _listNormalReward = null!;
    [Child("CompRewardLine/Show")] readonly Transition _showLine = null!;

    public void InitializeUI(GameResultWindowData rewards)
    {
        _listBaseReward.ReturnAll();
        _listNormalReward.ReturnAll();
        if (rewards.Exp > 0) ((BaseRewardItem)_listBaseReward.AddItem()!).SetData(BaseRewardType.Exp, rewards.Exp);
        if (rewards.Gold > 0) ((NormalRewardItem)_listNormalReward.AddItem()!).ShowGold(rewards.Gold);
        // Both heights are set first, because the position of the second list is worked out from
        // the height of the first.
        FitHeight(_listBaseReward);
        FitHeight(_listNormalReward);
        // One below the other; an empty list leaves no gap.
        _listNormalReward.Y = _listBaseReward.Y + (_listBaseReward.Count == 0 ? 0 : _listBaseReward.Height + _listBaseReward.Gap.Y);
    }

    /// <summary>
    /// Rounds up to full rows: 5 items in 4 columns give (5 + 3) / 4 = 2 rows, and with items of 80
    /// and a gap of 10 a height of 170. An empty list gets 0 without touching list[0], which would
    /// not exist.
    /// </summary>
    static void FitHeight(List list)
    {
        var rows = (list.Count + list.Columns - 1) / list.Columns;
        list.Height = rows == 0 ? 0 : list[0].Height * rows + list.Gap.Y * (rows - 1);
    }

    public async Task PlayAnimation()
    {
        Visible = true;
        await _showLine.PlayAsync();
        await this.Wait(0.2);
        await Reveal(_listBaseReward);
        await Reveal(_listNormalReward);
    }

    /// <summary>
    /// Starts the items 0.15 seconds apart without awaiting their animations, then pauses for 0.3.
    /// An empty list costs no time at all.
    /// </summary>
    async Task Reveal(List list)
    {
        if (list.Count == 0) return;
        foreach (var item in list.Children.Cast<DuelRewardItem>())
        {
            item.PlayShowAnimation();
            await this.Wait(0.15);
        }

        await this.Wait(0.3);
    }
}

/// <summary>Hidden until its turn comes.</summary>
public abstract class DuelRewardItem : UIComponent
{
    [Child("Show")] readonly Transition _showAnim = null!;

    public void PlayShowAnimation()
    {
        Visible = true;
        _showAnim.Play();
    }
}

public sealed class BaseRewardItem : DuelRewardItem
{
    [Child] readonly Loader _loaderRewardType = null!;
    [Child] readonly Text _textCount = null!;

    public void SetData(BaseRewardType rewardType, int count)
    {
        _loaderRewardType.Url = $"ui://GameResultWindowPackage/icon_{rewardType}";
        _textCount.Value = $"+{count}";
        Visible = false;
    }
}

public sealed class NormalRewardItem : DuelRewardItem
{
    const float ChestScale = 0.3f;

    [Child("Type")] readonly Controller _typeController = null!;
    [Child] readonly Text _textGoldCount = null!;
    [Child] readonly Text _textTreasureChest = null!;
    [Child] readonly Graph _graphTreasureChest = null!;

    public void ShowGold(int amount)
    {
        _typeController.Page = "Gold";
        _textGoldCount.Value = $"+{amount}";
        Visible = false;
    }

    /// <summary>
    /// The name is set before the model has loaded. If the model, its Spine child or the animator
    /// is missing, no clip is played; otherwise quality 2 loops box2_idle.
    /// </summary>
    public async Task ShowTreasureChest(string name, string assetPath, int quality)
    {
        _typeController.Page = "TreasureChest";
        _textTreasureChest.Value = name;
        var chest = await UiToolkitUtils.CreateObjectToGraph(assetPath, _graphTreasureChest, ChestScale);
        chest?.Find("Spine")?.Get<SkeletalAnimator>()?.PlaySkeletalClip($"box{quality}_idle", isLoop: true);
    }
}
