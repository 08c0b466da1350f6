namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A product that is used up in several portions.</summary>
public sealed class ConsumeProductStateMachine : DefaultProductStateMachine
{
    /// <summary>Receives the portions taken so far.</summary>
    public event Action<int>? OnConsumeCountChanged;

    protected override bool CheckTransitions(ProductStateTrigger trigger)
    {
        if (CurrentState == ProductState.Consume && trigger is ConsumeOnceTrigger once)
        {
            OnConsumeCountChanged?.Invoke(once.ConsumeCount);
            return false;
        }
        return (CurrentState, trigger) is (ProductState.Cooking, ProductCookTimerEndedTrigger { CanBurnt: false })
            ? Transit(ProductState.Consume)
            : base.CheckTransitions(trigger);
    }
}
