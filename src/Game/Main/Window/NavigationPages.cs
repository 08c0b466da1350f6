namespace Torvik.Quenbar.Main.UI;

/// <summary>How the pages of the main screen are shown in its navigation bar.</summary>
public static class NavigationPages
{
    static readonly (string Icon, string Title)[] Looks =
    [
        ("icon_360002", "BOTTOM_NAVIGATION_BAR_SHOP"),
        ("icon_360009", "BOTTOM_NAVIGATION_BAR_TEAM"),
        ("icon_360001", "BOTTOM_NAVIGATION_BAR_RESTAURANT"),
        ("icon_360004", "BOTTOM_NAVIGATION_BAR_TASKS"),
        ("icon_360005", "BOTTOM_NAVIGATION_BAR_EVENTS"),
    ];

    public static string IconUrl(this NavigationButtonType type) => "ui://CommonResIconPackage/" + Looks[(int)type].Icon;

    public static string Title(this NavigationButtonType type) => StringUtils.GetLocalizedString(Looks[(int)type].Title) ?? "";
}
