/*
 * Lets the command line override single settings. One table pairs each text option with the setter
 * that stores its value, and two flags stand beside it. AddTo registers these option objects on a
 * command, and Override looks up the same objects in the parse result, so that result must come
 * from a command that went through AddTo.
 */
using System.CommandLine;

namespace Torvik.Quenbar.Desktop;

/// <summary>The command line's options that override the file of settings.</summary>
static class SettingOptions
{
    /// <summary>
    /// A row here is enough for a new text option, as both methods loop over the table.
    /// </summary>
    static readonly (Option<string?> Option, Action<Settings, string> Set)[] All =
    [
        (Named("--server", "Plays on that server instead of the game's own"), (settings, value) => settings.ServerAddress = value),
        (Named("--patches", "Trusts that server to deliver content"), (settings, value) => settings.PatchAddress = value),
        (Named("--store-page", "Where the game is rated"), (settings, value) => settings.StorePage = value),
        (Named("--support", "The mail address for players' letters"), (settings, value) => settings.SupportAddress = value),
        (Named("--invitations", "How invitation links begin"), (settings, value) => settings.InvitationAddress = value),
        (Named("--save-key", "Encrypts the save with this key"), (settings, value) => settings.SaveKey = value),
        (Named("--link", "Follows an invitation link"), (settings, value) => settings.Link = value),
    ];

    static readonly Option<bool> Debug = new("--debug") { Description = "Shows the developer's tools" };

    static readonly Option<bool> Seasoned = new("--seasoned") { Description = "A new save begins after the tutorial, without guides" };

    public static void AddTo(Command command)
    {
        foreach (var (option, _) in All) command.Add(option);
        command.Add(Debug);
        command.Add(Seasoned);
    }

    /// <summary>
    /// Changes the given settings in place and returns the same object.
    /// </summary>
    public static Settings Override(Settings settings, ParseResult parsed)
    {
        // An option that was not given yields null, so the earlier value stays.
        foreach (var (option, set) in All)
            if (parsed.GetValue(option) is { } value) set(settings, value);
        // A flag that was not given reads as false and is assigned all the same, so the command
        // line alone decides both.
        settings.Debug = parsed.GetValue(Debug);
        settings.Seasoned = parsed.GetValue(Seasoned);
        return settings;
    }

    static Option<string?> Named(string name, string description) => new(name) { Description = description };
}
