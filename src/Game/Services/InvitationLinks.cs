namespace Torvik.Quenbar.Services;

/// <summary>An invitation is a link in the game's own scheme that names the inviter, alone or behind the address of the settings.</summary>
public static class InvitationLinks
{
    const string Scheme = "quenbar://";
    const string Host = "invitefriends";
    const string Key = "referral";

    /// <summary>It ends with the id.</summary>
    public static string For(string playerId)
    {
        var (address, deepLink) = (Game.Current.Settings.InvitationAddress, $"{Scheme}{Host}?{Key}={playerId}");
        return address.Length == 0 ? deepLink : $"{address}{(address.Contains('?') ? '&' : '?')}link={deepLink}";
    }

    /// <summary>Also in a whole invitation that was pasted; empty when there is none.</summary>
    public static string DeepLinkIn(string text) => text.Split(Scheme, 2) is [_, var rest] ? Scheme + rest.Split()[0] : "";

    /// <summary>Empty for any other link.</summary>
    public static string InviterOf(string deepLink) =>
        LinkUtils.ExtractDeepLinkPath(deepLink) == Host ? LinkUtils.ExtractDeepLinkQueryParameter(deepLink, Key) ?? "" : "";
}
