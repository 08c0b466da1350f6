using System.Reflection;

namespace Torvik.Quenbar.Common.Utilities;

public static class DeviceUtility
{
    /// <summary>Major, minor and build number of the running game.</summary>
    public static string ApplicationVersion { get; } = typeof(DeviceUtility).Assembly.GetName().Version?.ToString(3) ?? "0.0.1";
}
