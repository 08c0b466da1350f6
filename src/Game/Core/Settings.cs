using System.Text.Json;
using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Common;

/// <summary>
/// What the user has chosen for this installation: the file Settings.json in the data folder, and above it the command line.
/// All are empty at first, and the game works without any.
/// </summary>
public sealed class Settings
{
    public const string FileName = "Settings.json";

    /// <summary>A shared server, in place of the one inside the game.</summary>
    public string ServerAddress { get; set; } = "";

    /// <summary>Who is trusted to deliver content.</summary>
    public string PatchAddress { get; set; } = "";

    /// <summary>Where the game is sold and rated.</summary>
    public string StorePage { get; set; } = "";

    /// <summary>The mail address of whoever reads players' letters.</summary>
    public string SupportAddress { get; set; } = "";

    /// <summary>How invitation links begin.</summary>
    public string InvitationAddress { get; set; } = "";

    /// <summary>With one, the save is encrypted. Never logged or shown.</summary>
    public string SaveKey { get; set; } = "";

    /// <summary>The invitation link that the game was started with.</summary>
    public string Link { get; set; } = "";

    /// <summary>Opens the developer's tools. Only the command line can ask for it.</summary>
    [JsonIgnore]
    public bool Debug { get; set; }

    /// <summary>
    /// A new save begins after the tutorial, with a few cards and boosters, and no guide starts. For tests, pictures and
    /// measurements; only the command line or code can ask for it.
    /// </summary>
    [JsonIgnore] public bool Seasoned { get; set; }

    /// <exception cref="InvalidDataException">The file cannot be read; the message says why in one line.</exception>
    public static Settings Read(DataFolder folder)
    {
        var file = Path.Combine(folder.Root, FileName);
        try
        {
            if (folder.Read(FileName) is not { } bytes) return new();
            return JsonSerializer.Deserialize<Settings>(new MemoryStream(bytes), DataJson.Tables) ?? new();
        }
        catch (JsonException error)
        {
            // not the parser's own words: they may quote the key
            throw new InvalidDataException($"line {error.LineNumber + 1} of '{file}' is no setting");
        }
        catch (Exception error) when (DataFolder.IsDiskError(error))
        {
            throw new InvalidDataException($"'{file}' cannot be read: {error.Message}");
        }
    }
}

public static class GameSettings
{
    extension(Game game)
    {
        public Settings Settings => game.Get<Settings>();

        /// <summary>Call it before the save is loaded; see <see cref="Common.Settings.Seasoned"/>.</summary>
        public Game WithSeasonedPlayer()
        {
            game.Settings.Seasoned = true;
            return game;
        }
    }
}
