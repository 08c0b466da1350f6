using System.Runtime.InteropServices;
using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>A picture of pixels from outside the game, such as a player's portrait.</summary>
public sealed class Photo : Art
{
    readonly SKImage _image;

    internal Photo(SKImage image) => _image = image;

    public override Box Box => new(0, 0, _image.Width, _image.Height);

    /// <summary>Null for anything but a PNG or JPEG within the size. The size is asked before a pixel is unpacked.</summary>
    /// <param name="maxEdge">Greatest width and height in pixels.</param>
    public static Photo? Decode(ReadOnlySpan<byte> bytes, int maxEdge = 2048)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is not { EncodedFormat: SKEncodedImageFormat.Png or SKEncodedImageFormat.Jpeg }) return null;
        if (codec.Info.Width > maxEdge || codec.Info.Height > maxEdge) return null;
        using var pixels = SKBitmap.Decode(codec);
        return pixels == null ? null : new(SKImage.FromBitmap(pixels));
    }

    /// <param name="pixels">Row by row from the top.</param>
    public static Photo FromPixels(int width, int height, ReadOnlySpan<Color> pixels) =>
        new(SKImage.FromPixelCopy(Layout(width, height), MemoryMarshal.AsBytes(pixels[..(width * height)])));

    /// <summary>Row by row from the top.</summary>
    public unsafe Color[] ReadPixels()
    {
        var pixels = new Color[_image.Width * _image.Height];
        fixed (Color* first = pixels) _image.ReadPixels(Layout(_image.Width, _image.Height), (nint)first);
        return pixels;
    }

    /// <summary>As a PNG file, or as a JPEG one if it is called so.</summary>
    public void Save(string file) => Screen.Save(_image, file);

    static SKImageInfo Layout(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    internal override void Paint(SKCanvas canvas, Vector2 size) =>
        canvas.DrawImage(_image, new SKRect(0, 0, size.X, size.Y), new SKSamplingOptions(SKCubicResampler.Mitchell));
}
