namespace Torvik.Quenbar.Tasks;

/// <summary>How far an event has come for the player.</summary>
public enum ActivityStatus
{
    Unavailable = 0,
    WaitingActive = 1,
    NoQualifyJoin = 2,
    IsWaitJoin = 3,
    IsActive = 4,
    InSettle = 5,
    SettledButNoReward = 6,
    SettledAndWaitReceiveRewards = 7,
    IsJustShow = 8,
    IsMissedThisEvent = 9,
}
