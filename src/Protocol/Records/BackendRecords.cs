namespace Torvik.Quenbar.Protocol;

/// <summary>What an account can be opened with.</summary>
public static class IdentityProviders
{
    public const string Device = "Device";
    public const string Platform = "Platform";
}

public class LoginRequest : ClientRequest
{
    public string TitleId = "";

    /// <summary>Names the installation whose earlier session ends. It proves nothing.</summary>
    public string DeviceId = "";

    public bool CreateAccount;
    public ProfileParts ProfileParts = new();
}

public sealed class LoginWithDeviceRequest : LoginRequest
{
    /// <summary>64 hexadecimal digits that only this server gets.</summary>
    public string Secret = "";
}

public sealed class LoginWithPlatformRequest : LoginRequest
{
    public string IdentityToken = "";
}

/// <summary>Which parts of the profile a login's answer fills.</summary>
public sealed class ProfileParts
{
    public bool ShowAvatarUrl;
    public bool ShowDisplayName;
    public bool ShowLinkedAccounts;
    public bool ShowLocations;
}

public sealed class LoginResult
{
    public string PlayerId = "";
    public bool NewlyCreated;
    public string SessionTicket = "";
    public EntityKey Entity = new();
    public LoginProfile? Profile;
}

/// <summary>Whom files belong to.</summary>
public sealed class EntityKey
{
    public string Id = "";
    public string Type = "";
}

public sealed class LoginProfile
{
    public string? DisplayName;
    public string? AvatarUrl;
    public List<LinkedAccount> LinkedAccounts = [];
    public List<Location> Locations = [];
}

public sealed class LinkedAccount
{
    /// <summary>One of <see cref="IdentityProviders"/>.</summary>
    public string Platform = "";
}

public sealed class Location
{
    public string? CountryCode;
}

public class LinkRequest : ClientRequest
{
    /// <summary>Also takes the identity away from another account.</summary>
    public bool ForceLink;
}

public sealed class LinkDeviceRequest : LinkRequest
{
    public string Secret = "";
}

public sealed class LinkPlatformRequest : LinkRequest
{
    public string IdentityToken = "";
}

public sealed class UpdateDisplayNameRequest : ClientRequest
{
    public string DisplayName = "";
}

public sealed class UpdateAvatarUrlRequest : ClientRequest
{
    public string AvatarUrl = "";
}

public sealed class GetFilesRequest : ClientRequest
{
    public EntityKey Entity = new();
}

public sealed class GetFilesResult
{
    /// <summary>By name. An answer without it is no empty list: it must not lead to a first upload.</summary>
    public Dictionary<string, FileMetadata>? Files;
}

public sealed class FileMetadata
{
    public int Size;
    public string DownloadUrl = "";
}

/// <summary>Begins, ends or gives up an upload.</summary>
public sealed class FileUploadsRequest : ClientRequest
{
    public EntityKey Entity = new();
    public List<string> FileNames = [];
}

public sealed class InitiateFileUploadsResult
{
    public List<UploadDetail> UploadDetails = [];
}

public sealed class UploadDetail
{
    public string FileName = "";
    public string UploadUrl = "";
}
