using System.Globalization;
using System.Text.Json;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Reports;

namespace Torvik.Quenbar.Server;

/// <summary>The moments of play at which a configured event may fire.</summary>
public enum TriggerType
{
    GameStart = 0,
    ReturnMainScene = 1,
    MissionCompletion = 2,
    MissionFailed = 3,
}

/// <summary>
/// Reads experiments and events that are configured outside the game, from a file beside the save: each key holds an
/// object with "flag", "TriggerType", "AutoShowTriggerCount" and "FirebaseExperimentGroup".
/// </summary>
public sealed class RemoteConfigManager : Singleton<RemoteConfigManager>
{
    public const string FileName = "RemoteConfig";

    readonly Dictionary<TriggerType, int> _eventTriggerCount = Enum.GetValues<TriggerType>().ToDictionary(type => type, _ => 0);
    readonly Dictionary<TriggerType, SortedList<string, int>> _eventTriggers = [];
    readonly EventGroup _eventGroup = new();
    bool _initialized;
    bool _isTriggeredGameStartType;

    /// <summary>The names of events that have fired, the newest last.</summary>
    public event Action<string>? Fired;

    public Task Initialize()
    {
        if (_initialized) return Task.CompletedTask;
        _initialized = true;
        Log.Info("[RemoteConfigManager] 开始初始化");
        _eventGroup.Listen<SceneEventDefine.JumpScene>(_ => FetchRemoteConfig());
        _eventGroup.Listen<LevelEventDefine.LevelComplete>(_ => Trigger(TriggerType.MissionCompletion));
        _eventGroup.Listen<LevelEventDefine.ShowGameFailed>(_ => Trigger(TriggerType.MissionFailed));
        _eventGroup.Listen<LevelEventDefine.MaxLevelUpdate>(_ => SendUserProperty());
        SendUserProperty();
        Log.Info("[RemoteConfigManager] 初始化完成");
        FetchRemoteConfig();
        return Task.CompletedTask;
    }

    /// <summary>Whatever is wrong with the file, the game runs on with the values it had.</summary>
    public void FetchRemoteConfig()
    {
        try
        {
            if (Game.Current.Data.Read(FileName) is not { Length: > 0 } bytes) return;
            using var values = JsonDocument.Parse(bytes);
            ApplyRemoteSettings(values.RootElement);
        }
        catch (Exception error) when (error is JsonException or IOException or InvalidOperationException)
        {
            Log.Error(
            $"[RemoteConfigManager] {error.Message}");
        }
    }

    void ApplyRemoteSettings(JsonElement values)
    {
        foreach (var key in values.EnumerateObject())
        {
            try { Apply(key.Name, key.Value); }
            catch (Exception error)
                when (error is FormatException or InvalidOperationException or KeyNotFoundException or OverflowException)
            {
                Log.Error($"[RemoteConfigManager] Key is {key.Name},Error Message is {error.Message}");
                return;
            }
        }
        if (_isTriggeredGameStartType) return;
        _isTriggeredGameStartType = true;
        Trigger(TriggerType.GameStart);
    }

    void Apply(string key, JsonElement value)
    {
        if (value.TryGetProperty("FirebaseExperimentGroup", out var group) && group.GetString() is { Length: > 0 } name)
            GeneralEventDefine.ExperimentGrouping.SendEventMessage(key, name);
        var flag = Number(value, "flag");
        if (!Enum.TryParse<TriggerType>(value.GetProperty("TriggerType").ToString(), out var type)) type = TriggerType.GameStart;
        if (flag != 0) AddEventTriggers(type, key, Number(value, "AutoShowTriggerCount"));
        else _eventTriggers.GetValueOrDefault(type)?.Remove(key);
    }

    static int Number(JsonElement value, string name) => int.Parse(value.GetProperty(name).ToString(), CultureInfo.InvariantCulture);

    /// <param name="triggerCount">0 fires every time, a number every so many times.</param>
    public void AddEventTriggers(TriggerType triggerType, string key, int triggerCount)
    {
        if (!_eventTriggers.TryGetValue(triggerType, out var events)) _eventTriggers[triggerType] = events = new(StringComparer.Ordinal);
        events[key] = triggerCount;
    }

    public void Trigger(TriggerType type)
    {
        var count = ++_eventTriggerCount[type];
        Log.Notice($"[RemoteConfigManager] 触发 {type} = {count}");
        foreach (var (name, every) in _eventTriggers.GetValueOrDefault(type)?.ToArray() ?? [])
        {
            if (every != 0 && count % every != 0) continue;
            var fired = name.Split('_')[0];
            Log.Info("[RemoteConfigManager] TriggerEvents = " + fired);
            Fired?.Invoke(fired);
        }
    }

    static void SendUserProperty() =>
        AnalyticsTracking.SetUserProperty(
            "MissionID", GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId.ToString(CultureInfo.InvariantCulture));
}
