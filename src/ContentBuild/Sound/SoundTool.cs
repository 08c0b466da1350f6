/*
 * Runs the command line for sounds. Run picks the command and hands Visit two callbacks, empty for
 * check and file-writing for export, so both commands render, measure and print alike. Visit goes
 * through the effects, then the song files under the content folder, adding up faults in a local
 * counter, and finally the names that matched nothing. The exit code is 0 without faults, 1 with
 * faults or unknown names and 2 for wrong usage.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>For whoever makes sounds: hear them, look at them, have them checked.</summary>
static class SoundTool
{
    const string Usage = """
        usage: sound check [NAME...]         level, length and faults of effects, balance and faults of songs
               sound export FOLDER [NAME...] WAV files, a picture of the effects and piano rolls of the songs
        """;

    public static int Run(string[] args, string content)
    {
        switch (args)
        {
            case ["check", .. var names]:
                return Visit(content, names, (_, _) => { }, (_, _, _) => { });
            case ["export", var folder, .. var names]:
                Directory.CreateDirectory(folder);
                // Songs are saved one by one, but the effects share one picture, so their clips
                // are kept until Visit has returned.
                var sheet = new List<(string, Clip)>();
                var result = Visit(content, names, (name, clip) =>
                {
                    SaveWave(clip, Path.Combine(folder, name + ".wav"));
                    sheet.Add((name, clip));
                }, (name, song, clip) =>
                {
                    SaveWave(clip, Path.Combine(folder, name + ".wav"));
                    SoundPictures.SavePianoRoll(song, Path.Combine(folder, name + ".png"));
                });
                if (sheet.Count > 0) SoundPictures.SaveSheet(sheet, Path.Combine(folder, "effects.png"));
                return result;
            default:
                Console.Error.WriteLine(Usage);
                return 2;
        }
    }

    static int Visit(string content, string[] names, Action<string, Clip> showEffect, Action<string, Song, Clip> showSong)
    {
        var faults = 0;
        void Print(string name, Clip clip, double loudness, TimeSpan took, IReadOnlyCollection<string> found)
        {
            Console.WriteLine(
                $"{name,-28}{clip.Seconds,7:0.00} s {loudness,6:0.0} LUFS {clip.Peak,6:0.0} dB peak  made in {took.TotalSeconds:0.00} s");
            foreach (var line in found) Console.WriteLine("  " + line);
            faults += found.Count;
        }
        // No names on the command line means everything.
        bool IsWanted(string name) => names.Length == 0 || names.Contains(name);
        foreach (var (name, effect) in Effects.All.Where(effect => IsWanted(effect.Key)))
        {
            var clock = Stopwatch.StartNew();
            var clip = effect.Render();
            // Arguments are evaluated from left to right, so the time printed covers rendering and
            // the loudness measurement but not the fault check.
            Print(name, clip, Master.Loudest(clip), clock.Elapsed, [.. EffectCheck.Faults(effect, clip)]);
            showEffect(name, clip);
        }
        var songs = Directory.EnumerateFiles(content, "*.song", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(file => (Name: Path.GetFileNameWithoutExtension(file), File: file)).ToList();
        foreach (var (name, file) in songs.Where(song => IsWanted(song.Name)))
        {
            try
            {
                var clock = Stopwatch.StartNew();
                // An original is looked for in the folder of the song itself.
                var song = SongReader.Read(File.ReadAllText(file), original =>
                    File.ReadAllText(Path.Combine(Path.GetDirectoryName(file)!, original + ".song")));
                var clip = Band.Play(song);
                Print(name, clip, Master.Loudness(clip), clock.Elapsed, [.. SongCheck.Faults(song)]);
                // Balance plays the song through Band a second time, outside the time printed.
                foreach (var line in SongCheck.Balance(song)) Console.WriteLine(line);
                showSong(name, song, clip);
            }
            catch (ContentException error)
            {
                // A song that ends in a ContentException adds one fault, and the songs after it
                // are still visited.
                Console.Error.WriteLine($"{file}({error.Line}): {error.Message}");
                faults++;
            }
        }
        // Compared with the full lists, not the filtered ones. Except also drops repeats, so a
        // wrong name typed twice is reported once.
        var unknown = names.Except(Effects.All.Keys).Except(songs.Select(song => song.Name)).ToList();
        foreach (var name in unknown) Console.Error.WriteLine($"No sound is called '{name}'");
        return faults + unknown.Count == 0 ? 0 : 1;
    }

    static void SaveWave(Clip clip, string file)
    {
        using var writer = new BinaryWriter(File.Create(file));
        var bytes = MemoryMarshal.AsBytes<short>(clip.ToSamples());
        writer.Write("RIFF"u8);
        // Counts what follows this field: 4 bytes of WAVE, 24 of the format chunk and 8 of the
        // data header make 36, then the samples.
        writer.Write(36 + bytes.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);                  // plain samples
        writer.Write((short)2);
        writer.Write(Signal.Rate);
        // Bytes per second: two channels of two bytes make 4 per frame, which is also the block
        // size written next.
        writer.Write(Signal.Rate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }
}
