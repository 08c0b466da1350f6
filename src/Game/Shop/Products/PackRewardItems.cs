/*
 * Shows one reward of a pack as a picture with a count. SetData stores the reward first, since the
 * choice of loader, page, count width and text all hang on whether it is gold or diamonds; then
 * RefreshUI draws it, and only then is the count centred. The pack's banner reads RewardItem and
 * LoaderProduct back when it grants the rewards.
 */
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Shop;

/// <summary>One thing in a pack.</summary>
public abstract class PackRewardItemBase : UIComponent
{
    const float CurrencyCountWidth = 172;
    const float NormalCountWidth = 123;

    [Child] readonly Controller _rewardType = null!;
    [Child] readonly Loader _loaderNormalIcon = null!;
    [Child] readonly Loader _loaderCurrencyIcon = null!;
    [Child] readonly UIComponent _compCount = null!;
    [Child("CompCount/TextCount")] readonly Text _textCount = null!;

    public RewardItem RewardItem { get; private set; } = new();

    /// <summary>The picture from which the reward flies.</summary>
    public Loader LoaderProduct => IsCurrency ? _loaderCurrencyIcon : _loaderNormalIcon;

    protected bool IsCurrency => RewardHelperNew.IsGoldReward(RewardItem) || RewardHelperNew.IsDiamondReward(RewardItem);

    public void SetData(RewardItem reward)
    {
        RewardItem = reward;
        RefreshUI();
        // Must come after RefreshUI, which may change both widths: in a gift pack a currency gives
        // (174 - 172) / 2 = 1, anything else (166 - 123) / 2 = 21.5.
        _compCount.X = (Width - _compCount.Width) / 2;
    }

    protected virtual void RefreshUI()
    {
        _rewardType.Page = IsCurrency ? "Currency" : "Normal";
        LoaderProduct.Url = RewardItem.PileUrl;
        _compCount.Visible = RewardItem.Amount > 1;
        _compCount.Width = IsCurrency ? CurrencyCountWidth : NormalCountWidth;
        _textCount.Value = IsCurrency ? $"{RewardItem.Amount}" : $"x{RewardItem.Amount}";
    }
}

public sealed class GiftPackRewardItem : PackRewardItemBase
{
    const float CurrencyWidth = 174;
    const float NormalWidth = 166;

    protected override void RefreshUI()
    {
        base.RefreshUI();
        Width = IsCurrency ? CurrencyWidth : NormalWidth;
    }
}

public sealed class WelcomePackRewardItem : PackRewardItemBase;
