using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What a served guest leaves on the table.</summary>
public sealed class ExpenseData
{
    public float Gold;

    public required CustomerSeatEntry Seat;

    /// <summary>A whole number.</summary>
    public float Tips;

    public PlayerType PlayerType;
}
