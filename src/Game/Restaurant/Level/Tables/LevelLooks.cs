namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The pictures and words by which a player knows a level, wherever it is shown.</summary>
public static class LevelLooks
{
    const int SuperHard = 2;
    const string Icons = "ui://CommonUIPackage/";

    public static string IconUrl(this LevelGoal goal) => $"{Icons}Goal_{goal}";

    public static string IconUrl(this SideGoal goal) => $"{Icons}Goal_{goal}";

    public static string IconUrl(this LimitType limit) => $"{Icons}Limit_{limit}";

    /// <summary>The guest who announces a mission.</summary>
    public static string FigureAddress(this SpecificMissionType mission) => $"SpecificMissions/Prefab/SpecificMissions_{mission}.prefab";

    /// <summary>The face of whoever cooks against the player.</summary>
    public static string IconUrl(this RobotLevelConfig robot) => $"ui://BossPackage/icon_{robot.CharacterId}";

    public static string BonusTitle => StringUtils.GetLocalizedString("BONUS_LEVEL_TITLE") ?? "";

    /// <summary>"Level 1-12".</summary>
    public static string Title(this LevelEntry level) =>
        $"{StringUtils.GetLocalizedString("BOOSTERS_CHOICE_LEVEL")} {level.Region}-{level.RegionLvl}";

    /// <summary>What is said of a level that is harder than usual.</summary>
    public static string Difficulty(this LevelEntry level) =>
        StringUtils.GetLocalizedString(level.Diff == SuperHard ? "BOOSTERS_CHOICE_SUPER_HARD" : "BOOSTERS_CHOICE_HARD") ?? "";
}
