namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A drink that rises in its glass as long as it is poured.</summary>
public sealed class ProductAnimationPouring : ProductAnimation
{
    /// <summary>An empty glass stands there for a moment before it fills.</summary>
    const float Bottom = 0.1f;

    public Sprite Filling = null!;

    /// <summary>Runs from the tap into the glass.</summary>
    public SceneObject Stream = null!;

    public override void OnProductStateChanged()
    {
        Stream.IsActive = CookerProduct?.IsCooking == true;
        Filling.Amount = Stream.IsActive ? 0 : 1;
    }

    protected override void OnUpdate()
    {
        if (CookerProduct is ProductCooking { IsCooking: true } cooking)
            Filling.Amount = Bottom + (1 - Bottom) * cooking.CookingTimer.Progress;
    }
}
