using SkiaSharp;

namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Pixels that are drawn into instead of the screen; where nothing is drawn they are clear.</summary>
public sealed class RenderTexture(int width, int height) : IDisposable
{
    readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
    readonly Screen _screen = new(width, height, threads: 1);
    long _frame;

    public Vector2 Size { get; } = new(width, height);

    /// <summary>What was drawn last. Each drawing is a new picture, as the screen keeps the pixels of those that it knows.</summary>
    public Photo? Picture { get; private set; }

    public void Draw(Action<Painter> scene, float scale)
    {
        _surface.Canvas.Clear(SKColors.Transparent);
        _screen.Draw(scene, scale, ++_frame, _surface.Canvas);
        Picture = new Photo(_surface.Snapshot());
    }

    public void Dispose()
    {
        Picture = null;
        _screen.Dispose();
        _surface.Dispose();
    }
}
