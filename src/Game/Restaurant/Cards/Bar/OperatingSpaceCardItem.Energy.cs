/*
 * Takes energy from served orders, from a booster and from going on after a lost level, and brings
 * it into the player's card. The sources raise _expectedEnergyValue at once and send off a flight;
 * the energy itself changes through ChangeEnergy when that flight lands. Empty clears both tallies
 * when the card is played, and Settle pays out _owedEnergy when the card returns to Normal.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Cards;

// Energy on its way into the card. What flies is promised, so that the card never takes more than it needs.
public sealed partial class OperatingSpaceCardItem
{
    const int UpToFull = -1;

    /// <summary>Promised since the card was last played, what is still flying included.</summary>
    int _expectedEnergyValue;

    /// <summary>Promised while the card could take nothing; it gets it when it is free again.</summary>
    int _owedEnergy;

    bool _isPauseCollectEnergy;

    /// <summary>
    /// Tests what is promised, not what has landed: with 5 required, 3 landed and 2 still flying,
    /// the card already turns further energy away.
    /// </summary>
    public bool IsCanCollectEnergy() => _expectedEnergyValue < RequiredEnergy
        && (CurrentStatus == RestaurantCardItemStatus.Normal
            || (CurrentStatus == RestaurantCardItemStatus.Releasing && !_isPauseCollectEnergy));

    public void ChangeEnergy(int value, bool playAnim)
    {
        // Clamped at both ends, so 3 more on top of 4 with 5 required gives 5. When nothing
        // changes, neither the bar nor the listeners hear of it.
        var energy = Math.Clamp(CurrentEnergyValue + value, 0, RequiredEnergy);
        if (energy == CurrentEnergyValue) return;
        SetEnergyValue(energy, playAnim);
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
        Expect(order.Energy);
        Level?.LevelRuntimeData.AddMaxEnergy(order.Energy);
        LevelEventDefine.DisplayGetEnergy.SendEventMessage(order.PlayerType, order.EnergyGo, LoaderEnergyIcon, () =>
        {
            if (IsDisposed) return;
            // Leaves Releasing before the energy is shown; the end of the curtain then finds
            // another status and does not settle the card a second time.
            if (CurrentStatus == RestaurantCardItemStatus.Releasing) SetNormalStatus(isPlayEnergyResetAnim: false);
            ChangeEnergy(order.Energy, playAnim: true);
        });
    }

    /// <summary>The booster is spent only when the card takes its energy.</summary>
    void TakeFromBooster(LevelEventDefine.EnergyAgentByUseShortcutProp booster)
    {
        // Comes before the cost message, so a card that can take nothing leaves the booster
        // unspent.
        if (!IsCanCollectEnergy()) return;
        UserEventDefine.CostShortcutProp.SendEventMessage(booster.Id, 1, BoosterUsedLocation.ShortcutTools, default);
        var energy = booster.Count == UpToFull ? RequiredEnergy : booster.Count;
        Expect(energy);
        SendRay(booster.Target.CentreInRoot, ignoreGamePause: false, () => ChangeEnergy(energy, playAnim: true));
    }

    /// <summary>Whoever goes on after a lost level gets a full card.</summary>
    void TakeFromSecondChance()
    {
        // Only the gap that no flight covers yet: with 5 required and 3 promised, 2 are sent.
        var energy = RequiredEnergy - _expectedEnergyValue;
        if (energy <= 0) return;
        _expectedEnergyValue = RequiredEnergy;
        SendRay(Game.Current.Stage.Size / 2, ignoreGamePause: true, () =>
        {
            // Adding the energy now could fill the card and activate it in the middle of its
            // cooling or work, so it waits for Settle.
            if (CurrentStatus == RestaurantCardItemStatus.Cooling
                || (CurrentStatus == RestaurantCardItemStatus.Releasing && _isPauseCollectEnergy))
                _owedEnergy += energy;
            else ChangeEnergy(energy, playAnim: true);
        });
    }

    void SendRay(Vector2 source, bool ignoreGamePause, Action landed) =>
        LevelEventDefine.ShowRayLightEffect.SendEventMessage(
            source, CentreInRoot, RayLight.Green, () => { if (!IsDisposed) landed(); }, ignoreGamePause: ignoreGamePause);

    void Expect(int energy) => _expectedEnergyValue = Math.Clamp(_expectedEnergyValue + energy, 0, RequiredEnergy);

    /// <summary>
    /// The promises go first, then the energy itself; listeners are told of 0 unless it was 0
    /// already.
    /// </summary>
    void Empty()
    {
        _expectedEnergyValue = _owedEnergy = 0;
        ChangeEnergy(-CurrentEnergyValue, playAnim: false);
    }

    /// <summary>The card is free again and takes what it could not take before.</summary>
    void Settle(bool isPlayEnergyResetAnim)
    {
        var (owed, drains) = (_owedEnergy, isPlayEnergyResetAnim && _expectedEnergyValue < 1);
        _owedEnergy = 0;
        // Normal has to come before the owed energy: that energy may fill the card and activate
        // it, and a later change to Normal would undo this.
        SetNormalStatus(drains);
        if (owed > 0) ChangeEnergy(owed, playAnim: false);
        else if (!drains) RefreshEnergyUI(CurrentEnergyValue);
    }
}
