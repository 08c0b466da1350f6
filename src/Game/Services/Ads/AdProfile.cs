namespace Torvik.Quenbar.Services.Ads;

/// <summary>The ads watched at one placement in its present period.</summary>
public sealed class AdData
{
    public AdPlacement AdLocation;

    /// <summary>The first watch of the period, UTC.</summary>
    public string LastWatchTime = "";

    public int Count;
}

/// <summary>Keeps the limits of <see cref="AdConfig"/>: a period begins with its first watched ad.</summary>
public sealed class AdProfile : SavedProfile
{
    public List<AdData> AdDataList = [];

    static AdConfig Config => GameConfig.Current.Get<AdConfig>();

    /// <summary>The first question after the end of a period sets its count back.</summary>
    public bool CanShowAdsByLocation(AdPlacement placement)
    {
        if (Find(placement) is not { LastWatchTime.Length: > 0 } data) return true;
        if (!TimeKit.CheckDateExceededUtcTime(PeriodEnd(placement), false)) return data.Count < Config.GetLimitByAdsType(placement);
        data.Count = 0;
        return true;
    }

    public void WatchAdByLocation(AdPlacement placement)
    {
        var data = Find(placement);
        if (data == null) AdDataList.Add(data = new() { AdLocation = placement });
        if (data.Count == 0) data.LastWatchTime = TimeKit.GetServerTimeUtc().ToUnifiedString();
        data.Count++;
        SaveToCache();
    }

    public int GetWatchCount(AdPlacement placement) => Find(placement)?.Count ?? 0;

    /// <summary>Null before the first watch.</summary>
    public string? GetCdEndTime(AdPlacement placement) =>
        Find(placement) is { LastWatchTime.Length: > 0 } ? PeriodEnd(placement).ToUnifiedString() : null;

    public DateTime GetCdStartTime(AdPlacement placement) =>
        Find(placement) is { } data ? TimeKit.GetPast(ref data.LastWatchTime) : DateTime.MinValue;

    public bool CheckShowInterstitial(AdPlacement placement, Action? onInterstitialAdClosed)
    {
        if (!IsCanPlayInterstitial(placement)) return false;
        Log.Notice("ad  开始播放插屏广告");
        AdsProvider.Instance.ShowInterstitialAd(placement, onInterstitialAdClosed);
        return true;
    }

    public bool IsCanPlayInterstitial(AdPlacement placement)
    {
        var isReady = AdsProvider.Instance.IsInterstitialAdReady(placement);
        if (!isReady) Log.Notice("ad 不能播放插屏广告 原因：插屏广告未准备好");
        return isReady;
    }

    public bool CanShowAppOpenAd() => false;

    AdData? Find(AdPlacement placement) => AdDataList.Find(data => data.AdLocation == placement);

    /// <summary>A time that cannot be read is the earliest date, from which no hours can be taken away.</summary>
    DateTime PeriodEnd(AdPlacement placement)
    {
        var start = GetCdStartTime(placement);
        return start == DateTime.MinValue ? start : start.AddHours(Config.GetCDByAdsType(placement));
    }
}
