namespace Torvik.Quenbar.Player.Growth;

public enum NodeType { Empty, FirstNode, NormalReward, FunctionUnlock, RestaurantUnlock, StageSeasonOpens, FirstStageNode, Stage }

/// <summary>One row of the road's list. Its stretch runs from the trophies of the node before it to its own.</summary>
public sealed class NodeData
{
    const string Reason = nameof(PlayerGrowthWindow);

    readonly PlayerGrowthProfile _playerGrowthProfile = GameSave.Current.Get<PlayerGrowthProfile>();
    readonly PlayerStageProfile _playerStageProfile = GameSave.Current.Get<PlayerStageProfile>();

    /// <param name="entry">Null for the start and for spacers.</param>
    public NodeData(NodeType nodeType, PlayerGrowthEntry? entry)
    {
        NodeType = nodeType;
        Entry = entry;
        StageStartExp = GameConfig.Current.Get<PlayerGrowthConfig>().QueryLastEntryByEntry(entry)?.RequiresExp ?? 0;
        StageEndExp = entry?.RequiresExp ?? 0;
    }

    public NodeType NodeType { get; }

    public PlayerGrowthEntry? Entry { get; }

    public float ItemHeight { get; init; }

    /// <summary>The top of the row's bar, from the top of the row.</summary>
    public float ProgressBarPosY { get; init; }

    /// <summary>The bar reaches down into the row below.</summary>
    public float ProgressBarHeight { get; init; }

    /// <summary>Kept here, because the list uses its items for other rows.</summary>
    public bool ShowStageRewardDetails { get; set; }

    /// <summary>False until the replay is over.</summary>
    public bool IsCanShowCurrentExpTips { get; set; }

    public int StageStartExp { get; }

    public int StageEndExp { get; }

    public int StageTotalExp => StageEndExp - StageStartExp;

    /// <summary>How much of the stretch the road has shown.</summary>
    public int StageDisplayExp => Math.Clamp(PlayerDisplayTotalExp - StageStartExp, 0, StageTotalExp);

    /// <summary>The node is reached, and so it is paid.</summary>
    public bool StageIsFinished => PlayerDisplayTotalExp >= StageEndExp;

    public int PlayerDisplayTotalExp => _playerGrowthProfile.PlayerGrowthWindowLastDisplayExp;

    public int PlayerTotalExp => _playerGrowthProfile.Exp;

    /// <summary>The stage that a row of the league stands for.</summary>
    public PlayerStageEntry StageEntry => GameConfig.Current.Get<PlayerStageConfig>().QueryById(Entry!.UnlockItem)!;

    public bool IsStageUnlock => !StageEntry.IsAbove(_playerStageProfile.Stage, _playerStageProfile.StageLevel);

    public bool IsPlayerCurrentStage => StageEntry == _playerStageProfile.QueryPlayerCurrentStageEntry();

    public bool IsPlayerNextStage => StageEntry == GameConfig.Current.Get<PlayerStageConfig>()
        .QueryNextEntryByStageAndLevel(_playerStageProfile.Stage, _playerStageProfile.StageLevel);

    public bool IsNeedShowCurrentExpTips() =>
        IsCanShowCurrentExpTips && Entry != null && StageStartExp <= PlayerDisplayTotalExp && PlayerDisplayTotalExp < StageEndExp;

    /// <summary>A stage is entered at the start of its stretch, not at its end.</summary>
    public bool IsNeedPlayExpChangeAnimation() => NodeType switch
    {
        NodeType.NormalReward or NodeType.FunctionUnlock or NodeType.RestaurantUnlock =>
            PlayerDisplayTotalExp < Math.Min(PlayerTotalExp, StageEndExp) && StageStartExp < PlayerTotalExp,
        NodeType.StageSeasonOpens => !_playerStageProfile.IsStageSeasonUnlock && PlayerTotalExp >= StageStartExp,
        NodeType.Stage => PlayerTotalExp >= StageStartExp && !IsStageUnlock,
        _ => false,
    };

    /// <summary>Books what the row's animation is going to show: its rewards, its unlock, the open season or the new stage.</summary>
    public void UpdatePlayerData()
    {
        if (NodeType != NodeType.Stage) TrophyRoad.Advance(Entry!, Reason);
        var opensSeason = NodeType == NodeType.StageSeasonOpens && StageIsFinished;
        if (opensSeason) _playerStageProfile.SetStageSeasonUnlock();
        if (!opensSeason && NodeType != NodeType.Stage) return;
        _playerStageProfile.SetPlayerStageData(StageEntry.Stage, StageEntry.StageLevel);
        _playerStageProfile.SaveToFile();
    }

    /// <summary>Where the shown trophies stand on the bar, from the top of the row; the middle of a row without a bar.</summary>
    public float ProgressPointY => NodeType is NodeType.Empty or NodeType.FirstNode or NodeType.FirstStageNode
        ? ItemHeight / 2
        : ProgressBarPosY + (StageTotalExp == 0 ? 0 : ProgressBarHeight * (1 - (float)StageDisplayExp / StageTotalExp));
}
