using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;

namespace Torvik.Quenbar.Tasks;

/// <summary>The main window's page of the events.</summary>
public sealed class ActivityMainView() : LockedPage(NavigationButtonType.Activity);
