/*
 * Drives the robot round a loop of cooking, reading orders and serving. FireTrigger hands a
 * trigger to CheckTransitions, which looks up the next state and passes it to Transit; Transit
 * stores it and calls stateChanged. The owner starts the state's work in that callback and fires
 * the next trigger when it is done, so a state that never reports back stops the loop.
 */
namespace Torvik.Quenbar.Restaurant.Level;

public enum BehaviorState { None = -1, TryProduct = 1, WaitingForService = 2, CheckService = 3, InService = 4 }

public abstract class BehaviorStateTrigger;

public sealed class StartTrigger : BehaviorStateTrigger;

public sealed class ProductTapOverTrigger : BehaviorStateTrigger;

public sealed class CustomerOrderDisplayTrigger : BehaviorStateTrigger;

public sealed class CheckMenuOverTrigger : BehaviorStateTrigger;

public sealed class ServiceOverTrigger : BehaviorStateTrigger;

public abstract class AbstractRobotBehaviorStateMachine(Action<BehaviorState> stateChanged)
{
    public BehaviorState CurrentState { get; private set; } = BehaviorState.None;

    /// <returns>Whether the present state was waiting for it.</returns>
    public bool FireTrigger(BehaviorStateTrigger trigger) => CheckTransitions(trigger);

    protected abstract bool CheckTransitions(BehaviorStateTrigger trigger);

    protected void Transit(BehaviorState state)
    {
        // Stored before the callback, because work that ends at once may fire the next trigger
        // from inside stateChanged, and that must be matched against the new state.
        CurrentState = state;
        stateChanged(state);
        Robot.Trace($"StateMachine Transit CurrentState is {state}");
    }
}

/// <summary>Cook, read the orders, serve, and again.</summary>
public sealed class DefaultRobotBehaviorStateMachine(Action<BehaviorState> stateChanged) : AbstractRobotBehaviorStateMachine(stateChanged)
{
    protected override bool CheckTransitions(BehaviorStateTrigger trigger)
    {
        // An unlisted pair gives null: a ServiceOverTrigger during TryProduct changes nothing and
        // returns false.
        BehaviorState? next = (CurrentState, trigger) switch
        {
            (BehaviorState.None, StartTrigger) => BehaviorState.TryProduct,
            (BehaviorState.TryProduct, ProductTapOverTrigger) => BehaviorState.CheckService,
            (BehaviorState.WaitingForService, CustomerOrderDisplayTrigger) => BehaviorState.CheckService,
            (BehaviorState.CheckService, CheckMenuOverTrigger) => BehaviorState.InService,
            (BehaviorState.InService, ServiceOverTrigger) => BehaviorState.TryProduct,
            _ => null,
        };
        if (next is { } state) Transit(state);
        return next != null;
    }
}
