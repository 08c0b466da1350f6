namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A condition under which a template fits: something is there, at a certain stage of its looks.</summary>
public sealed class Dependency
{
    /// <summary>An ingredient or a device.</summary>
    public int Id;

    public bool IgnoreLevel;

    public int Level;
}

/// <summary>Drives one product through its states.</summary>
public abstract class AbstractProductCooking : SceneComponent
{
    /// <summary>The device in which it cooks.</summary>
    public int LinkedId;

    public List<Dependency> Dependencies = [];

    /// <summary>The place it is meant for; below 1 any.</summary>
    public int DependIndex;

    /// <summary>The product's own speed.</summary>
    public float NormalTimeScale = 1;

    /// <summary>Its speed with all that makes the kitchen faster.</summary>
    public float DynamicTimeScale { get; protected set; } = 1;

    public ProductContainer? Container { get; protected set; }

    public abstract ProductState CurrentState { get; }

    public abstract bool IsBurnt { get; }

    public abstract bool IsReadyToServe { get; }

    public abstract bool IsAccepting { get; }

    public abstract bool IsCooking { get; }

    /// <summary>How much faster than at first its device cooks.</summary>
    public float CookingAnimationTimeScale => Container?.CookingAnimationTimeScale ?? 1;

    public abstract bool FireTrigger(ProductStateTrigger trigger);

    public abstract void Initialize(ProductContainer container);
}
