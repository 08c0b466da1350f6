/*
 * Looks up profiles by user id and keeps them in memory. Get does not wait: it returns what it
 * has, possibly null, and starts a request on the side. When the profile arrives it is stored and
 * announced by GetUserProfileSuccess, and later calls of Get return it.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Team;

/// <summary>Names and avatars of players who have written in the chat and are no members any more.</summary>
public sealed class TempUserProfileController
{
    static readonly TimeSpan BetweenRequests = TimeSpan.FromMinutes(10);

    readonly Dictionary<string, TempUserProfile> _profiles = [];

    public UserProfile? Get(string userId)
    {
        if (!_profiles.TryGetValue(userId, out var entry)) _profiles[userId] = entry = new();
        // A new entry has the default date, far in the past, so it is requested at once. Duration
        // drops the sign, so a server time that has jumped far back does not block requests
        // either.
        var age = (TimeKit.GetServerTimeUtc() - entry.LastUpdateTime).Duration();
        if (entry.UserProfile == null && age > BetweenRequests) Request(userId, entry);
        return entry.UserProfile;
    }

    static void Request(string userId, TempUserProfile entry)
    {
        // Stamped before sending, so neither repeated calls nor a failure lead to another request
        // within ten minutes.
        entry.LastUpdateTime = TimeKit.GetServerTimeUtc();
        ServerHttpApi.GetUserProfile(
            new() { UserId = userId, ProfileConstraints = new() { ShowDisplayName = true, ShowAvatarUrl = true } },
            result =>
            {
                entry.UserProfile = result?.UserProfile;
                if (entry.UserProfile != null) TeamEventDefine.GetUserProfileSuccess.SendEventMessage(entry.UserProfile);
            },
            error => TeamManager.Instance.LogError(
                $"GetTempUserProfile 异常 userId = {userId}, ErrorCode = {error.ErrorCode}，ErrorMessage = {error.ErrorMessage}"));
    }

    sealed class TempUserProfile
    {
        public DateTime LastUpdateTime;
        public UserProfile? UserProfile;
    }
}
