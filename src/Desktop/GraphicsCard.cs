using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>Paints a window on a real graphics card. Software that only plays one is slower than all cores together.</summary>
sealed unsafe class GraphicsCard : IDisposable
{
    static readonly string[] Software = ["llvmpipe", "softpipe", "SwiftShader"];

    readonly SDL_Window* _window;
    SDL_GLContextState* _gl;
    GRContext? _context;
    GRBackendRenderTarget? _target;
    SKSurface? _surface;

    GraphicsCard(SDL_Window* window) => _window = window;

    /// <summary>What the card calls itself.</summary>
    public string Name { get; private set; } = "";

    /// <summary>Null when there is no card, or none that this window can use.</summary>
    public static GraphicsCard? Open(SDL_Window* window, int width, int height, bool evenSoftware)
    {
        var card = new GraphicsCard(window);
        if (card.Start(evenSoftware) && card.Fit(width, height)) return card;
        card.Dispose();
        return null;
    }

    bool Start(bool evenSoftware)
    {
        _gl = SDL_GL_CreateContext(_window);
        if (_gl == null) return false;
        const uint Renderer = 0x1F01;
        var ask = (delegate* unmanaged[Cdecl]<uint, byte*>)SDL_GL_GetProcAddress("glGetString"u8);
        Name = ask == null ? "" : Marshal.PtrToStringUTF8((nint)ask(Renderer)) ?? "";
        if (Name.Length == 0 || !evenSoftware && Software.Any(Name.Contains)) return false;
        using var api = GRGlInterface.CreateOpenGl(call =>
            call.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(call));
        _context = api == null ? null : GRContext.CreateGl(api);
        SDL_GL_SetSwapInterval(1);
        return _context != null;
    }

    bool Fit(int width, int height)
    {
        const uint Rgba8 = 0x8058;
        _surface?.Dispose();
        _target?.Dispose();
        _context!.PurgeUnlockedResources(scratchResourcesOnly: false);   // all images have the old size; a dragged edge brings dozens
        _target = new(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        _surface = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        return _surface != null;
    }

    public void Show(int width, int height, Action<SKCanvas> frame)
    {
        if (_target is not { } target || (target.Width, target.Height) != (width, height)) Fit(width, height);
        if (_surface == null) return;
        _context!.ResetContext(GRGlBackendState.View);   // some drivers learn of the window's new size only so
        frame(_surface.Canvas);
        _context.Flush();
        SDL_GL_SwapWindow(_window);
    }

    public void Dispose()
    {
        _surface?.Dispose();
        _target?.Dispose();
        _context?.Dispose();
        if (_gl != null) SDL_GL_DestroyContext(_gl);
        _gl = null;
    }
}
