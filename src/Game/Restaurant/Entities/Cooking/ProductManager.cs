using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The restaurant's catalogue of everything that products are put together from, and the painter of its dishes.</summary>
public sealed class ProductManager : SceneComponent
{
    /// <summary>Dishes of an order lie over each other from here on.</summary>
    const int NormalOrder = 101;

    const int NaturalScale = 100;

    // Addresses of templates.
    public string[] IngredientEntities = [];
    public string[] IngredientGroupEntities = [];
    public string[] ProductEntities = [];
    public string[] PlateEntities = [];

    /// <summary>Served without a plate.</summary>
    public List<int> IgnorePlateDishIds = [];

    public OrderLayout OrderLayout = new();

    List<ProductTemplate<ProductIngredient>> _ingredients = [];
    List<ProductTemplate<ProductIngredientGroup>> _groups = [];
    List<ProductTemplate<AbstractProductCooking>> _products = [];
    List<ProductTemplate<UpgradablePlateEntity>> _plates = [];

    /// <summary>Whoever paints a dish finds the catalogue from now on.</summary>
    public void Initialize()
    {
        var specimens = new SceneObject("Specimens", Object) { IsActive = false };
        (_ingredients, _groups) =
            (Load<ProductIngredient>(IngredientEntities, specimens), Load<ProductIngredientGroup>(IngredientGroupEntities, specimens));
        (_products, _plates) =
            (Load<AbstractProductCooking>(ProductEntities, specimens), Load<UpgradablePlateEntity>(PlateEntities, specimens));
        Game.Current.Set(this);
    }

    protected override void OnDestroy()
    {
        if (Game.Current.Find<ProductManager>() == this) Game.Current.Set<ProductManager>(null);
    }

    /// <summary>The picture of a dish, in the size that suits an order bubble.</summary>
    /// <param name="index">Its place in the order; later ones lie on top.</param>
    public SceneObject CreateOrder(int dishId, int index, SceneObject? parent)
    {
        var picture = new SceneObject($"Dish{dishId}", parent);
        var group = picture.Add<SortingGroup>();
        group.Order = NormalOrder + index;
        var holder = CreateProductHolder(GameConfig.Current.Get<DishConfig>().GetDishGroup(dishId), picture, 0);
        holder.CheckAndCreatePlate(dishId);
        var ingredients = GameConfig.Current.Get<DishConfig>().GetIngredients(dishId) ?? [];
        holder.AddIngredientsData(ingredients);
        holder.AddIngredients(ingredients, isOrder: true, -1);
        if (GetOrderLayoutEntryByDish(dishId) is not { } layout) return picture;
        holder.Object.Scale = new(layout.Scale / (float)NaturalScale);
        holder.Object.Position += new Vector3(layout.Offset / NaturalScale, 0);
        return picture;
    }

    public ProductHolder CreateProductHolder(int dishGroupId, SceneObject? parent, int containerIndex)
    {
        var holder = new SceneObject("Product", parent).Add<ProductHolder>();
        holder.Init(dishGroupId, containerIndex);
        return holder;
    }

    public OrderLayoutEntry? GetOrderLayoutEntryByDish(int dishId) =>
        GetOrderLayoutEntryByDishGroup(GameConfig.Current.Get<DishConfig>().GetDishGroup(dishId));

    public OrderLayoutEntry? GetOrderLayoutEntryByDishGroup(int dishGroup) => OrderLayout.QueryById(dishGroup);

    /// <summary>Percent.</summary>
    public int GetOrderScaleByDish(int dishId) => GetOrderLayoutEntryByDish(dishId)?.Scale ?? NaturalScale;

    /// <param name="ingredients">All that the product holds.</param>
    public ProductTemplate<ProductIngredient>? GetIngredientTemplate(
        List<int> ingredients, int ingredientId, int containerIndex, int deviceId) =>
        _ingredients.Find(one => one.Specimen.LinkedId == ingredientId
            && FitsPlace(one.Specimen.DependIndex, containerIndex)
            && CheckDependency(ingredients, deviceId, one.Specimen.Dependencies));

    /// <summary>Ingredients alone name no picture.</summary>
    public static ProductTemplate<ProductIngredient>? GetIngredientTemplate(List<int> ingredients) => null;

    /// <summary>A picture that can show all of these together, when there is one.</summary>
    public ProductTemplate<ProductIngredientGroup>? TryGetIngredientGroup(List<int> ingredients, int deviceId) => _groups.Find(one =>
        ingredients.TrueForAll(one.Specimen.Ingredients.Contains) && CheckDependency(ingredients, deviceId, one.Specimen.Dependencies));

    public ProductTemplate<AbstractProductCooking>? GetProductTemplate(List<int> ingredients, int deviceId, int containerIndex)
    {
        var template = _products.Find(one =>
            one.Specimen.LinkedId == deviceId
                && FitsPlace(one.Specimen.DependIndex, containerIndex)
                && CheckDependency(ingredients, deviceId, one.Specimen.Dependencies));
        if (template == null) Log.Error($"无法找到与设备{deviceId}匹配的Prefab!");
        return template;
    }

    /// <summary>The only plate of a dish group serves all its dishes; of several, each serves its own.</summary>
    public ProductTemplate<UpgradablePlateEntity>? GetPlateTemplate(int dishId, int groupId)
    {
        if (IgnorePlateDishIds.Contains(dishId)) return null;
        var plates = _plates.FindAll(one => one.Specimen.DishGroup == groupId);
        return plates.Count == 1 ? plates[0] : plates.Find(one => one.Specimen.DishIds.Contains(dishId));
    }

    /// <summary>Everything that a template needs is there, in the stage that it needs.</summary>
    public static bool CheckDependency(List<int> ingredients, int deviceId, List<Dependency> dependencies) =>
        dependencies.TrueForAll(needed =>
            (ingredients.Contains(needed.Id) || needed.Id == deviceId) && (needed.IgnoreLevel || needed.Level == Stage.Of(needed.Id)));

    static bool FitsPlace(int wanted, int containerIndex) => wanted < 1 || wanted == containerIndex;

    static List<ProductTemplate<T>> Load<T>(string[] addresses, SceneObject specimens) where T : SceneComponent
    {
        var templates = new List<ProductTemplate<T>>();
        foreach (var address in addresses)
            if (Game.Current.Templates.Create(address, specimens)?.Get<T>() is { } specimen) templates.Add(new(address, specimen));
            else Log.Error($"[Kitchen] '{address}' is no {typeof(T).Name}");
        return templates;
    }
}

/// <summary>One piece that products are put together from. What it is for can be read from its specimen.</summary>
public sealed record ProductTemplate<T>(string Address, T Specimen) where T : SceneComponent
{
    public T? Create(SceneObject parent) => Game.Current.Templates.Create(Address, parent)?.Get<T>();
}
