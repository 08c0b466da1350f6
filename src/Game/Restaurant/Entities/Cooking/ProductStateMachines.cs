/*
 * Moves a product through its cooking states in answer to triggers. FireTrigger hands a trigger to
 * CheckTransitions, where a subclass picks the next state and calls Transit, which runs the exit,
 * enter and change hooks. DefaultProductStateMachine turns those hooks into scene events; the two
 * classes derived from it handle their special cases first and leave the rest to its table. No
 * timer runs here: the end of cooking or burning has to arrive as a trigger.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Decides when a product cooks, is ready and burns.</summary>
public abstract class AbstractProductStateMachine : SceneComponent
{
    [Authored] ProductState _initialState = ProductState.None;

    /// <summary>
    /// These lists, not the state names, decide what counts as ready, cooking, spoilt or accepting.
    /// A state may stand in several of them, and an empty list makes its question answer no.
    /// </summary>
    public ProductState[] ReadyToServeStates = [];

    public ProductState[] CookingStates = [];

    /// <summary>Spoilt.</summary>
    public ProductState[] ThrowToTrashStates = [];

    /// <summary>It still takes ingredients.</summary>
    public ProductState[] AcceptStates = [];

    /// <summary>
    /// Holds 0 until the first Transit, which is the enum's default value and not None (-1).
    /// </summary>
    public virtual ProductState CurrentState { get; protected set; }

    public virtual bool IsReadyToServe => ReadyToServeStates.Contains(CurrentState);

    public virtual bool IsAccepting => AcceptStates.Contains(CurrentState);

    public virtual bool IsCooking => CookingStates.Contains(CurrentState);

    public virtual bool IsBurnt => ThrowToTrashStates.Contains(CurrentState);

    protected bool IgnoreNoBurnt { get; private set; }

    public void Initialize()
    {
        // With None no hook runs, and the machine waits for a trigger to bring its first state.
        if (_initialState != ProductState.None) Transit(_initialState);
    }

    /// <returns>Whether the state has changed.</returns>
    public virtual bool FireTrigger(ProductStateTrigger trigger) => CheckTransitions(trigger);

    public void SetIgnoreNoBurnt(bool isIgnoreNoBurnt) => IgnoreNoBurnt = isIgnoreNoBurnt;

    /// <summary>
    /// Exit hooks still see the old CurrentState, enter and change hooks the new one. Moving to the
    /// state already held runs all three again. The constant true lets a transition arm return the
    /// call directly.
    /// </summary>
    protected bool Transit(ProductState state)
    {
        var previous = CurrentState;
        OnExitState(previous);
        CurrentState = state;
        OnEnterState(state);
        OnChangeState(previous, state);
        return true;
    }

    protected abstract bool CheckTransitions(ProductStateTrigger trigger);

    protected abstract void OnExitState(ProductState state);

    protected abstract void OnEnterState(ProductState state);

    protected abstract void OnChangeState(ProductState previousState, ProductState nextState);
}

/// <summary>Cooks, is ready, then burns. What a state brings is done by the product's driver unless the template says otherwise.</summary>
public class DefaultProductStateMachine : AbstractProductStateMachine
{
    public SceneEvent OnEnterPreparing = new();
    public SceneEvent OnEnterCooking = new();
    public SceneEvent OnExitCooking = new();
    public SceneEvent OnEnterCooked = new();
    public SceneEvent OnEnterBurning = new();
    public SceneEvent OnEnterBurnt = new();
    public SceneEvent OnStateChanged = new();

    /// <summary>
    /// When the cook timer ends, CanBurnt true leads to Burning and false to Cooked, which no later
    /// timer trigger leaves. A forced ingredient matches from any state, even Burnt; an unforced
    /// one changes nothing here.
    /// </summary>
    protected override bool CheckTransitions(ProductStateTrigger trigger) => (CurrentState, trigger) switch
    {
        (ProductState.Preparing, ProductPreparingFinishedTrigger) => Transit(ProductState.Cooking),
        (ProductState.Cooking, ProductCookTimerEndedTrigger ended) => Transit(ended.CanBurnt ? ProductState.Burning : ProductState.Cooked),
        (ProductState.Burning, ProductBurningTimerEndedTrigger) => Transit(ProductState.Burnt),
        (_, ProductIngredientTrigger { Force: true }) => Transit(ProductState.Cooked),   // a dish that the tutorial puts there
        _ => false,
    };

    protected override void OnExitState(ProductState state)
    {
        if (state == ProductState.Cooking) OnExitCooking.Invoke();
    }

    protected override void OnEnterState(ProductState state)
    {
        // WaitNext and Consume have no event of their own, so entering them is seen only through
        // OnStateChanged.
        switch (state)
        {
            case ProductState.Preparing: OnEnterPreparing.Invoke(); break;
            case ProductState.Cooking: OnEnterCooking.Invoke(); break;
            case ProductState.Cooked: OnEnterCooked.Invoke(); break;
            case ProductState.Burning: OnEnterBurning.Invoke(); break;
            case ProductState.Burnt: OnEnterBurnt.Invoke(); break;
        }
    }

    protected override void OnChangeState(ProductState previousState, ProductState nextState) => OnStateChanged.Invoke();
}

/// <summary>A product that is used up in several portions.</summary>
public sealed class ConsumeProductStateMachine : DefaultProductStateMachine
{
    /// <summary>Receives the portions taken so far.</summary>
    public event Action<int>? OnConsumeCountChanged;

    protected override bool CheckTransitions(ProductStateTrigger trigger)
    {
        if (CurrentState == ProductState.Consume && trigger is ConsumeOnceTrigger once)
        {
            // Taking a portion reports the count but keeps the state, hence false.
            OnConsumeCountChanged?.Invoke(once.ConsumeCount);
            return false;
        }
        // Only the end that cannot burn is diverted to Consume. With CanBurnt true the base table
        // leads to Burning and then Burnt.
        return (CurrentState, trigger) is (ProductState.Cooking, ProductCookTimerEndedTrigger { CanBurnt: false })
            ? Transit(ProductState.Consume)
            : base.CheckTransitions(trigger);
    }
}

/// <summary>What one ingredient does to a product that is made of several.</summary>
public sealed class ProductSetting
{
    public int IngredientId = -1;

    /// <summary>The first is entered when the ingredient arrives; without Burnt the product never burns.</summary>
    public List<ProductState> ProductStates = [];
}

/// <summary>Its course depends on the ingredient that came last.</summary>
public sealed class MultipleIngredientProductStateMachine : DefaultProductStateMachine
{
    /// <summary>
    /// The first entry with a matching IngredientId wins.
    /// </summary>
    public List<ProductSetting> ProductSettings = [];

    ProductSetting? _curProductSetting;

    public List<int> Ingredients { get; } = [];

    public event Action<int>? OnAddNewIngredient;

    protected override bool CheckTransitions(ProductStateTrigger trigger)
    {
        // Ingredients that arrive during Cooking are dropped whole, forced or not, and are not
        // recorded.
        if (trigger is ProductIngredientTrigger added) { if (CurrentState != ProductState.Cooking) AddNewProduct(added); }
        else if (trigger is ProductCookTimerEndedTrigger { CanBurnt: true }
            && _curProductSetting?.ProductStates.Contains(ProductState.Burnt) != true)
            base.CheckTransitions(new ProductCookTimerEndedTrigger(CanBurnt: false));
        else base.CheckTransitions(trigger);
        // False is returned even after a transit, so callers learn of a change from CurrentState
        // or the events.
        return false;
    }

    void AddNewProduct(ProductIngredientTrigger added)
    {
        // Ids are recorded before their course is looked up, so Ingredients also holds those
        // without one. The list must not be empty, as the log reads its first id.
        Ingredients.AddRange(added.Ingredients);
        Log.Notice($"AddNewProduct  {added.Ingredients[0]}");
        foreach (var ingredient in added.Ingredients)
        {
            _curProductSetting = ProductSettings.Find(setting => setting.IngredientId == ingredient);
            // An unknown id leaves the course null; if it came last, the cook timer leads to
            // Cooked, not Burning.
            if (_curProductSetting == null) { Log.Error($"[Cooking] '{Object.Path}' has no course for {ingredient}"); continue; }
            OnAddNewIngredient?.Invoke(ingredient);
            // Each id makes its own transit, after its listeners were told: for ids 4 and 7 the
            // first state of 4 is entered, then that of 7, whose course stays in force. Unless
            // forced, a course needs at least one state.
            Transit(added.Force ? ProductState.Cooked : _curProductSetting.ProductStates[0]);
        }
    }
}
