/*
 * Turns songs and effects into build items whose sound is rendered only when the item's writer
 * runs. Find collects an item for each song source and each effect, then has ListFor compare their
 * addresses with the game's enums and adds the resulting list as a text item. Each item carries a
 * hash of its inputs; for sounds, KeyOf mixes in the Synthesis resources, so an edit there changes
 * the keys of all songs and effects.
 */
using System.Text;
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>
/// Renders the songs of content/ and the effects written beside this class, and lists for the game where each one lies.
/// </summary>
sealed class SoundBuilder : IBuilder
{
    const string SongSuffix = ".song";
    const string MusicFolder = "Assets/Game/Audio/Musics/";
    const string EffectFolder = "Assets/Game/Audio/Sounds/";

    /// <summary>Where the effects are written, seen from content/.</summary>
    const string EffectSource = "../src/ContentBuild/Sound";

    /// <summary>Changes with the instruments and whatever else all sounds are made with.</summary>
    static readonly Lazy<string> Instruments = new(() =>
    {
        // Reads the embedded resources in ordinal order, so the hash does not depend on how the
        // assembly lists them. Lazy keeps the result for all later keys.
        var assembly = typeof(SoundBuilder).Assembly;
        var text = new StringBuilder();
        foreach (var name in assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith("Synthesis/", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal))
        {
            using var reader = new StreamReader(assembly.GetManifestResourceStream(name)!);
            text.Append(reader.ReadToEnd());
        }
        return Sources.HashOf(text.ToString());
    });

    public IEnumerable<BuildItem> Find(Sources sources, Report report)
    {
        List<BuildItem> items =
        [
            .. sources.Ending(SongSuffix).Select(file => Song(sources, file)),
            .. Effects.All.Select(effect => Effect(effect.Key, effect.Value))
        ];
        // Must come after the songs and effects are collected, since it looks up their addresses.
        // Hash and written bytes come from this one string.
        var list = ListFor([.. items.Select(item => item.Address)], report).ToString();
        items.Add(
            new(AudioData.Address, ContentKind.Text, EffectSource, Sources.HashOf(list), writer =>
                writer.Write(Encoding.UTF8.GetBytes(list))));
        return items;
    }

    static BuildItem Song(Sources sources, string file)
    {
        var address = file[..^SongSuffix.Length];
        // Matches on the file name alone, whatever the folder; the first match counts, and a
        // missing file gives null.
        string? Find(string name) =>
            sources.Files.FirstOrDefault(other => Path.GetFileName(other) == name + SongSuffix) is { } found ? sources.Text(found) : null;
        var texts = new StringBuilder();
        // Follows the chain from a song to its original and on to that one's original, so that
        // editing any of them changes this song's key.
        for (var text = sources.Text(file); text != null; text = SongReader.OriginalOf(text) is { } original ? Find(original) : null)
            texts.Append(text);
        return new(address, ContentKind.Sound, file, KeyOf(texts.ToString()), writer =>
        {
            var song = SongReader.Read(sources.Text(file), Find);
            Write(writer, address, Band.Play(song), song.Loops);
        });
    }

    static BuildItem Effect(string name, Effect effect) =>
        new(EffectFolder + name, ContentKind.Sound, EffectSource, KeyOf(effect.Key), writer =>
            Write(writer, name, effect.Render(), effect.Loops));

    static string KeyOf(string text) => Sources.HashOf(Instruments.Value + text);

    static void Write(BinaryWriter writer, string address, Clip clip, bool loops) =>
        new SoundClip(ContentPath.NameOf(address), clip.ToSamples(), loops).Write(writer);

    /// <summary>Everything that the game can ask for must be there.</summary>
    static AudioData ListFor(HashSet<string> addresses, Report report)
    {
        var data = new AudioData();
        foreach (var music in Enum.GetValues<Bgm>())
        {
            // A song's address is its path without .song, so the enum member must equal the file
            // name, case included. Gaps are reported, not thrown, so one run lists them all.
            var address = MusicFolder + music;
            if (addresses.Contains(address)) data.BgmEntries.Add(new() { Id = music, Path = address });
            else report.Error(MusicFolder + music + SongSuffix, 1, $"there is no music for {music}");
        }
        foreach (var effect in Enum.GetValues<SoundEffect>().Where(effect => effect != SoundEffect.None))
        {
            if (addresses.Contains(EffectFolder + effect)) data.SEEntries.Add(new() { Id = effect, Path = EffectFolder + effect });
            else report.Error(EffectSource, 1, $"there is no sound for {effect}");
        }
        return data;
    }
}
