using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// The player's card in the bar. It fills with the energy of served orders, glows when it is full, and is played by a tap.
/// </summary>
public sealed partial class OperatingSpaceCardItem : CompCardItemBase
{
    const int PlayCardGuide = 32000051;
    const int FirstLevelDone = 1;
    const int FirstRequiredEnergy = 3;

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

    public RestaurantCardItemStatus CurrentStatus { get; private set; }

    static LevelManager? Level => LevelManager.Instance;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _compCardEnterAnimation.Transition("Enter")?.SetHook("Card", () => _loaderCardAnimation.Url = CardEntry?.IconUrl ?? "");
        TextEnergy.Visible = false;
        Click.Add(_ => OnClick());
        UiToolkitUtils.AddClickEffect(this, scale: 0.94f);
        RegisterEvents();
    }

    public override void Initialize(CardEntry? entry, PlayerType playerType)
    {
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
        if (CardEntry == null || CurrentStatus != RestaurantCardItemStatus.Activate || CurrentEnergyValue < RequiredEnergy) return;
        SEManager.Instance.Play(SoundEffect.UseSkill);
        LevelEventDefine.UseCardInGame.SendEventMessage(CardEntry.Id, PlayerType.Player, null);
        Empty();
        SetReleasingStatus();
    }

    protected override void RefreshEnergyUI(float energyValue)
    {
        base.RefreshEnergyUI(energyValue);
        if (CardEntry != null && CurrentDisplayEnergyValue >= RequiredEnergy) SetActivateStatus();
    }

    /// <summary>The card flies in turned over and shows its face; over when it has landed.</summary>
    public async Task ShowEnterEffect()
    {
        var entered = _enterAnimation.PlayAsync();
        SEManager.Instance.Play(SoundEffect.CardFlyEnter, delay: 1);
        await entered;
        SetEnterUIStatus(isPreparingEnterStatus: false);
    }

    public void ShowTextEnergy() => TextEnergy.Visible = true;

    /// <param name="isPreparingEnterStatus">The parts that fly in instead of those that stand there.</param>
    public void SetEnterUIStatus(bool isPreparingEnterStatus)
    {
        _compCardEnterAnimation.Visible = _loaderEnergyAnimation.Visible = isPreparingEnterStatus;
        ShowFace(!isPreparingEnterStatus);
    }

    public void ShowFace(bool isVisible) => LoaderCardIcon.Visible = LoaderEnergyIcon.Visible = isVisible;

    /// <summary>Points at the card.</summary>
    public void ShowCardIconJump() => _activateAnimation.Play(times: 3);
}
