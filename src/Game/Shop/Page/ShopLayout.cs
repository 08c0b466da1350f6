namespace Torvik.Quenbar.Shop;

/// <summary>What the sections and products of the shop's page have in common.</summary>
static class ShopLayout
{
    /// <summary>Makes a list as high as its items.</summary>
    public static void FitHeight(this List list)
    {
        list.LayOut();
        list.Height = list.Children.Select(item => item.Y + item.Height).DefaultIfEmpty().Max();
    }

    /// <param name="key">Of the words before the time.</param>
    public static void ShowTimeUntil(this Text text, string key, DateTime endUtc)
    {
        var seconds = Math.Max(0, (long)(endUtc - TimeKit.GetServerTimeUtc()).TotalSeconds);
        text.Value = $"{StringUtils.GetLocalizedString(key)?.TrimEnd()} {TimeKit.GetLeftTimeText(seconds, DateTimeFormat.Multilingual)}";
    }
}
