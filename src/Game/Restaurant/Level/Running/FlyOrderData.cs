namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Where a flying dish comes from.</summary>
public enum OrderSource { Worktable = 0, Opponent = 1, Prop = 2 }

/// <summary>
/// One dish on its way to the order that it completes. Places are world positions until the flight turns them into its own.
/// </summary>
public sealed class FlyOrderData
{
    public int DishId;

    public PlayerType PlayerType;

    public OrderSource OrderSource;

    public Vector3 SourcePosition;

    public Vector3 TargetPosition;

    /// <summary>Takes over the flown picture, or nothing when there is none any more. The order is complete only then.</summary>
    public Action<SceneObject?>? CompleteCB;
}
