using System.Runtime.InteropServices;
using System.Text;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>The computer and the program as the server and the support know them.</summary>
public static class DeviceUtility
{
    const string IdentifierFile = "Device";

    public const string ProductName = "Quenbar";

    /// <summary>Major, minor and build number of the running game.</summary>
    public static string ApplicationVersion { get; } = typeof(DeviceUtility).Assembly.GetName().Version?.ToString(3) ?? "0.0.1";

    public static string PlatformName { get; } =
        OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOS" : "Linux";

    public static string Model { get; } = $"PC {RuntimeInformation.OSArchitecture}";

    public static string OperatingSystemName => RuntimeInformation.OSDescription;

    /// <summary>For example "de_DE.UTF-8"; empty when the system does not tell.</summary>
    public static string SystemLocale => Game.Current.Options.SystemLocale;

    /// <summary>
    /// Belongs to this installation: a random number, kept beside the save, that tells nothing about the computer.
    /// A damaged one is replaced, because the server would refuse the login.
    /// </summary>
    public static string DeviceIdentifier
    {
        get
        {
            if (Game.Current.Data.Read(IdentifierFile) is { Length: 32 } known && known.All(digit => char.IsAsciiHexDigit((char)digit)))
                return Encoding.ASCII.GetString(known);
            var made = Guid.NewGuid().ToString("N");
            Game.Current.Data.Write(IdentifierFile, Encoding.UTF8.GetBytes(made));
            return made;
        }
    }

    /// <summary>Whether the first three numbers of the remote version are higher.</summary>
    public static bool CompareVersion(string? remote, string? local)
    {
        if (remote.IsNullOrEmpty() || local.IsNullOrEmpty()) return false;
        if (Numbers(remote) is { } theirs && Numbers(local) is { } ours) return theirs.CompareTo(ours) > 0;
        Log.Error("[DeviceUtils]: 比较版本号异常！");
        return false;
    }

    static (int, int, int)? Numbers(string version) =>
        version.Split('.', '+') is [var a, var b, var c, ..] && int.TryParse(a, out var major)
            && int.TryParse(b, out var minor) && int.TryParse(c, out var build)
            ? (major, minor, build) : null;
}
