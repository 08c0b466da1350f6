namespace Torvik.Quenbar.RateUs;

/// <summary>The occasions on which the game asks to be rated.</summary>
public enum RateType { BonusPass }
