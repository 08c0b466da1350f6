using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>Names rewards that were booked already, in a message that goes by itself.</summary>
public static class RewardToast
{
    const float Duration = 3;

    /// <param name="key">A text with {0} for the rewards.</param>
    public static void Show(string key, IReadOnlyList<RewardItem> rewards)
    {
        if (rewards.Count == 0) return;
        var names = rewards.DistinctBy(reward => reward.ItemEntry?.NameText).Select(Describe);   // a chef comes with his portrait
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString(key, string.Join(",  ", names)), Duration);
        foreach (var id in rewards.Select(reward => reward.Id).Distinct()) GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(id);   // the counters may show them now
    }

    static string Describe(RewardItem reward)
    {
        var picture = Game.Current.Packages.Exists(reward.ImageUrl) ? $"<img src='{reward.ImageUrl}' width='64' height='64'/> " : "";
        return $"{picture}{(reward.Amount > 1 ? $"{reward.Amount} " : "")}{reward.ItemEntry?.NameText}";
    }
}
