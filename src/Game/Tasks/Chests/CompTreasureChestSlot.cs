/*
 * Shows one chest slot and carries out what a tap on it leads to. Initialize binds the slot; after
 * that RefreshState sets the page and the clip, while RefreshBaseState loads the figure. As long
 * as the slot unlocks, CountDown follows it and refreshes the view at the end. A new drop stays
 * hidden behind ShownState until CheckNewDrop plays its fall.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>One slot on the street: a tap tells about its chest, or opens it when it is ready.</summary>
public sealed class CompTreasureChestSlot : Button
{
    /// <summary>
    /// A chest is 380 units wide at scale 1, so here it takes about 125.
    /// </summary>
    const float ChestScale = 0.33f;

    [Child] readonly Controller _status = null!;
    [Child] readonly Graph _chestRoot = null!;
    [Child] readonly Text _textLockTime = null!;
    [Child] readonly Text _textRemainingTime = null!;
    [Child] readonly Text _textCost = null!;
    [Child] readonly Text _textName = null!;
    [Child] readonly Transition _drop = null!;
    [Child] readonly Transition _shake = null!;

    TreasureChestSlot _slot = new();
    ChestFigure? _chest;
    bool _isCounting;

    public int SlotIndex => _slot.Index;

    /// <summary>
    /// A chest that has just dropped passes for an empty slot, so neither the view nor a tap gives
    /// it away before its fall.
    /// </summary>
    ChestSlotState ShownState => _slot.IsNewDrop ? ChestSlotState.Empty : _slot.State;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(() => Start(OnClick));
    }

    public void Initialize(TreasureChestSlot slot)
    {
        _slot = slot;
        if (slot.ChestEntry == null) slot.Reset();   // also a chest that the table no longer has
        slot.UpdateState();
        RefreshAllState();
    }

    public void RefreshAllState()
    {
        RefreshState();
        RefreshBaseState();
    }

    public void DebugUpdate() => RefreshAllState();

    /// <summary>A chest that can be opened hops.</summary>
    public void RefreshState()
    {
        _status.Page = $"{ShownState}";
        // The figure is null until it has loaded. RefreshBaseState calls this method again
        // afterwards, and the clip is set then.
        _chest?.Loop(ShownState == ChestSlotState.WaitingForClaim ? "jump" : "idle");
        if (ShownState == ChestSlotState.WaitingForUnlock) _textLockTime.Value = _slot.GetRequiresTimeString();
        // Refreshes also come while a count runs; the flag keeps a second one from starting beside
        // it.
        if (ShownState == ChestSlotState.Unlocking && !_isCounting) Start(CountDown);
    }

    public void RefreshBaseState()
    {
        _chestRoot.Visible = false;
        if (ShownState == ChestSlotState.Empty) return;
        Start(async () =>
        {
            await LoadChest();
            RefreshState();
        });
    }

    async Task LoadChest()
    {
        var entry = _slot.ChestEntry!;
        _textName.Value = entry.Name;
        _chest = await ChestFigure.Load(entry.Type, entry.Quality, _chestRoot, ChestScale);
        // Shown after loading, so that the holder does not appear before its figure. The slot must
        // have a chest when this method is called.
        _chestRoot.Visible = true;
    }

    async Task CountDown()
    {
        _isCounting = true;
        await ChestCountdown.Run(_slot, this, left =>
        {
            _textRemainingTime.Value = left;
            _textCost.Value = $"{_slot.GetSpeedUpCost()}";
        });
        // Cleared before the refresh, which could not start a new count otherwise.
        _isCounting = false;
        RefreshState();
    }

    /// <summary>
    /// A chest that waits for unlocking or is unlocking leads to the window. Its callback refreshes
    /// the slot, which starts the count if unlocking has begun.
    /// </summary>
    Task OnClick() => ShownState switch
    {
        ChestSlotState.Empty => Task.CompletedTask,
        ChestSlotState.WaitingForClaim => Claim(),
        _ => UISystem.Current.Open<TreasureChestWindow, TreasureChestWindowData>(new()
        {
            TreasureChestSlot = _slot,
            SlotPosX = CentreInRoot.X,
            CallBack = RefreshState,
        }),
    };

    /// <summary>The slot is emptied and the rewards are booked in one step. Random cards are turned over after the window.</summary>
    async Task Claim()
    {
        // Read before the rewards are taken, because that empties the slot and the window still
        // needs the chest's type and quality.
        var entry = _slot.ChestEntry!;
        var rewards = _slot.DoGetRewards();
        RewardHelperNew.OnRewardNotDisplay(rewards, TreasureChestProfile.RewardReason);
        // Comes before the first await, so that a further tap meets an empty slot and claims
        // nothing.
        RefreshAllState();
        await WindowVisit.Run(nameof(TreasureChestRewardWindow), closed => new TreasureChestRewardWindowData
        {
            ChestQuality = entry.Quality,
            ChestType = entry.Type,
            Rewards = rewards,
            CallBack = closed,
        });
        await RewardHelperNew.CheckDisplayWaitingToReceiveRewards();
        await EntryUnlockHelper.CheckWaitingToDisplayUnlockedEntries(isCanShowUnlockGoButton: true);
    }

    public Task CheckNewDrop()
    {
        if (!_slot.IsNewDrop) return Task.CompletedTask;
        // Cleared first, so that ShownState gives the true state during the effect and a second
        // call plays nothing.
        _slot.IsNewDrop = false;
        return _slot.State == ChestSlotState.Empty ? Task.CompletedTask : ShowDropEffect();
    }

    async Task ShowDropEffect()
    {
        // Held until the method is left, even by an exception, so touches stay blocked during the
        // whole effect.
        using var block = UITouchController.Block(this);
        await LoadChest();
        _chest!.Loop("jump");
        await _drop.PlayAsync();
        // The page and the clip change to the true state after the fall: a chest still to be
        // unlocked goes from "jump" to "idle".
        RefreshState();
        SEManager.Instance.Play(SoundEffect.ChestLands);
        await _shake.PlayAsync();
    }
}
