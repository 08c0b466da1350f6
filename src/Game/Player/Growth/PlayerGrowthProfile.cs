using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>
/// The player's trophies. They never pay anything by themselves: the views that show the road give a node's rewards when
/// they move its marker past it.
/// </summary>
public sealed class PlayerGrowthProfile : SavedProfile
{
    /// <summary>The trophy count.</summary>
    public int Exp;

    /// <summary>The count up to which the road was shown and paid.</summary>
    public int PlayerGrowthWindowLastDisplayExp;

    /// <summary>The count that the main screen showed last.</summary>
    public int MainWindowLastDisplayExp;

    /// <summary>New trophies still have to fly in on the main screen.</summary>
    public bool IsNeedPlayTrophyFlyAnimation;

    public bool IsStageSeasonUnlock => GameSave.Current.Get<PlayerStageProfile>().IsStageSeasonUnlock;

    public override void BeginSeasoned() => Exp = PlayerGrowthWindowLastDisplayExp = MainWindowLastDisplayExp = FirstItems.Trophies;

    /// <summary>A negative amount takes trophies away.</summary>
    public void AddExp(int addExp) => SetExp((int)Math.Clamp((long)Exp + addExp, int.MinValue, int.MaxValue));

    /// <summary>Sets the count, at most the end of the road, and until the season opens at most its first node.</summary>
    public void SetExp(int exp)
    {
        var reached = Math.Min(exp, MostExp());
        if (reached > Exp) SetIsNeedPlayTrophyFlyAnimation(true);
        if (exp > Exp)   // also what is too much: else nobody at the end of the road could do that task
            DailyTasksEventDefine.DailyTasksCheckTask.SendEventMessage(TaskCompleteType.ETT_GetCup, exp - Exp, SetValueMethod.Add);
        Exp = reached;
        CheckFixLastDisplayExp();
        SaveToCache();
        UserEventDefine.PlayerExpChanged.SendEventMessage();
    }

    int MostExp()
    {
        var road = GameConfig.Current.Get<PlayerGrowthConfig>();
        var opening = IsStageSeasonUnlock ? null : road.QueryFirstStageEntry();
        return opening?.RequiresExp ?? road.QueryMaxExp();
    }

    public override void FixLocalErrorData()
    {
        RaiseToStage();
        RaiseToLevels();
    }

    /// <summary>Stages and their prizes once came a little earlier. Whoever is in one already must not be paid for it again.</summary>
    void RaiseToStage()
    {
        var stage = GameSave.Current.Get<PlayerStageProfile>().QueryPlayerCurrentStageEntry();
        if (stage == null || GameConfig.Current.Get<PlayerGrowthConfig>().QueryEntryByUnLockItemID(stage.Id) is not { } node) return;
        Exp = Math.Max(Exp, node.RequiresExp);
        PlayerGrowthWindowLastDisplayExp = Math.Max(PlayerGrowthWindowLastDisplayExp, node.RequiresExp);
        MainWindowLastDisplayExp = Math.Max(MainWindowLastDisplayExp, node.RequiresExp);
    }

    /// <summary>Levels once gave fewer trophies. Only first wins give any, so such a save would never reach the next restaurant.</summary>
    void RaiseToLevels()
    {
        var progress = GameSave.Current.Get<RestaurantProfile>();
        var earned = GameConfig.Current.Get<LevelConfig>().Entries
            .Where(level => level.Flag != -1 && level.RegionLvl <= progress.GetPassedLvByRegionId(level.Region))
            .Sum(level => level.ExpRewards);
        var due = Math.Min(FirstItems.Trophies + earned, MostExp());
        if (earned == 0 || Exp >= due) return;
        Exp = due;
        SetIsNeedPlayTrophyFlyAnimation(true);
    }

    public void SetIsNeedPlayTrophyFlyAnimation(bool value)
    {
        IsNeedPlayTrophyFlyAnimation = value;
        SaveToCache();
    }

    public void SetPlayerGrowthWindowLastDisplayExp(int displayExp)
    {
        PlayerGrowthWindowLastDisplayExp = displayExp;
        MainWindowLastDisplayExp = Math.Max(MainWindowLastDisplayExp, displayExp);
        SaveToCache();
    }

    public void SetMainWindowLastDisplayExp(int displayExp)
    {
        MainWindowLastDisplayExp = displayExp;
        SaveToCache();
    }

    /// <summary>Neither marker may be ahead of the trophies.</summary>
    public void CheckFixLastDisplayExp()
    {
        PlayerGrowthWindowLastDisplayExp = Math.Min(PlayerGrowthWindowLastDisplayExp, Exp);
        MainWindowLastDisplayExp = Math.Min(MainWindowLastDisplayExp, Exp);
    }
}

/// <summary>Where the player stands in the league.</summary>
public sealed class PlayerStageProfile : SavedProfile
{
    /// <summary>Opens once and stays open.</summary>
    public bool IsStageSeasonUnlock;

    public int Stage;

    public int StageLevel;

    public string StageSeasonEndTime = "";

    /// <summary>The earliest date when none is set.</summary>
    public DateTime StageSeasonEndDateTime => DateTimeUtils.Convert2DateTime(StageSeasonEndTime);

    /// <summary>Negative once the season is over.</summary>
    public TimeSpan GetStageSeasonEndRemainTime() => TimeKit.GetTimeSpanByDate(StageSeasonEndDateTime, false);

    public void SetStageSeasonUnlock()
    {
        IsStageSeasonUnlock = true;
        SaveToCache();
    }

    public void SetPlayerStageData(int stage, int stageLevel)
    {
        (Stage, StageLevel) = (stage, stageLevel);
        SaveToCache();
    }

    public void SetStageSeasonEndTime(DateTime endTime)
    {
        StageSeasonEndTime = endTime.ToUnifiedString();
        SaveToCache();
    }

    /// <summary>Null until the season opens.</summary>
    public PlayerStageEntry? QueryPlayerCurrentStageEntry() =>
        IsStageSeasonUnlock ? GameConfig.Current.Get<PlayerStageConfig>().QueryEntryByStageAndLevel(Stage, StageLevel) : null;
}
