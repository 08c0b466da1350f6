/*
 * Keeps five slots for friends who came by the player's link, and the state of each one's reward.
 * Entering a scene, or jumping to the main one, starts UpdateInviteFriendInfo, which asks the
 * server when the last answer is old enough and lets Take sort the friends into slots. A claim has
 * two steps: AskToClaim marks and saves the slot before it asks the server, and SetClaimed closes
 * it. Between the two the slot still counts as having a reward, so the claim can be repeated.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Services;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Main;

public enum RequestResult { Ok = 0, Error = 1 }

/// <summary>A slot for a friend.</summary>
public sealed class InvitedFriendData
{
    /// <summary>Empty while the slot is free.</summary>
    public string UserId = "";

    public string DisplayName = "";
    public string AvatarUrl = "";
    public bool IsClaimed;

    /// <summary>The reward was asked for and is not paid yet. The server may have agreed, and its answer been lost.</summary>
    public bool IsAskedFor;

    /// <summary>
    /// Stays true after the reward was asked for, so an unfinished claim is still offered.
    /// </summary>
    public bool HasReward => UserId.Length > 0 && !IsClaimed;
}

/// <summary>The first five friends who have come by the player's link.</summary>
public sealed class InviteFriendsProfile() : ServerActivity(InGameEventNames.INVITE_FRIENDS)
{
    public const int MaxInviteCount = 5;
    const int RequestInterval = 20;
    const int ShortRequestInterval = 5;

    /// <summary>Empty until the server has been asked.</summary>
    public List<InvitedFriendData> InvitedFriendDatas = [];

    readonly EventGroup _eventGroup = new();

    /// <summary>
    /// In a new object this is the year 1, so the first update is past any interval.
    /// </summary>
    DateTimeOffset _lastRequest;
    int _intervalHours = RequestInterval;

    public static InviteFriendsProfile Current => GameSave.Current.Get<InviteFriendsProfile>();

    public static string InstallLink =>
        $"{StringUtils.GetLocalizedString("INVITE_LINK_TIP")} \n {InvitationLinks.For(LoginUtils.GetBackendId())}";

    /// <summary>
    /// A filled slot counts only once it is claimed, so five friends with open rewards still leave
    /// the activity active.
    /// </summary>
    public override ActivityStatus GetStatus() =>
        EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId) && InvitedFriendDatas.Count(slot => slot.IsClaimed) < MaxInviteCount
            ? ActivityStatus.IsActive
            : ActivityStatus.Unavailable;

    public override RedPointEventType GetRedPointEventType() => RedPointEventType.InviteFriends;

    [RedPointCount(RedPointEventType.InviteFriends)]
    public static bool CanShowRedPoint() => Current.InvitedFriendDatas.Exists(slot => slot.HasReward);

    /// <summary>The invitation goes to the clipboard. Without an account there is nobody whom it could name.</summary>
    public void InviteFriend()
    {
        if (LoginUtils.GetBackendId().Length == 0)
        {
            UIWindowHelper.Open(nameof(NetOffLineWindow));
            return;
        }
        Game.Current.CopyText(InstallLink);
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("INVITE_COPIED"));
        // From now on an answer 6 hours old is refreshed, where it would otherwise have to be more
        // than 20 hours old.
        _intervalHours = ShortRequestInterval;
    }

    public async Task<RequestResult> UpdateInviteFriendInfo()
    {
        // Duration drops the sign, so a clock that was set back far enough also leads to a new
        // request. Within the interval the result is Ok without asking.
        if ((Clock.UtcNow - _lastRequest).Duration().TotalHours <= _intervalHours) return RequestResult.Ok;
        while (InvitedFriendDatas.Count < MaxInviteCount) InvitedFriendDatas.Add(new());
        // On failure the time of the last request stays as it was, so the next call tries again
        // without waiting.
        if (await AskForFriends() is not { } answer) return RequestResult.Error;

        foreach (var friend in answer.InstallReferrals) Take(friend);
        _lastRequest = Clock.UtcNow;
        NotifyChange();
        return RequestResult.Ok;
    }

    static Task<GetInstallReferralsResult?> AskForFriends() =>
        ServerHttpApiAsync.GetInstallReferralsAsync(Signed(new GetInstallReferralsRequest()));

    void Take(InstallReferral friend)
    {
        // The friend's own slot is looked for first; otherwise each update would put the same
        // friend into another free slot. When the five slots hold others, a sixth friend finds
        // none and is left out.
        var slot = InvitedFriendDatas.Find(slot => slot.UserId == friend.ReferralId) ?? InvitedFriendDatas.Find(slot => slot.UserId == "");
        if (slot == null) return;
        slot.UserId = friend.ReferralId;
        slot.DisplayName = friend.DisplayName;
        slot.AvatarUrl = friend.AvatarUrl;
        // While a claim is open, the server may say claimed although the reward has not been paid.
        // Copying that would turn HasReward false and the reward could no longer be collected.
        if (!slot.IsAskedFor) slot.IsClaimed = friend.RewardsClaimed;
    }

    /// <summary>The server agrees only once for each friend, so a second try first looks whether it has done so.</summary>
    public async Task<bool> AskToClaim(InvitedFriendData slot)
    {
        if (slot.IsAskedFor)
        {
            // Without an answer it stays unknown whether the first try got through, so nothing
            // more is sent and the mark remains for another try.
            if (await AskForFriends() is not { } answer) return false;
            if (answer.InstallReferrals.Exists(friend => friend.ReferralId == slot.UserId && friend.RewardsClaimed)) return true;
        }
        slot.IsAskedFor = true;
        // The mark reaches the file before the request leaves, so if the game ends during the
        // wait, the next start still knows that the server may have agreed.
        SaveToFile();
        var request = Signed(new ClaimReferralRewardsRequest { ReferralId = slot.UserId });
        // True means only that the server agreed; the slot stays open until SetClaimed is called.
        return await ServerHttpApiAsync.ClaimReferralRewardsAsync(request) != null;
    }

    public void SetClaimed(string playerId)
    {
        // Both marks change together: with IsAskedFor off, Take copies the server's word for this
        // slot again.
        foreach (var slot in InvitedFriendDatas.Where(slot => slot.UserId == playerId)) (slot.IsClaimed, slot.IsAskedFor) = (true, false);
        NotifyChange();
    }

    void NotifyChange()
    {
        SaveToCache();
        RedPointEventSystem.Instance.NotifySubject(SubjectType.InviteFriends);
    }

    static T Signed<T>(T request) where T : ClientRequest
    {
        request.UserId = LoginUtils.GetBackendId();
        request.CountryCode = GameSave.Current.Get<PlayerProfile>().CountryCode;
        return request;
    }

    public override void RegisterEvents()
    {
        _eventGroup.Listen<SceneEventDefine.SceneSceneEntered>(OnHandleEventMessage);
        _eventGroup.Listen<SceneEventDefine.JumpScene>(jump =>
        {
            // Jumps to other scenes are ignored here.
            if (jump.Name == SharedConsts.SceneNameMain) OnHandleEventMessage(jump);
        });
    }

    public override void RemoveEvents() => _eventGroup.RemoveAllListener();

    public override void OnHandleEventMessage(IEventMessage message) => Work.Start(UpdateInviteFriendInfo, ActivityName);
}
