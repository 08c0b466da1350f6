namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Colour of a ray of light that flies over the level.</summary>
public enum RayLight { Blue = 0, Green = 1, Orange = 2, Purple = 3, Orange_New = 4 }

/// <summary>What completed an order.</summary>
public enum CompleteOrderType { Normal = 0, Card = 1, SpecialRule = 2 }

/// <summary>The card's way through a level, from filling to cooling down.</summary>
public enum RestaurantCardItemStatus { Normal = 0, Activate = 1, Releasing = 2, Cooling = 3 }
