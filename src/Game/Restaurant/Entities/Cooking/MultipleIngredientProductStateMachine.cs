/*
 * Runs a product whose added ingredients each bring their own course. An ingredient is recorded,
 * its setting becomes the current one, and the product enters the first state of that setting.
 * When the cook timer ends, the current setting decides whether the product may burn.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Its course depends on the ingredient that came last.</summary>
public sealed class MultipleIngredientProductStateMachine : DefaultProductStateMachine
{
    public List<ProductSetting> ProductSettings = [];

    ProductSetting? _curProductSetting;

    public List<int> Ingredients { get; } = [];

    public SceneEvent<int> OnAddNewIngredient = new();

    protected override bool CheckTransitions(ProductStateTrigger trigger)
    {
        // An ingredient that comes during Cooking is neither recorded nor announced.
        if (trigger is ProductIngredientTrigger added) { if (CurrentState != ProductState.Cooking) AddNewProduct(added); }
        else if (trigger is ProductCookTimerEndedTrigger { CanBurnt: true }
            && _curProductSetting?.ProductStates.Contains(ProductState.Burnt) != true)
            base.CheckTransitions(new ProductCookTimerEndedTrigger(CanBurnt: false));
        else base.CheckTransitions(trigger);
        // False even after a transition, so a change is learnt from the events.
        return false;
    }

    void AddNewProduct(ProductIngredientTrigger added)
    {
        Ingredients.AddRange(added.Ingredients);
        Log.Verbose($"AddNewProduct  {added.Ingredients[0]}");
        foreach (var ingredient in added.Ingredients)
        {
            _curProductSetting = ProductSettings.Find(setting => setting.IngredientId == ingredient);
            if (_curProductSetting == null) { Log.Error($"[Cooking] '{Object.Path}' has no course for {ingredient}"); continue; }
            // Announced before Transit, so listeners know the ingredient when the state events
            // arrive. The setting needs at least one state, since the first is read next.
            OnAddNewIngredient.Invoke(ingredient);
            Transit(added.Force ? ProductState.Cooked : _curProductSetting.ProductStates[0]);
        }
    }
}
