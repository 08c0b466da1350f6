namespace Torvik.Quenbar.Common.Utilities;

public static class ScreenShotUtils
{
    /// <summary>Saves the game as it looks now, as a PNG file.</summary>
    public static void CaptureScreenShot(string filePath)
    {
        var game = Game.Current;
        using var screen = new Engine.Drawing.Screen(game.View.PixelWidth, game.View.PixelHeight, threads: 1);
        screen.Draw(game.Draw, game.View.Scale, game.Frame);
        screen.Save(filePath);
    }
}
