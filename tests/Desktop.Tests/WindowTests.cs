/*
 * Runs the program on a VirtualScreen, works it with keys, taps and window changes, and judges it
 * by its pixels, its log, its files, the sound it makes, its error text and its exit code. Each
 * test has a screen of its own, sets up what must be wrong before Play, and disposes the screen at
 * the end. The program runs at its own pace, so tests wait for a condition with Until, UntilLogged
 * or Await before they go on.
 */
using SkiaSharp;

namespace Torvik.Quenbar.Desktop.Tests;

public class WindowTests
{
    [WindowFact]
    public void The_program_opens_its_window_and_fills_it_at_every_size()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.MoveToCorner();
        // Counts the points that are not black in a grid of 10 by 10, each 5 pixels into its cell:
        // at 500 by 1100 the last is (455, 995). Alpha is set to 255 first, so that only the
        // colour decides. A new picture is taken at each call, which lets Until ask again.
        int Painted(int width, int height)
        {
            using var picture = screen.Picture();
            return Enumerable.Range(0, 100)
                .Count(i => picture.GetPixel(width * (i % 10) / 10 + 5, height * (i / 10) / 10 + 5).WithAlpha(255) != SKColors.Black);
        }
        screen.Until(() => Painted(500, 1100) > 90, "the first picture");
        screen.Resize(700, 800);
        // All 100 points must have colour here, so a strip left black by the new size, at the
        // right or the bottom, would fail.
        screen.Until(() => Painted(700, 800) == 100, "the picture of the new size");
        Assert.False(screen.HasEnded);
        screen.Save("window");
    }

    /// <summary>A card in use keeps a laptop awake.</summary>
    [WindowFact]
    public void A_window_out_of_sight_lets_the_sound_card_go_until_it_is_back()
    {
        using var screen = new VirtualScreen { HasSoundCard = true };
        screen.Play();
        screen.Await("MainWindow");
        // A card in use makes Heard change within half a second; one let go leaves it as it was.
        // Each question therefore takes 500 milliseconds.
        bool IsInUse()
        {
            var before = screen.Heard;
            Thread.Sleep(500);
            return screen.Heard != before;
        }
        screen.Until(IsInUse, "the first sound");
        screen.PutAway();
        screen.Until(() => !IsInUse(), "the sound card to be free", 30);
        screen.BringBack();
        screen.Until(IsInUse, "the sound to go on", 30);
    }

    [WindowFact]
    public void A_sound_card_that_hangs_holds_up_neither_the_start_nor_the_return_nor_the_end()
    {
        using var screen = new VirtualScreen { HasSoundCard = true };
        // Comes before Play, so that the very start already meets the hanging card.
        screen.LetSoundCardHang();
        screen.Play();
        screen.Await("MainWindow");
        screen.PutAway();
        screen.UntilLogged("PauseStatus = True");
        screen.BringBack();
        screen.UntilLogged("PauseStatus = False");
        screen.ShutDown();
        screen.Until(() => screen.HasEnded, "the game to end", 30);
        Assert.Equal(0, screen.ExitCode);
    }

    /// <summary>Some sound servers start anew without a word.</summary>
    [WindowFact]
    public void A_sound_card_that_fell_silent_is_opened_anew_when_the_player_comes_back()
    {
        using var screen = new VirtualScreen { HasSoundCard = true };
        screen.LetSoundCardHang();
        screen.Play();
        screen.Await("MainWindow");
        screen.LookAway();
        using var pipe = screen.MendSoundCard();
        var sound = new byte[100_000];
        // Getting this much sound proves that the mended card plays before the pipe is left
        // unread.
        pipe.ReadExactly(sound);
        Thread.Sleep(3000);   // the pipe is soon full, and the card silent
        // Counted before the key is pressed, so that an older line in the log is not taken for the
        // player's return.
        var looks = screen.Logged("FocusStatus = True");
        screen.Press("Shift_L");
        screen.UntilLogged("FocusStatus = True", looks + 1);
        screen.Until(() =>
        {
            _ = pipe.Read(sound);   // the card plays on, and can be closed
            return screen.Heard > 0;
        }, "a new card to play", 30);
    }

    [WindowFact]
    public void A_computer_that_is_switched_off_leaves_time_to_save()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.Await("MainWindow");
        // With the earlier save gone, the file found at the end must have been written after this
        // point.
        File.Delete(Path.Combine(screen.Data, "Save"));
        screen.ShutDown();
        screen.Until(() => screen.HasEnded, "the game to end");
        Assert.True(File.Exists(Path.Combine(screen.Data, "Save")));
    }

    [WindowFact]
    public void A_second_copy_says_why_it_cannot_start_and_leaves_the_first_ones_log_alone()
    {
        using var screen = new VirtualScreen();
        // The test itself plays the first copy by claiming the data folder; null from Claim means
        // that it was free.
        using var first = new DataFolder(screen.Data);
        Assert.Null(first.Claim());
        first.Write("Log.txt", "the first one plays"u8);
        screen.PlayInVain();
        Assert.Equal((1, "Quenbar cannot start: it is open already"), (screen.ExitCode, screen.Errors.Trim()));
        Assert.Equal(1, screen.Logged("the first one plays"));
    }

    [WindowFact]
    public void A_last_write_that_fails_is_told_on_the_terminal_and_in_a_box()
    {
        using var screen = new VirtualScreen();
        screen.Play();
        screen.Await("MainWindow");
        // The folder made next needs this name, so a write in progress has to finish first. No
        // file can be created where a folder of that name stands, and so the last save fails.
        screen.Until(() => !File.Exists(Path.Combine(screen.Data, "Save.new")), "a write to end");
        Directory.CreateDirectory(Path.Combine(screen.Data, "Save.new"));
        screen.ShutDown();
        screen.Until(() => screen.Errors.Contains("could not save your progress"), "the window to close");
        // The exit code can be read only once the box is answered, as the program waits for that
        // before it ends.
        screen.AnswerBox("cannot-save");
        Assert.Equal(1, screen.ExitCode);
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
