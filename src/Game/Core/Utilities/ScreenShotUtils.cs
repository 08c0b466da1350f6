namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Saves pictures. A file's ending chooses between PNG and JPEG.</summary>
public static class ScreenShotUtils
{
    /// <summary>What a camera sees, without the interface.</summary>
    /// <param name="rect">Its size in pixels is that of the picture.</param>
    public static Photo CaptureScreenShot(Camera camera, Box rect, string filePath)
    {
        using var target = new RenderTexture((int)rect.Width, (int)rect.Height);
        camera.Draw(target);
        var picture = target.ToTexture2D();
        picture.Save(filePath);
        return picture;
    }

    /// <summary>The game as it looks now.</summary>
    /// <param name="rect">In pixels of the window.</param>
    public static Photo CaptureScreenShot(Box rect, string filePath)
    {
        var game = Game.Current;
        using var screen = new Engine.Drawing.Screen(game.View.PixelWidth, game.View.PixelHeight, threads: 1);
        screen.Draw(game.Draw, game.View.Scale, game.Frame);
        var picture = screen.Photograph(rect);
        picture.Save(filePath);
        return picture;
    }

    public static void CaptureScreenShot(RenderTexture mRender, string filePath) => mRender.ToTexture2D().Save(filePath);
}
