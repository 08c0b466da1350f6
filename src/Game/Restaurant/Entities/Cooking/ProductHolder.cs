/*
 * Holds one product as data and as pictures, which are filled separately. AddIngredientsData
 * records ingredients and looks up the dish; AddIngredients then creates the pieces that show
 * them, and AddCooking creates the part that cooks them. Init has to come first, since without its
 * dish list no ingredients ever match a dish. The state questions are answered jointly by the
 * cooking parts collected in AddCooking.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>One product: what is in it, which dish that makes, and how it looks. It lies on the work table or in an order.</summary>
public sealed class ProductHolder : SceneComponent
{
    const int NoDish = -1;

    readonly List<ProductIngredient> _productIngredients = [];
    readonly List<IIngredientState> _productStateList = [];
    List<(int Dish, List<int> Ingredients)> _dishGroups = [];
    ProductIngredientGroup? _productIngredientGroup;
    int _indexOfContainer;

    public int DishGroupId { get; private set; }

    /// <summary>In the order in which they came.</summary>
    public List<int> Ingredients { get; } = [];

    /// <summary>-1 as long as the ingredients make no dish.</summary>
    public int DishId { get; private set; } = NoDish;

    public AbstractProductCooking? ProductCooking { get; private set; }

    public float PriceRate { get; set; } = 1;

    public bool HaveDeductedPoint { get; set; }

    public bool HaveShowDeductedPoint { get; set; }

    public bool IsFinishedDish => DishId != NoDish;

    public bool IsSingleFood => Ingredients.Count == 1;

    public bool IsCooking => ProductCooking?.IsCooking == true && _productStateList.TrueForAll(part => part.IsCooking());

    /// <summary>
    /// TrueForAll is true for an empty list, so without the count a product with no cooking parts
    /// would pass as burnt.
    /// </summary>
    public bool IsBurnt => _productStateList.Count > 0 && _productStateList.TrueForAll(part => part.IsBurt());

    /// <summary>
    /// Here the empty list is meant to pass: a product without cooking parts is ready at once.
    /// </summary>
    public bool IsReadyToServe => _productStateList.TrueForAll(part => part.IsReadyToServe());

    public bool IsAccepting => _productStateList.TrueForAll(part => part.IsAccepting());

    static ProductManager? Catalogue => Game.Current.Find<ProductManager>();

    public void Init(int dishGroupId, int indexOfContainer)
    {
        (DishGroupId, _indexOfContainer) = (dishGroupId, indexOfContainer);
        var dishes = GameConfig.Current.Get<DishConfig>();
        // An unknown group gives an empty list, and DishId then stays at -1 whatever is added.
        _dishGroups =
        [
            .. (GameConfig.Current.Get<DishGroupConfig>().QueryById(dishGroupId)?.Dishes
                ?? []).Select(dish => (dish, dishes.GetIngredients(dish) ?? []))
        ];
    }

    public void AddIngredient(int ingredientId) => AddIngredientsData([ingredientId]);

    public void AddIngredientsData(IEnumerable<int> ingredients)
    {
        Ingredients.AddRange(ingredients);
        UpdateDishId();
    }

    /// <summary>
    /// Holds only until ingredients are next added, because UpdateDishId overwrites it.
    /// </summary>
    public void SetDishId(int id) => DishId = id;

    /// <summary>The first dish of the group that is made of just these; their order makes no difference.</summary>
    public void UpdateDishId()
    {
        // For a dish of 1, 2 and 3, a product with 3 and 1 fails on the count and has DishId -1;
        // once 2 is added, both tests pass.
        var index = _dishGroups.FindIndex(dish =>
            dish.Ingredients.Count == Ingredients.Count && dish.Ingredients.TrueForAll(Ingredients.Contains));
        DishId = index < 0 ? NoDish : _dishGroups[index].Dish;
    }

    /// <summary>
    /// The limit itself is still allowed: with a foodCount of 3, only 4 or more are over.
    /// </summary>
    public bool IsOverFoodCount(int foodCount) => Ingredients.Count > foodCount;

    public int GetProductIngredientCnt() => _productIngredients.Count;

    public List<ProductIngredientWithPuppet> GetProductIngredientWithPuppets() =>
        [.. _productIngredients.OfType<ProductIngredientWithPuppet>()];

    /// <summary>Shows ingredients whose data the product has already.</summary>
    /// <param name="linkedId">The device; -1 for an order.</param>
    public void AddIngredients(List<int> ingredients, bool isOrder, int linkedId)
    {
        if (Catalogue is not { } catalogue) return;
        // The shared picture is created once and reused. When none fits, the field stays null and
        // the next call searches again.
        _productIngredientGroup ??= catalogue.TryGetIngredientGroup(ingredients, linkedId)?.Create(Object);
        // The group returns what it cannot show, and only that gets pieces of its own; without a
        // group, everything does.
        foreach (var ingredient in _productIngredientGroup?.TryAddIngredients(ingredients) ?? ingredients)
        {
            // The choice depends on everything the product holds, so the data must have been added
            // before. A missing template ends the call: earlier pieces stay, later ingredients are
            // not shown.
            if (catalogue.GetIngredientTemplate(Ingredients, ingredient, _indexOfContainer, linkedId)?.Create(Object) is not { } added)
                return;
            added.Initialize(isOrder, this);
            _productIngredients.Add(added);
            // Older pieces are told as well, so that one covered by the newcomer can hide its
            // picture.
            foreach (var one in _productIngredients) one.AddIngredient(ingredient);
        }
    }

    public void InitIngredients(bool isOrder)
    {
        // With a null holder the pieces ignore later AddIngredient calls.
        foreach (var ingredient in _productIngredients) ingredient.Initialize(isOrder, null);
    }

    public void CheckAndCreatePlate(int dishId)
    {
        if (Catalogue?.GetPlateTemplate(dishId, GameConfig.Current.Get<DishConfig>().GetDishGroup(dishId))?.Create(Object) is { } plate)
            plate.Initialize(Stage.Of(plate.LinkedId));
    }

    /// <summary>Begins to cook what the product holds.</summary>
    public void AddCooking(ProductContainer container, int linkedId, bool force)
    {
        // A copy, because the targets' ingredients added below only help to choose the template
        // and must not become part of this product.
        var ingredients = Ingredients.ToList();
        if (container.TransferDependencies)
            foreach (var target in container.Targets.OfType<ProductContainer>()) ingredients.AddRange(target.Ingredients);
        // When no template fits, the holder stays as it was and nothing begins to cook.
        if (Catalogue?.GetProductTemplate(ingredients, linkedId, _indexOfContainer)?.Create(Object) is not { } cooking) return;
        if (cooking is IIngredientState state) _productStateList.Add(state);
        ProductCooking = cooking;
        cooking.Initialize(container);
        // Must follow Initialize, which binds the handlers that react to this trigger. It carries
        // the product's own ingredients, without those of the targets.
        cooking.FireTrigger(new ProductIngredientTrigger(Ingredients, force));
    }

    /// <returns>Whether the product itself did something with the tap.</returns>
    public bool OnSingleTapped() => Object.GetInChildren<ProductCooking>()?.FireTrigger(new ProductTappedTrigger()) == true;

    public void Dispose()
    {
        // Inactive timers are included, and all are disposed before the object that holds them is
        // destroyed.
        foreach (var timer in Object.GetAll<CookerTimer>(evenInactive: true)) timer.Dispose();
        Object.Destroy();
    }
}
