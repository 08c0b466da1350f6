using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Duel;

/// <summary>Where a player stands on the ladder of the duels.</summary>
public sealed class RestaurantPvpUserTierData
{
    const int FirstTier = 1;
    const int FirstTierClass = 10;

    public int Tier = FirstTier;
    public int TierClass = FirstTierClass;
    public int TierStar;

    /// <summary>Legend points: what the highest tier counts in place of stars.</summary>
    public int Score;

    /// <summary>The place among the legends, as the server last told it.</summary>
    public int Rank;

    public static RestaurantPvpConfig Config => RestaurantPvpConfig.Current;

    [JsonIgnore]
    public RestaurantPvpEntry? Entry => Config.QueryByTierAndTierClass(Tier, TierClass);

    /// <summary>The row of a standing that is known to be valid.</summary>
    [JsonIgnore]
    public RestaurantPvpEntry Row => Entry ?? throw new InvalidOperationException($"Tier {Tier} has no class {TierClass}");

    [JsonIgnore]
    public bool IsValid => Entry != null;

    [JsonIgnore]
    public bool IsMaxTier => Config.IsMaxTier(Tier);

    [JsonIgnore]
    public int RevisedTierStar => Math.Min(TierStar, Row.TierStar);

    public int GetCurrentTotalStar() => IsMaxTier ? Row.TotalStar : Row.MinTotalStar + RevisedTierStar;

    /// <summary>Moves up or down by stars; in the highest tier, which is never lost, by points.</summary>
    public void AddStarOrScore(int value, RestaurantPvpResult pKResult)
    {
        if (IsMaxTier)
        {
            Score = Math.Max(0, Score + value);
            return;
        }

        var most = Config.QueryMaxTotalStar();
        var current = GetCurrentTotalStar();
        var total = Math.Clamp(current + value, 0, most);
        var winsWithAllStars = value >= 0 && pKResult == RestaurantPvpResult.Win && current == most;
        var row = winsWithAllStars ? Config.QueryMaxEntry() : Config.QueryByTotalStar(total);
        Tier = row.Tier;
        TierClass = row.TierClass;
        TierStar = total - row.MinTotalStar;
    }

    public RestaurantPvpUserTierData Copy() => (RestaurantPvpUserTierData)MemberwiseClone();

    public void Clear()
    {
        Tier = FirstTier;
        TierClass = FirstTierClass;
        TierStar = 0;
        Score = 0;
        Rank = 0;
    }
}
