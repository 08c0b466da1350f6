/*
 * Turns a written chord name into semitone arithmetic. Read splits the name into root, kind and
 * bass and looks the kind up in a table; Has, Degree and Voice work from the result. Notes are
 * matched modulo 12, so octaves enter only through home in Degree and the open strings in Voice.
 */
namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <param name="Root">0 = C to 11 = B</param>
/// <param name="Low">the note in the bass, the root unless written "F/C"</param>
/// <param name="Tones">semitones above the root</param>
sealed record Chord(double Beat, double Beats, string Name, int Root, int Low, int[] Tones)
{
    /// <summary>
    /// Chords of one kind share the array held here, so nothing may write to Tones.
    /// </summary>
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["9"] = [0, 4, 7, 10, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["7b9"] = [0, 4, 7, 10, 13],
        ["add9"] = [0, 4, 7, 14],
        ["sus"] = [0, 5, 7],
        ["7sus"] = [0, 5, 7, 10],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
    };

    public static Chord Read(string text, double beat, double beats)
    {
        var halves = text.Split('/');
        // A sharp or flat belongs to the root: "Bbm7" splits into "Bb" and "m7", "Am" into "A" and
        // "m".
        int letters = halves[0].Length > 1 && halves[0][1] is '#' or 'b' ? 2 : 1;
        if (!Kinds.TryGetValue(halves[0][letters..], out var tones)) throw new FormatException($"unknown chord '{text}'");
        int root = Pitch.Read(halves[0][..letters].ToLowerInvariant(), 0);
        return new Chord(beat, beats, text, root, halves.Length > 1 ? Pitch.Read(halves[1].ToLowerInvariant(), 0) : root, tones);
    }

    public bool Has(int pitch) => pitch % 12 == Low || Tones.Any(tone => (Root + tone) % 12 == pitch % 12);

    /// <summary>"1" to "9" of the chord: 1 is its lowest note, 3 and 5 and 7 follow its kind, 8 is 1 an octave up.</summary>
    public int Degree(string text, int home)
    {
        int octaves = 12 * (text.Count(c => c == '\'') - text.Count(c => c == ','));
        // Gives the first pitch at or above home: home 65 and note 0 make 65 + (0 - 5 + 12) % 12 =
        // 72.
        int Above(int note) => home + (note - home % 12 + 12) % 12 + octaves;
        // Takes the chord's own tone within a range, so '3' is 3 semitones in "m", 4 in "7" and 5
        // in "sus".
        int Tone(int from, int to, int otherwise) => Tones.FirstOrDefault(t => t >= from && t <= to, otherwise);
        return text[0] switch
        {
            '1' => Above(Low),
            '2' or '9' => Above(Root) + (text[0] == '2' ? 2 : 14),
            '3' => Above(Root) + Tone(3, 5, 4),
            '4' => Above(Root) + 5,
            '5' => Above(Root) + Tone(6, 8, 7),
            '6' => Above(Root) + 9,
            '7' => Above(Root) + Tone(10, 11, 10),
            _ => Above(Low) + 12,
        };
    }

    /// <summary>
    /// Chooses a note for each string or finger: the chord complete, no rubbing neighbours, the hand moved as little as possible.
    /// </summary>
    /// <param name="before">what the same hand held last</param>
    public int[] Voice(int[] strings, int[]? before)
    {
        int reach = strings.Length == 4 ? 5 : 9;
        // With four or more tones the plain fifth may be missing: "7" needs only 0, 4 and 10 above
        // the root.
        int[] needed =
        [
            .. Tones.Where(t => t != 7 || Tones.Length <= 3).Select(t => (Root + t) % 12)
        ], trial = new int[strings.Length], best = strings;
        double least = double.MaxValue;
        Search(0);
        return best;

        void Search(int i)
        {
            if (i == strings.Length)
            {
                double cost = Cost();
                // The search goes on overwriting trial, so the winner is copied; on a tie the
                // first one found stays.
                if (cost < least) (least, best) = (cost, [.. trial]);
                return;
            }
            for (int fret = 0; fret <= reach; fret++)
                if (Tones.Any(t => (Root + t) % 12 == (strings[i] + fret) % 12)) { trial[i] = strings[i] + fret; Search(i + 1); }
        }

        // Lower is better. A C chord on strings 67, 60, 64, 69 with nothing held before becomes
        // 67, 60, 64, 72: no tone missing, doubled or rubbing, so only three frets count, at 0.1
        // each.
        double Cost()
        {
            double cost = needed.Where(tone => trial.All(p => p % 12 != tone)).Sum(tone => tone == Root && Tones.Length > 3 ? 3 : 9);
            // Strings need not rise in pitch, so neighbours are found by sorting.
            var sorted = trial.Order().ToArray();
            for (int i = 1; i < sorted.Length; i++)
                cost += sorted[i] == sorted[i - 1] ? (reach == 5 ? 1 : 12) : sorted[i] - sorted[i - 1] == 1 ? 4 : 0;
            for (int i = 0; i < trial.Length; i++)
                cost += 0.1 * (trial[i] - strings[i]) + (before == null ? 0 : 0.55 * Math.Abs(trial[i] - before[i]));
            return cost;
        }
    }
}
