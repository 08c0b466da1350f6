using Torvik.Quenbar.Team.Model;

namespace Torvik.Quenbar.Team.UI;

/// <summary>A team's badge.</summary>
public sealed class BadgeItem : UIComponent
{
    [Child] readonly Loader _loaderIcon = null!;

    /// <summary>A server may name a badge that this game does not have; the default one stands in.</summary>
    public static string UrlOf(int id)
    {
        var badges = GameConfig.Current.Get<TeamBadgeConfig>();
        return (badges.QueryById(id) ?? badges.GetDefaultEntry())?.Url ?? "";
    }

    public void SetData(int id) => _loaderIcon.Url = UrlOf(id);

    public void ShowSelfTeamBadge()
    {
        if (TeamManager.Instance.TeamProfile is { } team) SetData(team.Emblem.Logo);
    }
}
