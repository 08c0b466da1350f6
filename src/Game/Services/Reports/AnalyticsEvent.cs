/*
 * Describes a report as a plain object and translates it for each service by reflection. A
 * subclass adds public fields, and attributes on the class or on a field rename or leave out what
 * a certain service gets. GetServices tells who receives the event, while EventNameByService and
 * ParamsByService give the name and values for one of them; the class attributes are looked up in
 * Declared.
 */
using System.Reflection;

namespace Torvik.Quenbar.Services.Reports;

/// <summary>The name under which a service gets an event, or that it does not get it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class AnalyticsServiceAttribute(AnalyticsService service, string? eventName = null, bool skip = false) : Attribute
{
    public AnalyticsService Service => service;

    public string? EventName => eventName;

    public bool Skip => skip;
}

/// <summary>The key under which a service gets a field, or that it does not get it.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class AnalyticsParameterAttribute(AnalyticsService service, string? parameterName = null, bool skip = false) : Attribute
{
    public AnalyticsService Service => service;

    public string? ParameterName => parameterName;

    public bool Skip => skip;
}

/// <summary>Every public field is a parameter. Where nothing is declared, a service gets the class's and the field's own names.</summary>
public abstract class AnalyticsEvent
{
    const string NamePrefix = "Event";

    [AnalyticsParameter(AnalyticsService.GameServices, "clientVersion")]
    [AnalyticsParameter(AnalyticsService.SecondAttribution, "client_version")]
    public string ClientVersion = DeviceUtility.ApplicationVersion;

    public List<AnalyticsService> Services => GetServices();

    public static bool IsParameterTypeSupported(object? value) => value is int or bool or string or float or double or decimal;

    public static IEnumerable<T> GetAttributes<T>(MemberInfo member) where T : Attribute => member.GetCustomAttributes<T>();

    public static T? GetAttribute<T>(MemberInfo member) where T : Attribute => GetAttributes<T>(member).LastOrDefault();

    /// <summary>
    /// Leaving out has to be declared: without an attribute the Skip test compares null with true,
    /// so the service stays in the list.
    /// </summary>
    public List<AnalyticsService> GetServices() =>
        [.. Enum.GetValues<AnalyticsService>().Where(service => Declared(service)?.Skip != true)];

    /// <summary>
    /// EventLevelStarted splits into "" and "LevelStarted", and the last part is the name. The
    /// limit of 2 keeps a second "Event" further on in the name, and a class name without the
    /// prefix stays whole.
    /// </summary>
    public string GetDefaultEventName() => GetType().Name.Split(NamePrefix, 2)[^1];

    public string EventNameByService(AnalyticsService service) => Declared(service)?.EventName ?? GetDefaultEventName();

    public Dictionary<string, object> ParamsByService(AnalyticsService service)
    {
        var parameters = new Dictionary<string, object>();
        // Inherited instance fields such as ClientVersion come along. A public constant declared
        // in the subclass would too, so helpers there should not be public fields.
        foreach (var field in GetType().GetFields())
        {
            var value = field.GetValue(this);
            var declared = GetAttributes<AnalyticsParameterAttribute>(field).FirstOrDefault(one => one.Service == service);
            // Null, enums and long are not among the supported types, so such a field is missing
            // from the report and leaves a warning. Convert the value before it is put into the
            // event.
            if (!IsParameterTypeSupported(value)) Log.Warning("[Analytics] 不支持的参数类型: " + (value?.GetType().Name ?? "Null"));
            else if (declared?.Skip != true) parameters[declared?.ParameterName ?? field.Name] = value!;
        }
        return parameters;
    }

    /// <summary>
    /// Keeps the fields' own names and raw values, nulls included, without regard to any service;
    /// the event sources use it for their log line.
    /// </summary>
    public Dictionary<string, object?> ToParams() => GetType().GetFields().ToDictionary(field => field.Name, field => field.GetValue(this));

    AnalyticsServiceAttribute? Declared(AnalyticsService service) =>
        GetAttributes<AnalyticsServiceAttribute>(GetType()).FirstOrDefault(one => one.Service == service);
}
