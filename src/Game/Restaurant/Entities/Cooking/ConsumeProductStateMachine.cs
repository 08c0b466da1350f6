/*
 * Puts a finished dish into Consume instead of Cooked and reports each portion from there.
 * Triggers it does not treat itself go to the default course.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A product that is used up in several portions.</summary>
public sealed class ConsumeProductStateMachine : DefaultProductStateMachine
{
    /// <summary>Receives the portions taken so far.</summary>
    public SceneEvent<int> OnConsumeCountChanged = new();

    protected override bool CheckTransitions(ProductStateTrigger trigger)
    {
        if (CurrentState == ProductState.Consume && trigger is ConsumeOnceTrigger once)
        {
            // Taking a portion leaves the state alone, so no state event is sent and the result is
            // false.
            OnConsumeCountChanged.Invoke(once.ConsumeCount);
            return false;
        }
        var isDone = trigger is ProductIngredientTrigger { Force: true }
            || (CurrentState, trigger) is (ProductState.Cooking, ProductCookTimerEndedTrigger { CanBurnt: false });
        return isDone ? Transit(ProductState.Consume) : base.CheckTransitions(trigger);
    }
}
