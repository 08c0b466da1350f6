/*
 * Shows one card in the row of the preparation, with its stock, lock, price and shield hint, and
 * handles pressing, choosing and buying. A click doesn't select the card; it calls _action, and
 * the owner answers through OnSelect, which changes IsSelected and starts the animations.
 * RefreshUI derives what is visible from stock, selection and lock, and runs again when a card
 * count changes. Initialize must have set Entry before RefreshUI or a purchase.
 */
using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A card of the player. The chosen one grows out of the row and sways; without one in stock it can be bought.</summary>
public sealed class CompCardItem : AbstractUIComponent
{
    const float DownEffectValue = 0.9f;
    const float UnselectedWidth = 200, SelectedWidth = 292;
    const float RoomTime = 0.2f;

    [Child("CompCardBase/Selected")] readonly Transition _selectedAnim = null!;
    [Child("CompCardBase/Unselected")] readonly Transition _unselectedAnim = null!;
    [Child("CompCardBase/Sway")] readonly Transition _swayAnim = null!;
    [Child("CompCardBase/CompCardBase")] readonly UIComponent _card = null!;
    [Child("CompCardBase/CompCardBase/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompCardBase/CompCardBase/LoaderBlackMask")] readonly Loader _loaderBlackMask = null!;
    [Child("CompCardBase/CompCount")] readonly UIComponent _count = null!;
    [Child("CompCardBase/CompCount/TextCount")] readonly Text _textCount = null!;
    [Child("CompCardBase/CompCount/ImageBg")] readonly Loader _countBg = null!;
    [Child] readonly Button _btnTouchPad = null!;
    [Child("CompCardBase/CompBoosterShieldTips")] readonly UIObject _shieldTips = null!;
    [Child("BtnBuy/CompBoosterShieldTips")] readonly UIObject _buyShieldTips = null!;
    [Child("CompCardBase/Lock")] readonly Image _lock = null!;
    [Child] readonly Button _btnAdd = null!;
    [Child] readonly Button _btnBuy = null!;
    [Child("SelectStatus")] readonly Controller _selectStatus = null!;
    [Child("UnlockStatus")] readonly Controller _unlockStatus = null!;

    Action<CompCardItem>? _action;
    CommonHudListContent? _hudContent;
    /// <summary>
    /// Once false it stays false, and RefreshUI then leaves the buy button as it stands.
    /// </summary>
    bool _isCanChangePurchaseButtonVisible = true;
    /// <summary>
    /// Tells whether the press factor is on the scale right now, so that Press applies and removes
    /// it in pairs.
    /// </summary>
    bool _downScaled;
    bool _isShowBoosterShield;

    public CardEntry Entry { get; private set; } = null!;

    public bool IsSelected { get; private set; }

    public CardItemStatus CardItemStatus { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnTouchPad.Click.Add(() => { if (!IsSelected) _action?.Invoke(this); });
        _btnTouchPad.TouchBegin.Add(touch => Press(true, touch));
        _btnTouchPad.TouchEnd.Add(touch => Press(false, touch));
        _btnAdd.Click.Add(() => UIWindowHelper.Open(nameof(PurchaseCardWindow), new PurchaseCardWindowData(Entry, _textCount)));
        // Buying a card also chooses it, unless it is chosen already. A failed purchase does
        // neither.
        _btnBuy.Click.Add(() => { if (PurchaseOneCard() && !IsSelected) _action?.Invoke(this); });
        // The event can arrive before Initialize has given the item its card.
        Listen<UserEventDefine.CardCountChanged>(_ => { if (Entry != null) RefreshUI(); });
    }

    public void SetAction(Action<CompCardItem> action) => _action = action;

    /// <param name="canBeShielded">A duel takes the card itself.</param>
    public void Initialize(CardEntry entry, CardItemStatus cardItemStatus, CommonHudListContent? hudContent, bool canBeShielded)
    {
        Entry = entry;
        CardItemStatus = cardItemStatus;
        _hudContent = hudContent;
        // Asked once here; a shield won or used later shows only after the next Initialize.
        _isShowBoosterShield = canBeShielded && GameSave.Current.Get<ConsumablesProfile>().IsHaveBoosterShield();
        _loaderIcon.Url = _loaderBlackMask.Url = entry.IconUrl;
        _countBg.Url = $"ui://Kit/card-count-{entry.Quality.Colour()}";
        _btnBuy.Title = entry.Price.ToString(CultureInfo.InvariantCulture);
        // The pages of the controller must bear the names of the enum values.
        _unlockStatus.Page = $"{cardItemStatus}";
        _loaderBlackMask.Visible = cardItemStatus != CardItemStatus.Normal;
        // Must be set before RefreshUI, which reads the lock to decide whether the count shows.
        _lock.Visible = cardItemStatus == CardItemStatus.Lock;
        RefreshUI();
    }

    public void RefreshUI()
    {
        var count = Entry.GetOwnCount();
        _textCount.Value = $"x{count}";
        // Comes first, because the lines below read the button's visibility. A chosen card with
        // none in stock shows the price in place of the count; with two in stock it shows x2 and
        // no price.
        if (_isCanChangePurchaseButtonVisible) _btnBuy.Visible = count == 0 && IsSelected;
        _count.Visible = !_lock.Visible && !_btnBuy.Visible;   // the price stands in its place
        _btnAdd.Visible = IsSelected && GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel;
        _shieldTips.Visible = _isShowBoosterShield && IsSelected && !_btnBuy.Visible;
        // Needs no check for the selection: this hint is a child of the buy button and vanishes
        // with it.
        _buyShieldTips.Visible = _isShowBoosterShield;
    }

    public void OnSelect(bool isSelect)
    {
        // A repeated call with the same value would otherwise restart the animations.
        if (IsSelected == isSelect) return;
        IsSelected = isSelect;
        _selectStatus.Page = isSelect ? "Selected" : "Unselected";
        RefreshUI();
        MakeRoom(isSelect ? SelectedWidth : UnselectedWidth);
        // The sway repeats without end, so it has to be stopped here before the other animation
        // plays.
        _swayAnim.Stop(complete: false);
        // The card may have been given up while it was still growing, so the selection is checked
        // again before the sway starts.
        if (isSelect) _selectedAnim.Play(() => { if (IsSelected) _swayAnim.Play(times: -1); });
        else _unselectedAnim.Play();
    }

    /// <summary>Its neighbours move aside.</summary>
    void MakeRoom(float width) => Tween.Value(Width, width, RoomTime, value =>
    {
        // The tween starts from the current width, so a choice reversed halfway, say at 250, goes
        // back from 250 without a jump. The list is laid out again on each step, which moves the
        // neighbours along.
        Width = value;
        if (width == SelectedWidth) Parent?.ScrollPane?.ScrollIntoView(this, animated: false);   // it must not grow out of sight
        (Parent as List)?.LayOut();
    }).SetTarget(this);

    /// <summary>Dips under the finger.</summary>
    void Press(bool isDown, UITouch touch)
    {
        // Skips a second begin or end in a row, which would scale the card twice. A card that
        // isn't Normal doesn't dip.
        if (isDown == _downScaled || CardItemStatus != CardItemStatus.Normal) return;
        _downScaled = isDown;
        // Works relative to the scale the card has: 1 goes to 0.9 and back to 1, and another scale
        // is kept in the same way.
        _card.Scale = isDown ? _card.Scale * DownEffectValue : _card.Scale / DownEffectValue;
        // Ensures the end of the touch arrives here even if the finger has moved away, so the card
        // can rise again.
        if (isDown) touch.Capture(_btnTouchPad);
    }

    /// <summary>The last one was staked just now: nothing to buy.</summary>
    public void SetCanNotChangePurchaseButtonVisible() => _isCanChangePurchaseButtonVisible = false;

    /// <summary>False with too few diamonds; nothing was spent then.</summary>
    public bool PurchaseOneCard()
    {
        const string Reason = nameof(PreparationWindow);
        // Checks and pays in one call: false means too few diamonds.
        if (!GameSave.Current.Get<ConsumablesProfile>()
            .UseConsumable(SharedConsts.GemId, Reason, Entry.Price, BoosterUsedLocation.Preparation))
        {
            UIWindowHelper.OpenPurchaseDiamondWindow(_hudContent);
            return false;
        }
        UserEventDefine.VirtualCurrencySpent.SendEventMessage(SharedConsts.GemId, Entry.Price, Reason, Entry.Id, 1);
        Entry.OnRewarded(1, Reason, null);
        // Stored after both the payment and the card, so this one write holds the two together.
        GameSave.StoreCacheFile(saveToCache: true);
        return true;
    }
}
