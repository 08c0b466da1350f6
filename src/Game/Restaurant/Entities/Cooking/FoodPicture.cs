namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Food as it looks at this moment, for the way that it still has to go when its product is gone.</summary>
static class FoodPicture
{
    const int InFront = 30;

    public static SceneObject Begin(SceneObject? parent, Vector3 world)
    {
        var food = new SceneObject("Food", parent) { WorldPosition = world };
        food.Add<SortingGroup>().Order = InFront;
        return food;
    }

    /// <summary>Without its ring and its smoke.</summary>
    public static SceneObject Copy(ProductHolder product, SceneObject? parent)
    {
        var food = Begin(parent, product.Object.WorldPosition);
        foreach (var part in product.Object.GetAll<Sprite>())
        {
            if (!part.IsActing || part.Art == null || part.Object.GetInParents<CookerTimer>() != null) continue;
            var copy = new SceneObject(part.Name, food)
            {
                Position = food.ToLocal(part.Object.WorldPosition),
                Scale = new(part.Object.WorldScale, 1)
            };
            copy.Add<Sprite>().Src = part.Src;
        }
        foreach (var figure in product.Object.GetAll<Figure>())
        {
            if (figure.Object.GetInParents<CookerTimer>() != null) continue;
            var copy = figure.Object.CopyLooks(food);
            copy.WorldPosition = figure.Object.WorldPosition;
            copy.Scale = new(figure.Object.WorldScale, 1);
        }
        return food;
    }
}
