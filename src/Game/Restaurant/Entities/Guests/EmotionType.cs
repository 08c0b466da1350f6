namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>How a guest feels. The body's clips have the same names.</summary>
public enum EmotionType { Standby = 0, Happy = 1, Veryhappy = 2, Unhappy = 3, Angry = 4 }
