using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A side keeps an order for itself for a while.</summary>
public sealed class OrderPossess
{
    public PlayerType PlayerType;

    /// <summary>Seconds.</summary>
    public float Duration;

    /// <summary>On the level's clock.</summary>
    public float EndTime;
}

/// <summary>
/// One dish of an order bubble, in one or several portions. Whoever serves asks <see cref="IsCanComplete"/>, promises a
/// portion and counts it done, so that two dishes never go to the same one.
/// </summary>
public class BaseOrderEntity(SceneObject? go, int id, int count, MenuEntity? menu, bool isUniversal)
{
    /// <summary>Its dish as the bubble shows it.</summary>
    public SceneObject? Go { get; protected set; } = go;

    public MenuEntity? Menu { get; } = menu;

    /// <summary>The ordered dish.</summary>
    public int Id { get; } = id;

    /// <summary>Any dish will do.</summary>
    public bool IsUniversal { get; } = isUniversal;

    /// <summary>Portions promised to a dish that is on its way.</summary>
    public int ReservedCount { get; private set; }

    public bool CompleteByCard { get; set; }

    public OrderPossess? PossessData { get; protected set; }

    public int Count { get; } = count;

    public int DoneCount { get; private set; }

    public int CanServeCount => Count - DoneCount - ReservedCount;

    public int UnDoneCount => Count - DoneCount;

    public virtual bool AllOrderDone => DoneCount >= Count;

    public bool Accepts(int dishId) => IsUniversal || Id == dishId;

    public virtual bool IsCanComplete(PlayerType playerType) => CanServeCount >= 1 && (PossessData == null || IsPossess(playerType));

    public bool IsPossess(PlayerType playerType) => PossessData?.PlayerType == playerType;

    public void SetReserved()
    {
        ReservedCount++;
        if (ReservedCount > UnDoneCount)
            Log.Error($"--------------------------ReservedCount Error  ReservedCount {ReservedCount}  UnDoneCount {UnDoneCount}");
    }

    public void SetAllReserved() => ReservedCount = Count - DoneCount;

    public void CancelReserved() => ReservedCount = Math.Max(0, ReservedCount - 1);

    /// <summary>Counts a promised portion done.</summary>
    public void DoneOrder()
    {
        DoneCount++;
        CancelReserved();
    }

    public virtual Task RecoverOrder() => Task.CompletedTask;

    public virtual void DestroySelf() => Go?.Destroy();

    public virtual void Reset() => Go?.Destroy();

    public virtual Task ShowOrder(bool withAnimation) => Task.CompletedTask;

    public virtual void PossessOrder(PlayerType playerType, float duration)
    {
    }
}

/// <summary>One slot of a bubble: a dish and how often it is wanted.</summary>
public readonly record struct OrderCountData(int Id, int Count)
{
    const int Slots = 3;

    /// <summary>
    /// Up to three dishes get a slot each. More are put together by dish; while slots are left over, one portion of the
    /// first dish that has several moves into one of its own.
    /// </summary>
    public static List<OrderCountData> FromDishes(IReadOnlyCollection<int> dishes)
    {
        if (dishes.Count <= Slots) return [.. dishes.Select(dish => new OrderCountData(dish, 1))];
        var rows = dishes.GroupBy(dish => dish).Select(same => new OrderCountData(same.Key, same.Count())).ToList();
        while (rows.Count < Slots && rows.FindIndex(row => row.Count > 1) is var several and >= 0)
        {
            rows[several] = rows[several] with { Count = rows[several].Count - 1 };
            rows.Add(new(rows[several].Id, 1));
        }
        return rows;
    }
}
