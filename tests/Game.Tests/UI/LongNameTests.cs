/*
 * Puts a name of fifty wide letters into a text of 200 by 90, with and without line breaks, and
 * expects it to fit, to stay as high as one letter of size 22 and to keep its full Value.
 */
namespace Torvik.Quenbar.Tests;

public class LongNameTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_name_that_is_far_too_wide_stays_legible_and_inside_its_place(bool breaks) =>
        Assert.Empty(new Exhibit("", _ =>
        {
            var name = new string('W', 50);
            var text = new Text { Size = new(200, 90), Fit = TextFit.Shorten, Breaks = breaks, Value = name };
            var smallest = new Text { FontSize = 22, Value = "W" };
            Assert.InRange(text.TextWidth, 100, 200.5f);
            Assert.InRange(text.TextHeight, smallest.TextHeight, 100);
            Assert.Equal(name, text.Value);
        }).Show(null));
}
