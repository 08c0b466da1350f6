using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;

namespace Torvik.Quenbar.Team;

/// <summary>The main window's page of the team.</summary>
public sealed class TeamView() : LockedPage(NavigationButtonType.Team);
