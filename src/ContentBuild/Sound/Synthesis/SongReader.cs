/*
 * Turns the text of a song into a Song in two steps. ReadLines first takes in the headings,
 * players and sections, keeping bars as plain text; then ReadAll walks through the form and Append
 * plays each named section into chords and notes at its place in time. A section played twice is
 * therefore read twice, each time at new beats. A song named by 'like' is read into the same
 * fields first, so that later lines can change it. Throughout, _line follows the text being worked
 * on, because Read puts it into the error.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>Reads a song from its text; README.md explains the notation. A fault names the line that it stands in.</summary>
/// <param name="find">the text of another song by its name</param>
sealed partial class SongReader(Func<string, string?> find)
{
    readonly Song _song = new();
    readonly Dictionary<string, Section> _sections = [];
    /// <summary>
    /// The last strummed hand of each seat and the beat of its chord, used by Hand.
    /// </summary>
    readonly Dictionary<Seat, (double Beat, int[] Notes)> _hands = [];
    string[] _form = [];
    /// <summary>
    /// Players named by 'without'; Append skips their parts.
    /// </summary>
    HashSet<string> _resting = [];
    int _formLine = 1;
    int _line;

    /// <summary>A bar as it was written, and where.</summary>
    readonly record struct Bar(string Text, int Line);

    sealed class Part(double level)
    {
        public List<Bar> Bars { get; init; } = [];

        public double Level { get; set; } = level;

        /// <summary>How many bars of the copied section it took the place of.</summary>
        public int Replaces { get; init; }
    }

    /// <summary>
    /// Begun holds the names that already had a line of their own in this section. Parts may hold
    /// more, since a copied section starts with the parts of another.
    /// </summary>
    sealed class Section
    {
        public Dictionary<string, Part> Parts { get; } = [];

        public HashSet<string> Begun { get; } = [];

        public List<Bar> Chords =>
            Parts.TryGetValue("chords", out var chords) ? chords.Bars : throw new FormatException("a section begins with its chords");
    }

    public static Song Read(string text, Func<string, string?> find)
    {
        var reader = new SongReader(find);
        // Only these two kinds of error are given a line number; others pass through unchanged. A
        // new reading step has to keep _line up to date, or the message will point to the wrong
        // place.
        try { return reader.ReadAll(text); }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw new ContentException(
            reader._line, error.Message);
        }
    }

    /// <summary>The song that this one is an arrangement of, or null.</summary>
    public static string? OriginalOf(string text) => Original().Match(text) is { Success: true } match ? match.Groups[1].Value : null;

    /// <summary>
    /// The trailing \s* also takes the carriage return of a Windows line end, which $ alone would
    /// not pass over.
    /// </summary>
    [GeneratedRegex(@"^like\s+(\w+)\s*$", RegexOptions.Multiline)]
    private static partial Regex Original();

    Song ReadAll(string text)
    {
        ReadLines(text);
        _line = _formLine;
        if (_form.Length == 0) throw new FormatException("the form is missing: which sections are played, in which order?");
        foreach (var name in _form)
        {
            // Append leaves _line at the bars it read last, so it is set back before the next name
            // is looked up.
            _line = _formLine;
            Append(name, _sections.GetValueOrDefault(name) ?? throw new FormatException($"[{name}] is in the form but nowhere written"));
        }
        return _song;
    }

    void ReadLines(string text)
    {
        Section? open = null;
        _line = 0;
        // Empty lines are kept by the split and skipped below, because dropping them here would
        // shift the line numbers.
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries))
        {
            _line++;
            if (line.Length == 0 || line[0] == '#') continue;
            // Once a section is open, lines that don't start a new one belong to it, so headings
            // and players have to stand above the first section. As open is local, a section left
            // open in the 'like' song does not swallow the lines of this one.
            if (line[0] == '[') open = OpenSection(line);
            else if (open != null) ReadPart(open, line);
            else if (line.Contains('=')) Hire(ReadSeat(line));
            else ReadHeading(line);
        }
    }

    /// <summary>An arrangement may give the place of a player to another one.</summary>
    void Hire(Seat seat)
    {
        var place = _song.Seats.FindIndex(other => other.Name == seat.Name);
        if (place < 0) _song.Seats.Add(seat);
        else _song.Seats[place] = seat;
    }

    void ReadOriginal(string name)
    {
        var line = _line;
        // Hire lets the later seat win, so an original read after the players would overwrite the
        // arrangement's own. Headings above 'like' are not guarded: those that the original also
        // sets are replaced.
        if (line > 1 && _song.Seats.Count > 0) throw new FormatException("'like' comes before the players");
        ReadLines(find(name) ?? throw new FormatException($"there is no song '{name}'"));
        _line = line;
    }

    void ReadHeading(string line)
    {
        var words = line.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var value = words.Length > 1 ? words[1] : throw new FormatException($"'{line}' says nothing");
        switch (words[0])
        {
            case "title": _song.Title = value; break;
            case "tempo": _song.Tempo = Number(value, 20, 400); break;
            case "swing": _song.Swing = Number(value, 50, 75); break;
            case "meter": _song.BeatsPerBar = (int)Number(value, 1, 12); break;
            case "loop": _song.Loops = value != "no"; break;
            case "loudness": _song.Loudness = Number(value, -60, -10); break;
            case "like": ReadOriginal(value); break;
            case "without": _resting = [.. Words(value)]; break;
            case "form": (_form, _formLine) = (Words(value), _line); break;
            default: throw new FormatException($"'{words[0]}' is no heading");
        }
    }

    static Seat ReadSeat(string line)
    {
        var words = line.Split([' ', '='], StringSplitOptions.RemoveEmptyEntries);
        // The words are name, instrument, then pairs of setting and value, so their number must be
        // even. "pan = -30" becomes -0.3 and "late = 20" becomes 0.02 seconds. Home is read with 0
        // as its base, so it needs an octave digit: "c4" gives 60, a bare "c" gives 0.
        if (words.Length % 2 != 0) throw new FormatException($"'{words[^1]}' has no value");
        if (!Instruments.All.TryGetValue(words[1], out var instrument)) throw new FormatException($"there is no instrument '{words[1]}'");
        var seat = new Seat(words[0], instrument, instrument.Home, 0, 0, instrument.Room, 0);
        for (var i = 2; i < words.Length; i += 2)
        {
            seat = words[i] switch
            {
                "home" => seat with { Home = Pitch.Read(words[i + 1], 0) },
                "level" => seat with { Level = Number(words[i + 1], -60, 12) },
                "pan" => seat with { Pan = Number(words[i + 1], -100, 100) / 100 },
                "room" => seat with { Room = Number(words[i + 1], 0, 100) / 100 },
                "late" => seat with { Late = Number(words[i + 1], -50, 50) / 1000 },
                _ => throw new FormatException($"'{words[i]}' is no setting of a player"),
            };
        }
        return seat;
    }

    /// <summary>"[B]" starts empty, "[A2 = A]" as a copy.</summary>
    Section OpenSection(string line)
    {
        var names = line.Trim('[', ']').Split('=', StringSplitOptions.TrimEntries);
        var section = new Section();
        if (names.Length > 1)
        {
            var copied = _sections.GetValueOrDefault(names[1])
                ?? throw new FormatException($"there is no section [{names[1]}] above to copy");
            // The list is copied, so that changing bars here leaves the other section as it was.
            // Begun starts empty and Replaces at 0, so a player's first plain line here replaces
            // the copied bars instead of going on after them.
            foreach (var (name, part) in copied.Parts) section.Parts[name] = new(part.Level) { Bars = [.. part.Bars] };
        }
        // Names are shared with the song read by 'like', so an arrangement cannot write [A] again,
        // but it can copy it under a new name.
        if (!_sections.TryAdd(names[0], section)) throw new FormatException($"[{names[0]}] is written twice");
        return section;
    }

    [GeneratedRegex(@"^(?<name>\w+)(@(?<from>\d+))?(\((?<level>[-+]?\d+)\))?\s+(?<bars>.+)$")]
    private static partial Regex PartForm();

    /// <summary>"name bars | bars"; "name@5" replaces from bar 5, "name(-4)" plays softer, the same name again goes on.</summary>
    void ReadPart(Section section, string text)
    {
        var match = PartForm().Match(text);
        if (!match.Success) throw new FormatException("expected a player and his bars");
        var name = match.Groups["name"].Value;
        // The first plain line of a player starts a new part at level 0 and notes how many copied
        // bars it replaces. A line with '@' keeps the copied part and its level, and also counts
        // as begun, so a plain line after it adds bars.
        var (overlays, isFirst) = (match.Groups["from"].Success, section.Begun.Add(name));
        if (!section.Parts.TryGetValue(name, out var part) || (isFirst && !overlays))
            section.Parts[name] = part = new(0) { Replaces = part?.Bars.Count ?? 0 };
        if (match.Groups["level"].Success) part.Level = Number(match.Groups["level"].Value, -60, 12);
        var bars = ReadBars(match.Groups["bars"].Value, part);
        if (!overlays) { part.Bars.AddRange(bars); return; }
        var from = (int)Number(match.Groups["from"].Value, 1, section.Chords.Count) - 1;
        for (var pattern = part.Bars.Count; part.Bars.Count < section.Chords.Count && pattern > 0;) part.Bars.Add(part.Bars[^pattern]);
        for (var i = 0; i < bars.Length; i++)
        {
            if (from + i < part.Bars.Count) part.Bars[from + i] = bars[i];
            else part.Bars.Add(bars[i]);
        }
    }

    Bar[] ReadBars(string text, Part part)
    {
        Bar[] bars = [.. text.Trim('|').Split('|', StringSplitOptions.TrimEntries).Select(bar => new Bar(bar, _line))];
        for (var i = 0; i < bars.Length; i++)
        {
            if (bars[i].Text.Length == 0) throw new FormatException($"bar {i + 1} is empty; '.' is a rest");
            if (bars[i].Text != "%") continue;
            // A leading '%' takes the last bar that the part holds so far. The copied bar keeps
            // the line where it was first written, and errors name that line.
            bars[i] = i > 0 ? bars[i - 1] : part.Bars.Count > 0 ? part.Bars[^1] : throw new FormatException("'%' has no bar before it");
        }
        return bars;
    }

    void Append(string name, Section section)
    {
        _song.Form.Add((name, _song.Bars));
        var chords = section.Chords;
        // Chords come first, since ReadWord looks up the chord sounding at a beat in _song.Chords.
        Play(chords, chords.Count, (word, beat, beats) => _song.Chords.Add(Chord.Read(word, beat, beats)));
        foreach (var (player, part) in section.Parts.Where(part => part.Key != "chords" && !_resting.Contains(part.Key)))
        {
            _line = part.Bars[^1].Line;
            var seat = _song.Seats.Find(seat => seat.Name == player) ?? throw new FormatException($"'{player}' is not in the band");
            if (part.Bars.Count > chords.Count)
                throw new FormatException($"{player} has {part.Bars.Count} bars, the chords of [{name}] have {chords.Count}");
            // A single bar may replace many, as it simply repeats. Two bars in place of eight are
            // refused, because the other six would be lost unnoticed.
            if (part.Bars.Count > 1 && part.Bars.Count < part.Replaces)
                throw new FormatException(
                    $"{player} replaces {part.Replaces} bars by {part.Bars.Count}; write {player}@1 to keep the others");
            // A new list for each part, so a '-' at its start cannot lengthen notes of another
            // player or an earlier section.
            var written = new List<Written>();
            Play(part.Bars, chords.Count, (word, beat, beats) => ReadWord(seat, word, beat, beats, written));
            // The level of a part changes the force of its notes: 0 leaves it alone, -4 multiplies
            // it by about 0.70.
            _song.Notes.AddRange(written.Select(note => note with { Force = note.Force * Math.Pow(10, part.Level / 26) }));
        }
        // Must come last: Play counts its beats from _song.Bars, and the chords and parts of a
        // section need the same start.
        _song.Bars += chords.Count;
    }

    /// <summary>Reads all bars of a section; a line that is too short begins again.</summary>
    void Play(List<Bar> bars, int count, Action<string, double, double> read)
    {
        for (var i = 0; i < count; i++)
        {
            _line = bars[i % bars.Count].Line;
            Share(bars[i % bars.Count].Text, (_song.Bars + i) * _song.BeatsPerBar, _song.BeatsPerBar, read);
        }
    }

    /// <summary>A bar is shared out evenly among its words; brackets make several words share one place.</summary>
    static void Share(string text, double beat, double beats, Action<string, double, double> read)
    {
        // In four beats "c [d e] f g" gives c one beat and d and e half a beat each, at 1 and 1.5.
        // Brackets go one level deep: a group ends at the first ']', so a nested one reaches the
        // inner call unbalanced and is refused.
        if (text.Count(letter => letter == '[') != text.Count(letter => letter == ']'))
            throw new FormatException($"a bracket is not closed in '{text}'");
        var words = WordsAndGroups().Matches(text);
        var length = beats / words.Count;
        foreach (var word in words.Select(word => word.Value))
        {
            if (word[0] == '[') Share(word[1..^1], beat, length, read);
            else read(word, beat, length);
            beat += length;
        }
    }

    [GeneratedRegex(@"\[[^\]]*\]|[^\s\[\]]+")]
    private static partial Regex WordsAndGroups();

    [GeneratedRegex(@"^(\((?<grace>[a-g][#b]?[',]*)\))?(?<sound>[xXovV^]|[1-9][',]*|[a-g][#b]?[',]*(\+[a-g][#b]?[',]*)*)(?<how>[!?.~]*)$")]
    private static partial Regex WordForm();

    void ReadWord(Seat seat, string text, double beat, double beats, List<Written> written)
    {
        // Beats are sums of fractions such as thirds, so a word may land a hair before its chord;
        // the 0.001 absorbs that.
        var chord = _song.Chords.Last(chord => chord.Beat <= beat + 0.001);
        // Only strummed chords carry a sign. When a new chord has begun since the last strum, '-'
        // becomes that sign and is struck again, without marks such as '!'; under the same chord
        // it just holds.
        var holdsChord = text == "-" && written.Count > 0 && written[^1].Sign != ' ';
        if (holdsChord && chord.Beat > written[^1].Beat + 0.001) text = written[^1].Sign.ToString();   // a held chord follows the harmony
        if (text == ".") return;
        if (text == "-") { Hold(written, beat, beats); return; }
        var word = WordForm().Match(text);
        if (!word.Success) throw new FormatException($"{seat.Name} cannot play '{text}'");
        var (sound, how) = (word.Groups["sound"].Value, word.Groups["how"].Value);
        // "V!" gives 0.5 + 0.17 + 0.18 = 0.85, "o?" gives 0.5 - 0.17 - 0.17 = 0.16.
        var force = 0.5 + (how.Contains('!') ? 0.17 : 0) - (how.Contains('?') ? 0.17 : 0)
            + sound[0] switch { 'X' or 'V' => 0.18, 'o' => -0.17, '^' => -0.06, _ => 0 };
        var note = new Written(seat, beat, beats, 0, force, how.Contains('.'), how.Contains('~'));
        // The grace note goes in before the main note at the same beat. Hold walks backwards and
        // stops at the first note that ended too early, so this order lets it reach the main notes
        // first.
        if (word.Groups["grace"] is { Success: true } grace)
            written.Add(note with { Pitch = Pitch.Read(grace.Value, seat.Home), Beats = 0.1, Force = force - 0.12, Grace = true });
        // Letters and degrees get their pitches here. A drum or strum sign takes the whole hand on
        // an instrument with strings; without strings it stays one note of pitch 0 and no sign.
        if (!"xXovV^".Contains(sound[0]))
            written.AddRange(
                sound.Split('+')
                    .Select(tone =>
                        note with { Pitch = char.IsDigit(tone[0]) ? chord.Degree(tone, seat.Home) : Pitch.Read(tone, seat.Home) }));
        else if (seat.Instrument.Strings is { } strings)
            written.AddRange(Hand(seat, chord, strings).Select((pitch, i) => note with { Pitch = pitch, Sign = sound[0], String = i }));
        else written.Add(note);
    }

    static void Hold(List<Written> written, double beat, double beats)
    {
        // Lengthens the latest notes that still reach this beat, so the tones of a chord grow
        // together: one beat held for another becomes two. After a rest nothing reaches it, and
        // '-' is silent too.
        for (var i = written.Count - 1; i >= 0 && written[i].Beat + written[i].Beats > beat - 0.001; i--)
            written[i] = written[i] with { Beats = written[i].Beats + beats };
    }

    int[] Hand(Seat seat, Chord chord, int[] strings)
    {
        // One hand serves all strums of a chord. A new chord passes the previous notes to Voice,
        // or null the first time. The lookup result matters: a missing entry has beat 0, just like
        // the first chord of a song.
        if (!_hands.TryGetValue(seat, out var last) || last.Beat != chord.Beat)
            _hands[seat] = last = (chord.Beat, chord.Voice(strings, last.Notes));
        return last.Notes;
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static double Number(string text, double least, double most)
    {
        // The invariant culture makes "0.5" read the same on every machine. "NaN" parses, but
        // fails both comparisons below and is refused.
        if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            throw new FormatException($"'{text}' is no number");
        return number >= least && number <= most ? number : throw new FormatException($"{text} is not between {least} and {most}");
    }
}
