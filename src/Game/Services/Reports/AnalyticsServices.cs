using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Services.Reports;

public interface IAnalyticsService
{
    void LogEvent(string eventName, Dictionary<string, object> parameters);

    void UpdateUserId(string userId);
}

public abstract class AnalyticsServiceAbstract(string name, string userId) : IAnalyticsService
{
    string _userId = userId;

    public virtual void LogEvent(string eventName, Dictionary<string, object> parameters) =>
        Game.Current.Get<ReportFile>().Write(name, _userId, eventName, parameters);

    public virtual void UpdateUserId(string userId) => _userId = userId;
}

/// <summary>The same for a service that lives as a component of the scene; none does so far.</summary>
public abstract class AnalyticsServiceAbstractMonoBehavior : SceneComponent, IAnalyticsService
{
    protected string UserId { get; private set; } = "";

    public abstract void LogEvent(string eventName, Dictionary<string, object> parameters);

    public virtual void UpdateUserId(string userId) => UserId = userId;
}

/// <summary>Gets every event. Its parameters are numbers or texts: yes and no are "True" and "False".</summary>
public sealed class AnalyticsServicePlay(string userId) : AnalyticsServiceAbstract("play", userId)
{
    public override void LogEvent(string eventName, Dictionary<string, object> parameters) =>
        base.LogEvent(eventName, parameters.ToDictionary(one => one.Key, one => one.Value is bool flag ? flag.ToString() : one.Value));
}

/// <summary>Which advertisement brought a player. No member of <see cref="AnalyticsService"/> leads here, and none does.</summary>
public sealed class AnalyticsServiceCampaigns(string userId) : AnalyticsServiceAbstract("campaigns", userId)
{
    public static string GetAttributionChannelFromCampaignName(string? campaign) =>
        campaign.IsNullOrEmpty() ? "Organic" : string.Join('_', campaign.Split('_').Take(2));

    public static void UpdateUserAttribution(UpdateUserAttributionRequest attribution) => ServerHttpApi.UpdateUserAttribution(
        attribution,
        _ => Log.Warning("更新玩家归因信息成功"),
        error => Log.Warning("更新玩家归因信息失败:" + error.ErrorMessage));
}
