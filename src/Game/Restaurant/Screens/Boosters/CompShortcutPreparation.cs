/*
 * Runs the two booster slots of the preparation and the panel from which a slot gets another
 * booster. A click on a slot opens the panel; a click on an entry writes the choice to the
 * profile, refreshes the slot and closes the panel, while the mask or a slot closes it without a
 * change. _currentSelectedSlot carries the slot from opening to closing. A slot whose booster has
 * run out leads on to the refill window.
 */
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The two boosters that go into the level, and the panel that puts another one into a slot.</summary>
public sealed class CompShortcutPreparation : AbstractUIComponent
{
    const float SingleSlotShift = 86;
    const float PanelTime = 0.15f;
    const float MaskAlpha = 0.8f;
    const float BeforeRefill = 0.2f, BeforeAutomaticRefill = 0.1f;

    /// <summary>The panel grows out of its slot.</summary>
    static readonly float[] PanelPivots = [0.66f, 0.86f];

    [Child] readonly CompShortcutPropItem _shortcutProp1 = null!;
    [Child] readonly CompShortcutPropItem _shortcutProp2 = null!;
    [Child("CompShortcutPropSelectPanel")] readonly UIComponent _propSelectPanel = null!;
    [Child("BlackMask")] readonly Graph _selectPanelBlackMask = null!;
    [Child("CompShortcutPropSelectPanel/ListProps")] readonly List _listShortcutProp = null!;

    /// <summary>
    /// Null until a slot is first clicked; hiding the panel reads it, so the panel must have been
    /// opened before.
    /// </summary>
    CompShortcutPropItem _currentSelectedSlot = null!;

    /// <summary>
    /// Stays true while the panel shrinks, because Visible is cleared only after the tween.
    /// </summary>
    public bool IsPanelOpen => _propSelectPanel.Visible;

    static ShortcutPropConfig Boosters => GameConfig.Current.Get<ShortcutPropConfig>();

    static PersistenceProfile Profile => GameSave.Current.Get<PersistenceProfile>();

    /// <summary>
    /// The position in this array is the slot's Index, which also picks the pivot and the place in
    /// the profile.
    /// </summary>
    CompShortcutPropItem[] Slots => [_shortcutProp1, _shortcutProp2];

    public void Initialize()
    {
        var worn = Profile.GetCurSelectProps();
        // A slot needs an entry even when nothing is worn in it, so it borrows the first one; with
        // one worn booster that is the second slot, hidden below.
        foreach (var (index, slot) in Slots.Index())
            slot.Initialize(worn.ElementAtOrDefault(index) ?? Boosters.Entries[0], SlotOnClick, index, isSlot: true);
        _selectPanelBlackMask.Click.Add(HideShortcutPropSelectPanel);
        if (worn.Count > 1) return;
        // The shift is relative, so a second call would move the lone slot by another 86.
        _shortcutProp1.X += SingleSlotShift;
        _shortcutProp2.Visible = false;
    }

    /// <summary>Offers more of each worn booster that has run out, one after the other.</summary>
    public async Task CheckShowShortcutPropRefillPerk()
    {
        // Where is lazy: the second slot is asked only after the first window has gone, so its
        // stock is read at that moment.
        foreach (var slot in Slots.Where(slot => slot.NeedsRefill))
        {
            PreparationWindow.IsCanAutoShortcutPropRefillPerkWindow = false;
            await OfferRefill(slot, BeforeAutomaticRefill);
        }
    }

    public void HideShortcutPropSelectPanel() => Start(async () =>
    {
        _currentSelectedSlot.ShowUnselected(PanelTime);
        await MovePanel(1, 0);
        _propSelectPanel.Visible = false;
        _selectPanelBlackMask.Visible = false;
        // Takes back BringToFront, and only once the mask is hidden, so the slot stays on top
        // until then.
        SetIndex(_currentSelectedSlot, _currentSelectedSlot.Index);
    });

    void SlotOnClick(CompShortcutPropItem slot)
    {
        if (IsPanelOpen) HideShortcutPropSelectPanel();
        else Start(() => ShowShortcutPropSelectPanel(slot));
    }

    Task ShowShortcutPropSelectPanel(CompShortcutPropItem slot)
    {
        _currentSelectedSlot = slot;
        RefreshShortcutPropList();
        BringToFront(slot);
        slot.ShowSelected(PanelTime);
        // A vertical pivot of 1 is the bottom edge: the panel grows upwards from 66% of its width
        // for slot 0 and from 86% for slot 1.
        _propSelectPanel.Pivot = new(PanelPivots[slot.Index], 1);
        _propSelectPanel.Visible = true;
        _selectPanelBlackMask.Visible = true;
        return MovePanel(0, 1);
    }

    async Task MovePanel(float from, float to)
    {
        using var block = UITouchController.Block(this);
        // Sets the first state at once, before the tween has made a step, so an opening panel
        // doesn't flash at full size.
        Show(from);
        await Tween.Value(from, to, PanelTime, Show).SetTarget(_propSelectPanel);

        void Show(float way)
        {
            _propSelectPanel.Scale = new(way);
            _selectPanelBlackMask.Alpha = way * MaskAlpha;
        }
    }

    /// <summary>The panel grows upwards by as many lines as it needs.</summary>
    void RefreshShortcutPropList()
    {
        _listShortcutProp.ReturnAll();
        foreach (var (index, booster) in Boosters.QueryValidEntries().Where(row => !Profile.CurSelectPropIds.Contains(row.Id)).Index())
            ((CompShortcutPropItem)_listShortcutProp.AddItem()!).Initialize(booster, ShortcutPropOnSelected, index, isSlot: false);
        _listShortcutProp.LayOut();
        // At least one booster must be left to offer, since [^1] throws on an empty list.
        var last = _listShortcutProp.Children[^1];
        // How far the last entry reaches beyond the list: Y 210, height 190 and a list 200 high
        // give 200. A negative value shrinks the panel, and taking it off Y keeps the bottom edge
        // in place.
        var growth = last.Y + last.Height - _listShortcutProp.Height;
        _propSelectPanel.Height += growth;
        _propSelectPanel.Y -= growth;
    }

    void ShortcutPropOnSelected(CompShortcutPropItem item)
    {
        RefreshSlot(_currentSelectedSlot.Index, item.PropId);
        HideShortcutPropSelectPanel();
    }

    void RefreshSlot(int index, int newPropId)
    {
        var slot = Slots[index];
        Profile.ChangeSelectPropId(index, newPropId);
        GameSave.StoreCacheFile(saveToCache: true);
        slot.Refresh(Boosters.QueryById(newPropId)!);
        // Runs beside the closing of the panel; its wait of 0.2 s is longer than the 0.15 s the
        // panel takes.
        if (slot.NeedsRefill) Start(() => OfferRefill(slot, BeforeRefill));
    }

    async Task OfferRefill(CompShortcutPropItem slot, float delay)
    {
        using (UITouchController.Block(this)) await Clock.Game.Delay(delay, this);
        await slot.ShowShortcutPropRefillPerkWindow();
    }
}
