/*
 * Holds the status changes of the player's card. A full card becomes Activate, a tap makes it
 * Releasing, and the end of the preparation may send it into Cooling; from there, or at the end of
 * the curtain, Settle leads back to Normal. The changes go through Change, which sets the status
 * and both controllers, and are then announced by Tell, which reads CurrentStatus and so must come
 * second.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Cards;

// Gathering, full, being played, cooling down, and back.
public sealed partial class OperatingSpaceCardItem
{
    /// <summary>On the level's clock.</summary>
    float _coolingEndTime;

    /// <summary>
    /// Kept as the divisor for the bar; above 0, since OnPreparationEnd starts no cooling
    /// otherwise.
    /// </summary>
    float _coolingDuration;

    public void SetNormalStatus(bool isPlayEnergyResetAnim)
    {
        if (CurrentStatus == RestaurantCardItemStatus.Normal) return;
        // The pause ends with the work or the cooling, whichever way the card gets back here.
        _isPauseCollectEnergy = false;
        Change(RestaurantCardItemStatus.Normal);
        if (isPlayEnergyResetAnim) PlayEnergyResetAnim();
        Tell(isPlayEnergyResetAnim: isPlayEnergyResetAnim);
    }

    void SetActivateStatus()
    {
        // The redraw calls this whenever the shown energy is full; without the check the sound and
        // the message would repeat.
        if (CurrentStatus == RestaurantCardItemStatus.Activate) return;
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
        (_coolingDuration, _coolingEndTime) = (coolingDuration, (Level?.IntervalTime ?? 0) + coolingDuration);
        Change(RestaurantCardItemStatus.Cooling);
        // Needs the status set just before, as it returns at once in any other.
        RefreshCoolingStatusUI();
        Tell(coolingDuration, _coolingEndTime);
    }

    void RefreshCoolingStatusUI()
    {
        if (CurrentStatus != RestaurantCardItemStatus.Cooling) return;
        var remaining = _coolingEndTime - (Level?.IntervalTime ?? 0);
        // Reached on the first level update at or after the end time. Settle changes the status,
        // so later updates stop at the check above.
        if (remaining <= 0)
        {
            Settle(isPlayEnergyResetAnim: false);
            return;
        }
        SetImageEnergyBar(remaining / _coolingDuration);
        TextEnergy.Value = StringUtils.GetLocalizedString("TIME_TIPS_S", (int)MathF.Ceiling(remaining)) ?? "";
    }

    void OnPreparationEnd(float coolingDuration)
    {
        // Without a cooling the card stays in Releasing but may gather again; with one, the pause
        // lasts until SetNormalStatus.
        if (coolingDuration > 0) SetCoolingStatus(coolingDuration);
        else _isPauseCollectEnergy = false;
    }

    void OnCurtainEnd()
    {
        if (CurrentStatus == RestaurantCardItemStatus.Releasing) Settle(isPlayEnergyResetAnim: true);
    }

    void Change(RestaurantCardItemStatus status)
    {
        CurrentStatus = status;
        // Stops the glow of the previous status, so SetActivateStatus has to start its animations
        // after this call.
        _activateAnimation.Stop();
        _activateAnimCompActivate.Stop();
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
