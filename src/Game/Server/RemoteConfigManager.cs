/*
 * Turns the server's configuration into named events that fire at moments of play. Initialize
 * hooks the game's events and starts the first fetch; each scene jump asks for another. A
 * successful fetch is activated and applied key by key, which fills _eventTriggers and, the first
 * time all keys pass, triggers GameStart. Trigger counts how often a moment has come and raises
 * Fired for the events whose turn it is. The counts live only in memory and are not reset by a new
 * configuration.
 */
using System.Globalization;
using System.Text.Json;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Reports;

namespace Torvik.Quenbar.Server;

/// <summary>The moments of play at which a configured event may fire.</summary>
public enum TriggerType
{
    /// <summary>
    /// The configuration may give a moment by its number as well as by its name, so changing these
    /// numbers would move events to another moment.
    /// </summary>
    GameStart = 0,
    ReturnMainScene = 1,
    MissionCompletion = 2,
    MissionFailed = 3,
}

public static class RemoteConfigKey
{
    public const string NoviceLevelRestaurant = "NoviceLevelRestaurant";
}

/// <summary>
/// Reads experiments and events that are configured on the server: each key holds an object with "flag", "TriggerType",
/// "AutoShowTriggerCount" and "RemoteExperimentGroup".
/// </summary>
public sealed class RemoteConfigManager : Singleton<RemoteConfigManager>
{
    /// <summary>
    /// A jump within this time after a successful fetch asks no server, yet the kept values are
    /// activated and applied again. Applying must therefore stand repetition.
    /// </summary>
    public static readonly TimeSpan RemoteConfigCacheExpiration = TimeSpan.FromSeconds(180);

    /// <summary>
    /// Filled for each moment beforehand, because Trigger increments without looking whether the
    /// entry exists.
    /// </summary>
    readonly Dictionary<TriggerType, int> _eventTriggerCount = Enum.GetValues<TriggerType>().ToDictionary(type => type, _ => 0);
    /// <summary>
    /// A moment has no list here until its first event is added, so readers must expect none.
    /// </summary>
    readonly Dictionary<TriggerType, SortedList<string, int>> _eventTriggers = [];
    readonly EventGroup _eventGroup = new();
    RemoteConfigService? _service;   // null in a game without a server
    bool _initialized;
    bool _isFetching;
    bool _isTriggeredGameStartType;

    /// <summary>The names of events that have fired, the newest last.</summary>
    public event Action<string>? Fired;

    public Task Initialize()
    {
        // A second pass would register the listeners twice, and each completed mission would then
        // count double.
        if (_initialized) return Task.CompletedTask;
        _initialized = true;
        Log.Info("[RemoteConfigManager] 开始初始化");
        _eventGroup.Listen<SceneEventDefine.JumpScene>(_ => FetchRemoteConfig());
        _eventGroup.Listen<LevelEventDefine.LevelComplete>(_ => Trigger(TriggerType.MissionCompletion));
        _eventGroup.Listen<LevelEventDefine.ShowGameFailed>(_ => Trigger(TriggerType.MissionFailed));
        _eventGroup.Listen<LevelEventDefine.MaxLevelUpdate>(_ => SendUserProperty());
        if (ServerExchange.Link is { } link)
        {
            _service = new(link);
            SendUserProperty();
        }
        else Log.Info("[RemoteConfigManager] There is no server");
        Log.Info("[RemoteConfigManager] 初始化完成");
        // Not awaited: the returned task is complete before the configuration has come.
        FetchRemoteConfig();
        return Task.CompletedTask;
    }

    /// <summary>Fetches, activates and applies. After a failure the game runs on with the values it had.</summary>
    public void FetchRemoteConfig()
    {
        if (_service is not { } service) Log.Notice("[RemoteConfigManager] The service must be initialised first");
        else if (_isFetching) Log.Notice("[RemoteConfigManager] FetchRemoteConfig 有异步正在运行 直接返回");
        else Work.Start(() => Fetch(service), nameof(RemoteConfigManager));
    }

    async Task Fetch(RemoteConfigService service)
    {
        Log.Info("[RemoteConfigManager] 开始 FetchRemoteConfig");
        _isFetching = true;
        // The flag must fall even when the fetch throws, or each later fetch would be turned away
        // as already running.
        try { await service.Fetch(RemoteConfigCacheExpiration); }
        finally { _isFetching = false; }
        ActivateRetrievedRemoteConfigValues(service);
    }

    void ActivateRetrievedRemoteConfigValues(RemoteConfigService service)
    {
        var status = service.LastFetchFailureReason == null ? "Success" : "Failure";
        Log.Info($"[RemoteConfigManager] remoteConfig.Info.LastFetchStatus = {status}");
        if (service.LastFetchFailureReason is { } reason)
        {
            Log.Error($"[RemoteConfigManager] LastFetchStatus = {status}, LastFetchFailureReason = {reason}");
            return;
        }
        service.Activate();
        Log.Info($"[RemoteConfigManager] Remote data loaded and ready (last fetch time {service.FetchTime}).");
        ApplyRemoteSettings(service.Active);
    }

    /// <summary>A value that makes no sense ends it: the keys after it stay as they were.</summary>
    void ApplyRemoteSettings(IEnumerable<RemoteConfigService.Value> values)
    {
        Log.Info("[RemoteConfigManager] ApplyRemoteSettings ---------------------------------------");
        foreach (var value in values)
        {
            Log.Info($"[RemoteConfigManager] Key = {value.Key} jsonStr = {value.Text}");
            try { Apply(value.Key, JsonElement.Parse(value.Text)); }
            catch (Exception error)
                when (error is JsonException or FormatException or InvalidOperationException or KeyNotFoundException or OverflowException)
            {
                Log.Error($"[RemoteConfigManager] Key is {value.Key},Error Message is {error.Message}");
                // Leaves before the GameStart trigger below, so that one waits for a later fetch
                // whose values all pass. Keys already applied keep their new settings.
                return;
            }
        }
        foreach (var (type, events) in _eventTriggers)
            foreach (var (key, count) in events)
                Log.Info($"[RemoteConfigManager] 重新获取配置 配置触发 = {type}，配置事件 = {key}， 配置次数 = {count}");
        if (_isTriggeredGameStartType) return;
        _isTriggeredGameStartType = true;
        Trigger(TriggerType.GameStart);
    }

    void Apply(string key, JsonElement value)
    {
        // Announced before the other fields are read, so a group is sent even for an event with
        // flag 0, and again with each application.
        if (value.TryGetProperty("RemoteExperimentGroup", out var group) && group.GetString() is { Length: > 0 } name)
            GeneralEventDefine.ExperimentGrouping.SendEventMessage(key, name);
        var flag = Number(value, "flag");
        // Both 2 and "MissionCompletion" give MissionCompletion. An unknown name, or one in other
        // case, becomes GameStart, but a missing property throws and ends the pass.
        if (!Enum.TryParse<TriggerType>(value.GetProperty("TriggerType").ToString(), out var type)) type = TriggerType.GameStart;
        // The count is read only for a flag other than 0; an event that is switched off may lack
        // it.
        if (flag != 0) AddEventTriggers(type, key, Number(value, "AutoShowTriggerCount"));
        else _eventTriggers.GetValueOrDefault(type)?.Remove(key);
    }

    /// <summary>
    /// Takes 3 and "3" alike, since both are read as text. A missing property, 2.5 or a number
    /// beyond int throws one of the exceptions that ApplyRemoteSettings catches.
    /// </summary>
    static int Number(JsonElement value, string name) => int.Parse(value.GetProperty(name).ToString(), CultureInfo.InvariantCulture);

    /// <param name="triggerCount">0 fires every time, a number every so many times.</param>
    public void AddEventTriggers(TriggerType triggerType, string key, int triggerCount)
    {
        // Sorted by ordinal key, so events of one moment fire in that order and not in the
        // server's.
        if (!_eventTriggers.TryGetValue(triggerType, out var events)) _eventTriggers[triggerType] = events = new(StringComparer.Ordinal);
        events[key] = triggerCount;
    }

    public void Trigger(TriggerType type)
    {
        var count = ++_eventTriggerCount[type];
        Log.Notice($"[RemoteConfigManager] 触发 {type} = {count}");
        foreach (var (moment, times) in _eventTriggerCount) Log.Info($"[RemoteConfigManager] 打印所有触发计数  {moment} = {times}");
        // Works on a copy, so a listener of Fired may add or remove events meanwhile.
        foreach (var (name, every) in _eventTriggers.GetValueOrDefault(type)?.ToArray() ?? [])
        {
            // With 3 the event fires at the counts 3, 6 and 9. The count belongs to the moment,
            // not the event: one added after two completed missions fires at the next. Testing for
            // 0 first also avoids a division by zero.
            if (every != 0 && count % every != 0) continue;
            // Only the part before the first underscore is told: "Offer_A" and "Offer_B" both fire
            // as "Offer", once each if both are due.
            var fired = name.Split('_')[0];
            Log.Info("[RemoteConfigManager] TriggerEvents = " + fired);
            Fired?.Invoke(fired);
        }
    }

    static void SendUserProperty() =>
        AnalyticsTracking.Instance.SetUserProperty(
            "MissionID", GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId.ToString(CultureInfo.InvariantCulture));
}
