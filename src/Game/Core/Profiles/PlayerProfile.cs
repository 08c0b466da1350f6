using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Common.BasicInformation;

/// <summary>How the player appears to others. Each change is told to the game server; it holds here even if that fails.</summary>
public sealed class PlayerProfile : SavedProfile
{
    /// <summary>What a player is called until the first login brings a name.</summary>
    public const string Nameless = "Chef";

    /// <summary>The chef who cooks for the player; new ones begin with Pia.</summary>
    public int RoleId = FirstItems.Role;

    public int AvatarId = FirstItems.Avatar;

    /// <summary>Negative when none was chosen.</summary>
    public int FrameId = -1;

    public string PlayerName = Nameless;
    public string BackendId = "";
    public string CountryCode = "";

    public int GetAvatarId() => AvatarId;

    public int GetRoleId() => RoleId;

    public int GetFrameId()
    {
        if (FrameId >= 0) return FrameId;
        FrameId = FirstItems.Frame;
        SaveToCache();
        return FrameId;
    }

    public void SetAvatarId(int avatarId)
    {
        AvatarId = avatarId;
        SaveToCache();
        UserEventDefine.PlayerAvatarChanged.SendEventMessage();
        Tell("avatarUrl", avatarId, "玩家头像");
        LoginUtils.UpdatePlayerPersonalPhoto(avatarId.ToString(CultureInfo.InvariantCulture));
    }

    public void SetRoleId(int roleId)
    {
        RoleId = roleId;
        SaveToCache();
        UserEventDefine.PlayerRoleChanged.SendEventMessage();
        Tell("character", roleId, "玩家角色");
    }

    public void SetFrameId(int frameId)
    {
        FrameId = frameId;
        SaveToCache();
        UserEventDefine.PlayerFrameChanged.SendEventMessage();
        Tell("avatarFrame", frameId, "玩家头像框");
    }

    public void SetPlayerName(string playerName)
    {
        PlayerName = playerName;
        SaveToCache();
        UserEventDefine.PlayerNameChanged.SendEventMessage();
        Tell("displayName", playerName, "玩家名字");
        LoginUtils.UpdateBackendDisplayName(playerName);
    }

    public void SetCountryCode(string countryCode)
    {
        CountryCode = countryCode;
        SaveToCache();
        Tell("countryCode", countryCode, "玩家国家");
    }

    public void SetBackendId(string id)
    {
        BackendId = id;
        SaveToCache();
    }

    static void Tell(string field, object value, string what) => ServerHttpApi.UpdateUserData(
        new() { UserId = LoginUtils.GetBackendId(), Data = { [field] = value } },
        _ => Log.Info($"[UpdateUserData] 更新({what})成功"),
        _ => Log.Info($"[UpdateUserData] 更新({what})失败"));
}
