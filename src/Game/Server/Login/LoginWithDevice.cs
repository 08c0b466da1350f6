using System.Security.Cryptography;
using System.Text;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>The login of this installation; a server that does not know it makes an account.</summary>
public sealed class LoginWithDevice : ILogin
{
    /// <summary>Whoever has a copy of this file of the data folder plays on the same accounts.</summary>
    public const string SecretFile = "Login";

    readonly LoginDelegate _loginDelegate = new();

    public bool IsPlatformAuthorized => DeviceUtility.DeviceIdentifier.Length > 0;

    public bool IsLoggedIn { get; private set; }

    /// <summary>What proves this installation to the present server. Each gets another, which opens nothing elsewhere.</summary>
    public static string Secret
    {
        get
        {
            if (Game.Current.Data.Read(SecretFile) is not { Length: > 0 } key)
                Game.Current.Data.Write(SecretFile, key = Encoding.ASCII.GetBytes(RandomNumberGenerator.GetHexString(64)));
            var server = Encoding.UTF8.GetBytes(ServerExchange.Link?.Name ?? "");
            return Convert.ToHexStringLower(HMACSHA256.HashData(key.AsSpan().Trim(" \r\n"u8), server));
        }
    }

    internal static LoginWithDeviceRequest NewRequest(bool createAccount) => new()
    {
        TitleId = BackendClient.TitleId,
        DeviceId = DeviceUtility.DeviceIdentifier,
        Secret = Secret,
        CreateAccount = createAccount,
        ProfileParts = new() { ShowAvatarUrl = true, ShowDisplayName = true, ShowLinkedAccounts = true, ShowLocations = true },
    };

    public Task LoginPlatform() => LoginBackend();

    public async Task LoginBackend()
    {
        Log.Info("[设备登陆] 开始通过设备ID登陆");
        var (result, error) = await BackendCalls.LoginWithDevice(NewRequest(createAccount: true));
        if (result == null) Log.Info("[设备登陆] 通过设备ID登陆失败：" + error!.ErrorMessage);
        else
        {
            var country = result.Profile?.Locations.FirstOrDefault()?.CountryCode ?? "";
            Log.Info("[设备登陆] 通过设备ID登陆成功: " + result.PlayerId);
            Log.Info("[设备登陆] 获取玩家名称：" + result.Profile?.DisplayName);
            Log.Info("[设备登陆] 获取玩家国家：" + country);
            GameSave.Current.Get<PlayerProfile>().SetCountryCode(country);
            IsLoggedIn = true;
            await _loginDelegate.OnLoginCompleted(result);
        }
        Log.Info("LoginWithDevice.LoginBackend() 结束");
    }

    public void LogOut()
    {
    }
}
