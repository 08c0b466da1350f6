/*
 * Mirrors a side's card from the messages of the level. The base class takes in energy changes,
 * lets the energy that a robot obtains fly to the opponent's card, and sends a tap on the player's
 * card on as ClickHudCard. CompShardOrderHudCard adds the card's status: ChangeStatus stores it
 * together with the end and the length of the cooling, and each LevelUpdate redraws the cooling
 * from these fields.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>A side's card beside its chef. It only mirrors the card; a tap on the player's is a tap on the card in the bar.</summary>
public abstract class CompHudCardItem : CompCardItemBase
{
    [Child("CompEnergy/ImageOpponentBar")] readonly Image _imageOpponentBar = null!;

    protected bool IsOpponent => PlayerType == PlayerType.Opponent;

    protected override Image ImageEnergyBar => IsOpponent ? _imageOpponentBar : base.ImageEnergyBar;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(_ => OnClick());
        // The side is compared when a message comes, not when the listener is added, so PlayerType
        // need not be set yet in OnConstruct.
        Listen<LevelEventDefine.CardEnergyUnitsChanged>(message =>
        {
            if (message.PlayerType == PlayerType) SetEnergyValue(message.Energy, message.PlayAnim);
        });
        Listen<LevelEventDefine.RobotObtainEnergy>(message => { if (IsOpponent) FlyEnergy(message); });
    }

    protected override int RequiredEnergyOf(CardEntry entry) =>
        IsOpponent ? CardAreaSimulator.RequiredEnergyOf(entry) : entry.RequiredEnergy;

    /// <summary>Its picture has flown in.</summary>
    public virtual void Show() => Visible = true;

    public void OnClick()
    {
        if (!IsOpponent) LevelEventDefine.ClickHudCard.SendEventMessage();
    }

    /// <summary>
    /// The message's callback is handed on only while this card still exists; once it is disposed,
    /// the flight ends without it.
    /// </summary>
    void FlyEnergy(LevelEventDefine.RobotObtainEnergy message) =>
        LevelEventDefine.DisplayGetEnergy.SendEventMessage(PlayerType.Opponent, message.EnergyGo, LoaderEnergyIcon, () =>
        {
            if (!IsDisposed) message.Callback?.Invoke();
        });
}

/// <summary>Where each side has a restaurant of its own, a card shows only its energy.</summary>
public sealed class CompDoublePlayerHudCard : CompHudCardItem;

/// <summary>In a shared room a card also shows that it is full, at work or cooling down.</summary>
public sealed class CompShardOrderHudCard : CompHudCardItem
{
    [Child] readonly Controller _activateStatus = null!;
    [Child("Show")] readonly Transition _showAnimation = null!;
    [Child("Activate")] readonly Transition _activateAnimation = null!;

    RestaurantCardItemStatus _currentStatus;

    /// <summary>On the level's clock.</summary>
    float _coolingEndTime;

    float _coolingDuration;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Listen<LevelEventDefine.RestaurantCardItemStatusChanged>(message =>
        {
            if (message.PlayerType == PlayerType) ChangeStatus(message);
        });
        Listen<LevelEventDefine.LevelUpdate>(_ => RefreshCooling());
    }

    public override void Show()
    {
        base.Show();
        _showAnimation.Play();
    }

    void ChangeStatus(LevelEventDefine.RestaurantCardItemStatusChanged message)
    {
        _currentStatus = message.CardItemStatus;
        _coolingEndTime = message.CoolingEndTime;
        _coolingDuration = message.CoolingDuration;
        // Stopped on every change, before the new page is set, so that the Activate animation does
        // not play on into another status.
        _activateAnimation.Stop();
        // The page is found by the name of the enum member, so the two must be renamed together.
        _activateStatus.Page = _currentStatus.ToString();
        switch (_currentStatus)
        {
            case RestaurantCardItemStatus.Activate: _activateAnimation.Play(times: -1); break;
            case RestaurantCardItemStatus.Cooling: RefreshCooling(); break;
            // A Normal status without the reset animation fails this guard and goes to the next
            // case, which draws the current energy at once.
            case RestaurantCardItemStatus.Normal when message.PlayEnergyResetAnim: PlayEnergyResetAnim(); break;
            case RestaurantCardItemStatus.Normal: RefreshEnergyUI(CurrentEnergyValue); break;
        }
    }

    /// <summary>
    /// Called on every LevelUpdate and idle outside Cooling. The time left is held at 0: with an
    /// end of 12, a clock of 9.5 leaves 2.5, and a clock of 13 gives 0 instead of -1.
    /// </summary>
    void RefreshCooling()
    {
        if (_currentStatus == RestaurantCardItemStatus.Cooling && LevelManager.Instance is { } level)
            ShowCooling(Math.Max(_coolingEndTime - level.IntervalTime, 0), _coolingDuration);
    }
}
