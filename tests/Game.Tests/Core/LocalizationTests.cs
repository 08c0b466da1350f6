/*
 * Checks the lookup of texts by key in a game with an English and a German file, where English is
 * current at the start and switching the language changes the next lookup.
 */
namespace Torvik.Quenbar.Tests.Core;

public sealed class LocalizationTests
{
    [Fact]
    public void A_key_is_looked_up_in_the_current_language_and_shows_as_itself_without_a_text()
    {
        using var rig = new CoreRig(
            ("Texts/en", """{ "SCORE": "Score {0}", "BLANK": " " }"""), ("Texts/de", """{ "SCORE": "Punkte {0}" }"""));
        Assert.Equal("Score 5", StringUtils.GetLocalizedString("SCORE", 5));
        Assert.Equal("Score {0}", StringUtils.GetLocalizedString("SCORE"));
        // A text of blanks counts as missing, so the key is shown.
        Assert.Equal("BLANK", StringUtils.GetLocalizedString("BLANK"));
        Assert.Equal("NO_SUCH_KEY", StringUtils.GetLocalizedString("NO_SUCH_KEY"));
        Assert.Null(StringUtils.GetLocalizedString(""));
        Assert.True(rig.Logged("文字索引不可以为空"));

        Localization.Instance.Language = "de";
        Assert.Equal("Punkte 5", StringUtils.GetLocalizedString("SCORE", 5));
        // A language without texts is refused, and the current one stays in force.
        Assert.Throws<ArgumentException>(() => Localization.Instance.Language = "xx");
        Assert.Equal("de", Localization.Instance.Language);
    }
}
