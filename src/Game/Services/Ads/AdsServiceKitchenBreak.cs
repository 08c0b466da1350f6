/*
 * Offers rewarded and interstitial ads by opening an AdBreakWindow and waiting until it is
 * disposed. Both kinds go the same round: Load puts the kind in _loaded, Show takes it out, and
 * once the window is gone a delayed Load brings it back and an event tells the result. Callers ask
 * for readiness first, since a refused Show raises no event.
 */
namespace Torvik.Quenbar.Services.Ads;

/// <summary>Shows the game's own kitchen break wherever an ad is asked for. Nothing is fetched, so no load can fail.</summary>
public sealed class AdsServiceKitchenBreak : IAdsService
{
    const string Tag = "[KitchenBreak] ";
    const float FirstInterstitialDelay = 4;
    const float ReloadDelay = 1;

    readonly HashSet<AdType> _loaded = [];
    bool _isShowing;

    public AdsServiceKitchenBreak()
    {
        Log.Info(Tag + "广告SDK初始化完成");
        Load(AdType.RewardedVideo);
        DelayLoadAd(AdType.Interstitial, FirstInterstitialDelay);
    }

    public event Action? RewardedAdCompleted;

    public event Action? RewardedAdSkipped;

    public event Action? InterstitialAdClosed;

    public bool IsInitialized => true;

    public bool IsRewardedAdReady(string placement) => IsReady(AdType.RewardedVideo);

    public bool IsInterstitialAdReady(string placement) => IsReady(AdType.Interstitial);

    public void ShowRewardedAd(string placement) => Show(AdType.RewardedVideo, isWatched =>
    {
        Log.Info(Tag + "激励视频已关闭");
        (isWatched ? RewardedAdCompleted : RewardedAdSkipped)?.Invoke();
    });

    public void ShowInterstitialAd(string placement) => Show(AdType.Interstitial, _ =>
    {
        Log.Info(Tag + "插屏广告关闭");
        InterstitialAdClosed?.Invoke();
    });

    public bool IsAppOpenAdReady() => false;

    public void ShowAppOpenAd() { }

    public bool IsAppOpenAdShowing() => false;

    public void ShowDebugger() => UIWindowHelper.ShowTips($"{Tag}Loaded: {string.Join(", ", _loaded)}");

    /// <summary>
    /// One break blocks both kinds: while a rewarded one is open, a loaded interstitial is not
    /// ready either.
    /// </summary>
    bool IsReady(AdType type) => !_isShowing && _loaded.Contains(type);

    /// <param name="ended">Told whether the break was watched to its end; also called when its window fails.</param>
    void Show(AdType type, Action<bool> ended)
    {
        if (!IsReady(type)) return;
        // Both marks change before the window opens, so a second call meanwhile is refused.
        _loaded.Remove(type);
        _isShowing = true;
        Work.Start(async () =>
        {
            // Stays false if opening or waiting throws, so a failed rewarded break ends as
            // skipped.
            var isWatched = false;
            try
            {
                var window = await UISystem.Current.Open<AdBreakWindow>();
                window.IsRewarded = type == AdType.RewardedVideo;
                await Clock.Real.Until(() => window.IsDisposed);
                isWatched = window.IsWatched;
            }
            finally
            {
                // Cleared before the callback runs, which may therefore show the other kind at
                // once if it is loaded; the same kind returns only after ReloadDelay.
                _isShowing = false;
                DelayLoadAd(type, ReloadDelay);
                ended(isWatched);
            }
        }, nameof(AdsServiceKitchenBreak));
    }

    void DelayLoadAd(AdType type, float seconds) => Work.Start(async () =>
    {
        await Clock.Real.Delay(seconds);
        Load(type);
    }, nameof(AdsServiceKitchenBreak));

    void Load(AdType type)
    {
        _loaded.Add(type);
        Log.Info(Tag + (type == AdType.RewardedVideo ? "激励视频加载完成" : "插屏广告加载完成"));
        // Only rewarded ads are announced; whether an interstitial is ready has to be asked.
        if (type == AdType.RewardedVideo) AdsEventDefine.AdLoadedCompleted.SendEventMessage();
    }
}
