namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>How the dishes of each group lie in an order bubble. One per restaurant.</summary>
public sealed class OrderLayout
{
    public List<OrderLayoutEntry> Entries = [];

    public OrderLayoutEntry? QueryById(int id) => Entries.Find(entry => entry.Id == id);
}

public sealed class OrderLayoutEntry
{
    /// <summary>The dish group.</summary>
    public int Id;

    /// <summary>Room that one dish takes, in hundredths of a world unit, the unit of the bubble.</summary>
    public int Height;

    /// <summary>Size of the dish's picture; the bubble counts 100 for one world unit.</summary>
    public int Scale;

    public Vector2 Offset;
}
