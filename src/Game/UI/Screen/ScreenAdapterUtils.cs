namespace Torvik.Quenbar.UI;

/// <summary>How far the game's window is from the shape that the screens were designed for.</summary>
public static class ScreenAdapterUtils
{
    /// <summary>Units that the window is wider than the stage at its design height.</summary>
    static float Surplus => View.DesignHeight * Game.Current.View.PixelWidth / Game.Current.View.PixelHeight - View.Width;

    public static bool IsActivateTopAndBottomBlackMask() => Surplus > 0;

    public static int GetBlackMaskUnilateralWidth() => (int)Math.Max(0, MathF.Ceiling(Surplus / 2));
}
