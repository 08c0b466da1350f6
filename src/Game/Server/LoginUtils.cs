using Torvik.Quenbar.Common.BasicInformation;

namespace Torvik.Quenbar.Server;

/// <summary>The player's account. Nobody can log in without a server.</summary>
public static class LoginUtils
{
    /// <summary>The player's id; before a login the one kept in the save, which may be empty.</summary>
    public static string GetPlayFabId() => GameSave.Current.Get<PlayerProfile>().PlayFabId;

    public static void UpdatePlayFabDisplayName(string displayName)
    {
    }

    public static void UpdatePlayerPersonalPhoto(string url)
    {
    }
}
