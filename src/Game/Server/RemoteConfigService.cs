using System.Text.Json;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

/// <summary>Fetches the server's configuration, and keeps the last one in a file beside the save.</summary>
sealed class RemoteConfigService(ServerLink link)
{
    const string File = "RemoteConfig";
    const string Key = "Fetched";

    sealed class Fetched
    {
        public string Server = "";
        public long Time;   // Unix seconds
        public List<Value> Values = [];
    }

    public sealed class Value
    {
        public string Key = "";
        public string Text = "";
    }

    Fetched? _fetched;

    /// <summary>Null when the last fetch succeeded.</summary>
    public string? LastFetchFailureReason { get; private set; }

    public DateTimeOffset FetchTime => DateTimeOffset.FromUnixTimeSeconds(_fetched?.Time ?? 0);

    /// <summary>What was activated last, in the server's order.</summary>
    public IReadOnlyList<Value> Active { get; private set; } = [];

    /// <summary>Asks the server only when what it sent last is older than this.</summary>
    public async Task Fetch(TimeSpan cacheExpiration)
    {
        LastFetchFailureReason = null;
        try
        {
            _fetched ??= DataSaver.Load(Key, new Fetched(), File);
            var age = Clock.UtcNow - FetchTime;
            if (_fetched.Server == link.Name && age >= TimeSpan.Zero && age < cacheExpiration) return;
            var answer = await ServerExchange.Run(new("GET", ApiCalls.Config));
            LastFetchFailureReason = answer.Error;
            if (answer.Error != null) return;
            _fetched = new() { Server = link.Name, Time = Clock.UtcNow.ToUnixTimeSeconds(), Values = Read(answer.Body) };
            DataSaver.Save(Key, _fetched, File);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException || DataFolder.IsDiskError(error))
        {
            LastFetchFailureReason = error.Message;
        }
    }

    public void Activate() => Active = _fetched?.Values ?? [];

    /// <summary>A value may be an object, or a text that holds one.</summary>
    static List<Value> Read(byte[] json)
    {
        using var document = JsonDocument.Parse(json);
        return [.. document.RootElement.EnumerateObject().Select(value => new Value { Key = value.Name, Text = value.Value.ToString() })];
    }
}
