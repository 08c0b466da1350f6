/*
 * Shows one booster with its icon, name and stock, either as a slot or as an entry of the
 * selection list. Initialize fixes the role, the index and the click callback, and Refresh can
 * later swap the booster alone. A change of stock arrives as an event and rewrites only the count.
 * The press effect and the bounces both write Scale, and both come to rest at RestingScale.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A booster before a level: in one of the two slots, or among those that could take its place.</summary>
public sealed class CompShortcutPropItem : AbstractUIComponent
{
    const float DownEffectValue = 0.9f;
    const float SelectedScale = 1.1f;

    [Child] readonly Image _imageSelected = null!;
    [Child] readonly Loader _loaderIcon = null!;
    [Child("CompCount/TextCount")] readonly Text _textCount = null!;
    [Child] readonly Text _textName = null!;
    [Child] readonly Controller _shortcutStatus = null!;
    [Child] readonly Controller _type = null!;
    [Child] readonly Button _btnAdd = null!;
    [Child] readonly Button _btnTouchPad = null!;

    ShortcutPropEntry _entry = null!;
    Action<CompShortcutPropItem>? _clickCallback;
    bool _isSlot;

    public int PropId => _entry.Id;

    public int Index { get; private set; }

    /// <summary>The player has this slot, or this booster.</summary>
    public bool IsUnlock { get; private set; }

    /// <summary>
    /// A hidden slot never asks for a refill, which keeps out the second slot when only one is in
    /// use.
    /// </summary>
    public bool NeedsRefill => Visible && IsUnlock && _entry.GetOwnCount() == 0;

    /// <summary>
    /// The selection image doubles as the selected flag. A selected item pressed down goes to 1.1 *
    /// 0.9 = 0.99 and returns to 1.1.
    /// </summary>
    float RestingScale => _imageSelected.Visible ? SelectedScale : 1;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnTouchPad.Click.Add(() => _clickCallback?.Invoke(this));
        _btnTouchPad.TouchBegin.Add(touch =>
        {
            Scale = new(RestingScale * DownEffectValue);
            // With the touch captured, TouchEnd comes here even if the finger has left the pad;
            // otherwise the item would stay small.
            touch.Capture(_btnTouchPad);
        });
        _btnTouchPad.TouchEnd.Add(() => Scale = new(RestingScale));
        _btnAdd.Click.Add(() =>
            UIWindowHelper.Open(nameof(PurchaseShortcutPropWindow), new PurchaseShortcutPropWindowData(_entry, _textCount)));
        // The event can come before Initialize has set an entry.
        Listen<UserEventDefine.ShortcutPropCountChanged>(_ => { if (_entry != null) RefreshCount(); });
    }

    public void Initialize(ShortcutPropEntry entry, Action<CompShortcutPropItem> clickCallback, int index, bool isSlot)
    {
        _clickCallback = clickCallback;
        Index = index;
        _isSlot = isSlot;
        _type.Page = isSlot ? "PropSlot" : "PropItem";
        Refresh(entry);
    }

    public void Refresh(ShortcutPropEntry entry)
    {
        _entry = entry;
        // A slot is open when the profile holds an id for its index: with one id, slot 0 is open
        // and slot 1 is locked. A list entry asks the booster itself.
        IsUnlock = _isSlot ? Index < GameSave.Current.Get<PersistenceProfile>().CurSelectPropIds.Count : entry.IsUnlock();
        _shortcutStatus.Page = IsUnlock ? "Normal" : _isSlot ? "LockSlot" : "LockShortcut";
        _textName.Value = entry.NameText ?? "";
        _loaderIcon.Url = entry.IconUrl;
        _loaderIcon.Grey = !IsUnlock;
        RefreshCount();
    }

    /// <summary>
    /// Rises slowly and settles fast: 0.15 s splits into 0.105 s up and 0.045 s down.
    /// ShowUnselected turns the shares round.
    /// </summary>
    public void ShowSelected(float animationTime) => Bounce(isSelected: true, animationTime * 0.7f, animationTime * 0.3f);

    public void ShowUnselected(float animationTime) => Bounce(isSelected: false, animationTime * 0.3f, animationTime * 0.7f);

    /// <summary>Ends when the window has gone.</summary>
    public async Task ShowShortcutPropRefillPerkWindow()
    {
        var window = await UISystem.Open<PurchaseShortcutPropRefillPerkWindow, PurchaseShortcutPropWindowData>(
            new(_entry, _textCount, ShortcutPropSlot: this));
        await Clock.Real.Until(() => window.IsDisposed, this);
    }

    void RefreshCount() => _textCount.Value = $"{_entry.GetOwnCount()}";

    void Bounce(bool isSelected, float up, float down)
    {
        const float Peak = 1.2f;
        // Must come before the sequence is built, because RestingScale reads this image to find
        // where the bounce ends, 1.1 or 1.
        _imageSelected.Visible = isSelected;
        // A bounce still running would write Scale too; the new one starts from wherever that one
        // had got to.
        Game.Current.Tweens.Kill(this);
        Tween Grow(float from, float to, float seconds) => Tween.Value(from, to, seconds, scale => Scale = new(scale));
        new Sequence().Append(Grow(Scale.X, Peak, up)).Append(Grow(Peak, RestingScale, down)).SetTarget(this);
    }
}
