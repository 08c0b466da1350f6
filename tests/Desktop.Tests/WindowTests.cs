using SkiaSharp;

namespace Torvik.Quenbar.Desktop.Tests;

public class WindowTests
{
    [WindowFact]
    public void The_program_opens_its_window_and_fills_it_at_every_size()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        int Painted(int width, int height)
        {
            using var picture = screen.Picture();
            return Enumerable.Range(0, 100)
                .Count(i => picture.GetPixel(width * (i % 10) / 10 + 5, height * (i / 10) / 10 + 5) != SKColors.Black);
        }
        screen.Until(() => Painted(500, 1100) > 90, "the first picture");
        screen.Resize(700, 800);
        screen.Until(() => Painted(700, 800) == 100, "the picture of the new size");
        Assert.False(screen.HasEnded);
        screen.Save("window");
    }

    [WindowFact]
    public void A_computer_that_is_switched_off_leaves_time_to_save()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.Await("MainWindow");
        File.Delete(Path.Combine(screen.Data, "Save"));
        screen.ShutDown();
        screen.Until(() => screen.HasEnded, "the game to end");
        Assert.True(File.Exists(Path.Combine(screen.Data, "Save")));
    }

    [WindowFact]
    public void A_player_starts_the_game_and_leaves_it_by_Escape()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.UntilLogged("GameStartWindow OnHide");   // the street has taken its place
        screen.Press("Escape");
        screen.Await("CommonTipsWindow");
        screen.Save("quit");
        screen.Tap(330, 1393, () => screen.HasEnded, "the game to end");
        Assert.Equal("", screen.Errors.Trim());
        Assert.True(File.Exists(Path.Combine(screen.Data, "Save")));
    }
}
