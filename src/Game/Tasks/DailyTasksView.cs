using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;

namespace Torvik.Quenbar.Tasks;

/// <summary>The main window's page of the daily tasks.</summary>
public sealed class DailyTasksView() : LockedPage(NavigationButtonType.Tasks);
