/*
 * Checks in which order pixels are written and read back on a picture one wide and two high.
 */
namespace Torvik.Quenbar.Tests.Core;

public class TextureTests
{
    [Fact]
    public void A_window_of_pixels_counts_from_the_bottom_and_is_filled_up_outside_the_picture()
    {
        Color red = new(255, 0, 0), blue = new(0, 0, 255), outside = Color.Black;
        var texture = TextureUtils.CreateTexture(1, 2, [red, blue]);
        Assert.Equal([blue, red], texture.ReadPixels());
        // Lists (-1,-1), (0,-1), (-1,0), (0,0); the last alone lies inside, on the red bottom row.
        Assert.Equal([outside, outside, outside, red], TextureUtils.GetPixels(texture, -1, -1, 2, 2, outside));
        Assert.Equal([outside, blue], TextureUtils.GetPixels(texture, 0, 0.5f, 1.9f, 2.1f, outside));
        Assert.Equal([outside, red], TextureUtils.GetPixels(texture, -0.5f, 0, 2, 1, outside));
    }
}
