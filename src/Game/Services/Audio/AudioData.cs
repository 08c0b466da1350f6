/*
 * Turns the ids of music and sound effects into content addresses. Load fetches the list as text
 * and Read parses it into two lists, which the lookups search from the front. ToString writes the
 * same format back, music first, so Read can take its result.
 */
namespace Torvik.Quenbar.Services.Audio;

/// <summary>Where the music and the sound effects lie. The content build writes the list.</summary>
public sealed class AudioData
{
    public const string Address = "Assets/Game/Audio/AudioData";

    public readonly List<BgmEntry> BgmEntries = [];
    public readonly List<SoundEffectEntry> SEEntries = [];

    public string? GetBgmAssetPathByEnum(Bgm id)
    {
        // With two entries for one id the first wins; an id without an entry gives null.
        foreach (var entry in BgmEntries) if (entry.Id == id) return entry.Path;
        return null;
    }

    public string? GetSoundEffectAssetPathByEnum(SoundEffect id)
    {
        foreach (var entry in SEEntries) if (entry.Id == id) return entry.Path;
        return null;
    }

    /// <summary>
    /// A missing list reads as empty text, so every lookup then gives null.
    /// </summary>
    public static AudioData Load() => Read(Game.Current.Content.ReadText(Address) ?? "");

    /// <summary>One entry a line: kind, name and address, with tabs between.</summary>
    public static AudioData Read(string text)
    {
        var data = new AudioData();
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            // A line without exactly three fields is passed over. Only '\n' parts lines, so a '\r'
            // would stay in the address.
            if (line.Split('\t') is not [var kind, var name, var path]) continue;
            // A name that the enum does not know drops its line silently.
            if (kind == nameof(Bgm) && Enum.TryParse<Bgm>(name, out var music)) data.BgmEntries.Add(new() { Id = music, Path = path });
            if (kind == nameof(SoundEffect) && Enum.TryParse<SoundEffect>(name, out var effect))
                data.SEEntries.Add(new() { Id = effect, Path = path });
        }
        return data;
    }

    public override string ToString() =>
        string.Concat(BgmEntries.Select(entry => $"{nameof(Bgm)}\t{entry.Id}\t{entry.Path}\n")) +
        string.Concat(SEEntries.Select(entry => $"{nameof(SoundEffect)}\t{entry.Id}\t{entry.Path}\n"));
}

public sealed class BgmEntry
{
    public Bgm Id;
    public string Path = "Assets/Game/Audio/Musics/*.mp3";   // until it has its own
}

public sealed class SoundEffectEntry
{
    public SoundEffect Id;
    public string Path = "Assets/Game/Audio/Sounds/*.mp3";
}
