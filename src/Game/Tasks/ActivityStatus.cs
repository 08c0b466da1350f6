namespace Torvik.Quenbar.Tasks;

/// <summary>How far an event has come for the player.</summary>
public enum ActivityStatus
{
    Unavailable = 0,
    IsActive = 4,
    InSettle = 5,
    SettledAndWaitReceiveRewards = 7,
    IsJustShow = 8,
    IsMissedThisEvent = 9,
}
