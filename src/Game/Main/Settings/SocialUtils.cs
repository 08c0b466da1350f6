/*
 * Writes a support letter with the app's version and the device's details and opens it as a mailto
 * link.
 */
using System.Net;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Common.Utilities;

public static class SocialUtils
{
    const string NextLine = "\n<br>";
    const string Line = "___________________________";

    /// <summary>Opens the player's mail program with a letter that tells the support what it needs to know.</summary>
    public static void SendMail(string emailAddress)
    {
        var subject = $"[{DeviceUtility.ProductName}] Feedback for Version:{DeviceUtility.ApplicationVersion}";
        LinkUtils.Open($"mailto:{emailAddress}?subject={Encode(subject)}&body={Encode(Body())}");
    }

    static string Body()
    {
        var playerId = LoginUtils.GetBackendId();
        return string.Join(NextLine,
            "Please describe your problems or suggestions:", "", "", Line,
            "Our team greatly appreciates your feedback. All the information below is important to help us to address the problem.",
            "Version:" + DeviceUtility.ApplicationVersion,
            "UDID:" + DeviceUtility.DeviceIdentifier,
            "PlayerId:" + (playerId.IsNullOrEmpty() ? "0" : playerId),
            "Model:" + DeviceUtility.Model,
            "OS:" + DeviceUtility.OperatingSystemName,
            Line);
    }

    /// <summary>
    /// UrlEncode turns a space into "+", which a mail program may show as a plus. A real plus has
    /// become %2B before the replacement, so "a b+c" ends as "a%20b%2Bc".
    /// </summary>
    static string Encode(string text) => WebUtility.UrlEncode(text).Replace("+", "%20", StringComparison.Ordinal);
}
