/*
 * Shows one slot's chest, its possible contents and the price of opening it at once. Initialize
 * fills the fixed parts and then starts FollowState, which picks the status page and waits beside
 * the open window for time to change it. Unlock and DoSpeedUp change the slot, save the game and
 * close the window. The slot object is shared with TreasureChestProfile, so its state can change
 * while the window is open.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

public sealed class TreasureChestWindowData
{
    public required TreasureChestSlot TreasureChestSlot;

    /// <summary>The middle of the slot on the screen; the window points there.</summary>
    public float SlotPosX;

    /// <summary>Called when the window closes.</summary>
    public Action? CallBack;
}

/// <summary>What a chest holds. The player starts its unlocking here, or pays diamonds to skip it.</summary>
public sealed class TreasureChestWindow : UIWindowView, IClosableWindow
{
    const string Panel = "CompTreasureChestPanel/";
    const string Reason = nameof(TreasureChestWindow);
    const float ChestScale = 1;

    [Child] readonly CommonHudListContent _compHudListContent = null!;
    [Child] readonly UIComponent _compTreasureChestPanel = null!;
    [Child(Panel + "Status")] readonly Controller _status = null!;
    [Child(Panel + "Type")] readonly Controller _type = null!;
    [Child(Panel + "ChestRoot")] readonly Graph _chestRoot = null!;
    [Child(Panel + "TextName")] readonly Text _textName = null!;
    [Child(Panel + "CompGoldItem/TextCount")] readonly Text _textGold = null!;
    [Child(Panel + "CompGemItem/TextCount")] readonly Text _textGems = null!;
    [Child(Panel + "CompCardItem/TextCount")] readonly Text _textCards = null!;
    [Child(Panel + "CompPropItem/TextCount")] readonly Text _textProps = null!;
    [Child(Panel + "LoaderLeastIcon")] readonly Loader _loaderLeastIcon = null!;
    [Child(Panel + "TextLeastName")] readonly Text _textLeastName = null!;
    [Child(Panel + "CompRemainingTime/TextRemainingTime")] readonly Text _textRemainingTime = null!;
    [Child(Panel + "BtnUnlock")] readonly Button _btnUnlock = null!;
    [Child(Panel + "BtnUnlock/TextUnlockTime")] readonly Text _textUnlockTime = null!;
    [Child(Panel + "BtnOpenImmediately")] readonly Button _btnOpenImmediately = null!;
    [Child(Panel + "BtnOpenImmediately/TextPrice")] readonly Text _textPrice = null!;
    [Child(Panel + "BtnClose")] readonly Button _btnClose = null!;
    [Child(Panel + "ImgArrow")] readonly UIObject _imgArrow = null!;

    TreasureChestWindowData _data = null!;

    TreasureChestSlot Slot => _data.TreasureChestSlot;

    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    public override async Task Initialize<T>(T data)
    {
        // There is no sensible default slot, so missing data is an error here.
        _data = DataAs<TreasureChestWindowData>(data) ?? throw new ArgumentException("The window needs its slot", nameof(data));
        var chest = Slot.ChestEntry!;
        _compHudListContent.SetData([HudItemType.Diamond]);
        _btnClose.Click.Add(CloseWindow);
        _btnUnlock.Click.Add(Unlock);
        _btnOpenImmediately.Click.Add(DoSpeedUp);
        // Turns the screen position into one inside the panel and centres the arrow on it: slot
        // 540, panel 40 and arrow width 60 give 540 - 40 - 30 = 470.
        _imgArrow.X = _data.SlotPosX - _compTreasureChestPanel.X - _imgArrow.Width / 2;
        _textUnlockTime.Value = Slot.GetRequiresTimeString();
        ShowContents(chest);
        // A change in the player's stock can make the price affordable, or no longer so, while the
        // window is open.
        Listen<UserEventDefine.ConsumablesCountChanged>(_ => ShowPrice());
        await ChestFigure.Load(chest.Type, chest.Quality, _chestRoot, ChestScale);
        Start(FollowState);
    }

    /// <summary>
    /// The guaranteed and maximum item counts go to the card text for a card chest and to the prop
    /// text for any other type.
    /// </summary>
    void ShowContents(TreasureChestEntry chest)
    {
        var (guaranteed, maximum) = chest.GetItemCount();
        _type.Page = $"{chest.Type}";
        _textName.Value = chest.Name;
        _textGold.Value = RangeOf(SharedConsts.CoinId);
        _textGems.Value = RangeOf(SharedConsts.GemId);
        (chest.Type == ChestType.Card ? _textCards : _textProps).Value = Range(guaranteed, maximum);
        _loaderLeastIcon.Url = $"ui://TreasureChestPackage/Random{chest.Type}{(int)chest.Quality}";
        _textLeastName.Value = $"{Word(chest.Quality)} {Word(chest.Type)}";

        // A range needs exactly two amounts: 5 and 10 give "5 - 10", and 5 and 5 give "5". A chest
        // without such a drop shows "0".
        string RangeOf(int id) => chest.DropRewards.Find(drop => drop.Id == id)?.Amount is [var least, var most] ? Range(least, most) : "0";

        static string Range(int least, int most) => least == most ? $"{least}" : $"{least} - {most}";

        // Builds the text key from the enum value, so Gold is looked up as CHEST_WORD_GOLD. A new
        // quality or type needs a matching text.
        static string? Word(Enum value) => StringUtils.GetLocalizedString($"CHEST_WORD_{value}".ToUpperInvariant());
    }

    /// <summary>Its own chest may become ready while the window is open, and so may the one that it waits for.</summary>
    async Task FollowState()
    {
        ShowPrice();
        // The slot's own unlocking is handled first, so the IsChestUnlocking test further down can
        // only mean another chest.
        if (Slot.State == ChestSlotState.Unlocking)
        {
            _status.Page = "Unlocking";
            // The price depends on the time left, so it is refreshed together with the countdown
            // text. When the countdown ends there is nothing left to unlock or pay for, and the
            // window closes.
            await ChestCountdown.Run(Slot, this, left =>
            {
                _textRemainingTime.Value = left;
                ShowPrice();
            });
            CloseWindow();
            return;
        }
        if (TreasureChestProfile.Current.IsChestUnlocking)
        {
            _status.Page = "OtherOpening";
            // Once the other chest is ready, the page changes to the one for a chest that can be
            // unlocked.
            await Clock.Real.Until(() => !TreasureChestProfile.Current.IsChestUnlocking, this);
        }
        _status.Page = "WaitUnlock";
    }

    void ShowPrice()
    {
        // A chest that is ready has no time left to price, so the last price stays on the button.
        if (Slot.State == ChestSlotState.WaitingForClaim) return;
        var price = Slot.GetSpeedUpCost();
        _textPrice.Value = $"{price}";
        _btnOpenImmediately.Controller("Purse")!.Page = Purse.IsEnough(SharedConsts.GemId, price) ? "Enough" : "Short";
    }

    /// <summary>
    /// If another chest is already unlocking, nothing is saved and the window stays open.
    /// </summary>
    void Unlock()
    {
        if (!TreasureChestProfile.Current.TryUnlockChest(Slot)) return;
        GameSave.StoreCacheFile(saveToCache: true);
        CloseWindow();
    }

    void DoSpeedUp()
    {
        // The price is read before Slot.DoSpeedUp, because afterwards the slot reports 0 seconds
        // left and the cost would be worked out from that.
        var price = Slot.GetSpeedUpCost();
        // Both checks come before any change, so a refused tap leaves the slot and the purse
        // untouched.
        if (Slot.State is not (ChestSlotState.WaitingForUnlock or ChestSlotState.Unlocking)) return;
        if (!Purse.IsEnough(SharedConsts.GemId, price)) return;
        Slot.DoSpeedUp();
        Purse.UseConsumable(SharedConsts.GemId, Reason, price, BoosterUsedLocation.ChestSpeedUp);
        GameSave.StoreCacheFile(saveToCache: true);
        UserEventDefine.VirtualCurrencySpent.SendEventMessage(SharedConsts.GemId, price, Reason, Slot.TreasureChestId, 1);
        CloseWindow();
    }

    /// <summary>
    /// The guard lets the callback run once, even if the countdown ends after a button has already
    /// closed the window.
    /// </summary>
    public void CloseWindow()
    {
        if (IsClose) return;
        _data.CallBack?.Invoke();
        Close();
    }
}
