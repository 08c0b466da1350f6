/*
 * Holds the present state of a product and the frame in which it changes. A trigger goes through
 * FireTrigger to CheckTransitions, where a derived class picks the next state and calls Transit,
 * which runs the hooks around the change. The state lists turn the current state into the
 * yes-or-no answers; a list left empty answers no.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Decides when a product cooks, is ready and burns.</summary>
public abstract class AbstractProductStateMachine : SceneComponent
{
    [Authored] ProductState _initialState = ProductState.None;

    public ProductState[] ReadyToServeStates = [];

    public ProductState[] CookingStates = [];

    /// <summary>Spoilt.</summary>
    public ProductState[] ThrowToTrashStates = [];

    /// <summary>It still takes ingredients.</summary>
    public ProductState[] AcceptStates = [];

    public virtual ProductState CurrentState { get; protected set; }

    public virtual bool IsReadyToServe => ReadyToServeStates.Contains(CurrentState);

    public virtual bool IsAccepting => AcceptStates.Contains(CurrentState);

    public virtual bool IsCooking => CookingStates.Contains(CurrentState);

    public virtual bool IsBurnt => ThrowToTrashStates.Contains(CurrentState);

    protected bool IgnoreNoBurnt { get; private set; }

    /// <summary>
    /// With None as the initial state no hook runs, and the product stays as it is until a trigger
    /// moves it.
    /// </summary>
    public void Initialize()
    {
        if (_initialState != ProductState.None) Transit(_initialState);
    }

    /// <returns>Whether the state has changed.</returns>
    public virtual bool FireTrigger(ProductStateTrigger trigger) => CheckTransitions(trigger);

    public void SetIgnoreNoBurnt(bool isIgnoreNoBurnt) => IgnoreNoBurnt = isIgnoreNoBurnt;

    /// <summary>
    /// Does not compare the states, so a move to the present state runs the hooks again and also
    /// returns true.
    /// </summary>
    protected bool Transit(ProductState state)
    {
        var previous = CurrentState;
        // Exit hooks still see the old CurrentState, while the enter and change hooks see the new
        // one.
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
