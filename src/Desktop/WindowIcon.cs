using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>The game's picture in title bars, task lists and switchers, in several sizes; X11 is given only the largest.</summary>
static class WindowIcon
{
    const string Address = "Interface/GameStartWindowPackage/icon";

    /// <summary>It is painted on another core and comes a few frames later, so that the first one need not wait.</summary>
    public static async Task Put(nint window, ContentStore content)
    {
        if (content.Picture(Address) is { } picture) Show(window, await Work.Run(() => PaintAll(picture)));
    }

    static unsafe void Show(nint window, nint icon)
    {
        SDL_SetWindowIcon((SDL_Window*)window, (SDL_Surface*)icon);
        SDL_DestroySurface((SDL_Surface*)icon);
    }

    /// <returns>The largest, which holds the others.</returns>
    static unsafe nint PaintAll(Picture picture)
    {
        var largest = Paint(picture, 256);
        foreach (var size in (ReadOnlySpan<int>)[128, 64, 48, 32, 24, 16])
        {
            var icon = Paint(picture, size);
            SDL_AddSurfaceAlternateImage(largest, icon);
            SDL_DestroySurface(icon);
        }
        return (nint)largest;
    }

    static unsafe SDL_Surface* Paint(Picture picture, int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        surface.Canvas.Scale(size / picture.Box.Width);
        surface.Canvas.DrawPicture(picture.Drawing);
        var icon = SDL_CreateSurface(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888);
        surface.ReadPixels(new(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul), icon->pixels, icon->pitch, 0, 0);
        return icon;
    }
}
