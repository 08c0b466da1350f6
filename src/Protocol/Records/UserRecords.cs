namespace Torvik.Quenbar.Protocol;

public sealed class UpdateUserDataRequest : ClientRequest
{
    /// <summary>By key: "displayName", "countryCode", "avatarUrl", "avatarFrame", "character" or "trophy".</summary>
    public Dictionary<string, object> Data = [];
}

public sealed class UpdateUserStatsRequest : ClientRequest
{
    /// <summary>By the keys of <see cref="UserStats"/>.</summary>
    public Dictionary<string, int> Data = [];
}

/// <summary>Its user id names the player who is looked at.</summary>
public sealed class GetUserStatsRequest : ClientRequest;

public sealed class GetUserStatsResult
{
    public UserStats UserStats = new();
}

public sealed class UserStats
{
    public int HighestTrophy;
    public int GameWon;
    public int CurrentLevel;
    public int CurrentWinStreak;
    public int LongestWinStreak;
    public int Star;
    public int GamePlayed;
    public int MaxCombo;
}

/// <summary>Its user id names the player who is looked at.</summary>
public sealed class GetUserProfileRequest : ClientRequest
{
    public UserProfileConstraints ProfileConstraints = new();
}

/// <summary>Which fields the answer fills.</summary>
public sealed class UserProfileConstraints
{
    public bool ShowDisplayName;
    public bool ShowAvatarFrame;
    public bool ShowNameStyle;
    public bool ShowAvatarUrl;
    public bool ShowCountryCode;
    public bool ShowCharacter;
    public bool ShowTrophy;
}

public sealed class GetUserProfileResult
{
    public UserProfile UserProfile = new();
}

/// <summary>What other players see of a player.</summary>
public class UserProfile
{
    public string UserId = "";
    public string DisplayName = "";
    public byte NameStyle;

    /// <summary>The avatar's id as decimal text.</summary>
    public string AvatarUrl = "";

    public int AvatarFrame;
    public string CountryCode = "";
    public int Trophy;
    public string? TeamName;
    public TeamEmblem? TeamEmblem;
}

public sealed class InstallReferralRequest : ClientRequest
{
    /// <summary>The friend whose invitation brought this player.</summary>
    public string ReferrerId = "";
}

public sealed class GetInstallReferralsRequest : ClientRequest;

public sealed class GetInstallReferralsResult
{
    public List<InstallReferral> InstallReferrals = [];
}

/// <summary>A friend who came by the player's invitation.</summary>
public sealed class InstallReferral
{
    public string ReferralId = "";
    public string AvatarUrl = "";
    public string DisplayName = "";
    public DateTime InstallTime;
    public bool RewardsClaimed;
}

public sealed class ClaimReferralRewardsRequest : ClientRequest
{
    public string ReferralId = "";
}

public sealed class SendReviewRequest : ClientRequest
{
    public string Review = "";
}

public sealed class UpdateUserAttributionRequest : ClientRequest
{
    public string? Network;
    public string? Campaign;
    public double CostAmount;
    public string? CostCurrency;
    public string? AdvertisingId;
}
