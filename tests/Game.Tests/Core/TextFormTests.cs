/*
 * Checks that zipping and unzipping returns the same text, empty or not, and that the system
 * locale becomes a two-letter code.
 */
namespace Torvik.Quenbar.Tests.Core;

public class TextFormTests
{
    [Theory]
    [InlineData("")]
    [InlineData("Crêpes 蛋糕")]
    public void A_zipped_text_comes_back_as_it_was(string text) =>
        Assert.Equal(text, StringUtils.UnzipString(StringUtils.ZipString(text)));

    [Theory]
    [InlineData("de", "DE")]
    [InlineData("he_IL.UTF-8", "IW")]
    [InlineData("", "EN")]
    public void The_server_learns_the_language_that_the_system_tells(string locale, string code)
    {
        using var game = new Game(new() { SystemLocale = locale });
        // Hebrew gives its older code IW, and an empty locale falls back to EN.
        Assert.Equal(code, LocaleUtils.Get2LetterIsoCodeFromSystemLanguage());
    }
}
