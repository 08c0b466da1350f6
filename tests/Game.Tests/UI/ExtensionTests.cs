using Torvik.Quenbar.Common.Words;

namespace Torvik.Quenbar.Tests.UI;

public sealed class ExtensionTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData("what a shitty level", "what a ****** level")]
    [InlineData("Sh1iiT!", "******!")]
    [InlineData("A classic in Scunthorpe: assess the cocktail", "A classic in Scunthorpe: assess the cocktail")]
    [InlineData("455 trophies, 7170 gold, 45$ and fagioli", "455 trophies, 7170 gold, 45$ and fagioli")]
    public async Task Offensive_words_are_covered_and_harmless_ones_left(string said, string shown) =>
        Assert.Equal(shown, (await WordFilterManager.Instance.CreateFilter())!.ReplaceAll(said));

    [Fact]
    public void A_number_counts_up_and_stops_with_its_text()
    {
        var (text, ended) = (new Text(), 0);
        Game.Current.Stage.Add(text);
        UiToolkitUtils.TweenValue(text, 0, 100, 1, () => ended++, "%");
        _rig.Run(1.1);
        Assert.Equal(("100%", 1), (text.Value, ended));
        UiToolkitUtils.TweenValue(text, 0, 100, 1, () => ended++, "%");
        _rig.Run(0.3);
        text.Dispose();
        _rig.Run(1);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void A_shaken_picture_swells_and_rests_at_its_size()
    {
        var image = new Image();
        Game.Current.Stage.Add(image);
        UiToolkitUtils.ShakeScale(image, 1.2f, 1);
        float After(double seconds)
        {
            _rig.Run(seconds);
            return MathF.Round(image.Scale.X, 2);
        }
        Assert.Equal([1.2f, 1, 1.06f, 1], [After(0.5), After(0.3), After(0.13), After(0.1)]);
    }
}
