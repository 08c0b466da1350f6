namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>What a booster was spent for; empty within a level.</summary>
public readonly record struct SpentReason(string Channel, int BoostId, int BoostAmount);
