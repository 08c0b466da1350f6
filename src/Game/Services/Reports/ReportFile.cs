using System.Text.Json;

namespace Torvik.Quenbar.Services.Reports;

/// <summary>Where every service's events go: one line of JSON each, in the data folder. A full file makes room for a new one.</summary>
public sealed class ReportFile
{
    public const string Name = "Reports.jsonl";
    public const int MostBytes = 1 << 20;

    public Dictionary<string, string> UserProperties { get; } = [];

    public void Write(string service, string userId, string eventName, IReadOnlyDictionary<string, object> parameters)
    {
        var line = new Dictionary<string, object>
        {
            ["time"] = Clock.UtcNow,
            ["service"] = service,
            ["user"] = userId,
            ["properties"] = UserProperties,
            ["event"] = eventName,
            ["parameters"] = parameters,
        };
        try { Game.Current.Data.Append(Name, [.. JsonSerializer.SerializeToUtf8Bytes(line), (byte)'\n'], MostBytes); }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { Log.Once(LogLevel.Warning, $"[Analytics] {error.Message}"); }
    }
}
