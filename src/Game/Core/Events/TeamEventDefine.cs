/*
 * Announces what happens around the player's team: answers to requests, changed data, tabs clicked
 * and places a task leads to. Each nested record is one kind of message, and its static
 * SendEventMessage builds a new instance from the arguments and hands it to Events.Send. Nothing
 * is stored or checked on the way, so the sender answers for ids and flags being right. Many
 * records have no values; there the type is the whole message, and a receiver has to get any
 * details from elsewhere.
 */
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.EventDefine;

/// <summary>The player's team.</summary>
public static class TeamEventDefine
{
    /// <summary>
    /// One type serves both outcomes, so a receiver must test IsSuccess before it relies on lobby
    /// data. The messages whose names end in Success have no such flag.
    /// </summary>
    public sealed record GetTeamLobbyDataFinished(bool IsSuccess) : IEventMessage
    {
        public static void SendEventMessage(bool isSuccess) => Events.Send(new GetTeamLobbyDataFinished(isSuccess));
    }

    public sealed record GetUserProfileSuccess(UserProfile UserProfile) : IEventMessage
    {
        public static void SendEventMessage(UserProfile userProfile) => Events.Send(new GetUserProfileSuccess(userProfile));
    }

    /// <summary>
    /// Carries only the badge's id; a receiver that needs more about the badge has to look it up.
    /// </summary>
    public sealed record SelectBadge(int BadgeId) : IEventMessage
    {
        public static void SendEventMessage(int badgeId) => Events.Send(new SelectBadge(badgeId));
    }

    /// <summary>
    /// A type apart from AgreedToJoinTheTeam, so that a receiver can treat the two ways into a team
    /// differently. Code that must react to both has to handle both types.
    /// </summary>
    public sealed record ActivelyJoinTeamSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ActivelyJoinTeamSuccess());
    }

    public sealed record CreateTeamSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new CreateTeamSuccess());
    }

    public sealed record UpdateTeamProfileSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new UpdateTeamProfileSuccess());
    }

    /// <summary>
    /// Names no team, so a receiver that needs to know which one was left cannot learn it from the
    /// message. KickedOutOfTheTeam is separate and has to be handled as well where any loss of the
    /// team matters.
    /// </summary>
    public sealed record ActivelyLeaveTeamSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ActivelyLeaveTeamSuccess());
    }

    /// <summary>
    /// Does not contain the messages themselves, only the flag about showing the newest one; the
    /// list has to be read from where it is kept.
    /// </summary>
    public sealed record MessageListChanged(bool IsDisplayNewestMessage) : IEventMessage
    {
        public static void SendEventMessage(bool isDisplayNewestMessage) => Events.Send(new MessageListChanged(isDisplayNewestMessage));
    }

    public sealed record SendEmojiMessage : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new SendEmojiMessage());
    }

    public sealed record SendTextMessage : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new SendTextMessage());
    }

    /// <summary>
    /// Holds the id of a card, whereas the two request messages below identify their item by
    /// PropId; the two kinds of id are not to be mixed.
    /// </summary>
    public sealed record DonateBoosterMessageSendSuccess(int CardId) : IEventMessage
    {
        public static void SendEventMessage(int cardId) => Events.Send(new DonateBoosterMessageSendSuccess(cardId));
    }

    /// <summary>
    /// TeamId comes first and PropId second, in the record and in its sender. Both are int, so
    /// swapped arguments compile without a warning.
    /// </summary>
    public sealed record TeamRequestMessageSendSuccess(int TeamId, int PropId) : IEventMessage
    {
        public static void SendEventMessage(int teamId, int propId) => Events.Send(new TeamRequestMessageSendSuccess(teamId, propId));
    }

    /// <summary>
    /// Has the same pair of ids in the same order as TeamRequestMessageSendSuccess, so the type
    /// alone separates a request that was sent from one that was claimed.
    /// </summary>
    public sealed record ClaimTeamRequestSuccess(int TeamId, int PropId) : IEventMessage
    {
        public static void SendEventMessage(int teamId, int propId) => Events.Send(new ClaimTeamRequestSuccess(teamId, propId));
    }

    /// <summary>The members and the team's figures are newer than what its pages show.</summary>
    public sealed record TeamRenewed : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamRenewed());
    }

    public sealed record UpdateTeamNotice : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new UpdateTeamNotice());
    }

    public sealed record TeamXpChanged : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamXpChanged());
    }

    public sealed record TeamDonationSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamDonationSuccess());
    }

    public sealed record TeamCheckInSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamCheckInSuccess());
    }

    public sealed record ClaimTeamWeeklyRewardSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClaimTeamWeeklyRewardSuccess());
    }

    public sealed record HelpTeamRequestSuccess : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new HelpTeamRequestSuccess());
    }

    public sealed record ReplaceTaskAdsClose : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReplaceTaskAdsClose());
    }

    public sealed record ReplaceTaskFinished : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ReplaceTaskFinished());
    }

    /// <summary>
    /// Carries the state along with the task's id, so a receiver can act on the TaskState without
    /// looking up the task.
    /// </summary>
    public sealed record TeamTaskStatusChanged(int TaskId, TaskState TaskState) : IEventMessage
    {
        public static void SendEventMessage(int taskId, TaskState taskState) => Events.Send(new TeamTaskStatusChanged(taskId, taskState));
    }

    /// <summary>
    /// Unlike TeamTaskStatusChanged it brings no new value, only the id; the progress itself has to
    /// be read from the task.
    /// </summary>
    public sealed record TeamTaskProgressChanged(int TaskId) : IEventMessage
    {
        public static void SendEventMessage(int taskId) => Events.Send(new TeamTaskProgressChanged(taskId));
    }

    public sealed record GetTeamRequestsSuccess(int TeamId) : IEventMessage
    {
        public static void SendEventMessage(int teamId) => Events.Send(new GetTeamRequestsSuccess(teamId));
    }

    /// <summary>
    /// TeamId tells a list of several teams which entry is meant. CancelRequestJoinTeamSuccess is
    /// its counterpart and uses the same id.
    /// </summary>
    public sealed record RequestJoinTeamSuccess(int TeamId) : IEventMessage
    {
        public static void SendEventMessage(int teamId) => Events.Send(new RequestJoinTeamSuccess(teamId));
    }

    public sealed record CancelRequestJoinTeamSuccess(int TeamId) : IEventMessage
    {
        public static void SendEventMessage(int teamId) => Events.Send(new CancelRequestJoinTeamSuccess(teamId));
    }

    /// <summary>
    /// The flag is true for agreeing. False says only that there was no agreement, so it cannot
    /// tell a refusal from a window closed without a decision.
    /// </summary>
    public sealed record CloseProcessingTeamRequestJoinWindow(bool IsAgreeRequest) : IEventMessage
    {
        public static void SendEventMessage(bool isAgreeRequest) => Events.Send(new CloseProcessingTeamRequestJoinWindow(isAgreeRequest));
    }

    /// <summary>
    /// The flags are independent of each other: false and false means that neither action is
    /// reported. Both are bool, so the compiler does not notice when a caller swaps them; keep the
    /// owner flag first.
    /// </summary>
    public sealed record CloseTeamMemberInfoWindow(bool IsAssignTeamOwner, bool IsRemoveMember) : IEventMessage
    {
        public static void SendEventMessage(bool isAssignTeamOwner, bool isRemoveMember) =>
            Events.Send(new CloseTeamMemberInfoWindow(isAssignTeamOwner, isRemoveMember));
    }

    public sealed record BecomingNewOwner : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new BecomingNewOwner());
    }

    public sealed record ClickLobbyTab : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClickLobbyTab());
    }

    public sealed record ClickChatTab : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClickChatTab());
    }

    public sealed record ClickQuestsTab : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ClickQuestsTab());
    }

    public sealed record KickedOutOfTheTeam : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new KickedOutOfTheTeam());
    }

    public sealed record AgreedToJoinTheTeam : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new AgreedToJoinTheTeam());
    }

    /// <summary>Until AllowRefreshingChatList, so that a reward being claimed does not move away.</summary>
    public sealed record ProhibitRefreshingChatList : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new ProhibitRefreshingChatList());
    }

    /// <summary>
    /// Ends the hold that ProhibitRefreshingChatList begins. Code that sends the first must reach
    /// this one on each way out, failures included, or the list stays held. Neither message carries
    /// a count or an owner.
    /// </summary>
    public sealed record AllowRefreshingChatList : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new AllowRefreshingChatList());
    }

    /// <summary>
    /// Each TeamTaskGo message stands for one destination and has no task id. A new destination
    /// therefore needs its own record and a receiver for it.
    /// </summary>
    public sealed record TeamTaskGoTeamDonate : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamTaskGoTeamDonate());
    }

    public sealed record TeamTaskGoTeamCheckIn : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamTaskGoTeamCheckIn());
    }

    public sealed record TeamTaskGoClaimDailyReward : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamTaskGoClaimDailyReward());
    }

    public sealed record TeamTaskGoTeamHelp : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamTaskGoTeamHelp());
    }

    public sealed record TeamTaskGoTeamRequest : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamTaskGoTeamRequest());
    }

    public sealed record TeamTaskGoTeamChat : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamTaskGoTeamChat());
    }

    /// <summary>
    /// Distinct from TeamTaskGoTeamDonate: this one concerns boosters, and the two lead to separate
    /// types that a receiver must not treat as one.
    /// </summary>
    public sealed record TeamTaskGoDonateBooster : IEventMessage
    {
        public static void SendEventMessage() => Events.Send(new TeamTaskGoDonateBooster());
    }
}
