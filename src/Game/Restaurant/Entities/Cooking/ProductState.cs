namespace Torvik.Quenbar.Restaurant.Entities;

public enum ProductState { None = -1, Preparing = 1, Cooking = 2, WaitNext = 3, Cooked = 5, Burning = 6, Burnt = 7, Consume = 8 }

/// <summary>Something that may move a product on to its next state.</summary>
public abstract record ProductStateTrigger;

/// <summary>The product has moved to its place.</summary>
public sealed record ProductPreparingFinishedTrigger : ProductStateTrigger;

public sealed record ProductCookTimerEndedTrigger(bool CanBurnt) : ProductStateTrigger;

public sealed record ProductBurningTimerEndedTrigger : ProductStateTrigger;

/// <param name="Force">The product is finished at once.</param>
public sealed record ProductIngredientTrigger(List<int> Ingredients, bool Force) : ProductStateTrigger;

/// <summary>Its place was tapped and could not serve.</summary>
public sealed record ProductTappedTrigger : ProductStateTrigger;

/// <summary>Nothing burns in this level.</summary>
public sealed record ProductNoBurntTrigger : ProductStateTrigger;

/// <param name="ConsumeCount">Portions taken so far.</param>
public sealed record ConsumeOnceTrigger(int ConsumeCount) : ProductStateTrigger;
