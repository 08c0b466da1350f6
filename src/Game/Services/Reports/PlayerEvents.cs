/*
 * Describes what is reported about the player outside the course of a level: props, currency,
 * tutorials, the trophy road, experiments and help within a team. As with the level events, a
 * class is plain data, and its attributes translate the event and its fields into the names of
 * each service. The caller fills the fields and passes the object to AnalyticsTracking.LogEvent.
 * Numbers that are not set stay 0 and texts stay empty, so a forgotten field looks like a real
 * zero or blank.
 */
using static Torvik.Quenbar.Services.Reports.AnalyticsService;
using Key = Torvik.Quenbar.Services.Reports.AnalyticsParameterAttribute;
using Name = Torvik.Quenbar.Services.Reports.AnalyticsServiceAttribute;

namespace Torvik.Quenbar.Services.Reports;

/// <summary>
/// The event as a whole is skipped for Links, which is why its fields carry no key for that
/// service.
/// </summary>
[Name(Play, "prop_used"), Name(GameServices, "propUsed"), Name(Links, skip: true)]
public sealed class EventPropUsed : AnalyticsEvent
{
    [Key(Play, "prop_id"), Key(GameServices, "propID")]
    public int PropId;

    /// <summary>
    /// Uses the same keys as LevelId in the level events, so both kinds of event can be matched by
    /// level in the reports.
    /// </summary>
    [Key(Play, "level_id"), Key(GameServices, "missionID")]
    public int LevelId;

    [Key(Play, "restaurant_id"), Key(GameServices, "restaurantID")]
    public int RestaurantId;

    [Key(Play, "prop_used_reason"), Key(GameServices, "propUsedReason")]
    public string PropUsedReason = "";
}

[Name(Play, "prop_earned"), Name(GameServices, "propEarned"), Name(Links, skip: true)]
public sealed class EventPropEarned : AnalyticsEvent
{
    [Key(Play, "prop_id"), Key(GameServices, "propID")]
    public int PropId;

    /// <summary>
    /// Tells where the props came from, the counterpart of PropUsedReason in the event for their
    /// use.
    /// </summary>
    [Key(Play, "prop_earned_source"), Key(GameServices, "propEarnedSource")]
    public string PropEarnedSource = "";

    [Key(Play, "prop_amount"), Key(GameServices, "propAmount")]
    public int PropAmount;
}

[Name(Play, "virtual_currency_earned"), Name(GameServices, "virtualCurrencyEarned"), Name(Links, skip: true)]
public sealed class EventVirtualCurrencyEarned : AnalyticsEvent
{
    /// <summary>
    /// The same two keys stand in the event for spending, so income and expense of one currency can
    /// be set against each other by its id.
    /// </summary>
    [Key(Play, "virtual_currency_id"), Key(GameServices, "virtualCurrencyID")]
    public int VirtualCurrencyID;

    [Key(Play, "virtual_currency_amount"), Key(GameServices, "virtualCurrencyAmount")]
    public int VirtualCurrencyAmount;

    [Key(Play, "virtual_currency_earned_source"), Key(GameServices, "virtualCurrencyEarnedSource")]
    public string VirtualCurrencyEarnedSource = "";
}

/// <summary>
/// The two services differ in more than their style of spelling: Play gets "spend", GameServices
/// gets "Spent". Reports are matched by these strings, so keep them as they are.
/// </summary>
[Name(Play, "virtual_currency_spend"), Name(GameServices, "virtualCurrencySpent"), Name(Links, skip: true)]
public sealed class EventVirtualCurrencySpent : AnalyticsEvent
{
    [Key(Play, "virtual_currency_id"), Key(GameServices, "virtualCurrencyID")]
    public int VirtualCurrencyID;

    [Key(Play, "virtual_currency_amount"), Key(GameServices, "virtualCurrencyAmount")]
    public int VirtualCurrencyAmount;

    [Key(Play, "virtual_currency_spent_reason"), Key(GameServices, "virtualCurrencySpentReason")]
    public string VirtualCurrencySpentReason = "";

    [Key(Play, "prop_id"), Key(GameServices, "propID")]
    public int PropId;

    /// <summary>
    /// Counts props, while VirtualCurrencyAmount counts currency; a purchase of 3 props for 50
    /// coins would hold 3 here and 50 there.
    /// </summary>
    [Key(Play, "prop_amount"), Key(GameServices, "propAmount")]
    public int PropAmount;

    [Key(Play, "max_level_id"), Key(GameServices, "maxMissionID")]
    public int MaxLevelId;
}

[Name(Play, "tutorial_started"), Name(GameServices, "tutorialStarted"), Name(Links, skip: true)]
public sealed class EventTutorialStarted : AnalyticsEvent
{
    [Key(Play, "tutorial_id"), Key(GameServices, "tutorialID")]
    public int TutorialID;
}

/// <summary>
/// The one event in this group with a name for Links, where it arrives as "tutorial_complete".
/// </summary>
[Name(Play, "tutorial_finished"), Name(GameServices, "tutorialFinished"), Name(Links, "tutorial_complete")]
public sealed class EventTutorialFinished : AnalyticsEvent
{
    [Key(Play, "tutorial_id"), Key(GameServices, "tutorialID"), Key(Links, "attr_tutorial_id")]
    public int TutorialID;

    /// <summary>
    /// Has no key for Links, unlike the tutorial's id above it, so the two services with a key are
    /// the ones told about skipping.
    /// </summary>
    [Key(Play, "is_tutorial_skipped"), Key(GameServices, "isTutorialSkipped")]
    public bool IsTutorialSkipped;
}

[Name(Play, "trophy_road_progress"), Name(GameServices, "trophyRoadProgress"), Name(Links, skip: true)]
public sealed class EventTrophyRoadProgress : AnalyticsEvent
{
    [Key(Play, "trophy_road_id"), Key(GameServices, "trophyRoadID")]
    public int TrophyRoadId;
}

/// <summary>
/// Goes by name to Play alone; the fields therefore need a single key. The same holds for the two
/// events about team help.
/// </summary>
[Name(Play, "experiment_group"), Name(GameServices, skip: true), Name(Links, skip: true)]
public sealed class EventExperiment : AnalyticsEvent
{
    [Key(Play, "experiment_name")]
    public string ExperimentName = "";

    [Key(Play, "experiment_group")]
    public string ExperimentGroup = "";
}

[Name(Play, "team_help_requested"), Name(GameServices, skip: true), Name(Links, skip: true)]
public sealed class EventTeamHelpRequested : AnalyticsEvent
{
    [Key(Play, "team_id")]
    public int TeamId;

    [Key(Play, "prop_id")]
    public int PropId;
}

/// <summary>
/// Holds the same two fields as the request, so a request and its completion can be compared by
/// team and prop.
/// </summary>
[Name(Play, "team_help_completed"), Name(GameServices, skip: true), Name(Links, skip: true)]
public sealed class EventTeamHelpCompleted : AnalyticsEvent
{
    [Key(Play, "team_id")]
    public int TeamId;

    [Key(Play, "prop_id")]
    public int PropId;
}
