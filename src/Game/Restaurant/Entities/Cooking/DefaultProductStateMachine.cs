/*
 * Carries the usual course from Preparing through Cooking to Cooked, or to Burning and Burnt.
 * CheckTransitions matches the present state with the trigger, and Transit in the base class then
 * calls the hooks below, which pass the change on as scene events. Derived machines treat their
 * own triggers first and leave the rest to this table.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Cooks, is ready, then burns. What a state brings is done by the product's driver unless the template says otherwise.</summary>
public class DefaultProductStateMachine : AbstractProductStateMachine
{
    public SceneEvent OnEnterPreparing = new();
    public SceneEvent OnEnterCooking = new();
    public SceneEvent OnExitCooking = new();
    public SceneEvent OnEnterCooked = new();
    public SceneEvent OnEnterBurning = new();
    public SceneEvent OnExitBurning = new();
    public SceneEvent OnEnterBurnt = new();
    public SceneEvent OnStateChanged = new();

    /// <summary>
    /// The end of the cook timer leads to Burning if the dish can burn, else to Cooked. A forced
    /// ingredient works from any state. A pair without a row changes nothing and gives false.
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
        // From Cooking to Burning the listeners hear OnExitCooking, OnEnterBurning and then
        // OnStateChanged.
        if (state == ProductState.Cooking) OnExitCooking.Invoke();
        else if (state == ProductState.Burning) OnExitBurning.Invoke();
    }

    protected override void OnEnterState(ProductState state)
    {
        // States without a case, such as Consume, send no enter event but still reach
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
