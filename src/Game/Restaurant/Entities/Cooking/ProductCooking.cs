/*
 * Drives the cooking of one product. Initialize records the container, works out the speed, binds
 * the handlers to the machine's events and only then starts the machine. From there control runs
 * in a loop: entering a state starts the timer, and the timer's end fires the trigger that asks
 * the machine for the next state. The container hears of the stages through its own callbacks, and
 * the figure through the state and speed events. StateMachine and CookingTimer must be assigned
 * before Initialize is called.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What a product's holder asks of each of its cooking parts.</summary>
public interface IIngredientState
{
    /// <summary>
    /// ProductHolder joins the answers of its parts with TrueForAll, so a single part that says no
    /// decides for the whole product.
    /// </summary>
    bool IsCooking();

    bool IsBurt();

    bool IsReadyToServe();

    bool IsAccepting();
}

/// <summary>What a product's driver does when its machine changes state.</summary>
public enum ProductHandler
{
    /// <summary>
    /// Each name stands for one binding in BindStates and can be put into LeftOut to drop it.
    /// </summary>
    OnEnterPreparing, OnEnterCooking, OnExitCooking, OnEnterWaitNext, OnEnterCooked, OnEnterBurning, OnExitBurning, OnEnterBurnt,
    OnChangeState,
}

/// <summary>Cooks one product: turns the states of its machine into a ring, smoke and sounds, and tells its place about them.</summary>
public class ProductCooking : AbstractProductCooking, IIngredientState
{
    /// <summary>While this guide explains cooking, everything is done soon.</summary>
    const int FirstCookGuide = 32000341;

    const float FirstCookTime = 2.5f;
    const float MoveTime = 0.2f;
    /// <summary>
    /// Negative, so the "&gt; 0" checks on the delays read it as switched off; a delay of 0 counts
    /// as off too.
    /// </summary>
    const float Unset = -1;

    public SceneObject? BurntSmokePs;
    public SoundEffect BurntSound = SoundEffect.MealBurnt;

    /// <summary>Nothing makes it faster.</summary>
    public bool CantFlashWork;

    public CookerTimer CookingTimer = null!;

    /// <summary>Seconds until it vanishes once it is burnt; else it stays.</summary>
    public float DelayDestroyProduct = Unset;

    public SceneObject? FlashPotGo;
    public bool HideCookingTimerObj;
    public AbstractProductStateMachine StateMachine = null!;
    public SceneObject? WorkingSmokePs;
    public float DelayPlayBurntSound = Unset;
    public bool DestoryProductSoundCanNotStop;
    public bool FlashPotRePlayTag;

    /// <summary>It burns also where nothing may burn.</summary>
    public bool IgnoreNoBurnt;

    /// <summary>Nobody minds when it burns.</summary>
    public bool IgnoreBurntFail;

    /// <summary>Handlers that this product does without.</summary>
    public List<ProductHandler> LeftOut = [];

    AudioPlayer? _burntSoundPlayer;
    /// <summary>
    /// The answer of the last speed check. It is kept because OnEnterCooking needs it later, when
    /// no speed message is at hand.
    /// </summary>
    bool _isFlashWork;

    public override ProductState CurrentState => StateMachine.CurrentState;

    public override bool IsBurnt => StateMachine.IsBurnt;

    public override bool IsCooking => StateMachine.IsCooking;

    public override bool IsReadyToServe => StateMachine.IsReadyToServe;

    public override bool IsAccepting => StateMachine.IsAccepting;

    /// <summary>Seconds.</summary>
    public float CookTime
    {
        get
        {
            // The guide wins over both the configured time and the division into steps.
            if (GuideManager.Instance is { IsInGuide: true, CurGuideTriggerId: FirstCookGuide }) return FirstCookTime;
            var whole = Container?.CookTime ?? 0;
            return StateMachine is MultipleStepProductStateMachine steps ? steps.GetStepTime(whole) : whole;
        }
    }

    /// <summary>Seconds; 0 for what never burns.</summary>
    public float OverCookTime => Container?.OverCookTime ?? 0;

    public int LastReceivedId => Container?.LastReceivedId ?? 0;

    /// <summary>
    /// An overcook time of 0 rules burning out, even with IgnoreNoBurnt. Without a level the
    /// comparison with null is true, so burning is allowed.
    /// </summary>
    public bool CanBurnt => OverCookTime > 0 && (LevelManager.Instance?.CanBurnt != false || IgnoreNoBurnt);

    bool IIngredientState.IsCooking() => IsCooking;

    bool IIngredientState.IsBurt() => IsBurnt;

    bool IIngredientState.IsReadyToServe() => IsReadyToServe;

    bool IIngredientState.IsAccepting() => IsAccepting;

    public override bool FireTrigger(ProductStateTrigger trigger) => StateMachine.FireTrigger(trigger);

    public override void Initialize(ProductContainer container)
    {
        StateMachine.SetIgnoreNoBurnt(IgnoreNoBurnt);
        Listen<LevelEventDefine.CookerTimerFlowRateChanged>(message =>
        {
            // Messages for other player types leave this product's speed alone.
            if (message.PlayerType == PlayerType.Player) UpdateProductCookingSpeed(false);
        });
        Container = container;
        // Must come before the machine starts: OnEnterCooking reads the DynamicTimeScale and
        // _isFlashWork that are set here.
        UpdateProductCookingSpeed(isInit: true);
        // Only the scale changes; the timer is neither stopped nor deactivated, and its end still
        // moves the machine on.
        if (HideCookingTimerObj) CookingTimer.Object.Scale = Vector3.Zero;
        InitGraph();
        var look = Object.Get<ProductAnimation>();
        look?.Initialize(this);
        BindStates(look);
        // Comes last, so that state events raised during the start already find their handlers.
        StateMachine.Initialize();
    }

    public void UpdateProductCookingSpeed(bool isInit)
    {
        // The fallback for products that cannot be sped up and for scenes without a level.
        DynamicTimeScale = NormalTimeScale;
        if (CantFlashWork || LevelManager.Instance is not { } level) return;
        var isSpeedUp = level.CheckDevicesIsSpeedUp(out var flowRate, out _isFlashWork);
        // A flow rate of 2 on a normal scale of 1.5 gives 3.
        DynamicTimeScale = flowRate * NormalTimeScale;
        // The speed is stored in every state, but the timer is touched only while cooking.
        // Otherwise the burning countdown, which starts at rate 1, would be sped up as well.
        if (CurrentState != ProductState.Cooking) return;
        CookingTimer.FlowRate = DynamicTimeScale;
        CookingTimer.RefreshWorkIcon(isSpeedUp);
        CookingTimer.SetJumpCount(_isFlashWork);
        if (_isFlashWork && !isInit) ShowFlashPotAnimation();
        // Sent after DynamicTimeScale is set, because the figure computes its new clip speed from
        // that value.
        LevelEventDefine.ProductCookingTimeFlowRateChanged.SendEventMessage(this);
    }

    /// <summary>Finishes what cooks at once.</summary>
    public void FlashPot()
    {
        if (!CantFlashWork && CurrentState == ProductState.Cooking) CookingTimer.SetJumpCount(true);
    }

    public void UpdateBurntState()
    {
        // Without a level the comparison is false and no trigger is fired.
        if (LevelManager.Instance?.CanBurnt == false) FireTrigger(new ProductNoBurntTrigger());
    }

    protected override void OnDestroy()
    {
        // The player is null until the burnt sound has been started, so a product that never burnt
        // has nothing to stop.
        if (!DestoryProductSoundCanNotStop && _burntSoundPlayer != null)
            SEManager.Instance.Stop(BurntSound, _burntSoundPlayer, isNeedFade: false);
    }

    void InitGraph()
    {
        foreach (var piece in Object.GetAll<UpgradableEntity>()) piece.Initialize(Stage.Of(piece.LinkedId));
    }

    /// <summary>A template only has to name what is unusual.</summary>
    void BindStates(ProductAnimation? look)
    {
        // Any other kind of machine gets no handlers here, and the figure is not bound either.
        if (StateMachine is not DefaultProductStateMachine machine) return;
        Bind(ProductHandler.OnEnterPreparing, machine.OnEnterPreparing, OnEnterPreparing);
        Bind(ProductHandler.OnEnterCooking, machine.OnEnterCooking, OnEnterCooking);
        // The timer is read now, when the delegate is made. One assigned later would not be reset
        // by this handler.
        Bind(ProductHandler.OnExitCooking, machine.OnExitCooking, CookingTimer.Reset);
        Bind(ProductHandler.OnEnterCooked, machine.OnEnterCooked, () => Container?.OnCooked(true));
        Bind(ProductHandler.OnEnterBurning, machine.OnEnterBurning, OnEnterBurning);
        Bind(ProductHandler.OnExitBurning, machine.OnExitBurning, CookingTimer.Reset);
        Bind(ProductHandler.OnEnterBurnt, machine.OnEnterBurnt, OnEnterBurnt);
        // Added without Bind, so LeftOut cannot switch the figure off.
        if (look != null) machine.OnStateChanged.AddListener(look.OnProductStateChanged);
        Bind(ProductHandler.OnChangeState, machine.OnStateChanged, () => Container?.OnProductStateChanged());
        if (machine is MultipleStepProductStateMachine steps) Bind(ProductHandler.OnEnterWaitNext, steps.OnEnterWaitNext, OnEnterWaitNext);
        if (machine is ConsumeProductStateMachine servings && look is ConsumeProductAnimationSkeleton level)
            servings.OnConsumeCountChanged.AddListener(level.OnConsumeCountChanged);
        if (machine is MultipleIngredientProductStateMachine courses && look is MultipleIngredientProductAnimationSkeleton tracks)
            courses.OnAddNewIngredient.AddListener(tracks.AddNewIngredient);
    }

    void Bind(ProductHandler name, SceneEvent moment, Action handler)
    {
        // LeftOut is read only at this moment; changes after Initialize have no effect.
        if (!LeftOut.Contains(name)) moment.AddListener(handler);
    }

    /// <summary>
    /// No callback is passed, so this timer fires no trigger; the next step has to be set off from
    /// elsewhere.
    /// </summary>
    void OnEnterWaitNext() => CookingTimer.StartCounting(CookerTimer.Type.WaitNext, Unset, null, 1);

    /// <summary>It first moves in from the place that was reserved for it.</summary>
    void OnEnterPreparing()
    {
        // Without a reserved container there is no move, and this handler fires no finishing
        // trigger.
        if (Container?.ReservedTarget is not ProductContainer from) return;
        // The goal must be read before the product is put back to its starting point, or the move
        // would have no length.
        var to = Object.WorldPosition;
        Object.WorldPosition = from.Object.WorldPosition;
        Tween.Value(Object.WorldPosition, to, MoveTime, place => Object.WorldPosition = place).SetTarget(Object)
            .SetClock(Object.Clock)
            .OnComplete(() => FireTrigger(new ProductPreparingFinishedTrigger()));
    }

    void OnEnterCooking()
    {
        // With flash work the timer, the smoke and the container's OnEnterCooking are all skipped,
        // and the cooking state is ended at once.
        if (_isFlashWork)
        {
            ShowFlashPotAnimation();
            FireTrigger(new ProductCookTimerEndedTrigger(CanBurnt));
            return;
        }
        Container?.OnEnterCooking();
        // CanBurnt is evaluated when the timer ends, not when it starts, so a change during
        // cooking still counts.
        CookingTimer.StartCounting(
            CookerTimer.Type.Working, CookTime, () => FireTrigger(new ProductCookTimerEndedTrigger(CanBurnt)), DynamicTimeScale);
        WorkingSmokePs.TrySetActive(true);
    }

    void OnEnterBurning()
    {
        // Entering Burning also means that the food is done; false tells the container apart from
        // the Cooked state, which passes true.
        Container?.OnCooked(false);
        // Needed although OnEnterCooking does the same, since flash work skips the smoke there.
        WorkingSmokePs.TrySetActive(true);
        // The rate is 1, so faster devices do not shorten the time before it burns.
        CookingTimer.StartCounting(CookerTimer.Type.Burning, OverCookTime, () => FireTrigger(new ProductBurningTimerEndedTrigger()), 1);
    }

    void OnEnterBurnt()
    {
        Container?.OnEnterBurnt();
        WorkingSmokePs.TrySetActive(false);
        Start(SetBurntSmokePsShowState);
        if (!IgnoreBurntFail) LevelEventDefine.ProductBurnt.SendEventMessage(Container?.ProductHolder, Object);
        if (DelayDestroyProduct > 0) Start(DelayDestroy);
    }

    async Task SetBurntSmokePsShowState()
    {
        BurntSmokePs.TrySetActive(true);
        // The smoke is already showing; only the sound waits.
        if (DelayPlayBurntSound > 0) await Clock.Game.Delay(DelayPlayBurntSound, this);
        _burntSoundPlayer = SEManager.Instance.Play(BurntSound);
    }

    async Task DelayDestroy()
    {
        await Clock.Game.Delay(DelayDestroyProduct, this);
        // The place may have been cleared or refilled during the wait. If this product burns with
        // a delay of 3 seconds and is replaced after 2, the check keeps the new one from being
        // removed.
        if (Container?.ProductHolder?.ProductCooking != this) return;
        Container.RemoveReservedTarget();
        Container.RemoveProduct(isThrow: false);
    }

    void ShowFlashPotAnimation() => Effects.ShowFlashPot(FlashPotGo, FlashPotRePlayTag);
}
