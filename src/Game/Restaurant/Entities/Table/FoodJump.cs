namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Lets food jump from its place to the next one. What goes to a guest flies by itself.</summary>
public sealed class FoodJump : SceneComponent, IProductTransition
{
    const float Seconds = 0.14f;
    const float Height = 0.7f;

    /// <summary>What jumps out of a box; without it the ingredients as they lie on a plate.</summary>
    public string Picture = "";

    public async Task Transit(SceneObject? target)
    {
        if (target?.Get<ProductContainer>() is null || Object.Get<IServeSource>() is not { Ingredients.Count: > 0 } source) return;
        var food = source is ProductContainer { ProductHolder: { } product }
            ? FoodPicture.Copy(product, Object.Parent)
            : Take(source.Ingredients);
        try
        {
            var (from, to) = (Object.WorldPosition, target.WorldPosition);
            var jump = new Tween(Seconds, way =>
                food.WorldPosition = Vector3.Lerp(from, to, way) + new Vector3(0, 4 * Height * way * (1 - way), 0));
            await jump.SetEase(Ease.Linear).WithDevice(this);
        }
        finally { food.Destroy(); }
    }

    SceneObject Take(List<int> ingredients)
    {
        var food = FoodPicture.Begin(Object.Parent, Object.WorldPosition);
        if (Picture.Length > 0) food.Add<Sprite>().Src = Picture;
        else if (Game.Current.Find<ProductManager>() is { } catalogue)
            foreach (var ingredient in ingredients)
                catalogue.GetIngredientTemplate(ingredients, ingredient, 0, 0)?.Create(food)?.Initialize(isOrder: true, null);
        return food;
    }
}
