using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>The portrait window: shows frames, and tells the game what the player and the system do.</summary>
sealed unsafe class GameWindow : IDisposable
{
    const float LargestPart = 0.92f;   // of the monitor's free height
    const string SoftwareGl = "llvmpipe softpipe SwiftShader";

    readonly Game _game;
    readonly Screen _screen;
    SDL_Window* _window;
    SDL_GLContextState* _gl;
    GRContext? _card;
    GRBackendRenderTarget? _target;
    SKSurface? _surface;

    /// <exception cref="InvalidOperationException">There is no display; the message says so in one line.</exception>
    public GameWindow(Game game, string title)
    {
        _game = game;
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);   // else the pixels take a slow way through software GL
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException("Quenbar needs a display to play on: " + SDL_GetError());
        var (width, height) = BestSize();
        Open(title, width, height);
        (width, height) = PixelSize();
        _screen = new(width, height);
        _game.View.Resize(width, height);
        game.CopyText = static text => SDL_SetClipboardText(text);
    }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Nobody sees it, so it need not be drawn.</summary>
    public bool IsHidden { get; private set; }

    public bool HasGraphicsCard => _card != null;

    /// <summary>The system or the player changed how the game is looked at: has the focus, is minimised.</summary>
    public event Action<bool>? FocusChanged, Minimised;

    /// <summary>The player wants to leave.</summary>
    public event Action? CloseRequested;

    static (int Width, int Height) BestSize()
    {
        SDL_Rect free;
        var height = SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free) ? free.h : 1170;
        var best = (int)(height * LargestPart);
        return ((int)(best * View.Width / View.DesignHeight), best);
    }

    void Open(string title, int width, int height)
    {
        const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        _window = SDL_CreateWindow("", width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);   // a window that may go again is not shown
        if (_window != null && StartCard())
        {
            SDL_SetWindowTitle(_window, title);
            SDL_ShowWindow(_window);
        }
        else if (_window != null)
        {
            if (_gl != null) SDL_GL_DestroyContext(_gl);
            _gl = null;
            SDL_DestroyWindow(_window);
            _window = null;
        }
        if (_window == null) _window = SDL_CreateWindow(title, width, height, Flags);
        if (_window == null) throw new InvalidOperationException("Quenbar cannot open its window: " + SDL_GetError());
        SDL_SetWindowMinimumSize(_window, 270, 585);
        SDL_StartTextInput(_window);
    }

    bool StartCard()
    {
        _gl = SDL_GL_CreateContext(_window);
        if (_gl == null) return false;
        var ask = (delegate* unmanaged[Cdecl]<uint, byte*>)SDL_GL_GetProcAddress("glGetString"u8);
        const uint Renderer = 0x1F01;
        var name = ask == null ? "" : Marshal.PtrToStringUTF8((nint)ask(Renderer)) ?? "";
        if (name.Length == 0 || SoftwareGl.Split(' ').Any(name.Contains)) return false;   // all cores together are faster
        using var api = GRGlInterface.CreateOpenGl(call => call.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(call));
        if (api == null || (_card = GRContext.CreateGl(api)) == null) return false;
        SDL_GL_SetSwapInterval(1);
        return true;
    }

    (int Width, int Height) PixelSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        return (Math.Max(1, width), Math.Max(1, height));
    }

    /// <summary>Hands on everything that happened since the last frame.</summary>
    public void Listen()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: IsOpen = false; break;
                case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED: CloseRequested?.Invoke(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: FocusChanged?.Invoke(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: _game.Pointers.CancelAll(); FocusChanged?.Invoke(false); break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: IsHidden = true; Minimised?.Invoke(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: _screen.Forget(); break;   // the system has lost what it showed
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED: IsHidden = false; Minimised?.Invoke(false); break;
                default: Listen(happened); break;
            }
        }
    }

    void Listen(in SDL_Event happened)
    {
        var pointers = _game.Pointers;
        var (density, window) = (SDL_GetWindowPixelDensity(_window), PixelSize());
        Vector2 Finger(in SDL_TouchFingerEvent touch) => new(touch.x * window.Width, touch.y * window.Height);
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.button == 1: pointers.PressAt(0, new Vector2(happened.button.x, happened.button.y) * density); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.button == 1: pointers.ReleaseAt(0, new Vector2(happened.button.x, happened.button.y) * density); break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: pointers.MoveTo(0, new Vector2(happened.motion.x, happened.motion.y) * density); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: pointers.Wheel(new(happened.wheel.x, happened.wheel.y)); break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: pointers.PressAt(TouchId(happened.tfinger), Finger(happened.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: pointers.MoveTo(TouchId(happened.tfinger), Finger(happened.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: pointers.ReleaseAt(TouchId(happened.tfinger), Finger(happened.tfinger)); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !happened.key.repeat || happened.key.key == SDL_Keycode.SDLK_BACKSPACE: pointers.Key(SDL_GetKeyName(happened.key.key) ?? ""); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: pointers.Type(happened.text.GetText() ?? ""); break;
        }
    }

    /// <summary>The mouse is finger 0, so real ones begin at 1.</summary>
    static int TouchId(in SDL_TouchFingerEvent touch) => 1 + (int)((ulong)touch.fingerID % 1000);

    /// <summary>Draws one frame and shows it.</summary>
    public void Show()
    {
        var (width, height) = PixelSize();
        if (_card != null) { ShowByCard(width, height); return; }
        var pixels = SDL_GetWindowSurface(_window);   // another one after every resize
        if (pixels == null) return;
        Fit(pixels->w, pixels->h);
        var changed = _screen.Draw(_game.Draw, _game.View.Scale, _game.Frame, pixels->pixels, pixels->pitch);
        var (top, rows) = changed.GetOffsetAndLength(pixels->h);
        if (rows == 0) return;
        var part = new SDL_Rect { x = 0, y = top, w = pixels->w, h = rows };
        SDL_UpdateWindowSurfaceRects(_window, &part, 1);
    }

    void ShowByCard(int width, int height)
    {
        if (_surface == null || (width, height) != (_screen.Width, _screen.Height))
        {
            const uint Rgba8 = 0x8058;
            _surface?.Dispose();
            _target?.Dispose();
            _target = new(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            _surface = SKSurface.Create(_card!, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        Fit(width, height);
        _card!.ResetContext(GRGlBackendState.View);   // some drivers learn of the window's new size only so
        _screen.Draw(_game.Draw, _game.View.Scale, _game.Frame, _surface!.Canvas);
        _card.Flush();
        SDL_GL_SwapWindow(_window);
    }

    void Fit(int width, int height)
    {
        _screen.Resize(width, height);
        _game.View.Resize(width, height);
    }

    public void Close() => IsOpen = false;

    public void Dispose()
    {
        _surface?.Dispose();
        _target?.Dispose();
        _card?.Dispose();
        _screen?.Dispose();
        if (_gl != null) SDL_GL_DestroyContext(_gl);
        if (_window != null) SDL_DestroyWindow(_window);
        SDL_Quit();
    }
}
