using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>Names rewards that were booked already, in a message that goes by itself.</summary>
public static class RewardToast
{
    const float Duration = 3;
    const char Joint = '\u00a0';   // no line ends between an amount and its name

    /// <param name="key">A text with {0} for the rewards.</param>
    public static void Show(string key, IReadOnlyList<RewardItem> rewards)
    {
        if (rewards.Count == 0) return;
        var names = rewards.DistinctBy(reward => reward.ItemEntry?.NameText).Select(Describe).ToList();   // a chef comes with his portrait
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString(key, (names.Count > 1 ? "\n" : "") + string.Join(",  ", names)), Duration);
        // the counters may show them now
        foreach (var id in rewards.Select(reward => reward.Id).Distinct()) GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(id);
    }

    static string Describe(RewardItem reward)
    {
        var picture = Game.Current.Packages.Exists(reward.ImageUrl) ? $"<img src='{reward.ImageUrl}' width='64' height='64'/>{Joint}" : "";
        var name = reward.ItemEntry?.NameText?.Replace(' ', Joint);
        if (reward.Id is SharedConsts.CoinId or SharedConsts.GemId) return $"{picture}{reward.Amount}{Joint}{name}";
        return picture + name + (reward.Amount > 1 ? $"{Joint}x{reward.Amount}" : "");
    }
}
