namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>Notes by name; 60 is middle C.</summary>
static class Pitch
{
    static readonly int[] Steps = [9, 11, 0, 2, 4, 5, 7];
    static readonly string[] Names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];

    /// <summary>
    /// "bb" is the B flat in the octave from <paramref name="home"/> upwards, "bb'" one higher, "bb," one lower, "bb4" the same everywhere.
    /// </summary>
    public static int Read(string text, int home)
    {
        if (text[0] is < 'a' or > 'g') throw new FormatException($"'{text}' is no note");
        int pitch = Steps[text[0] - 'a'], i = 1;
        for (; i < text.Length && text[i] is '#' or 'b'; i++) pitch += text[i] == '#' ? 1 : -1;
        if (i < text.Length && char.IsDigit(text[i])) return pitch + 12 * (text[i] - '0' + 1);
        return home + (pitch - home % 12 + 24) % 12 + 12 * (text.Count(c => c == '\'') - text.Count(c => c == ','));
    }

    public static string Name(int pitch) => Names[pitch % 12] + (pitch / 12 - 1);
}
