using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The seats of the room, four at most.</summary>
public sealed class SeatManager : SceneComponent
{
    public List<CustomerSeatEntry> Seats = [];

    public int EmptyCount => Seats.Count(seat => seat.IsEmpty);

    /// <summary>Where seats open one after the other, their turns are drawn anew for each level.</summary>
    public void Init()
    {
        var turns = RandomUtils.RandomizeList([1, 2, 3, 4]);
        for (var i = 0; i < Seats.Count; i++) Seats[i].Init(turns[i]);
    }

    public CustomerSeatEntry? TryGetEmptySeat() =>
        Seats.FindAll(seat => seat.IsEmpty) is { Count: > 0 } empty ? empty[Game.Current.Random.Next(empty.Count)] : null;

    /// <param name="index">The place in the list, from 0; not the seat's own number.</param>
    public CustomerSeatEntry? GetSeatByIndex(int index) => index < Seats.Count ? Seats[index] : null;

    public void Tick()
    {
        foreach (var seat in Seats) seat.Tick();
    }
}

/// <summary>One seat in the room. Only its x counts: all guests stand on one line.</summary>
public sealed class CustomerSeatEntry : SceneComponent
{
    const int LastOwnSeat = 2;

    /// <summary>From 1. On a shared screen the seats above 2 belong to the opponent.</summary>
    public int Index;

    [Authored] SceneObject? _disableEffect = null;

    CustomerSeatModel? _model;

    public Vector2 Pos => new(Object.WorldPosition.X, Object.WorldPosition.Y);

    public bool IsEmpty => _model?.IsEmpty == true;

    public SeatState SeatState => Model.SeatState;

    public float PriceRate => Model.PriceRate;

    public bool IsNoExpense { get => Model.IsNoExpense; set => Model.IsNoExpense = value; }

    public ICustomer? Customer { get => Model.Customer; set => Model.Customer = value; }

    CustomerSeatModel Model => _model ?? throw new InvalidOperationException($"Seat {Index} is not ready yet");

    public void Init(int order)
    {
        _model?.Dispose();
        _model = new(Index, GetAttribution(), order, this);
        if (_disableEffect != null) _disableEffect.IsActive = SeatState == SeatState.Disable;
    }

    /// <summary>The side whose guests sit here.</summary>
    public PlayerType GetAttribution() =>
        Index > LastOwnSeat && LevelInfo.Current.LevelEntry.SameScreenAndStandalone ? PlayerType.Opponent : PlayerType.Player;

    public void Tick() => Model.Tick();

    public void Release() => Model.Release();

    protected override void OnDestroy() => _model?.Dispose();
}
