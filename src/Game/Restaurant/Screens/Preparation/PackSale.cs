using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A pack of cards or boosters for diamonds.</summary>
/// <param name="Reason">The window that sells it.</param>
sealed record PackSale(RewardItem Pack, int Price, string Reason)
{
    const float FlightTime = 0.8f;

    /// <summary>Takes the price and gives the pack within the call, then holds all touches while it flies.</summary>
    /// <returns>False with too few diamonds; more of them are offered then.</returns>
    public async Task<bool> Sell(UIWindowView window, HudItemBase? diamonds, UIObject source, UIObject target)
    {
        if (!GameSave.Current.Get<ConsumablesProfile>().UseConsumable(SharedConsts.GemId, Reason, Price, BoosterUsedLocation.Preparation))
        {
            UIWindowHelper.OpenPurchaseDiamondWindow(diamonds);
            return false;
        }
        using var block = UITouchController.Block(window);
        UserEventDefine.VirtualCurrencySpent.SendEventMessage(SharedConsts.GemId, Price, Reason, Pack.Id, Pack.Amount);
        RewardHelperNew.OnRewardNotDisplay([Pack], Reason);
        await RewardHelperNew.DisplayReward(Pack, source, target.CentreInRoot, null);
        await Clock.Game.Delay(FlightTime, window);
        return true;
    }
}
