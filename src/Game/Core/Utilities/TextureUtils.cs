namespace Torvik.Quenbar.Common.Utilities;

/// <summary>Pictures as their pixels. Here rows count from the bottom, as heights do in the world.</summary>
public static class TextureUtils
{
    /// <param name="pixelColors">Row by row; without them the picture is clear.</param>
    public static Photo CreateTexture(int width, int height, Color[]? pixelColors = null) =>
        Photo.FromPixels(width, height, Flip(pixelColors ?? new Color[width * height], width));

    /// <summary>
    /// A window of a picture, row by row. What lies outside the picture has the given colour, also a pixel that the window's
    /// left or lower edge cuts.
    /// </summary>
    public static Color[] GetPixels(Photo texture, float x, float y, float width, float height, Color overboundColor)
    {
        var columns = (int)texture.Box.Right;
        var pixels = Flip(texture.ReadPixels(), columns);
        return [.. from row in Enumerable.Range((int)MathF.Floor(y), (int)height)
                   from column in Enumerable.Range((int)MathF.Floor(x), (int)width)
                   let isInside = column >= x && row >= y && texture.Box.Contains(new(column, row))
                   select isInside ? pixels[row * columns + column] : overboundColor];
    }

    /// <summary>What was drawn last; it stays when the other is drawn anew or disposed.</summary>
    public static Photo ToTexture2D(this RenderTexture renderTexture) =>
        renderTexture.Picture ?? CreateTexture((int)renderTexture.Size.X, (int)renderTexture.Size.Y);

    /// <summary>Fills it with one colour, or with nothing.</summary>
    public static void Clear(RenderTexture renderTexture, Color backgroundColor = default)
    {
        var (width, height) = (renderTexture.Size.X, renderTexture.Size.Y);
        renderTexture.Draw(painter => painter.Rectangle(new(0, 0, width, height), backgroundColor), 1);
    }

    /// <summary>The opaque colour that is seen when a cover lies on a background.</summary>
    public static Color ColorBlend(Color background, Color cover) => Color.Mix(background.WithAlpha(1), cover.WithAlpha(1), cover.Alpha);

    static Color[] Flip(Color[] pixels, int width) => [.. pixels.Chunk(width).Reverse().SelectMany(row => row)];
}
