namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The card's way through a level, from filling to cooling down.</summary>
public enum RestaurantCardItemStatus { Normal = 0, Activate = 1, Releasing = 2, Cooling = 3 }
