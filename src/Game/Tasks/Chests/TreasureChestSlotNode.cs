/*
 * Binds the slot views to the saved slots, slides the row in and out, and starts the fall of new
 * chests. InitializeUI pairs views with slots and has to run before the views are used. IsShow
 * holds the wanted state at once, while Visible follows when a slide out has ended.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Tasks;

/// <summary>The row of the chest slots.</summary>
public sealed class TreasureChestSlotNode : UIComponent
{
    const float BeforeDrop = 0.3f;
    const float ShowTime = 0.2f, HideTime = 0.133f;
    const float HiddenBelow = 500;

    [Child] readonly List _chests = null!;

    Tween? _move;

    public bool IsShow { get; private set; } = true;

    public IEnumerable<CompTreasureChestSlot> Slots => _chests.Children.Cast<CompTreasureChestSlot>();

    public void InitializeUI()
    {
        // Pairs by position and stops at the shorter of the two sequences.
        foreach (var (view, slot) in Slots.Zip(TreasureChestProfile.Current.TreasureChestSlots)) view.Initialize(slot);
        Listen<UserEventDefine.StartUnlockChest>(_ =>
        {
            foreach (var view in Slots) view.RefreshState();
        });
    }

    /// <summary>
    /// While the row is hidden the answer is false, and the slots keep their IsNewDrop marks for a
    /// later check.
    /// </summary>
    public bool IsNeedPlayDropTreasureChestAnimation() =>
        IsShow && TreasureChestProfile.Current.TreasureChestSlots.Exists(slot => slot.IsNewDrop);

    /// <summary>Lets the chests fall that were won since the player last looked.</summary>
    public async Task CheckNewDrop()
    {
        if (!IsNeedPlayDropTreasureChestAnimation()) return;
        // Touches stay blocked until the last view has finished, and are released even if one
        // fails.
        using var block = UITouchController.Block(this);
        await Clock.Game.Delay(BeforeDrop, this);
        await Task.WhenAll(Slots.Select(view => view.CheckNewDrop()));
    }

    public void Show(bool isPlayAnim)
    {
        IsShow = true;
        Visible = true;
        MoveTo(0, isPlayAnim ? ShowTime : 0);
    }

    public void Hide(bool isPlayAnim)
    {
        IsShow = false;
        MoveTo(HiddenBelow, isPlayAnim ? HideTime : 0);
    }

    /// <param name="below">Its resting place.</param>
    void MoveTo(float below, float seconds)
    {
        // A running slide is stopped first, or two tweens would write Shift together. The new one
        // starts from the current place, so a Hide interrupted at 200 slides back from 200 to 0.
        _move?.Kill();
        if (seconds > 0)
        {
            _move = Tween.Value(Shift.Y, below, seconds, y => Shift = new(0, y)).SetTarget(this).OnComplete(() => Visible = IsShow);
            return;
        }
        Shift = new(0, below);
        Visible = IsShow;
    }
}
