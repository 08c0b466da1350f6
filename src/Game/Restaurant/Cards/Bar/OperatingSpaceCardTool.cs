/*
 * Decides whether the card's place shows a lock or the card, and plays the opening of both.
 * Initialize sets the resting picture and hands over the first selected card; ShowCardEnterEffect
 * comes later, unlocks the place when NoviceLevel is 1 and lets the card fly in for Pve. Both go
 * by the same NoviceLevel from the save.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The card's place in the bar. A new player finds it locked in the first level and sees it open in the second.</summary>
public sealed class OperatingSpaceCardTool : AbstractUIComponent
{
    const string Lock = "Assets/Game/Restaurants/UI/Prefabs/CardToolLockGo.prefab";
    const float LockScale = 120;
    const int UnlockedAfter = 1;

    SceneObject? _lockGo;

    [Child("CompCardItem")] readonly OperatingSpaceCardItem _cardItem = null!;
    [Child] readonly Graph _graphLockRoot = null!;

    public OperatingSpaceCardItem CardItem => _cardItem;

    static int NoviceLevel => GameSave.Current.Get<GuideProfile>().NoviceLevel;

    public async Task Initialize(bool isUnlock)
    {
        // At 1 the lock is still shown, so that ShowCardEnterEffect has something to open.
        if (isUnlock && NoviceLevel > UnlockedAfter) ShowCardItem();
        else await ShowLock();
        // Done for a locked card too, since it may be unlocked in this level. With no card
        // selected the item stays uninitialized.
        if (GameSave.Current.Get<PersistenceProfile>().GetCurSelectCards() is [var card, ..]) _cardItem.Initialize(card, PlayerType.Player);
    }

    public async Task ShowLock()
    {
        (_graphLockRoot.Visible, _cardItem.Visible) = (true, false);
        _lockGo = await UiToolkitUtils.CreateObjectToGraph(Lock, _graphLockRoot, LockScale);
        LockAnimator?.PlaySkeletalClip("idle", isLoop: true);
    }

    public void ShowCardItem()
    {
        (_graphLockRoot.Visible, _cardItem.Visible) = (false, true);
        _cardItem.SetEnterUIStatus(LevelInfo.Current.BattleType == BattleType.Pve);
    }

    /// <summary>Part of the level's opening.</summary>
    public async Task ShowCardEnterEffect()
    {
        // At 0 the place stays locked, and the energy text stays hidden.
        if (NoviceLevel <= 0) return;
        if (NoviceLevel == UnlockedAfter) await ShowUnlockEffect();
        _cardItem.ShowTextEnergy();
        if (LevelInfo.Current.BattleType == BattleType.Pve) await _cardItem.ShowEnterEffect();
    }

    public async Task ShowUnlockEffect()
    {
        _cardItem.ShowFace(false);
        _cardItem.Visible = true;
        var opened = new TaskCompletionSource();
        // Without an animator the task is completed at once; otherwise the opening would wait
        // forever.
        if (LockAnimator is { } animator) animator.PlaySkeletalClip("unlock", isLoop: false, opened.SetResult);
        else opened.SetResult();
        SEManager.Instance.Play(SoundEffect.CardSlotUnlock, delay: 0.4f);
        await opened.Task;
        await Clock.Game.Delay(0.5f, this);
        _lockGo?.Find("UnlockEffect").TrySetActive(true);
        await Clock.Game.Delay(0.7f, this);
        _lockGo?.Find("UnlockEffect").TrySetActive(false);
        _cardItem.ShowFace(true);
        // Hides the lock. In Pve it also hides the face again, which returns after the card has
        // flown in.
        ShowCardItem();
    }

    /// <summary>
    /// Null until ShowLock has loaded the lock.
    /// </summary>
    SkeletalAnimator? LockAnimator => _lockGo?.Find("LockPuppet")?.Get<SkeletalAnimator>();
}
