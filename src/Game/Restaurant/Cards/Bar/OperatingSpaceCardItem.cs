/*
 * Runs the player's card from gathering energy to being played and back. Energy is promised in
 * _expectedEnergyValue when its flight starts and reaches the card through ChangeEnergy when it
 * lands; once the bar shows the full amount, RefreshEnergyUI activates the card. OnClick then
 * announces the play, empties the card and sets it to Releasing. The end of the curtain or of a
 * cooling leads through Settle back to Normal. Initialize must supply the card before any of this,
 * since the required energy comes from there.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// The player's card in the bar. It fills with the energy of served orders, glows when it is full, and is played by a tap.
/// </summary>
public sealed class OperatingSpaceCardItem : CompCardItemBase
{
    /// <summary>
    /// While this step of the tutorial plays, a tap counts even though the level does not run.
    /// </summary>
    const int PlayCardGuide = 32000051;
    const int FirstLevelDone = 1;
    /// <summary>
    /// Used instead of the card's own requirement while NoviceLevel is 1, whichever card is chosen.
    /// </summary>
    const int FirstRequiredEnergy = 3;

    /// <summary>
    /// A booster with this count gives RequiredEnergy instead of a number of its own.
    /// </summary>
    const int UpToFull = -1;

    [Child] readonly UIComponent _compCardEnterAnimation = null!;
    [Child("CompCardEnterAnimation/CompBase/LoaderCard")] readonly Loader _loaderCardAnimation = null!;
    [Child] readonly Loader _loaderEnergyAnimation = null!;
    [Child("ActivateStatus")] readonly Controller _activateStatusCtrl = null!;
    [Child("Enter")] readonly Transition _enterAnimation = null!;
    [Child("Activate")] readonly Transition _activateAnimation = null!;
    [Child("Deactivate")] readonly Transition _deactivateAnimation = null!;
    [Child("CompActivate/Status")] readonly Controller _statusCtrlCompActivate = null!;
    [Child("CompActivate/Activate")] readonly Transition _activateAnimCompActivate = null!;
    [Child("CompActivate/Releasing")] readonly Transition _releasingAnimCompActivate = null!;

    /// <summary>Promised since the card was last played, what is still flying included.</summary>
    int _expectedEnergyValue;

    /// <summary>Promised while the card could take nothing; it gets it when it is free again.</summary>
    int _owedEnergy;

    /// <summary>
    /// Set while a card that works for a while is in Releasing; it blocks new promises and sends a
    /// landing second chance to _owedEnergy.
    /// </summary>
    bool _isPauseCollectEnergy;

    /// <summary>On the level's clock.</summary>
    float _coolingEndTime;

    /// <summary>
    /// The whole length, against which the remaining time is measured for the bar.
    /// </summary>
    float _coolingDuration;

    public RestaurantCardItemStatus CurrentStatus { get; private set; }

    /// <summary>
    /// Null when there is no level; the clock then reads 0 and taps count only in the tutorial
    /// step.
    /// </summary>
    static LevelManager? Level => LevelManager.Instance;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Initialize loads the back of the card, and this hook swaps in the face during the
        // flight. It reads CardEntry only when it fires, so it can be set before there is a card.
        _compCardEnterAnimation.Transition("Enter")?.SetHook("Card", () => _loaderCardAnimation.Url = CardEntry?.IconUrl ?? "");
        // Hidden until ShowTextEnergy is called, although the text is already kept up to date.
        TextEnergy.Visible = false;
        Click.Add(_ => OnClick());
        UiToolkitUtils.AddClickEffect(this, scale: 0.94f);
        // Done once at construction, so that a second Initialize does not register the listeners
        // twice.
        RegisterEvents();
    }

    public override void Initialize(CardEntry? entry, PlayerType playerType)
    {
        // Comes first because it sets the energy icon that is copied below. Without an entry it
        // makes the card transparent, and nothing more is loaded.
        base.Initialize(entry, playerType);
        if (entry == null) return;
        _loaderCardAnimation.Url = entry.NormalBackIconUrl ?? "";
        _loaderEnergyAnimation.Url = LoaderEnergyIcon.Url;
    }

    protected override int RequiredEnergyOf(CardEntry entry) =>
        GameSave.Current.Get<GuideProfile>().NoviceLevel == FirstLevelDone ? FirstRequiredEnergy : entry.RequiredEnergy;

    /// <summary>Plays the card when it is full and the level runs.</summary>
    public void OnClick()
    {
        if (Level?.IsRunning != true && !GuideManager.Instance.IsPlayingGuideById(PlayCardGuide)) return;
        // A tap on a card that is still gathering, at work or cooling does nothing.
        if (CardEntry == null || CurrentStatus != RestaurantCardItemStatus.Activate || CurrentEnergyValue < RequiredEnergy) return;
        SEManager.Instance.Play(SoundEffect.UseSkill);
        LevelEventDefine.UseCardInGame.SendEventMessage(CardEntry.Id, PlayerType.Player, null);
        // The order matters: Empty draws the bar at 0, and SetReleasingStatus then shows it full
        // for the time of the work. The other way round the card would work with an empty bar.
        Empty();
        SetReleasingStatus();
    }

    protected override void RefreshEnergyUI(float energyValue)
    {
        base.RefreshEnergyUI(energyValue);
        // Goes by the displayed value, so in an animated gain from 3 to 4 with 4 required the card
        // lights up when the bar arrives, not when the energy is booked.
        if (CardEntry != null && CurrentDisplayEnergyValue >= RequiredEnergy) SetActivateStatus();
    }

    /// <summary>The card flies in turned over and shows its face; over when it has landed.</summary>
    public async Task ShowEnterEffect()
    {
        // Started but not yet awaited, so that the sound is scheduled alongside the flight rather
        // than after it.
        var entered = _enterAnimation.PlayAsync();
        SEManager.Instance.Play(SoundEffect.CardFlyEnter, delay: 1);
        await entered;
        // Swaps the flown parts for the standing ones; before the landing both would be seen.
        SetEnterUIStatus(isPreparingEnterStatus: false);
    }

    public void ShowTextEnergy() => TextEnergy.Visible = true;

    /// <param name="isPreparingEnterStatus">The parts that fly in instead of those that stand there.</param>
    public void SetEnterUIStatus(bool isPreparingEnterStatus)
    {
        // The flying parts and the standing face are shown in turn, never together.
        _compCardEnterAnimation.Visible = _loaderEnergyAnimation.Visible = isPreparingEnterStatus;
        ShowFace(!isPreparingEnterStatus);
    }

    public void ShowFace(bool isVisible) => LoaderCardIcon.Visible = LoaderEnergyIcon.Visible = isVisible;

    /// <summary>Points at the card.</summary>
    public void ShowCardIconJump() => _activateAnimation.Play(times: 3);

    /// <summary>
    /// A card without an entry has 0 required and 0 promised, which also ends in false here.
    /// Activate and Cooling refuse as well, whatever is promised.
    /// </summary>
    public bool IsCanCollectEnergy() => _expectedEnergyValue < RequiredEnergy
        && (CurrentStatus == RestaurantCardItemStatus.Normal
            || (CurrentStatus == RestaurantCardItemStatus.Releasing && !_isPauseCollectEnergy));

    /// <summary>
    /// Takes a difference, not a new total; a negative value lowers the energy, down to 0 at the
    /// least.
    /// </summary>
    public void ChangeEnergy(int value, bool playAnim)
    {
        var energy = Math.Clamp(CurrentEnergyValue + value, 0, RequiredEnergy);
        if (energy == CurrentEnergyValue) return;
        SetEnergyValue(energy, playAnim);
        // Sends the new total after clamping, not the difference that was asked for.
        LevelEventDefine.CardEnergyUnitsChanged.SendEventMessage(energy, PlayerType.Player, playAnim);
    }

    void RegisterEvents()
    {
        Listen<CustomerEventDefine.FinishSingleOrder>(TakeFromOrder);
        Listen<LevelEventDefine.EnergyAgentByUseShortcutProp>(TakeFromBooster);
        Listen<LevelEventDefine.UsePropResume>(_ => TakeFromSecondChance());
        Listen<LevelEventDefine.ClickHudCard>(_ => OnClick());
        Listen<LevelEventDefine.LevelUpdate>(_ => RefreshCoolingStatusUI());
        Listen<LevelEventDefine.SkillPreparationStageEnd>(message =>
        {
            if (message.PlayerType == PlayerType.Player) OnPreparationEnd(message.CoolingDuration);
        });
        Listen<LevelEventDefine.EndDisplayCardEffectBlackCurtain>(message =>
        {
            if (message.ReleasePlayer == PlayerType.Player) OnCurtainEnd();
        });
    }

    void TakeFromOrder(CustomerEventDefine.FinishSingleOrder order)
    {
        if (order.PlayerType != PlayerType.Player || order.Energy == 0 || !IsCanCollectEnergy()) return;
        // Reserved before the flight starts, so that a second order served meanwhile sees the
        // smaller gap.
        Expect(order.Energy);
        // Gets the order's full energy even when the promise is cut: with 5 required and 4
        // promised, an order of 3 adds 3 here but raises the promise by 1.
        Level?.LevelRuntimeData.AddMaxEnergy(order.Energy);
        LevelEventDefine.DisplayGetEnergy.SendEventMessage(order.PlayerType, order.EnergyGo, LoaderEnergyIcon, () =>
        {
            // The flight may outlast the card, and its landing must not touch a disposed
            // component.
            if (IsDisposed) return;
            // The first energy to land ends the work display; otherwise the card would gather
            // while its status still said Releasing.
            if (CurrentStatus == RestaurantCardItemStatus.Releasing) SetNormalStatus(isPlayEnergyResetAnim: false);
            ChangeEnergy(order.Energy, playAnim: true);
        });
    }

    /// <summary>The booster is spent only when the card takes its energy.</summary>
    void TakeFromBooster(LevelEventDefine.EnergyAgentByUseShortcutProp booster)
    {
        if (!IsCanCollectEnergy()) return;
        UserEventDefine.CostShortcutProp.SendEventMessage(booster.Id, 1, BoosterUsedLocation.ShortcutTools, default);
        // For a full refill this may be more than the gap; Expect and ChangeEnergy both cut it to
        // what is required.
        var energy = booster.Count == UpToFull ? RequiredEnergy : booster.Count;
        Expect(energy);
        SendRay(booster.Target.CentreInRoot, ignoreGamePause: false, () => ChangeEnergy(energy, playAnim: true));
    }

    /// <summary>Whoever goes on after a lost level gets a full card.</summary>
    void TakeFromSecondChance()
    {
        // Does not ask IsCanCollectEnergy, so it also promises energy to a card that is cooling or
        // at work.
        var energy = RequiredEnergy - _expectedEnergyValue;
        if (energy <= 0) return;
        _expectedEnergyValue = RequiredEnergy;
        SendRay(Game.Current.Stage.Size / 2, ignoreGamePause: true, () =>
        {
            // Decided at the landing, since the status may have changed during the flight.
            if (CurrentStatus == RestaurantCardItemStatus.Cooling
                || (CurrentStatus == RestaurantCardItemStatus.Releasing && _isPauseCollectEnergy))
                _owedEnergy += energy;
            else ChangeEnergy(energy, playAnim: true);
        });
    }

    /// <summary>
    /// Aims at where the card stands at the moment of sending, and drops the landing if the card is
    /// disposed by then.
    /// </summary>
    void SendRay(Vector2 source, bool ignoreGamePause, Action landed) =>
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
            source, CentreInRoot, RayLight.Green, () => { if (!IsDisposed) landed(); }, ignoreGamePause: ignoreGamePause);

    /// <summary>
    /// The upper limit keeps the promise comparable with RequiredEnergy: 4 promised plus 3 more
    /// with 5 required stays at 5.
    /// </summary>
    void Expect(int energy) => _expectedEnergyValue = Math.Clamp(_expectedEnergyValue + energy, 0, RequiredEnergy);

    void Empty()
    {
        // Energy owed from before the play is dropped too, so it cannot fill the card again after
        // its work.
        _expectedEnergyValue = _owedEnergy = 0;
        ChangeEnergy(-CurrentEnergyValue, playAnim: false);
    }

    /// <summary>The card is free again and takes what it could not take before.</summary>
    void Settle(bool isPlayEnergyResetAnim)
    {
        // The bar drains only when nothing has been promised since the play; with energy on its
        // way it goes straight to the current value.
        var (owed, drains) = (_owedEnergy, isPlayEnergyResetAnim && _expectedEnergyValue < 1);
        _owedEnergy = 0;
        SetNormalStatus(drains);
        if (owed > 0) ChangeEnergy(owed, playAnim: false);
        else if (!drains) RefreshEnergyUI(CurrentEnergyValue);
    }

    public void SetNormalStatus(bool isPlayEnergyResetAnim)
    {
        // Without this check a card that already gathers would announce Normal again and might
        // replay the drain.
        if (CurrentStatus == RestaurantCardItemStatus.Normal) return;
        _isPauseCollectEnergy = false;
        Change(RestaurantCardItemStatus.Normal);
        if (isPlayEnergyResetAnim) PlayEnergyResetAnim();
        Tell(isPlayEnergyResetAnim: isPlayEnergyResetAnim);
    }

    void SetActivateStatus()
    {
        if (CurrentStatus == RestaurantCardItemStatus.Activate) return;
        // Has to precede the two Play calls, because it stops both animations.
        Change(RestaurantCardItemStatus.Activate);
        _activateAnimation.Play(times: -1);
        _activateAnimCompActivate.Play(times: -1);
        SEManager.Instance.Play(SoundEffect.BoosterReady);
        Tell();
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { "CardTool", "Ready" });
    }

    void SetReleasingStatus()
    {
        Change(RestaurantCardItemStatus.Releasing);
        // Also kills a running energy tween, which would otherwise go on drawing over the full
        // bar.
        ShowAtWork();
        _deactivateAnimation.Play();
        _releasingAnimCompActivate.Play();
        // A card that works for a while gathers nothing until then.
        if (CardEntry?.CardEffectType is CardEffectType.UAV or CardEffectType.EquipmentEnhancement) _isPauseCollectEnergy = true;
        Tell();
    }

    /// <param name="coolingDuration">Seconds.</param>
    void SetCoolingStatus(float coolingDuration)
    {
        _coolingDuration = coolingDuration;
        // An end time rather than a countdown: started at 40 for 8 seconds it ends at 48, however
        // many updates come between.
        _coolingEndTime = (Level?.IntervalTime ?? 0) + coolingDuration;
        Change(RestaurantCardItemStatus.Cooling);
        RefreshCoolingStatusUI();
        Tell(coolingDuration, _coolingEndTime);
    }

    void RefreshCoolingStatusUI()
    {
        if (CurrentStatus != RestaurantCardItemStatus.Cooling) return;
        var remaining = _coolingEndTime - (Level?.IntervalTime ?? 0);
        if (remaining <= 0)
        {
            Settle(isPlayEnergyResetAnim: false);
            return;
        }
        // With 2 of 8 seconds left, a quarter is passed on to the bar.
        ShowCooling(remaining, _coolingDuration);
    }

    void OnPreparationEnd(float coolingDuration)
    {
        // A duration of 0 or less means no cooling: the card stays in Releasing and only its pause
        // is lifted.
        if (coolingDuration > 0) SetCoolingStatus(coolingDuration);
        else _isPauseCollectEnergy = false;
    }

    void OnCurtainEnd()
    {
        // Ignored when a cooling has begun or landed energy has already brought the card back.
        if (CurrentStatus == RestaurantCardItemStatus.Releasing) Settle(isPlayEnergyResetAnim: true);
    }

    void Change(RestaurantCardItemStatus status)
    {
        CurrentStatus = status;
        _activateAnimation.Stop();
        _activateAnimCompActivate.Stop();
        // The pages bear the names of the enum members, so renaming a member means renaming its
        // page. The second controller shows Normal and Cooling alike as Idle.
        _activateStatusCtrl.Page = status.ToString();
        _statusCtrlCompActivate.Page = status switch
        {
            RestaurantCardItemStatus.Activate => "Activate",
            RestaurantCardItemStatus.Releasing => "Releasing",
            _ => "Idle",
        };
    }

    void Tell(float coolingDuration = 0, float coolingEndTime = 0, bool isPlayEnergyResetAnim = false) =>
        LevelEventDefine.RestaurantCardItemStatusChanged.SendEventMessage(
            PlayerType.Player, CurrentStatus, coolingDuration, coolingEndTime, isPlayEnergyResetAnim);
}
