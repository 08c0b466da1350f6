/*
 * Looks up the icon, title and badge of a page in one table.
 */
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Main.UI;

/// <summary>How the pages of the main screen are shown in its navigation bar.</summary>
public static class NavigationPages
{
    /// <summary>
    /// Rows are found by the numeric value of NavigationButtonType, so their order has to match the
    /// enum. A type beyond the last row throws an IndexOutOfRangeException, so a new page needs its
    /// row here.
    /// </summary>
    static readonly (string Icon, string Title, RedPointEventType Badge)[] Looks =
    [
        ("icon_360002", "BOTTOM_NAVIGATION_BAR_SHOP", RedPointEventType.ShopView),
        ("icon_360009", "BOTTOM_NAVIGATION_BAR_TEAM", RedPointEventType.Team),
        ("icon_360001", "BOTTOM_NAVIGATION_BAR_RESTAURANT", RedPointEventType.None),
        ("icon_360004", "BOTTOM_NAVIGATION_BAR_TASKS", RedPointEventType.DailyTasksView),
        ("icon_360005", "BOTTOM_NAVIGATION_BAR_EVENTS", RedPointEventType.None),
    ];

    public static string IconUrl(this NavigationButtonType type) => "ui://CommonResIconPackage/" + Looks[(int)type].Icon;

    public static RedPointEventType Badge(this NavigationButtonType type) => Looks[(int)type].Badge;

    public static string Title(this NavigationButtonType type) => StringUtils.GetLocalizedString(Looks[(int)type].Title) ?? "";
}
