namespace Torvik.Quenbar.Duel;

/// <summary>One class of a tier. Tiers count upwards from 1; the classes of a tier count down to 1.</summary>
public sealed class RestaurantPvpEntry : DataEntry
{
    public int Tier;
    public int TierClass;

    /// <summary>The stars that fill this class.</summary>
    public int TierStar;

    /// <summary>The stars of this class and of all below it.</summary>
    public int TotalStar;

    public bool NotLoseTierClass;
    public bool NotLoseStar;
    public bool IsHaveConsecutiveWinsAward;

    /// <summary>A win in this class counts more for whoever ended the last season higher.</summary>
    public bool IsHaveLastSeasonAward;

    /// <summary>How many times a win counts for whoever ended the last season in this class.</summary>
    public int LastSeasonAward;

    /// <summary>Taken from that factor while the player is in this class.</summary>
    public int LastSeasonAwardOffset;

    public int MinTotalStar => TotalStar - Math.Max(TierStar, 0);

    public int MaxTotalStar => TotalStar;

    public bool IsMaxEntry => Id == RestaurantPvpConfig.Current.QueryMaxId();

    public bool IsMinEntry => Id == RestaurantPvpConfig.Current.QueryMinId();

    public string TierName => StringUtils.GetLocalizedString($"RESTAURANT_PVP_RANK_{Tier}") ?? "";

    public string TierClassName => StringUtils.GetLocalizedString($"RESTAURANT_PVP_RANK_LEVEL_{Tier}") ?? "";

    public string TierIconPuppetPath => $"Assets/Game/RestaurantPvp/Prefabs/TierIcon_{Tier}.prefab";
}

/// <summary>The ladder of the duels, from its foot to its top.</summary>
public sealed class RestaurantPvpConfig : DataCollection<RestaurantPvpEntry>
{
    public static RestaurantPvpConfig Current => GameConfig.Current.Get<RestaurantPvpConfig>();

    /// <summary>A total that fills a class exactly belongs to that class.</summary>
    public RestaurantPvpEntry QueryByTotalStar(int totalStar) => Entries.Find(row => row.TotalStar >= totalStar) ?? Entries[^1];

    public RestaurantPvpEntry? QueryByTierAndTierClass(int tier, int tierClass) =>
        Entries.Find(row => row.Tier == tier && row.TierClass == tierClass);

    public int QueryMinId() => Entries.Min(row => row.Id);

    public int QueryMaxId() => Entries.Max(row => row.Id);

    public RestaurantPvpEntry QueryMinEntry() => QueryById(QueryMinId())!;

    public RestaurantPvpEntry QueryMaxEntry() => QueryById(QueryMaxId())!;

    public int QueryMaxTotalStar() => Entries.Max(row => row.TotalStar);

    public int QueryMaxTier() => Entries.Max(row => row.Tier);

    public bool IsMaxTier(int tier) => tier == QueryMaxTier();

    public int QueryHighestTierClassByTier(int tier) => RowsOf(tier).Min(row => row.TierClass);

    public int QueryLowestTierClassByTier(int tier) => RowsOf(tier).Max(row => row.TierClass);

    public string? QueryTierNameByTier(int tier) => RowsOf(tier).FirstOrDefault()?.TierName;

    public string? QueryTierClassNameByTier(int tier) => RowsOf(tier).FirstOrDefault()?.TierClassName;

    public string? QueryTierIconPuppetPath(int tier) => RowsOf(tier).FirstOrDefault()?.TierIconPuppetPath;

    /// <summary>How many times a win counts on the way back up to last season's class; at least 1.</summary>
    public int QueryLastSeasonAwardMagnification(int tier, int tierClass, int lastTier, int lastTierClass)
    {
        if (QueryByTierAndTierClass(tier, tierClass) is not { IsHaveLastSeasonAward: true } now) return 1;
        if (QueryByTierAndTierClass(lastTier, lastTierClass) is not { } last || now.TotalStar >= last.TotalStar) return 1;
        return Math.Max(1, last.LastSeasonAward - now.LastSeasonAwardOffset);
    }

    IEnumerable<RestaurantPvpEntry> RowsOf(int tier) => Entries.Where(row => row.Tier == tier);
}

public sealed class RestaurantPKScoreFactor
{
    /// <summary>The factor holds for ratings below this one.</summary>
    public int ScoreLimit;

    public int Factor;
}

/// <summary>The numbers of the duel that belong to no tier. It has no rows.</summary>
public sealed class RestaurantPvpCustomizeConfig : DataCollection<DataEntry>
{
    public int MaxUsedShortcutToolCount;

    /// <summary>How far one duel moves a rating, by rising limit.</summary>
    public List<RestaurantPKScoreFactor> ScoreFactor = [];

    public static RestaurantPvpCustomizeConfig Current => GameConfig.Current.Get<RestaurantPvpCustomizeConfig>();

    public override string IdPrefix => nameof(RestaurantPvpCustomizeConfig);
}
