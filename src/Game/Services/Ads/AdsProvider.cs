namespace Torvik.Quenbar.Services.Ads;

/// <summary>The door to the ads for every feature.</summary>
public sealed class AdsProvider : Singleton<AdsProvider>
{
    IAdsService? _service;
    Action? _rewardedAdCompleted;
    Action? _rewardedAdSkipped;
    Action? _interstitialAdClosed;

    /// <summary>Only the first call counts.</summary>
    /// <param name="userId">For a service that tells players apart; the game's own breaks do not.</param>
    public void Initialize(string userId)
    {
        if (_service != null) return;
        _service = new AdsServiceKitchenBreak();
        _service.RewardedAdCompleted += OnRewardedAdCompleted;
        _service.RewardedAdSkipped += OnRewardedAdSkipped;
        _service.InterstitialAdClosed += OnInterstitialAdClosed;
    }

    /// <summary>When this turns true, AdLoadedCompleted is sent.</summary>
    public bool IsRewardedAdReady(AdPlacement placement) => _service?.IsRewardedAdReady($"{placement}") == true;

    public bool IsInterstitialAdReady(AdPlacement placement) => _service?.IsInterstitialAdReady($"{placement}") == true;

    /// <summary>
    /// Exactly one of the callbacks runs, after the ad has gone; without a ready ad it is the second one, at once.
    /// The ad takes all touches meanwhile: hold no block around it, or it cannot be closed.
    /// </summary>
    public void ShowRewardedAd(AdPlacement placement, Action? onRewardedAdCompleted, Action? onRewardedAdSkipped)
    {
        if (!IsRewardedAdReady(placement))
        {
            onRewardedAdSkipped?.Invoke();
            return;
        }
        _rewardedAdCompleted = onRewardedAdCompleted;
        _rewardedAdSkipped = onRewardedAdSkipped;
        _service!.ShowRewardedAd($"{placement}");
    }

    public void ShowInterstitialAd(AdPlacement placement, Action? onInterstitialAdClosed)
    {
        _interstitialAdClosed = onInterstitialAdClosed;
        _service?.ShowInterstitialAd($"{placement}");
    }

    public bool IsAppOpenAdReady() => _service?.IsAppOpenAdReady() == true;

    public bool IsAppOpenAdShowing() => _service?.IsAppOpenAdShowing() == true;

    /// <summary>The game shows no ad when it opens.</summary>
    public void ShowAppOpenAd() { }

    public void ShowDebugger() => _service?.ShowDebugger();

    void OnRewardedAdCompleted()
    {
        _rewardedAdCompleted?.Invoke();
        Log.Info("[Ads]: 激励视频广告播放完成");
    }

    void OnRewardedAdSkipped()
    {
        _rewardedAdSkipped?.Invoke();
        Log.Info("[Ads]: 激励视频广告已跳过");
    }

    void OnInterstitialAdClosed()
    {
        _interstitialAdClosed?.Invoke();
        Log.Info("[Ads]: 插屏广告已关闭");
    }
}
