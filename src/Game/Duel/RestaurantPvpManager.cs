using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>Leads duels. No duel can begin yet.</summary>
public sealed class RestaurantPvpManager : Singleton<RestaurantPvpManager>
{
    /// <summary>The running duel, or null.</summary>
    public RestaurantPvpRuntimeData? RuntimeData { get; set; }
}

public sealed class RestaurantPvpRuntimeData
{
    /// <summary>The level that the server sent for this duel.</summary>
    public LevelEntry? LevelEntry { get; set; }

    /// <summary>What the other player has reached, as far as it is known here.</summary>
    public int OpponentRestaurantScore { get; set; }

    public LevelEntry? GetLevelEntryDeepCopy() => LevelEntry == null ? null : CopyUtils.DeepCopyByBin(LevelEntry);
}
