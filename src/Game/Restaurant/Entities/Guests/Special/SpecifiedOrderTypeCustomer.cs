using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Orders as many dishes as anybody else would, but all of one kind.</summary>
public sealed class SpecifiedOrderTypeCustomer : CustomerEntity
{
    /// <summary>The type of a group of dishes.</summary>
    public int SpecifiedOrderType;

    public override void GenerateOrder()
    {
        var count = LevelInfo.GenerateOrder(PlayerType.Player)?.Count ?? 1;
        InitMenu([.. LevelInfo.GenerateOrderByType(SpecifiedOrderType, count) ?? []]);
    }
}
