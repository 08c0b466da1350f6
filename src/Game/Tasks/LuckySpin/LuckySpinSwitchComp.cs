/*
 * Runs the controls below the lucky wheel. RefreshBtnState sets them up for one wheel, and the
 * kind it stores decides which pack, texts and messages are used from then on. With plays left,
 * the spin button sends a message that the panel of that wheel answers; without any, it buys a
 * pack. Starting a spin or a switch dims the controls and locks them until RefreshBtnState runs
 * again.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Shop;

namespace Torvik.Quenbar.Tasks;

/// <summary>Below the wheel: the button that spins it or buys a pack of spins, and the way to the other wheel.</summary>
public sealed class LuckySpinSwitchComp : UIComponent
{
    const float Dimmed = 0.4f;

    /// <summary>
    /// Gold is the price in coins and Spins the plays added for it; Ticket is only passed on in the
    /// spending message.
    /// </summary>
    static readonly Pack GeneralPack = new(Ticket: 11050081, Spins: 3, Gold: 490), SuperPack = new(Ticket: 11050091, Spins: 1, Gold: 590);

    [Child] readonly Button _btnSpin = null!;
    [Child("BtnSpin/BtnState")] readonly Controller _ctrBtnSpinState = null!;
    [Child("BtnSpin/TextPay")] readonly Text _textPay = null!;
    [Child("BtnSpin/TextPrice")] readonly RichText _textPrice = null!;
    [Child("BtnSpin/CompRedPoint")] readonly LuckySpinBtnRedPoint _compRedPoint = null!;
    [Child] readonly Button _btnSwitchSpin = null!;
    [Child("BtnSwitchSpin/LoaderSpinIcon")] readonly Loader _loaderSpinIcon = null!;
    [Child("BtnSwitchSpin/ImageRedPoint")] readonly UIObject _imageSwitchRedPoint = null!;
    [Child] readonly RemainingTime _textFreeTips = null!;

    LuckySpinType _spinType;

    sealed record Pack(int Ticket, int Spins, int Gold);

    bool IsGeneral => _spinType == LuckySpinType.General;

    Pack Offer => IsGeneral ? GeneralPack : SuperPack;

    static LuckySpinProfile Profile => LuckySpinProfile.Current;

    /// <summary>Its prizes would unlock what the trophy road has not brought yet.</summary>
    static bool IsSuperWheelOpen => EntryUnlockHelper.IsEntryUnlock(SharedConsts.SuperLuckySpinSystemId) || Profile.SuperLeftPlayCnt > 0;

    protected override void OnConstruct()
    {
        _btnSpin.Click.Add(SpinOnClick);
        _btnSwitchSpin.Click.Add(SwitchOnClick);
        Listen<LuckySpinEventDefine.LuckySpinShowGeneral>(_ => RefreshBtnState(LuckySpinType.General));
        Listen<LuckySpinEventDefine.LuckySpinShowSuper>(_ => RefreshBtnState(LuckySpinType.Super));
        // The balance can change while the button is on show, so the price is styled anew; the
        // other controls keep their state.
        Listen<UserEventDefine.ConsumablesCountChanged>(_ => ShowPrice());
    }

    public void RefreshBtnState(LuckySpinType spinType)
    {
        // Stored first, because IsGeneral and Offer read it in the lines below.
        _spinType = spinType;
        // Has to precede the rest: it shows the countdown and both red points, and the lines below
        // hide those that do not apply.
        ShowCompState(isTouchable: true);
        var left = Profile.GetLeftPlayCnt(spinType);
        _ctrBtnSpinState.Page = left < 1 ? "Pay" : "Free";
        _compRedPoint.Visible = left > 0;
        _compRedPoint.Initialize(left);
        _textPay.Value = StringUtils.GetLocalizedString(IsGeneral ? "LUCKY_SPIN_BUTTON_1" : "LUCKY_SPIN_BUTTON_3", Offer.Spins) ?? "";
        ShowPrice();
        _loaderSpinIcon.Url = IsGeneral ? "ui://LuckySpinPackage/ico_zhuanpan_01" : "ui://LuckySpinPackage/ico_zhuanpan_02";
        // More plays in all than on this wheel means that the other one has some: 3 in all and 2
        // here leave 1 there.
        _imageSwitchRedPoint.Visible = Profile.GetAllLeftPlayCnt() > left;
        // The way back from the super wheel stays open; the way to it needs the unlock or a play
        // in hand.
        _btnSwitchSpin.Visible = !IsGeneral || IsSuperWheelOpen;
        // The countdown is for the general wheel only, when it has no plays and the free spin is
        // not yet due.
        _textFreeTips.Visible = IsGeneral && left < 1 && !Profile.IsFree();
        if (_textFreeTips.Visible) _textFreeTips.CountTo(Profile.GetNextRefreshTime());
        else _textFreeTips.Stop();
    }

    void ShowPrice() => TextFieldUitls.SetEnoughStyleText(_textPrice, SharedConsts.CoinId, Offer.Gold);

    void ShowCompState(bool isTouchable)
    {
        Alpha = isTouchable ? 1 : Dimmed;
        Touchable = isTouchable;
        _textFreeTips.Visible = isTouchable;
        _compRedPoint.Visible = isTouchable;
        _imageSwitchRedPoint.Visible = isTouchable;
    }

    void SpinOnClick()
    {
        if (Profile.GetLeftPlayCnt(_spinType) < 1)
        {
            BuyPack();
            return;
        }
        // Locked before the message goes out, so a second tap cannot start another spin.
        ShowCompState(isTouchable: false);
        if (IsGeneral) LuckySpinEventDefine.LuckySpinPlayGeneral.SendEventMessage();
        else LuckySpinEventDefine.LuckySpinPlaySuper.SendEventMessage();
    }

    void BuyPack()
    {
        var (ticket, spins, gold) = Offer;
        // A failed payment ends here with nothing changed. Plays are added only after the coins
        // are paid, and using them takes another tap.
        if (!GoldStore.TryPay(SharedConsts.CoinId, gold)) return;
        Profile.AddPlayCnt(_spinType, spins);
        UserEventDefine.VirtualCurrencySpent.SendEventMessage(SharedConsts.CoinId, gold, nameof(LuckySpinWindow), ticket, spins);
    }

    void SwitchOnClick()
    {
        // The stored kind stays that of the old wheel until RefreshBtnState names the new one, so
        // the lock also keeps a tap from acting on the wrong wheel.
        ShowCompState(isTouchable: false);
        if (IsGeneral) LuckySpinEventDefine.LuckySpinSwitchToSuper.SendEventMessage();
        else LuckySpinEventDefine.LuckySpinSwitchToGeneral.SendEventMessage();
    }
}

/// <summary>The number of plays on the spin button.</summary>
public sealed class LuckySpinBtnRedPoint : UIComponent
{
    [Child] readonly Text _textRedPoint = null!;

    /// <summary>
    /// A 0 is written too, but RefreshBtnState hides the badge in that case.
    /// </summary>
    public void Initialize(int amount) => _textRedPoint.Value = $"{amount}";
}
