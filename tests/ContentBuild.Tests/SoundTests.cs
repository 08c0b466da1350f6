/*
 * Checks the sound effects and the songs by measuring what they render, with no sound device
 * involved. Each effect is rendered and handed to `EffectCheck`. One small song, `Song`, serves
 * the other tests: it is read into notes, played by `Band` into a clip, and misspelled in one
 * place at a time to see which line the reader blames.
 */
using System.Collections.Concurrent;
using Torvik.Quenbar.ContentBuild.Sound;
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;

namespace Torvik.Quenbar.ContentBuild.Tests;

public class SoundTests
{
    /// <summary>
    /// Line numbers count from `title` as 1, with the blank line included, so a line added or
    /// removed here shifts the numbers expected for the slips.
    /// </summary>
    const string Song = """
        title  Test
        tempo  120
        form   A B
        tune = marimba home f4
        bass = bass
        drum = kick

        [A]
        chords F | C7
        tune   f a [c f'] . | e - - -
        bass   1 5 | %
        drum   x . x .
        [B = A]
        tune@2 c+e - - .
        """;

    [Fact]
    public void Every_effect_is_as_loud_as_its_kind_and_begins_and_ends_cleanly()
    {
        // Effects are rendered in parallel, so the bag must take faults from several threads;
        // sorting them makes a failure read the same each time.
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(Effects.All, effect =>
        {
            foreach (var fault in EffectCheck.Faults(effect.Value, effect.Value.Render())) faults.Add($"{effect.Key} {fault}");
        });
        Assert.Empty(faults.Order());
    }

    [Fact]
    public void A_song_is_played_as_it_is_written_and_goes_round_without_a_seam()
    {
        var song = SongReader.Read(Song, _ => null);
        // In the first bar `[c f']` shares beat 2, which puts f' at 2.5. B repeats A from beat 8,
        // but its second bar is replaced, so c and e sound together at 12.
        Assert.Equal("65:0 69:1 72:2 77:2.5 76:4 65:8 69:9 72:10 77:10.5 72:12 76:12", Notes(song, "tune"));
        Assert.Equal("29:0 36:2 36:4 43:6", Notes(song, "bass")[..19]);
        var clip = Band.Play(song);
        // Two sections of two bars make 16 beats, and at tempo 120 a beat lasts half a second.
        Assert.Equal(8, clip.Seconds, 0.001);
        Assert.Equal(song.Loudness, Master.Loudness(clip), 0.5);
        Assert.InRange(EffectCheck.SeamStep(clip), 0, EffectCheck.SteepestStep(clip));
        Assert.Contains(clip.Left.Take(200), sample => Math.Abs(sample) > 0.0003);   // the last bar still rings in the first
    }

    [Theory]
    [InlineData("f a [c f'] .", "f a [c f' .", 10)]
    [InlineData("bass   1 5", "bess   1 5", 11)]
    [InlineData("tune@2 c+e", "tune@2 c+h", 14)]
    [InlineData("form   A B", "form   A C", 3)]
    [InlineData("home f4", "home", 4)]
    public void A_slip_of_the_pen_is_named_with_its_line(string right, string wrong, int line) =>
        Assert.Equal(
            line,
            Assert.Throws<ContentException>(() => SongReader.Read(Song.Replace(right, wrong, StringComparison.Ordinal), _ => null)).Line);

    static string Notes(Song song, string player) =>
        string.Join(
            ' ',
            song.Notes.Where(note => note.Seat.Name == player).Select(note => FormattableString.Invariant($"{note.Pitch}:{note.Beat}")));
}
