/*
 * Examines a song in two ways. Balance renders it through Band and compares the loudness of the
 * seats section by section; Faults reads only the written notes and gathers warnings about range,
 * unresolved notes, clashes and parallel motion. The three rules share one list of pitched notes
 * sorted by beat, which Faults prepares, and Where turns a beat into the place that begins a
 * warning.
 */
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>Looks at a song on paper, for ears that cannot be there: balance, notes against chords, clashes.</summary>
static class SongCheck
{
    /// <summary>How loud each player is in each section, in decibels below the loudest one there.</summary>
    public static IEnumerable<string> Balance(Song song)
    {
        var bar = song.Seconds / song.Bars;
        // A section ends where the next begins, the last one with the song: starts 0, 4, 12 in 20
        // bars give ends 4, 12, 20.
        var ends = song.Form.Skip(1).Select(part => part.Bar).Append(song.Bars).ToList();
        var table = new List<(string Name, double[] Levels)>();
        // The mix is thrown away; only the listener matters. It gets the single tracks before room
        // and master, and the table is complete when Play returns.
        Band.Play(song, (seat, track) =>
            table.Add((seat.Name, [.. song.Form.Select((part, i) => Master.Loudness(track.Cut(part.Bar * bar, ends[i] * bar)))])));
        var top = song.Form.Select((_, i) => table.Max(row => row.Levels[i])).ToArray();
        yield return $"  {"",-9}{string.Concat(song.Form.Select(part => $"{part.Name,5}"))}";
        foreach (var (name, levels) in table)
            yield return $"  {name,-9}{string.Concat(levels.Select((level, i) => level < -70 ? "    ." : $"{level - top[i],5:0}"))}";
    }

    /// <summary>What a music teacher would mark.</summary>
    public static IEnumerable<string> Faults(Song song)
    {
        // Sorted because Clashes stops at the first note that starts too late and LostNotes takes
        // the first later one as the next.
        var notes = song.Notes.Where(note => !note.Seat.Instrument.IsDrum && !note.Grace).OrderBy(note => note.Beat).ToList();
        return [.. LostNotes(song, notes), .. Clashes(song, notes), .. Parallels(song, notes)];
    }

    static IEnumerable<string> LostNotes(Song song, List<Written> notes)
    {
        foreach (var note in notes)
        {
            var instrument = note.Seat.Instrument;
            if (note.Pitch < instrument.Low || note.Pitch > instrument.High)
                yield return $"{Where(song, note.Beat)}{note.Seat.Name} has no {Pitch.Name(note.Pitch)}";
            var chord = song.Chords.Last(chord => chord.Beat <= note.Beat + 0.001);
            var isPassing = note.Beats < 1 && note.Beat % 1 != 0;
            // Adding 120 keeps the remainder from going negative when the note lies below the
            // root. 2 and 9 are the ninth and the sixth, tolerated for up to two beats.
            var isColour = (note.Pitch - chord.Root + 120) % 12 is 2 or 9 && note.Beats <= 2;
            if (chord.Has(note.Pitch) || isPassing || isColour) continue;
            var next = notes.Find(other => other.Seat == note.Seat && other.Beat > note.Beat);
            // A foreign note is excused if its seat moves on by at most two semitones after a gap
            // of at most half a beat.
            if (next == null || Math.Abs(next.Pitch - note.Pitch) > 2 || next.Beat - note.Beat - note.Beats > 0.5)
                yield return $"{Where(song, note.Beat)}{note.Seat.Name} {Pitch.Name(note.Pitch)} over {chord.Name} goes nowhere";
        }
    }

    static IEnumerable<string> Clashes(Song song, List<Written> notes)
    {
        static double End(Written note) => note.Beat + note.Beats * (note.Short ? 0.5 : 1);
        for (var i = 0; i < notes.Count; i++)
        {
            for (var k = i + 1; k < notes.Count && notes[k].Beat < End(notes[i]); k++)
            {
                var (a, b) = (notes[i], notes[k]);
                // b starts no earlier than a, so the overlap runs from b. Two-beat notes at beats
                // 0 and 1 share one beat, which is enough.
                if (a.Seat != b.Seat && Math.Abs(a.Pitch - b.Pitch) is 1 or 13 && Math.Min(End(a), End(b)) - b.Beat >= 0.75)
                    yield return $"{Where(song, b.Beat)}{a.Seat.Name} {Pitch.Name(a.Pitch)} rubs "
                        + $"against {b.Seat.Name} {Pitch.Name(b.Pitch)}";
            }
        }
    }

    static IEnumerable<string> Parallels(Song song, List<Written> notes)
    {
        Written? At(string seat, double beat) =>
            notes.LastOrDefault(note => note.Seat.Name == seat && note.Beat <= beat + 0.001 && note.Beat + note.Beats > beat + 0.001);
        for (double beat = 0; beat + 2 < song.Bars * song.BeatsPerBar; beat += 2)
        {
            if (At("tune", beat) is not { } tune || At("bass", beat) is not { } bass) continue;
            if (At("tune", beat + 2) is not { } nextTune || At("bass", beat + 2) is not { } nextBass) continue;
            // Zero when either voice stays put, so only motion in the same direction counts. Tune
            // 72 over bass 65 is 7 apart; going to 74 over 67 it is 7 again and is reported.
            var isSameWay = (nextTune.Pitch - tune.Pitch) * (nextBass.Pitch - bass.Pitch) > 0;
            var apart = (tune.Pitch - bass.Pitch) % 12;
            if (isSameWay && apart is 0 or 7 && apart == (nextTune.Pitch - nextBass.Pitch) % 12)
                yield return $"{Where(song, beat + 2)}tune and bass walk in parallel";
        }
    }

    static string Where(Song song, double beat)
    {
        var part = song.Form.Last(part => part.Bar * song.BeatsPerBar <= beat + 0.001);
        // Bars count from 1 within the section: with 4 beats a bar and a section at bar index 4,
        // beat 18.5 is bar 1, beat 3.5.
        return $"  {part.Name} bar {(int)(beat / song.BeatsPerBar + 0.001) - part.Bar + 1}, beat {beat % song.BeatsPerBar + 1:0.##}: ";
    }
}
