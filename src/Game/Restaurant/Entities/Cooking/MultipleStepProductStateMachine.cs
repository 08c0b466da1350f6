using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

public sealed class StepSetting
{
    /// <summary>Seconds; -1 for a share of the device's cook time.</summary>
    public float StepFixedWorkTime = -1;

    /// <summary>Its share is the whole cook time.</summary>
    public bool UseRealConfigTime;

    public DeviceWorkingSound StepWorkingSound = DeviceWorkingSound.None;
}

/// <summary>Cooks in several steps, and waits between them for the next ingredient without burning.</summary>
public sealed class MultipleStepProductStateMachine : DefaultProductStateMachine
{
    public SceneEvent OnEnterWaitNext = new();

    /// <summary>One for each step.</summary>
    public List<StepSetting> StepFixedWorkTimes = [];

    /// <summary>Steps that only wait for the next ingredient; never the last one.</summary>
    public List<int> IgnoreStepStateChange = [];

    readonly DeviceSound _makeSound = new();
    bool _hasCooked;

    /// <summary>All that has arrived, in its order.</summary>
    public List<int> Ingredients { get; } = [];

    /// <summary>From 1.</summary>
    public int CurrentStep { get; private set; } = 1;

    public int TotalStep => StepFixedWorkTimes.Count;

    StepSetting Step => StepFixedWorkTimes[Math.Min(CurrentStep, TotalStep) - 1];

    /// <summary>Seconds of the present step.</summary>
    public float GetStepTime(float cookTime) =>
        Step.StepFixedWorkTime >= 0 ? Step.StepFixedWorkTime : Step.UseRealConfigTime ? cookTime : cookTime / TotalStep;

    protected override bool CheckTransitions(ProductStateTrigger trigger)
    {
        if (trigger is ProductIngredientTrigger added) return Receive(added);
        if (CurrentState != ProductState.Cooking || trigger is not ProductCookTimerEndedTrigger) return base.CheckTransitions(trigger);
        _hasCooked = true;
        if (CurrentStep < TotalStep) return Transit(ProductState.WaitNext);
        StopMakeSound();
        return base.CheckTransitions(trigger);
    }

    protected override void OnEnterState(ProductState state)
    {
        if (state == ProductState.WaitNext) OnEnterWaitNext.Invoke();
        else base.OnEnterState(state);
    }

    protected override void OnUpdate() => _makeSound.Follow(Object);

    protected override void OnDestroy() => StopMakeSound();

    bool Receive(ProductIngredientTrigger added)
    {
        // Where everything is done at once, the first step is over before its own ingredient is reported.
        var isOfFirstStep = _hasCooked && Ingredients.Count == 0;
        Ingredients.AddRange(added.Ingredients);
        if (added.Force)
        {
            CurrentStep = TotalStep;
            return Transit(ProductState.Cooked);
        }
        if (CurrentState != ProductState.WaitNext || isOfFirstStep) return false;
        StopMakeSound();
        CurrentStep++;
        _makeSound.PlayLooping(Step.StepWorkingSound.Convert2SoundEffect());
        var cooks = !IgnoreStepStateChange.Contains(CurrentStep);
        Transit(cooks ? ProductState.Cooking : ProductState.WaitNext);
        return cooks;
    }

    void StopMakeSound()
    {
        if (TotalStep > 0) _makeSound.Stop(Step.StepWorkingSound.Convert2SoundEffect(), isNeedFade: true);
    }
}
