/*
 * Covers rewarded ads from two sides: the provider, which answers each request through one of two
 * callbacks, and the saved profile, which counts views per placement and refuses more once a
 * period's limit is reached. Each test has a rig of its own.
 */
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Services.Ads;

namespace Torvik.Quenbar.Tests.Services;

public sealed class AdsTests
{
    const AdPlacement Limited = AdPlacement.RewardedVideoFailUseProp;

    [Fact]
    public void Only_a_break_watched_to_its_end_pays_and_every_request_gets_one_answer()
    {
        using var rig = GameRig.InMainScene();
        var answers = new List<string>();
        void Ask(string name) =>
            AdsProvider.Instance.ShowRewardedAd(Limited, () => answers.Add($"{name} paid"), () => answers.Add($"{name} skipped"));

        Ask("first");
        // This request comes while the first ad is still open and is refused at once, so its
        // answer stands first in the list.
        Ask("hasty");
        rig.WatchAd();
        Assert.False(AdsProvider.Instance.IsRewardedAdReady(Limited));
        rig.Run(1.1);
        Ask("second");
        rig.WatchAd(toItsEnd: false).Run(6);

        Assert.Equal(["hasty skipped", "first paid", "second skipped"], answers);
        Assert.True(UITouchController.IsEnabled);
    }

    [Fact]
    public void A_limit_lasts_from_the_first_ad_of_its_period()
    {
        using var rig = GameRig.InMainScene();
        var profile = GameSave.Current.Get<AdProfile>();
        var start = TimeKit.GetServerTimeUtc();
        foreach (var hours in (int[])[0, 5, 10])
        {
            TimeKit.SetServerTimeUtc(start.AddHours(hours));
            Assert.True(profile.CanShowAdsByLocation(Limited));
            profile.WatchAdByLocation(Limited);
            profile.WatchAdByLocation(AdPlacement.RewardedVideoShopProduct);
        }

        TimeKit.SetServerTimeUtc(start.AddHours(23.9));
        Assert.False(profile.CanShowAdsByLocation(Limited));
        Assert.True(profile.CanShowAdsByLocation(AdPlacement.RewardedVideoShopProduct));
        // The period counts from the ad at hour 0, not from the one at hour 10: 23.9 hours still
        // block, 24.1 clear the count.
        TimeKit.SetServerTimeUtc(start.AddHours(24.1));
        Assert.True(profile.CanShowAdsByLocation(Limited));
        Assert.Equal(0, profile.GetWatchCount(Limited));
    }
}
