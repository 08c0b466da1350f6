namespace Torvik.Quenbar.Tests;

static class ProvokedMistakes
{
    /// <summary>For a test that errs on purpose: there must be mistakes, and each must speak of what the test did.</summary>
    public static void TakeMistakes(this Game game, string about)
    {
        var texts = game.Get<Mistakes>().Take();
        Assert.NotEmpty(texts);
        Assert.All(texts, text => Assert.Contains(about, text, StringComparison.Ordinal));
    }
}
