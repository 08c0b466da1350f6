using System.Reflection;

namespace Torvik.Quenbar.Services.Reports;

/// <summary>The one entry for reports of play. Each service writes them into a file; nothing leaves the player's computer.</summary>
public sealed class AnalyticsTracking : Singleton<AnalyticsTracking>
{
    readonly Dictionary<AnalyticsService, IAnalyticsService> _trackingServices = [];
    bool _initialized;

    /// <summary>No store installs the game on a desktop.</summary>
    public static AnalyticsStore GetStore() => AnalyticsStore.Unknown;

    public static Type? GetServiceClassType(AnalyticsService service) =>
        typeof(AnalyticsTracking).Assembly.GetType($"{typeof(AnalyticsTracking).Namespace}.{nameof(AnalyticsService)}{service}");

    /// <summary>What is declared on a member of an enumeration, such as a country's name; null when nothing is.</summary>
    public static T? GetAttribute<T>(Enum enumValue) where T : Attribute =>
        enumValue.GetType().GetField(enumValue.ToString())?.GetCustomAttribute<T>();

    public void Initialize(AnalyticsTrackingConfig config)
    {
        if (_initialized) return;
        config.EventSources?.RegisterEventSources();
        foreach (var service in Enum.GetValues<AnalyticsService>())
        {
            var isEnabled = config.EnabledServices.GetValueOrDefault(service)?.Contains(GetStore()) == true;
            if (isEnabled && GetServiceClassType(service) is { } type)
                _trackingServices[service] = (IAnalyticsService)Activator.CreateInstance(type, config.UserId)!;
        }
        _initialized = true;
    }

    public void UpdateUserId(string userId)
    {
        foreach (var service in _trackingServices.Values) service.UpdateUserId(userId);
    }

    /// <summary>Before the start is over, events are dropped.</summary>
    public void LogEvent(AnalyticsEvent analyticsEvent)
    {
        foreach (var service in analyticsEvent.Services)
            if (_trackingServices.TryGetValue(service, out var receiver))
                receiver.LogEvent(analyticsEvent.EventNameByService(service), analyticsEvent.ParamsByService(service));
    }

    /// <summary>Stands beside every later event.</summary>
    public void SetUserProperty(string name, string value) => Game.Current.Get<ReportFile>().UserProperties[name] = value;
}
