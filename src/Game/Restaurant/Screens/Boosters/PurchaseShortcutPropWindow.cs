/*
 * Sells a booster in packs of 3 or 10, in a plain window and in a refill window that also lifts
 * the empty slot into itself. A pack button only reports its click; the window runs the sale and,
 * if it succeeds, closes and calls PurchasedAndClose. The close button and a finished sale both go
 * through CloseWindow to the virtual OnClose, where the refill window hands the slot back. The
 * slot's old parent, index and position are kept in _home for that.
 */
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <param name="ShortcutPropFlyTarget">Where the bought boosters fly to.</param>
/// <param name="PurchasedAndClose">Called after a purchase, when the window closes.</param>
/// <param name="ShortcutPropSlot">What the refill window lifts out of the dark.</param>
public sealed record PurchaseShortcutPropWindowData(
    ShortcutPropEntry ShortcutPropEntry, UIObject ShortcutPropFlyTarget, Action? PurchasedAndClose = null,
    CompShortcutPropItem? ShortcutPropSlot = null);

/// <summary>Sells a booster in a small and a big pack. A level waits while it is open.</summary>
public class PurchaseShortcutPropWindow : UIWindowView, IClosableWindow
{
    [Child("CompPanel/BtnDiamondHud")] readonly HudItemBase _btnDiamondHud = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/TextName")] readonly Text _textName = null!;
    [Child("CompPanel/TextDescription")] readonly Text _textDescription = null!;
    [Child("CompPanel/BtnShortcutProp1")] readonly PurchaseShortcutPropItem _smallPack = null!;
    [Child("CompPanel/BtnShortcutProp2")] readonly PurchaseShortcutPropItem _bigPack = null!;

    public ShortcutPropEntry PropEntry => WindowData.ShortcutPropEntry;

    /// <summary>
    /// Set before InitUI runs, because PropEntry and all that is shown there read it.
    /// </summary>
    protected PurchaseShortcutPropWindowData WindowData { get; private set; } = null!;

    public override Task Initialize<T>(T data)
    {
        WindowData = DataAs<PurchaseShortcutPropWindowData>(data)!;
        InitUI();
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        // A sale is awaited, so the window may be closed already when it ends; OnClose must not
        // run a second time then.
        if (!IsClose) OnClose();
    }

    protected virtual void InitUI()
    {
        _btnDiamondHud.Initialize(HudItemType.Diamond);
        _btnClose.Click.Add(CloseWindow);
        _textName.Value = PropEntry.NameText ?? "";
        _textDescription.Value = PropEntry.Describe;
        _smallPack.Initialize(PropEntry, 0, OnItemButtonClick);
        _bigPack.Initialize(PropEntry, 1, OnItemButtonClick);
    }

    protected virtual void OnClose() => Close();

    void OnItemButtonClick(PurchaseShortcutPropItem pack) => Start(async () =>
    {
        var sale = new PackSale(new(PropEntry.Id, pack.Count), pack.Price, nameof(PurchaseShortcutPropWindow));
        // Without a sale the window stays open and the callback isn't called.
        if (!await sale.Sell(this, _btnDiamondHud, pack.LoaderIcon, WindowData.ShortcutPropFlyTarget)) return;
        CloseWindow();
        WindowData.PurchasedAndClose?.Invoke();
    });
}

/// <summary>The same sale for a slot that has run out, which stays lit above the window.</summary>
public sealed class PurchaseShortcutPropRefillPerkWindow : PurchaseShortcutPropWindow
{
    const float SelectTime = 0.15f;

    (UIComponent Parent, int Index, Vector2 Position)? _home;

    public override void DoShowAnimation()
    {
        base.DoShowAnimation();
        WindowData.ShortcutPropSlot?.ShowSelected(SelectTime);
    }

    /// <summary>Only now is the window where it stays.</summary>
    public override void OnShown()
    {
        base.OnShown();
        // OnShown may come again. A second lift would record the window's own content as the
        // slot's home.
        if (_home == null) InitShortcutPropSlot();
    }

    protected override void OnClose()
    {
        // The slot has to leave Content before the window closes, or it would go down with it.
        RestoreShortcutPropSlot();
        base.OnClose();
    }

    void InitShortcutPropSlot()
    {
        // Nothing is lifted if the window was closed before it was fully shown, or if there is no
        // slot with a parent.
        if (IsClose || WindowData.ShortcutPropSlot is not { Parent: { } parent } slot) return;
        // Recorded before Add, which takes the slot out of its parent and would lose the index.
        _home = (parent, parent.IndexOf(slot), slot.Position);
        // Converts the position while the slot still has its old parent, so that it seems to stay
        // where it was on the screen.
        var place = parent.ToOther(slot.Position, Content!);
        Content!.Add(slot);
        slot.Position = place;
        // The slot still carries the click callback of the preparation, which would open the
        // selection panel behind this window.
        slot.Touchable = false;
    }

    void RestoreShortcutPropSlot()
    {
        if (WindowData.ShortcutPropSlot is not { } slot) return;
        // Matches only if _home has a value. A window closed before OnShown never moved the slot,
        // so just the bounce is taken back.
        if (_home is var (parent, index, position))
        {
            parent.Insert(slot, index);
            slot.Position = position;
            slot.Touchable = true;
        }
        slot.ShowUnselected(SelectTime);
    }
}

/// <summary>A pack of boosters with its price.</summary>
public sealed class PurchaseShortcutPropItem : Button
{
    const int SmallGroupCount = 3, BigGroupCount = 10;

    [Child] public readonly Loader LoaderIcon = null!;
    [Child] readonly RichText _textPrice = null!;
    [Child("CompCount/TextCount")] readonly Text _textCount = null!;

    /// <summary>
    /// The price of the whole pack, not of one booster.
    /// </summary>
    public int Price { get; private set; }

    public new int Count { get; private set; }

    /// <param name="index">0 is the small pack, 1 the big one.</param>
    public void Initialize(ShortcutPropEntry entry, int index, Action<PurchaseShortcutPropItem> onPurchased)
    {
        (Count, Price) = index == 0 ? (SmallGroupCount, entry.SmallGroupPrice) : (BigGroupCount, entry.BigGroupPrice);
        LoaderIcon.Url = entry.IconUrl;
        _textCount.Value = $"x{Count}";
        ShowPrice();
        // The style of the price depends on the gems held, so it is worked out anew whenever a
        // consumable count changes.
        Listen<EventDefine.UserEventDefine.ConsumablesCountChanged>(_ => ShowPrice());
        Click.Add(() => onPurchased(this));
    }

    void ShowPrice() => TextFieldUitls.SetEnoughStyleText(_textPrice, SharedConsts.GemId, Price);
}
