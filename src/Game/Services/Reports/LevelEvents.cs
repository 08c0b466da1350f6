/*
 * Describes what is reported about a played level, from its start to its failure, abandonment or
 * completion. The classes hold data without logic: attributes on a class give the event's name per
 * service, attributes on a field the parameter's name. Fields common to all stages sit in the
 * first base class, the reached goals in the second, and what a completed level earns in the last
 * event. AnalyticsTracking.LogEvent asks an event for its name and parameters, one service at a
 * time.
 */
using static Torvik.Quenbar.Services.Reports.AnalyticsService;
using Key = Torvik.Quenbar.Services.Reports.AnalyticsParameterAttribute;
using Name = Torvik.Quenbar.Services.Reports.AnalyticsServiceAttribute;

namespace Torvik.Quenbar.Services.Reports;

/// <summary>Here the card is called the booster, and the boosters are perks.</summary>
public abstract class LevelAnalyticsEvent : AnalyticsEvent
{
    /// <summary>
    /// The one field here with a name of its own for Links; the others are marked as skipped for
    /// that service.
    /// </summary>
    [Key(Play, "level_id"), Key(GameServices, "missionID"), Key(Links, "attr_level")]
    public int LevelId;

    [Key(Play, "max_level_id"), Key(GameServices, "maxMissionID"), Key(Links, skip: true)]
    public int MaxLevelId;

    /// <summary>
    /// Starts as an empty string, so an event whose goal was not filled in holds no null.
    /// </summary>
    [Key(Play, "level_goal"), Key(GameServices, "missionGoal"), Key(Links, skip: true)]
    public string LevelGoal = "";

    [Key(Play, "level_type"), Key(GameServices, "missionType"), Key(Links, skip: true)]
    public string LevelType = "";

    [Key(Play, "booster_id"), Key(GameServices, "boosterID"), Key(Links, skip: true)]
    public int BoosterId;

    [Key(Play, "perk1_id"), Key(GameServices, "perk1ID"), Key(Links, skip: true)]
    public int Perk1Id;

    [Key(Play, "perk2_id"), Key(GameServices, "perk2ID"), Key(Links, skip: true)]
    public int Perk2Id;

    [Key(Play, "user_coins"), Key(GameServices, "userCoins"), Key(Links, skip: true)]
    public int UserCoins;

    [Key(Play, "user_gems"), Key(GameServices, "userGems"), Key(Links, skip: true)]
    public int UserGems;
}

public abstract class LevelEndAnalyticsEvent : LevelAnalyticsEvent
{
    /// <summary>
    /// Declared apart from the base because a level that has just started has no result;
    /// EventLevelStarted therefore lacks both goal counts.
    /// </summary>
    [Key(Play, "level_goal_reached"), Key(GameServices, "missionGoalReached"), Key(Links, skip: true)]
    public int LevelGoalReached;

    [Key(Play, "bot_level_goal_reached"), Key(GameServices, "botMissionGoalReached"), Key(Links, skip: true)]
    public int BotLevelGoalReached;
}

[Name(Play, "level_started"), Name(GameServices, "missionStarted"), Name(Links, skip: true)]
public sealed class EventLevelStarted : LevelAnalyticsEvent;

[Name(Play, "level_failed"), Name(GameServices, "missionFailed"), Name(Links, skip: true)]
public sealed class EventLevelFailed : LevelEndAnalyticsEvent;

/// <summary>
/// The strings are what gets reported, so the class can be renamed freely, while a changed string
/// starts a new event name in the reports.
/// </summary>
[Name(Play, "level_quited"), Name(GameServices, "missionQuited"), Name(Links, skip: true)]
public sealed class EventLevelQuited : LevelEndAnalyticsEvent;

/// <summary>
/// The one level event that Links gets under a name, "level_achieved"; the other three are marked
/// as skipped there.
/// </summary>
[Name(Play, "level_completed"), Name(GameServices, "missionCompleted"), Name(Links, "level_achieved")]
public sealed class EventLevelCompleted : LevelEndAnalyticsEvent
{
    [Key(Play, "level_star_reached"), Key(GameServices, "missionStarReached"), Key(Links, skip: true)]
    public int LevelStarReached;

    [Key(Play, "level_trophy_earned"), Key(GameServices, "missionTrophyEarned"), Key(Links, skip: true)]
    public int LevelTrophyEarned;

    [Key(Play, "level_coin_earned"), Key(GameServices, "missionCoinEarned"), Key(Links, skip: true)]
    public int LevelCoinEarned;

    [Key(Play, "level_gem_earned"), Key(GameServices, "missionGemEarned"), Key(Links, skip: true)]
    public int LevelGemEarned;
}
