/*
 * Names request paths as string constants, so that code sending a request and code answering it
 * can share one spelling. Nothing runs here and no state is held: the compiler copies each value
 * into the code that uses it, so an assembly built against an old value keeps it until it is
 * rebuilt. Each value starts with a slash and carries no host, so the address has to come from
 * elsewhere. Most paths are a lower-case group followed by the constant's own name, but the text
 * is what travels, and renaming a constant does not change it.
 */
namespace Torvik.Quenbar.Protocol;

/// <summary>Every path of the server.</summary>
public static class ApiCalls
{
    public const string LoginWithDevice = "/backend/LoginWithDevice";
    public const string LinkDevice = "/backend/LinkDevice";
    public const string LoginWithPlatform = "/backend/LoginWithPlatform";
    public const string LinkPlatform = "/backend/LinkPlatform";
    public const string UnlinkPlatform = "/backend/UnlinkPlatform";
    public const string UpdateDisplayName = "/backend/UpdateDisplayName";
    public const string UpdateAvatarUrl = "/backend/UpdateAvatarUrl";
    public const string GetFiles = "/backend/GetFiles";
    public const string InitiateFileUploads = "/backend/InitiateFileUploads";
    public const string FinalizeFileUploads = "/backend/FinalizeFileUploads";
    public const string AbortFileUploads = "/backend/AbortFileUploads";

    /// <summary>The bytes of the caller's save: GET and PUT.</summary>
    public const string Save = "/backend/save";

    /// <summary>
    /// A whole path without a group, unlike Content, which ends in a slash because more is appended
    /// to it.
    /// </summary>
    public const string Config = "/config";

    /// <summary>Followed by the program's version, a slash, and "manifest.txt" or the name of a built file.</summary>
    public const string Content = "/content/";

    /// <summary>The lasting connection of a duel.</summary>
    public const string DuelChannel = "/duel";

    /// <summary>The lasting connection that brings a team's news.</summary>
    public const string TeamChannel = "/prod";

    /// <summary>
    /// The leading slash matters when this is resolved as a URI against a base that has a path of
    /// its own: base path "/v1/" gives "/user/GetUserStats", not "/v1/user/GetUserStats".
    /// </summary>
    public const string GetUserStats = "/user/GetUserStats";
    public const string UpdateUserStats = "/user/UpdateUserStats";
    public const string GetUserProfile = "/user/GetUserProfile";
    public const string UpdateUserData = "/user/UpdateUserData";
    public const string UpdateUserAttribution = "/user/UpdateUserAttribution";
    public const string SendReview = "/user/SendReview";
    public const string InstallReferral = "/user/InstallReferral";
    public const string GetInstallReferrals = "/user/GetInstallReferrals";
    public const string ClaimReferralRewards = "/user/ClaimReferralRewards";
    public const string SettleReceipt = "/user/SettleReceipt";

    public const string GetLeaderboard = "/leaderboard/GetLeaderboard";
    public const string UpdateLeaderboardStats = "/leaderboard/UpdateLeaderboardStats";

    /// <summary>
    /// The group is singular and hyphenated, so it can't be worked out from the constant's name.
    /// </summary>
    public const string GetInGameEvents = "/ingame-event/GetInGameEvents";

    public const string StartMatchmaking = "/matchmaking/StartMatchmaking";
    public const string StopMatchmaking = "/matchmaking/StopMatchmaking";
    public const string GetMatchmakingStatus = "/matchmaking/GetMatchmakingStatus";

    public const string GetCookingPvpSeasonUserData = "/cooking-pvp-season/GetCookingPvpSeasonUserData";
    public const string UpdateCookingPvpSeasonUserScore = "/cooking-pvp-season/UpdateCookingPvpSeasonUserScore";

    /// <summary>
    /// The team group shares the "/team/" prefix, but TeamChannel is "/prod", so a rule matching on
    /// that prefix does not cover the lasting connection.
    /// </summary>
    public const string GetTeamLobby = "/team/GetTeamLobby";
    public const string CreateTeam = "/team/CreateTeam";
    public const string GetInvitableUsers = "/team/GetInvitableUsers";
    public const string GetJoinableTeams = "/team/GetJoinableTeams";
    public const string GetTeamRequests = "/team/GetTeamRequests";
    public const string GetTeamLeaderboard = "/team/GetTeamLeaderboard";
    public const string GetTeamInvitations = "/team/GetTeamInvitations";
    public const string GetTeamDetails = "/team/GetTeamDetails";
    /// <summary>
    /// Differs from TeamCheckin only by "Get", as GetTeamDonate does from TeamDonate. Compare whole
    /// paths: a test for the ending "TeamCheckin" matches both.
    /// </summary>
    public const string GetTeamCheckin = "/team/GetTeamCheckin";
    /// <summary>
    /// Name and path part ways here: the path ends in "GetTeamWeeklyRewards", so building it from
    /// the constant's name would give a different address.
    /// </summary>
    public const string GetTeamWeeklyClaim = "/team/GetTeamWeeklyRewards";
    public const string GetTeamDonate = "/team/GetTeamDonate";
    public const string InviteUsers = "/team/InviteUsers";
    public const string RequestTeams = "/team/RequestTeams";
    public const string JoinTeam = "/team/JoinTeam";
    public const string LeaveTeam = "/team/LeaveTeam";
    public const string RemoveMember = "/team/RemoveMember";
    public const string AssignTeamOwner = "/team/AssignTeamOwner";
    public const string RejectInvitation = "/team/RejectInvitation";
    public const string AcceptInvitation = "/team/AcceptInvitation";
    public const string RejectRequest = "/team/RejectRequest";
    /// <summary>
    /// Requests are approved while invitations are accepted, so swapping the last word of
    /// AcceptInvitation does not give this path.
    /// </summary>
    public const string ApproveRequest = "/team/ApproveRequest";
    public const string CancelRequest = "/team/CancelRequest";
    public const string SearchTeam = "/team/SearchTeam";
    public const string UpdateTeamProfile = "/team/UpdateTeamProfile";
    public const string TeamCheckin = "/team/TeamCheckin";
    public const string ClaimTeamWeeklyRewards = "/team/ClaimTeamWeeklyRewards";
    public const string CompleteTeamTask = "/team/CompleteTeamTask";
    public const string TeamDonate = "/team/TeamDonate";

    /// <summary>
    /// Messages have their own group, outside "/team/".
    /// </summary>
    public const string GetMessages = "/message/GetMessages";
    public const string SendTextMessage = "/message/SendTextMessage";
    public const string SendEmojiMessage = "/message/SendEmojiMessage";
    public const string SendHelpRequestMessage = "/message/SendHelpRequestMessage";
    /// <summary>
    /// Lacks the "Send" of its neighbours, so a match on "/message/Send" passes it by.
    /// </summary>
    public const string HelpMessage = "/message/HelpMessage";
    public const string ClaimHelp = "/message/ClaimHelp";
    public const string ClaimGifts = "/message/ClaimGifts";
    public const string LikeMessage = "/message/LikeMessage";
    public const string SendAllStarRestaurantMessage = "/message/SendAllStarRestaurantMessage";
    public const string SendInGameEventMessage = "/message/SendInGameEventMessage";
    public const string SendDonateMessage = "/message/SendDonateMessage";
    public const string UpdatePinnedMessage = "/message/UpdatePinnedMessage";
}
