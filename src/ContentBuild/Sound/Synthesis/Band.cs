using System.Collections.Concurrent;
using static Torvik.Quenbar.ContentBuild.Sound.Synthesis.Signal;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>Plays a song: human timing, places in the room, one room for all, one master.</summary>
static class Band
{
    /// <summary>Seconds that a piece without a loop may ring at its end.</summary>
    const double Tail = 2.5;

    /// <param name="listen">is shown what each player plays alone</param>
    public static Clip Play(Song song, Action<Seat, Clip>? listen = null)
    {
        var frames = (int)Math.Round((song.Seconds + (song.Loops ? 0 : Tail)) * Rate);
        var (dry, wet) = (new Clip(frames), new Clip(frames));
        var waiting = new Clip?[song.Seats.Count];
        var (next, turn) = (0, new Lock());
        Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, waiting.Length), EnumerablePartitionerOptions.NoBuffering), i =>
        {
            var track = Record(song, song.Seats[i], frames);
            lock (turn)   // added in the order of the seats, so that every build rounds alike; let go at once, for a track has 40 MB
            {
                waiting[i] = track;
                for (; next < waiting.Length && waiting[next] is { } ready; waiting[next++] = null)
                {
                    listen?.Invoke(song.Seats[next], ready);
                    dry.Add(ready);
                    wet.Add(ready, song.Seats[next].Room);
                }
            }
        });
        Room.Small.Fill(wet, song.Loops);
        dry.Add(wet);
        return song.Loops ? Master.Finish(dry, song.Loudness) : Master.Finish(dry, song.Loudness).Trim(Gain(-62));
    }

    static Clip Record(Song song, Seat seat, int frames)
    {
        var instrument = seat.Instrument;
        var track = new Clip(frames);
        var dice = new Random(seat.Name.Sum(c => c * 31) + song.Title.Length);
        foreach (var (at, note) in Perform(song, seat, dice))
        {
            // low bars lie left, high ones right
            double pan = seat.Pan + (instrument.IsDrum || instrument.Slurs ? 0 : (note.Pitch - seat.Home - 6) * 0.008);
            if (instrument.Wide) track.Add(instrument.Play(note, dice), at, Math.Max(-1, pan - 0.6), song.Loops);
            track.Add(instrument.Play(note, dice), at, instrument.Wide ? Math.Min(1, pan + 0.6) : pan, song.Loops);
        }
        // the cellar belongs to bass and drum
        if (instrument.Play != Instruments.Bass && instrument.Play != Instruments.Kick) track.Through(Filter.High(130, 0.6));
        track.Scale(Gain(seat.Level));
        return track;
    }

    /// <summary>Turns written notes into played ones: when exactly, how long, how hard.</summary>
    public static IEnumerable<(double At, Note Note)> Perform(Song song, Seat seat, Random dice)
    {
        var written = song.Notes.Where(n => n.Seat == seat).OrderBy(n => n.Beat).ThenBy(n => n.String).ToList();
        double beat = 60 / song.Tempo, middle = written.Select(w => w.Pitch).DefaultIfEmpty().Average(), stray = 0, mood = 0, last = -1;
        for (int i = 0; i < written.Count; i++)
        {
            Written w = written[i], before = written[Math.Max(0, i - 1)], after = written[Math.Min(written.Count - 1, i + 1)];
            if (w.Beat != last)                                                              // people drift, they do not tremble
            {
                stray = 0.6 * stray + 0.8 * seat.Instrument.Loose * Bell(dice);
                mood = 0.5 * mood + 0.04 * Bell(dice);
                last = w.Beat;
            }
            double start = Swung(song, w.Beat) * beat + stray + seat.Late;
            double length = (Swung(song, w.Beat + w.Beats) - Swung(song, w.Beat)) * beat * (w.Short ? 0.5 : 1);
            // a line that climbs gets louder
            double force = w.Force + mood + 0.02 * Bell(dice) + Accent(w.Beat % song.BeatsPerBar) + 0.005 * (w.Pitch - middle);
            bool slurs = seat.Instrument.Slurs, slurred = slurs && Touches(before, w), joined = slurs && Touches(w, after);
            if (after.Grace && !w.Grace) length -= 0.065;
            if (w.Grace) (start, length) = (start - 0.065, 0.075);
            else if (slurs && !joined && !w.Short) length -= 0.045;                          // a breath before the next note
            if (w.Strum != 0) start += 0.013 * (w.Strum > 0 ? w.String : 3 - w.String) * (0.85 + 0.3 * dice.NextDouble()) - 0.015;
            var note = new Note(length, w.Pitch, Math.Clamp(force, 0.12, 0.95), slurred ? before.Pitch : null, joined);
            if (w.Rolled) foreach (var stroke in Roll(start, note, dice)) yield return stroke;
            else yield return (start, note);
        }
    }

    static IEnumerable<(double At, Note Note)> Roll(double start, Note note, Random dice)
    {
        int strokes = Math.Max(2, (int)Math.Round(note.Length / 0.082));
        for (int k = 0; k < strokes; k++)
            yield return (start + note.Length * k / strokes + 0.004 * Bell(dice), note with
            {
                Length = 0.1,
                Force = note.Force * (0.62 + 0.3 * k / strokes + k % 2 * 0.05)
            });
    }

    static double Accent(double place) => place == 0 ? 0.03 : place % 1 == 0 ? 0 : -0.03;

    static bool Touches(Written a, Written b) =>
        a != b && !a.Short && a.Pitch != b.Pitch && a.Beat < b.Beat + (a.Grace ? 0.1 : 0) && a.Beat + a.Beats > b.Beat - 0.01;

    /// <summary>Moves the second half of a beat: 50 is straight, 67 a triplet. Written triplets stay as they are.</summary>
    static double Swung(Song song, double beat)
    {
        double whole = Math.Floor(beat + 1e-6), part = beat - whole, s = song.Swing / 100;
        if (Math.Abs(part * 4 - Math.Round(part * 4)) > 0.001) return beat;
        return whole + (part < 0.5 ? part * 2 * s : s + (part - 0.5) * 2 * (1 - s));
    }

    /// <summary>Around 0, rarely as far as 1.5.</summary>
    static double Bell(Random dice) => dice.NextDouble() + dice.NextDouble() + dice.NextDouble() - 1.5;
}
