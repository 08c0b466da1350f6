namespace Torvik.Quenbar.Services.Reports;

/// <summary>Where reports of play would go. Nothing leaves the player's computer.</summary>
public static class AnalyticsTracking
{
    public static void Initialize(string userId) { }

    public static void UpdateUserId(string userId) { }

    public static void SetUserProperty(string name, string value) { }
}
