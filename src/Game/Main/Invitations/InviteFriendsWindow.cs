/*
 * Fills one slot for each possible invited friend and pays out the diamonds for those who have
 * joined. The window passes each item its friend, its index and the loading sign they all share;
 * an index without a friend gets empty data. A click on the reward runs Claim, which waits for the
 * server in AskServer, then marks the friend as claimed, hands over the reward and redraws the
 * slot. Initialize has to run before a click, because Claim works with the friend, amount and
 * loading sign it stores.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Main;

public sealed class InviteFriendsWindow : UIWindowView, IClosableWindow
{
    [Child] readonly UIComponent _panel = null!;
    [Child("Panel/BtnInvite")] readonly Button _btnInvite = null!;
    [Child("Panel/BtnClose")] readonly Button _btnClose = null!;
    [Child("Panel/CompLoading")] readonly UIComponent _compLoading = null!;

    public override Task Initialize<T>(T data)
    {
        var profile = InviteFriendsProfile.Current;
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Add(CloseWindow);
        _btnInvite.Click.Add(profile.InviteFriend);
        // Children are numbered from 1 and friends from 0, so index 0 fills CompInviteFriendItem1.
        for (var index = 0; index < InviteFriendsProfile.MaxInviteCount; index++)
            _panel.Child<InviteFriendItem>($"CompInviteFriendItem{index + 1}")!
                .Initialize(profile.InvitedFriendDatas.ElementAtOrDefault(index) ?? new(), index, _compLoading);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();
}

/// <summary>A slot, with the diamonds that its friend brings.</summary>
public sealed class InviteFriendItem : UIComponent
{
    const float BeforeBusy = 2;

    /// <summary>
    /// Gems and Ordinals are read by slot index, so each needs at least MaxInviteCount entries:
    /// index 2 gives 35 gems and 3RD, index 5 would throw.
    /// </summary>
    static readonly int[] Gems = [25, 30, 35, 40, 50];
    static readonly string[] Ordinals = ["1ST", "2ND", "3RD", "4TH", "5TH"];

    [Child] readonly Controller _state = null!;
    [Child] readonly Controller _claimState = null!;
    [Child] readonly Transition _claimable = null!;
    [Child] readonly CommonAvatarItem _compAvatar = null!;
    [Child] readonly Text _textPlayerName = null!;
    [Child] readonly Text _textInviteJoin = null!;
    [Child] readonly Button _compReward = null!;
    [Child("CompReward/Plate")] readonly Image _plate = null!;
    [Child("CompReward/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompReward/TextAmount")] readonly Text _textAmount = null!;

    InvitedFriendData _friend = new();
    UIComponent _loading = null!;
    int _gems;

    /// <summary>The claim belongs to the game, so that what the server has granted is paid also when the window has gone.</summary>
    protected override void OnConstruct() => _compReward.Click.Add(() => Work.Start(Claim, nameof(InviteFriendItem)));

    public void Initialize(InvitedFriendData friend, int index, UIComponent loading)
    {
        _friend = friend;
        _loading = loading;
        _gems = Gems[index];
        _textInviteJoin.Value = $"{Ordinals[index]} FRIEND JOINED";
        _loaderIcon.Url = $"ui://InviteFriendsPackage/icon_{SharedConsts.GemId}";
        _textAmount.Value = $"{_gems}";
        _textPlayerName.Value = friend.DisplayName;
        // An empty UserId marks a slot without a friend, which gets no avatar.
        _state.Page = friend.UserId.Length > 0 ? "Player" : "Normal";
        if (friend.UserId.Length > 0) _compAvatar.SetAvatar(friend.UserId, friend.AvatarUrl);
        ShowClaimState();
    }

    void ShowClaimState()
    {
        _claimState.Page = _friend.IsClaimed ? "Claimed" : "Normal";
        _compReward.Touchable = _friend.HasReward;
        _plate.Visible = _friend.HasReward;
        _textAmount.Style = _friend.HasReward ? "label" : "off";
        if (_friend.HasReward) _claimable.Play(times: -1);
        else _claimable.Stop();
    }

    async Task Claim()
    {
        if (!_friend.HasReward) return;
        // Held until Claim returns on either path, so also while the reward is shown.
        using var block = UITouchController.Block(this);
        if (!await AskServer())
        {
            await UISystem.Current.Open<NetOffLineWindow>();
            return;
        }
        InviteFriendsProfile.Current.SetClaimed(_friend.UserId);
        var reward = new RewardItem(SharedConsts.GemId, _gems);
        // Started here but awaited last, so the slot is redrawn and the update event sent without
        // waiting for the display to end. A disposed item passes no icon.
        var shown = RewardHelperNew.OnRewarded(reward, IsDisposed ? null : _loaderIcon, nameof(InviteFriendsWindow));
        if (!IsDisposed) ShowClaimState();
        ActivityEventDefine.ActivityEntryUpdate.SendEventMessage(InGameEventNames.INVITE_FRIENDS);
        await shown;
    }

    async Task<bool> AskServer()
    {
        _loading.Visible = true;
        var asking = InviteFriendsProfile.Current.AskToClaim(_friend);
        // The busy window comes only for a slow answer. One that takes 0.5 seconds ends the wait
        // early; one that takes 3 opens the window at 2, and the same request is then awaited, not
        // sent again.
        var busyAt = Clock.Real.Now + BeforeBusy;
        await Clock.Real.Until(() => asking.IsCompleted || Clock.Real.Now >= busyAt);
        if (!asking.IsCompleted) await UIWindowHelper.DisplayBusynessWindow(true);
        var isGranted = await asking;
        await UIWindowHelper.DisplayBusynessWindow(false);
        _loading.Visible = false;
        return isGranted;
    }
}
