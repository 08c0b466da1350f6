/*
 * Keeps the energy and status of the robot's one card and tells changes as messages of the
 * opponent's side. Energy is counted twice: an order raises the expected amount at once, and the
 * current amount when its energy lands. A full card becomes Activate, waits, empties both counts,
 * becomes Releasing and starts its effect. From there it returns to Normal directly or through
 * Cooling, which ends only if the owner keeps calling RefreshCoolingStatus.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>The robot's card: it fills with the energy of the orders that it serves, and is played a while after it is full.</summary>
public sealed class CardAreaSimulator : IDisposable
{
    const int LastNoviceLevel = 2;
    const int NoviceEnergy = 3;

    readonly EventGroup _events = new();
    readonly Robot _robot;
    readonly CardEntry _cardEntry;
    readonly float _useCardInterval;
    readonly int _requiredEnergy;

    /// <summary>What is still flying included.</summary>
    int _expectedEnergy;

    /// <summary>On the level's clock.</summary>
    float _coolingEndTime;

    bool _isPauseCollectEnergy;

    public CardAreaSimulator(Robot robot)
    {
        _robot = robot;
        _cardEntry = GameConfig.Current.Get<CardConfig>().QueryById(robot.BehaviorConfig.CardId)
            ?? throw new InvalidOperationException($"The robot's card {robot.BehaviorConfig.CardId} does not exist");
        _useCardInterval = robot.BehaviorConfig.UseCardInterval;
        _requiredEnergy = RequiredEnergyOf(_cardEntry);
        SetNormalStatus(playEnergyResetAnim: false);
        _events.Listen<CustomerEventDefine.FinishSingleOrder>(TakeFromOrder);
        _events.Listen<LevelEventDefine.SkillPreparationStageEnd>(message =>
        {
            if (message.PlayerType != PlayerType.Opponent) return;
            // Without a cooling time the status stays Releasing and energy is merely let in again;
            // the next energy to land, or the end of the curtain, makes it Normal.
            if (message.CoolingDuration > 0) SetCoolingStatus(message.CoolingDuration);
            else _isPauseCollectEnergy = false;
        });
        _events.Listen<LevelEventDefine.EndDisplayCardEffectBlackCurtain>(message =>
        {
            // The status is checked because the card may be cooling by now, and the end of the
            // curtain must not cut that short.
            if (message.ReleasePlayer == PlayerType.Opponent && CurrentStatus == RestaurantCardItemStatus.Releasing)
                SetNormalStatus(playEnergyResetAnim: true);
        });
    }

    public RestaurantCardItemStatus CurrentStatus { get; private set; }

    public int CurrentEnergy { get; private set; }

    /// <summary>In the tutorial the robot's card fills quickly, so that a new player sees it.</summary>
    public static int RequiredEnergyOf(CardEntry card) =>
        GameSave.Current.Get<GuideProfile>().NoviceLevel == LastNoviceLevel ? NoviceEnergy : card.RequiredEnergy;

    public bool IsCanCollectEnergy()
    {
        // Asks for the expected energy, not the current: with 10 required, 9 landed and 1 still
        // flying, a further order is refused.
        if (_expectedEnergy == _requiredEnergy) return false;
        // Orders served under these buffs bring the card nothing, whatever its status.
        if (_robot.BuffStatusController.IsAutoServer || _robot.BuffStatusController.CookerIsFlashWork) return false;
        return CurrentStatus == RestaurantCardItemStatus.Normal
            || (CurrentStatus == RestaurantCardItemStatus.Releasing && !_isPauseCollectEnergy);
    }

    /// <summary>
    /// With 10 required and 9 expected, an order of 3 raises this only to 10. AddCurrentEnergy
    /// clamps in the same way, so both counts end at the same value.
    /// </summary>
    public void AddExpectedEnergy(int value) => _expectedEnergy = Math.Clamp(_expectedEnergy + value, 0, _requiredEnergy);

    public void AddCurrentEnergy(int value, bool playAnim)
    {
        var energy = Math.Clamp(CurrentEnergy + value, 0, _requiredEnergy);
        // Energy that lands on a full card stops here; otherwise it would start the card's use a
        // second time.
        if (energy == CurrentEnergy) return;
        CurrentEnergy = energy;
        LevelEventDefine.CardEnergyUnitsChanged.SendEventMessage(energy, PlayerType.Opponent, playAnim);
        if (energy < _requiredEnergy) return;
        Change(RestaurantCardItemStatus.Activate);
        _robot.Start(TryMakeUseCardAction);
    }

    /// <summary>Each frame.</summary>
    public void RefreshCoolingStatus()
    {
        if (CurrentStatus == RestaurantCardItemStatus.Cooling && _robot.Level.IntervalTime >= _coolingEndTime)
            SetNormalStatus(playEnergyResetAnim: false);
    }

    public void Dispose() => _events.Dispose();

    void TakeFromOrder(CustomerEventDefine.FinishSingleOrder order)
    {
        if (order.PlayerType != PlayerType.Opponent || order.Energy == 0 || !IsCanCollectEnergy()) return;
        AddExpectedEnergy(order.Energy);
        LevelEventDefine.RobotObtainEnergy.SendEventMessage(order.EnergyGo, () =>
        {
            // The robot may have been disposed while the energy was flying.
            if (!_robot.IsAlive) return;
            // Must come before the energy is added, which may set Activate; the other way round,
            // Normal would overwrite it.
            if (CurrentStatus == RestaurantCardItemStatus.Releasing) SetNormalStatus(playEnergyResetAnim: false);
            AddCurrentEnergy(order.Energy, playAnim: true);
        });
    }

    /// <summary>Its wait passes only while the level runs, so a level that is over never sees the card.</summary>
    async Task TryMakeUseCardAction()
    {
        await _robot.Delay(_useCardInterval);
        // The expected count has to drop too. If it stayed full, IsCanCollectEnergy would refuse
        // all further orders.
        AddExpectedEnergy(-_requiredEnergy);
        AddCurrentEnergy(-_requiredEnergy, playAnim: false);
        SetReleasingStatus();   // before the effect, which may hand the card back at once
        Log.Info($"机器人释放技能 {_cardEntry.Id}, {_cardEntry.CardEffectType}");
        SimulatedCardEffectFactory.CreateCardEffect(_robot, _cardEntry).DoEffect();
    }

    void SetNormalStatus(bool playEnergyResetAnim)
    {
        _isPauseCollectEnergy = false;
        Change(RestaurantCardItemStatus.Normal, playEnergyResetAnim: playEnergyResetAnim);
    }

    void SetReleasingStatus()
    {
        // Set before the status is told, so that a listener who asks IsCanCollectEnergy already
        // gets the answer for this card.
        CheckPauseCollectEnergy();
        Change(RestaurantCardItemStatus.Releasing);
    }

    /// <summary>A card that works for a while gathers nothing until then.</summary>
    void CheckPauseCollectEnergy() =>
        _isPauseCollectEnergy = _cardEntry.CardEffectType is CardEffectType.EquipmentEnhancement or CardEffectType.UAV;

    void SetCoolingStatus(float coolingDuration)
    {
        // With the level's clock at 40 and a cooling of 5, RefreshCoolingStatus frees the card at
        // the first frame from 45 on.
        _coolingEndTime = _robot.Level.IntervalTime + coolingDuration;
        Change(RestaurantCardItemStatus.Cooling, coolingDuration, _coolingEndTime);
    }

    /// <summary>
    /// All changes of status pass through here. The property is set first, so listeners read the
    /// new status, and the message goes out even if the status is the same.
    /// </summary>
    void Change(RestaurantCardItemStatus status, float coolingDuration = 0, float coolingEndTime = 0, bool playEnergyResetAnim = false)
    {
        CurrentStatus = status;
        LevelEventDefine.RestaurantCardItemStatusChanged.SendEventMessage(
            PlayerType.Opponent, status, coolingDuration, coolingEndTime, playEnergyResetAnim);
    }
}
