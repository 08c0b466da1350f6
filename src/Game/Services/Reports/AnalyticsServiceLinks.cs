/*
 * Keeps the inherited reporting under the name "links" and also credits the inviter of a new
 * player. The constructor listens for resolved links and then announces the link from the settings
 * through OnLinkResolved, so it takes the same path as a link announced elsewhere.
 * SendInstallReferral waits for the login before it decides.
 */
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Services.Reports;

/// <summary>Follows the link that the game was started with: a new player who came by an invitation names his inviter.</summary>
public sealed class AnalyticsServiceLinks : AnalyticsServiceAbstract
{
    const float LongestLogin = 20;

    readonly EventGroup _eventGroup = new();

    public AnalyticsServiceLinks(string userId) : base("links", userId)
    {
        // Must come before the announcement below, or the link the game was started with would
        // find no listener here.
        _eventGroup.Listen<AnalyticsServiceEventDefine.LinkResolved>(resolved =>
            Work.Start(() => SendInstallReferral(resolved.LinkParams), "InviteFriends"));
        // Marked as deferred because SendInstallReferral ignores other links. Text without an
        // invitation becomes an empty link, which later yields no inviter.
        if (Game.Current.Settings.Link is { Length: > 0 } link) OnLinkResolved(new(InvitationLinks.DeepLinkIn(link), "", IsDeferred: true));
    }

    public static void OnLinkResolved(LinkParams linkParams)
    {
        Log.Notice("[InviteFriends] 发送 AnalyticsServiceEventDefine.LinkResolved 事件   "
            + $"deepLink:{linkParams.Deeplink},passThrough:{linkParams.Passthrough},isDeferred:{linkParams.IsDeferred}");
        AnalyticsServiceEventDefine.LinkResolved.SendEventMessage(linkParams);
    }

    static async Task SendInstallReferral(LinkParams linkParams)
    {
        var (login, givenUp) = (UserLogin.Instance, Clock.Game.Now + LongestLogin);
        // Whether the account is new is asked after the login. The limit, 20 seconds of game time,
        // ends the wait if no login comes, and the referral is then dropped.
        await Clock.Game.Until(() => login.IsBackendLoggedIn || Clock.Game.Now >= givenUp);
        if (!login.IsBackendLoggedIn || !login.NewlyCreated)
        {
            Log.Notice(login.IsBackendLoggedIn ? "[InviteFriends] 老用户 " : "[InviteFriends] The login has not come in time");
            return;
        }
        Log.Notice($"[InviteFriends] linkParams.IsDeferred：{linkParams.IsDeferred} ");
        if (!linkParams.IsDeferred) return;
        var referral = InvitationLinks.InviterOf(linkParams.Deeplink);
        Log.Notice($"[InviteFriends] referralId：{referral} ");
        // Any other link gives an empty id, and nothing is sent.
        if (referral.Length == 0) return;
        ServerHttpApi.InstallReferral(
            new() { UserId = LoginUtils.GetBackendId(), ReferrerId = referral },
            _ => Log.Notice("[InviteFriends] ServerHttpApi.InstallReferral：成功 "),
            _ => Log.Notice("[InviteFriends] ServerHttpApi.InstallReferral：失败 "));
    }
}
