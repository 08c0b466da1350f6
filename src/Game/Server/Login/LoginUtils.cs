using System.Globalization;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Server;

/// <summary>What the whole game asks about the player's account.</summary>
public static class LoginUtils
{
    public const int DisplayNameMinLength = 3;
    public const int DisplayNameMaxLength = 25;

    const int FirstLoginDiamonds = 50;

    static bool CanReachAccount => UserLogin.Instance.IsBackendLoggedIn && NetworkHelper.CheckConnections();

    /// <summary>The player's id; before a login the one kept in the save, which may be empty.</summary>
    public static string GetBackendId() =>
        UserLogin.Instance.BackendId is { Length: > 0 } id ? id : GameSave.Current.Get<PlayerProfile>().BackendId;

    public static string GetCountryCode() => GameSave.Current.Get<PlayerProfile>().CountryCode;

    /// <summary>For the first link with a system's own account.</summary>
    public static List<RewardItem> GetFirstLoginReward() => [new(SharedConsts.GemId, FirstLoginDiamonds)];

    public static bool CheckNeedShowFirstLoginReward() => !UserLogin.Instance.HasLinkedPlatformAccount;

    /// <summary>Nothing is fetched from an address that is not https, or for an id that could name another file.</summary>
    public static async Task DownloadAvatar(string userId, string? avatarUrl)
    {
        if (avatarUrl?.StartsWithFast(SharedConsts.HTTPPrefix) == true && DownloadUtils.PictureOf(userId) is { } file)
            await DownloadUtils.DownloadAndSaveFile(avatarUrl, file);
    }

    /// <summary>A short name gets blanks, which the server takes off again; a long one loses its last letters.</summary>
    public static string FitForAccount(string name)
    {
        if (name.Length <= DisplayNameMaxLength) return name.PadRight(DisplayNameMinLength);
        return name[..StringInfo.ParseCombiningCharacters(name).Last(letter => letter <= DisplayNameMaxLength)];
    }

    public static void UpdateBackendDisplayName(string displayName)
    {
        Log.Info("准备更新名称 displayName = " + displayName);
        if (displayName.Length == 0 || !CanReachAccount) return;
        var name = FitForAccount(displayName);
        Log.Info($"开始更新名称 displayname = {name}, length = {name.Length}");
        Work.Start(async () =>
        {
            if ((await BackendCalls.UpdateUserTitleDisplayName(name)).Error is { } error)
            {
                Log.Error("更新名称 失败 displayName = " + name);
                ShowFailMessage(error);
            }
            else Log.Info("更新名称 成功 displayName = " + name);
        }, nameof(LoginUtils));
    }

    public static void UpdatePlayerPersonalPhoto(string url)
    {
        if (url.Length == 0 || !CanReachAccount) return;
        Work.Start(async () =>
        {
            if ((await BackendCalls.UpdateAvatarUrl(url)).Error is { } error) ShowFailMessage(error);
            else Log.Info($"更新ImageUrl 为 {url}  成功");
        }, nameof(LoginUtils));
    }

    /// <summary>Only the log hears of it.</summary>
    public static void ShowFailMessage(BackendError error) => Log.Error(error.ErrorMessage);
}
