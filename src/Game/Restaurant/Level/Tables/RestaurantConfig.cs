using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Level;

public enum RestaurantType { Normal = 1, Activity = 2 }

public sealed class RestaurantDataEntry : DataEntry
{
    /// <summary>The number by which levels, dishes and saved progress name the restaurant.</summary>
    public int Region;

    public RestaurantType RestaurantType;

    public int Flag;

    public string TextId = "";

    /// <summary>The guests that come here.</summary>
    public List<int> Customer = [];

    /// <summary>Seconds until the next order must be done to keep a combo alive.</summary>
    public float ComboTime;

    /// <summary>Gold for a combo of 3, 4 and so on; longer ones pay the last entry.</summary>
    public List<int> Combo = [];

    /// <summary>Seconds of upgrade time that one diamond buys off.</summary>
    public int TimeExchangeRate;

    /// <summary>Gold that one diamond buys.</summary>
    public int CoinsExchangeRate;

    public List<string> RandomMusic = [];

    /// <summary>What star totals are rewarded with.</summary>
    public List<StageReward> StageRewards = [];

    public string IconUrl => $"ui://RestaurantIconPackage/icon_{Id}";

    public string? NameText => StringUtils.GetLocalizedString(TextId);

    public bool IsUnlock() => EntryUnlockHelper.IsEntryUnlock(Id);

    /// <summary>The trophies that open the restaurant.</summary>
    public int UnlockExp() => EntryUnlockHelper.UnlockExp(Id);
}

public sealed class RestaurantConfig : DataCollection<RestaurantDataEntry>
{
    /// <summary>Its rates hold wherever a restaurant has none of its own.</summary>
    const int FirstRegion = 1;

    const int SmallestCombo = 3;

    const int StarsPerLevel = 3;

    public bool CheckIsValidRegionId(int regionId) => OfRegion(regionId) != null;

    public List<int>? QueryCustomerByRegionId(int regionId) => OfRegion(regionId)?.Customer;

    public int GetRegionId(int id) => QueryById(id)!.Region;

    public int GetIdByRegionId(int regionId)
    {
        if (OfRegion(regionId) is { } restaurant) return restaurant.Id;
        Log.Error($"[RestaurantData] GetIdByRestaurantId:{regionId} is not exist!!!");
        return -1;
    }

    public float GetComboTimeByRegionId(int regionId)
    {
        if (OfRegion(regionId) is { } restaurant) return restaurant.ComboTime;
        Log.Error($"[RestaurantData] GetComboTimeByRestaurantId:{regionId} is not exist!!!");
        return -1;
    }

    public RestaurantDataEntry? GetEntriesByRegionId(int regionId, bool withNormal) =>
        OfRegion(regionId) ?? (withNormal ? OfRegion(FirstRegion) : null);

    public int GetTimeExchangeRateByRegionId(int regionId) => GetEntriesByRegionId(regionId, true)!.TimeExchangeRate;

    public int GetCoinExchangeRateByRegion(int regionId) => GetEntriesByRegionId(regionId, true)!.CoinsExchangeRate;

    /// <summary>The stars that a restaurant holds in all.</summary>
    public int GetTotalScoreByRegionId(int regionId) =>
        StarsPerLevel * GameConfig.Current.Get<LevelConfig>().GetMaxRegionLvlByRegion(regionId);

    public int GetComboGoldByRegionId(int regionId, int combo)
    {
        if (OfRegion(regionId) is { Combo: { Count: > 0 } gold }) return gold[Math.Clamp(combo - SmallestCombo, 0, gold.Count - 1)];
        Log.Error($"[RestaurantConfig] not exist the entry that restaurant id is {regionId}");
        return -1;
    }

    public List<string> QueryRegionMusicList(int regionId, BattleType battleType) => OfRegion(regionId)!.RandomMusic;

    /// <summary>A track of the restaurant, not the last one again while there is another.</summary>
    public string? GetMusicByRegionId(int regionId, BattleType battleType, string? lastRestaurantMusic)
    {
        var tracks = QueryRegionMusicList(regionId, battleType).ToList();
        if (tracks.Count == 0) return lastRestaurantMusic;
        if (tracks.Count > 1 && lastRestaurantMusic != null) tracks.Remove(lastRestaurantMusic);
        return tracks[Game.Current.Random.Next(tracks.Count)];
    }

    RestaurantDataEntry? OfRegion(int regionId) => Entries.Find(restaurant => restaurant.Region == regionId);
}
