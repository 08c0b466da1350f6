namespace Torvik.Quenbar.Common.Persistence;

/// <summary>What a save tells about itself.</summary>
public sealed class MetaProfile : SavedProfile
{
    /// <summary>The version that last ran with this save.</summary>
    public string ClientVersion = "";

    /// <summary>When the file was last written, in UTC.</summary>
    public string SaveTime = "";

    /// <summary>Digest of the server copy that this save comes from; empty before the first one.</summary>
    public string ParentSignature = "";

    public void SetSaveTime()
    {
        SaveTime = Clock.UtcNow.UtcDateTime.ToUnifiedString();
        SaveToCache();
    }

    public DateTime GetSaveTime() => DateTimeUtils.Convert2DateTime(SaveTime);

    /// <summary>An unknown version counts as the first: repairs do no harm to sound data.</summary>
    public Version GetClientVersion() => Version.TryParse(ClientVersion, out var version) ? version : new(0, 0, 1);

    public void UpdateClientVersion()
    {
        var version = DeviceUtility.ApplicationVersion;
        Log.Info("MetaProfile.ClientVersion 更新当前版本为 " + version);
        ClientVersion = version;
        SaveToCache();
    }

    public void UpdateParentSignature(string parentSignature)
    {
        ParentSignature = parentSignature;
        SaveToCache();
    }
}
