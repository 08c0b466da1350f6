namespace Torvik.Quenbar.Common.Utilities;

public static class ScreenShotUtils
{
    /// <summary>Saves the game as it looks now.</summary>
    /// <param name="filePath">Its ending chooses between PNG and JPEG.</param>
    /// <param name="rect">In pixels; else all of it.</param>
    public static void CaptureScreenShot(string filePath, Box? rect = null)
    {
        var game = Game.Current;
        using var screen = new Engine.Drawing.Screen(game.View.PixelWidth, game.View.PixelHeight, threads: 1);
        screen.Draw(game.Draw, game.View.Scale, game.Frame);
        var area = rect ?? new(0, 0, screen.Width, screen.Height);
        using var whole = screen.Snapshot();
        using var part = whole.Subset(new((int)area.Left, (int)area.Top, (int)area.Right, (int)area.Bottom));
        Engine.Drawing.Screen.Save(part, filePath);
    }
}
