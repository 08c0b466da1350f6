namespace Torvik.Quenbar.Services.Ads;

public enum AdType { RewardedVideo = 0, Interstitial = 1, AppOpen = 2 }

/// <summary>Whoever shows the ads. Every rewarded ad that is shown ends in exactly one of its two events, on the game thread.</summary>
public interface IAdsService
{
    event Action? RewardedAdCompleted;

    event Action? RewardedAdSkipped;

    event Action? InterstitialAdClosed;

    bool IsInitialized { get; }

    bool IsRewardedAdReady(string placement);

    void ShowRewardedAd(string placement);

    bool IsInterstitialAdReady(string placement);

    void ShowInterstitialAd(string placement);

    bool IsAppOpenAdReady();

    void ShowAppOpenAd();

    bool IsAppOpenAdShowing();

    void ShowDebugger();
}
