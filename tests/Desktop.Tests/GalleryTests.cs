/*
 * Opens the gallery at `Kit/Bars`, moves on with the right arrow and stops the exhibit with the
 * space bar, reading each answer from the window title.
 */
namespace Torvik.Quenbar.Desktop.Tests;

public class GalleryTests
{
    [WindowFact]
    public void Keys_lead_from_one_exhibit_to_the_next_and_stop_it()
    {
        using var screen = new VirtualScreen();
        screen.Start("Gallery", "Quenbar.Gallery.dll", "Kit/Bars", "open", "Kit/B");
        screen.Press("Right");
        screen.Until(() => screen.Title.StartsWith("Kit/Buttons", StringComparison.Ordinal), "the next exhibit");
        screen.Press("space");
        screen.Until(() => screen.Title.Contains("(stopped)", StringComparison.Ordinal), "the exhibit to stop");
        // Trimmed because `Errors` gains a line break with every line received, even an empty one.
        Assert.Equal("", screen.Errors.Trim());
    }
}
