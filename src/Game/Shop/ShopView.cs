using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;

namespace Torvik.Quenbar.Shop;

/// <summary>The main window's page of the shop.</summary>
public sealed class ShopView() : LockedPage(NavigationButtonType.Shop);
