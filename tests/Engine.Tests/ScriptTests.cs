/*
 * Checks text shaping and line breaking for scripts that the game's own font lacks. Two tests hand
 * a TextShaper a temporary folder instead of the computer's fonts, so their results do not depend
 * on what is installed; the others go through Font.Shaped and WrittenText. xUnit makes a new
 * instance for each case, so each gets a fresh folder, and Dispose deletes it.
 */
using System.Globalization;

namespace Torvik.Quenbar.Engine.Tests;

public sealed class ScriptTests : IDisposable
{
    readonly string _fonts = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_fonts, recursive: true);

    /// <summary>
    /// The second path is not created, so a font folder that does not exist has to be put up with
    /// in each case that comes through here.
    /// </summary>
    ShapedText WithoutFonts(string text) => new TextShaper(new InstalledFonts([_fonts, Path.Combine(_fonts, "missing")])).Shape(text);

    [Theory]
    [InlineData("אבג דה", "הד גבא")]
    [InlineData("Hi אב גד!", "Hi דג בא!")]
    [InlineData("אב 18:30 Bob גד", "דג Bob 18:30 בא")]
    [InlineData("a\u202ebc 12", "a\u202ebc 12")]
    public void Characters_stand_in_the_order_in_which_they_are_read(string text, string fromLeftToRight) =>
        Assert.Equal(fromLeftToRight, string.Concat(WithoutFonts(text).Cells.Select(cell => text[cell.Start..cell.End])));

    [Fact]
    public void What_no_font_has_is_one_box_for_each_character_and_a_damaged_font_is_passed_over()
    {
        // Both names end like fonts, so it is their content that has to be turned down: one holds
        // plain text, the other no bytes at all.
        File.WriteAllText(Path.Combine(_fonts, "Broken-Bold.ttf"), "no font");
        File.WriteAllText(Path.Combine(_fonts, "Empty.otf"), "");
        // The two boxes are 王 and the cook, whose joined code points count as one character. The
        // zero-width space gets none.
        var shaped = WithoutFonts("A王👩‍🍳\u200b\ud83d");
        Assert.Equal(2, shaped.Boxes.Count);   // half a pair is the replacement character, which the game's font has
        Assert.True(shaped.Width > 2 * ShapedText.BoxWidth);
    }

    [ArabicFontFact]
    public void Arabic_letters_are_joined()
    {
        // A letter that stands alone has another form than at the beginning, middle or end of a
        // word, hence three different glyphs and none equal to the lone one.
        var alone = Font.Shaped("ب")!.Runs.Single().Glyphs.Single();
        var joined = Font.Shaped("ببب")!.Runs.Single().Glyphs;
        Assert.Equal(3, joined.Distinct().Count());
        Assert.DoesNotContain(alone, joined);
    }

    [Theory]
    [InlineData("👩‍🍳🍰e\u0301🇧🇷👩‍🍳🍰e\u0301🇧🇷")]
    [InlineData("今天，很好。今天，很好。")]
    public void A_line_never_ends_inside_a_character_or_before_a_stop(string text)
    {
        var starts = StringInfo.ParseCombiningCharacters(text);
        for (var width = 100; width < 200; width += 10)
        {
            var written = new WrittenText(text, new(), width);
            Assert.True(written.Lines > 1 && written.Width <= width + 0.1f);
            for (var line = 0; line < written.Lines; line++)
            {
                // A point at the left edge, half a line down, gives the index of the first
                // character on that line.
                var first = written.Map.IndexAt(new(0, (line + 0.5f) * written.Map.LineHeight));
                Assert.Contains(first, starts);
                Assert.DoesNotContain(text[first], "，。");
            }
        }
    }

    [Fact]
    public void Letters_of_the_games_own_font_need_no_shaper() => Assert.Null(Font.Shaped("Zoë’s café… Ольга × 3 – 5 €"));

    sealed class ArabicFontFactAttribute : FactAttribute
    {
        /// <summary>
        /// xUnit skips a test whose Skip is not null. A box for the letter means that no font here
        /// had it.
        /// </summary>
        public ArabicFontFactAttribute() => Skip = Font.Shaped("ب")!.Boxes.Count > 0 ? "This computer has no Arabic font" : null;
    }
}
