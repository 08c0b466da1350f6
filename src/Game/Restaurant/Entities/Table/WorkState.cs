namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>How a place looks.</summary>
public enum WorkState { idle = 0, work = 1, cooked = 2, burning = 3, burn = 4 }
