/*
 * Gathers the settings that AnalyticsTracking.Initialize reads when it chooses its services. The
 * builder starts from empty values and its setters return it for chaining, until Build hands over
 * the record. A service is started if its list of stores holds the current one, so a service that
 * was not enabled stays silent.
 */
namespace Torvik.Quenbar.Services.Reports;

/// <summary>Whom an event can address. A member is served by the class "AnalyticsService" + its name, if there is one.</summary>
public enum AnalyticsService
{
    Play = 0,
    GameServices = 1,
    SecondAttribution = 2,
    GameMetrics = 3,
    Links = 4,
}

/// <summary>Where an installation came from.</summary>
public enum AnalyticsStore
{
    Unknown = 0,
}

public interface IAnalyticsEventSources
{
    void RegisterEventSources();
}

public sealed record AnalyticsTrackingConfig(
    string UserId, string Country, IAnalyticsEventSources? EventSources,
    Dictionary<AnalyticsService, List<AnalyticsStore>> EnabledServices);

public sealed class AnalyticsTrackingConfigBuilder
{
    AnalyticsTrackingConfig _config = new("", "", null, []);

    public AnalyticsTrackingConfigBuilder EnableService(AnalyticsService service, AnalyticsStore store)
    {
        // TryAdd keeps a list that is already there, so enabling one service for two stores
        // collects both.
        _config.EnabledServices.TryAdd(service, []);
        _config.EnabledServices[service].Add(store);
        return this;
    }

    public AnalyticsTrackingConfigBuilder SetUserId(string userId) => With(_config with { UserId = userId });

    public AnalyticsTrackingConfigBuilder SetCountry(string country) => With(_config with { Country = country });

    public AnalyticsTrackingConfigBuilder SetEventSource(IAnalyticsEventSources sources) => With(_config with { EventSources = sources });

    public AnalyticsTrackingConfig Build() => _config;

    /// <summary>
    /// A copy made by "with" shares the dictionary of services, so services enabled earlier survive
    /// a later setter.
    /// </summary>
    AnalyticsTrackingConfigBuilder With(AnalyticsTrackingConfig config)
    {
        _config = config;
        return this;
    }
}
