namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What one ingredient does to a product that is made of several.</summary>
public sealed class ProductSetting
{
    public int IngredientId = -1;

    /// <summary>The first is entered when the ingredient arrives; without Burnt the product never burns.</summary>
    public List<ProductState> ProductStates = [];
}
