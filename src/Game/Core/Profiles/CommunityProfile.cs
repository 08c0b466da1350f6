namespace Torvik.Quenbar.Common.ConnunityWindow;

/// <summary>When the player last looked at the community window.</summary>
public sealed class CommunityProfile : SavedProfile
{
    const int DaysBeforeFirstOpening = 10;

    public bool HasCommunity;

    public string LastOpenTime = "";

    [System.Text.Json.Serialization.JsonIgnore]
    public DateTime LastOpenDateTime =>
        LastOpenTime.IsNullOrEmpty()
            ? TimeKit.GetServerTimeUtc().AddDays(-DaysBeforeFirstOpening)
            : DateTimeUtils.Convert2DateTime(LastOpenTime);

    public void UpdateLastOpenTime()
    {
        LastOpenTime = TimeKit.GetServerTimeUtc().ToUnifiedString();
        SaveToCache();
    }

    public void SetHasCommunity(bool isCommunity) => HasCommunity = isCommunity;

    /// <summary>The window opens only when the player asks for it.</summary>
    public bool CheckShowCommunityWindow() => false;

    public bool CanAutoOpenWindow() => false;
}
