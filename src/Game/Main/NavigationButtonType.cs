namespace Torvik.Quenbar.Main;

/// <summary>The pages of the main screen, from left to right.</summary>
public enum NavigationButtonType { Shop = 0, Team = 1, PVE = 2, Tasks = 3, Activity = 4 }
