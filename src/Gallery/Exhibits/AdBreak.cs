using Torvik.Quenbar.Services.Ads;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The break that stands where an ad is asked for.</summary>
public static class AdBreak
{
    /// <summary>Sits through the break that a tap has just asked for, or closes it early; then its callback has run.</summary>
    public static Showcase WatchAd(this Showcase show, bool toItsEnd = true)
    {
        var window = show.Until<AdBreakWindow>();
        if (!toItsEnd) show.Tap("BtnClose");
        return show.Until(() => window.IsDisposed).Run(0.05);
    }

    [Exhibit("Shop/Ad break")]
    public static void Break(Showcase show)
    {
        AdsProvider.Instance.ShowRewardedAd(AdPlacement.RewardedVideoShopProduct, null, null);
        show.Run(2.6).Shot().WatchAd();
    }
}
