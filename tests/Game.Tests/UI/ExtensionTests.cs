/*
 * Tests small helpers of the interface: the word filter, counting and shaking tweens, letters on
 * an arch, and the move of a part to another parent. Apart from the filter test, each puts a few
 * objects on the stage or into a scene object and reads their state back, mostly after some game
 * time. The rig comes up before each case and supplies the stage and the clock that the tweens run
 * on.
 */
using Torvik.Quenbar.Common.Words;

namespace Torvik.Quenbar.Tests.UI;

public sealed class ExtensionTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// The cover has one star for each character that was typed, so "Sh1iiT!" becomes six stars and
    /// keeps its mark. Disguises by digits, signs and doubled letters are caught, while amounts
    /// such as "45s" and longer words such as "assess" must stay.
    /// </summary>
    [Theory]
    [InlineData("what a shitty level", "what a ****** level")]
    [InlineData("Sh1iiT!", "******!")]
    [InlineData("you @$$", "you ***")]
    [InlineData("A classic in Scunthorpe: assess the cocktail", "A classic in Scunthorpe: assess the cocktail")]
    [InlineData("455 trophies, 7170 gold, 45$ and fagioli", "455 trophies, 7170 gold, 45$ and fagioli")]
    [InlineData("Won it in 45s, not in 717s", "Won it in 45s, not in 717s")]
    [InlineData("a55, 5hit and @5s", "***, **** and ***")]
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
        // The text goes 0.3 s into a count of 1 s. The end callback must then stay silent, so the
        // counter remains at 1 from the first count.
        text.Dispose();
        _rig.Run(1);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void Letters_on_an_arch_follow_their_text()
    {
        var sign = new SceneObject("Sign");
        var label = sign.Add<Label>();
        sign.Add(new AnnularCurvedText { Radius = 5 });
        // The second word is longer than the first, so letters have to be added as well as
        // changed.
        foreach (var text in new[] { "Tea", "Soup" })
        {
            label.Text = text;
            _rig.Run(0.1);
            var shown = sign.GetAll<Label>();
            // The label that holds the whole text must not be acting itself, or its text would be
            // joined to the single letters.
            Assert.Equal(text, string.Concat(shown.Where(letter => letter.IsActing).Select(letter => letter.Text)));
            Assert.True(shown[^1].Object.Rotation < 0);
        }
    }

    [Fact]
    public void A_part_that_changes_its_parent_stays_where_it_is_on_the_screen()
    {
        var (old, other) = (new UIComponent { Position = new(50, 70) }, new UIComponent { Position = new(300, 20) });
        Game.Current.Stage.Add(old);
        Game.Current.Stage.Add(other);
        // PivotIsAnchor changes what Position refers to, so both readings are tried, with scale
        // and rotation making the conversion less trivial.
        foreach (var isAnchored in new[] { true, false })
        {
            var part = new Image
            {
                Position = new(400, 500),
                Size = new(200, 100),
                Pivot = new(0.5f),
                PivotIsAnchor = isAnchored,
                Scale = new(2),
                Rotation = 30
            };
            old.Add(part);
            // The part's own origin serves as the mark: its place on the stage before and after
            // the move may differ by less than 0.01.
            var corner = part.ToRoot(default);
            UiToolkitUtils.AddChildWithWorldPosition(other, part);
            Assert.True(Vector2.Distance(corner, part.ToRoot(default)) < 0.01f);
        }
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
        // The runs add up, and the elements are evaluated from left to right: 1.2 at 0.5 s, back
        // to 1 at 0.8 s, a smaller swell of 1.06 at 0.93 s, and rest at 1.03 s.
        Assert.Equal([1.2f, 1, 1.06f, 1], [After(0.5), After(0.3), After(0.13), After(0.1)]);
    }

    [Fact]
    public void A_shaken_number_goes_on_counting()
    {
        var text = Game.Current.Stage.Add(new Text());
        UiToolkitUtils.TweenValue(text, 0, 100, 1);
        // The shake ends after half the count, and its end must not stop the other tween on the
        // same text.
        UiToolkitUtils.ShakeScale(text, 1.2f, 0.5f);
        _rig.Run(1.1);
        Assert.Equal(("100", Vector2.One), (text.Value, text.Scale));
    }
}
