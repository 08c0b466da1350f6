using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>One level of a league stage.</summary>
public sealed class PlayerStageEntry : DataEntry
{
    /// <summary>Chooses the stage's pictures.</summary>
    public int Stage;

    /// <summary>Shown as a Roman numeral.</summary>
    public int StageLevel;

    /// <summary>Trophies that a win brings, as shown.</summary>
    public int IncreaseExp;

    /// <summary>Trophies that a loss costs, as shown.</summary>
    public int ReduceExp;

    public string TextId = "";

    public List<RewardItem> BundledRewards = [];

    public bool IsAbove(int stage, int stageLevel) => Stage > stage || (Stage == stage && StageLevel > stageLevel);
}

/// <summary>The league, from its lowest stage to its highest.</summary>
public sealed class PlayerStageConfig : DataCollection<PlayerStageEntry>
{
    public PlayerStageEntry? QueryEntryByStageAndLevel(int stage, int stageLevel) =>
        Entries.Find(entry => entry.Stage == stage && entry.StageLevel == stageLevel);

    public PlayerStageEntry? QueryNextEntryByStageAndLevel(int stage, int stageLevel) =>
        QueryEntryByStageAndLevel(stage, stageLevel) is { } current ? Entries.Find(entry => entry.Id > current.Id) : null;

    /// <summary>
    /// The stage of another player. As for the own one, a stage is entered when the node before its own is reached;
    /// below the season's node there is none.
    /// </summary>
    public PlayerStageEntry? QueryPlayerCurrentStageEntryByExp(int exp)
    {
        var road = GameConfig.Current.Get<PlayerGrowthConfig>();
        if (road.QueryFirstStageEntry() is not { } opening || exp < opening.RequiresExp) return null;
        var node = road.Entries.FindLast(entry => entry.DisplayType == DisplayType.Stage
            && (entry == opening || road.QueryLastEntryByEntry(entry)!.RequiresExp <= exp));
        return QueryById(node!.UnlockItem);
    }
}
