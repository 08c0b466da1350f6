using Torvik.Quenbar.Player.Growth;

namespace Torvik.Quenbar.Main.UI;

/// <summary>The stretch of the trophy road that the strip shows: from node to node, in the league from stage to stage.</summary>
public sealed class PlayerPlayerGrowthData
{
    /// <summary>Reads the present state of the save.</summary>
    public PlayerPlayerGrowthData()
    {
        var profile = GameSave.Current.Get<PlayerGrowthProfile>();
        var road = GameConfig.Current.Get<PlayerGrowthConfig>();
        var inLeague = profile.IsStageSeasonUnlock;
        PlayerTotalExp = profile.Exp;
        PlayerDisplayTotalExp = profile.MainWindowLastDisplayExp;
        var node = inLeague ? road.QueryStageNodeEntryByExp(PlayerDisplayTotalExp)! : road.QueryEntryByExp(PlayerDisplayTotalExp)!;
        var before = inLeague ? road.QueryLastEntryByEntryAndType(node, DisplayType.Stage) : road.QueryLastEntryByEntry(node);
        CurrentDisplayEntry = node;
        StageStartExp = before?.RequiresExp ?? 0;
        IsAtRoadsEnd = PlayerDisplayTotalExp >= road.QueryMaxExp();
        IsNeedAutoOpenPlayerGrowthWindow = PlayerTotalExp >= (inLeague ? node : road.QueryFirstStageEntry()!).RequiresExp;
    }

    /// <summary>The node at the end of the stretch.</summary>
    public PlayerGrowthEntry CurrentDisplayEntry { get; }

    /// <summary>The trophies that the player has.</summary>
    public int PlayerTotalExp { get; }

    /// <summary>The trophies that the strip shows.</summary>
    public int PlayerDisplayTotalExp { get; }

    public int StageStartExp { get; }

    public int StageTotalExp => CurrentDisplayEntry.RequiresExp - StageStartExp;

    /// <summary>How much of the stretch is shown.</summary>
    public int StageDisplayExp => Math.Clamp(PlayerDisplayTotalExp - StageStartExp, 0, StageTotalExp);

    /// <summary>How much of the stretch is earned.</summary>
    public int StageAuthenticExp => Math.Clamp(PlayerTotalExp - StageStartExp, 0, StageTotalExp);

    public bool IsBehind => PlayerDisplayTotalExp < PlayerTotalExp;

    public bool IsAtRoadsEnd { get; }

    /// <summary>The trophies have reached a stage. Only the road's window opens the league, raises a stage and pays in it.</summary>
    public bool IsNeedAutoOpenPlayerGrowthWindow { get; }
}
