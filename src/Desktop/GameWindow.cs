using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>Who paints the window.</summary>
enum Painting
{
    /// <summary>The graphics card when there is a real one, else all cores.</summary>
    Auto,
    Card,
    Cores,
}

/// <summary>The portrait window: shows a game's frames, and tells the game what the player and the system do.</summary>
sealed unsafe class GameWindow : IDisposable
{
    const float LargestPart = 0.92f;   // of the monitor's free height
    const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    readonly Screen _screen;
    Game _game;
    SDL_Window* _window;
    GraphicsCard? _card;
    readonly PosixSignalRegistration[] _farewells;
    readonly ManualResetEventSlim _isDone = new();
    readonly Keyboard _keyboard;

    /// <exception cref="CannotPlayException">There is no display; the message says so in one line.</exception>
    public GameWindow(Game game, string title, Painting painting = Painting.Auto)
    {
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);   // else the pixels take a slow way through software GL
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);   // a pen is a mouse already
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);   // a field shows it in its own letters
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);   // a game may ask first
        SDL_SetHint(SDL_HINT_APP_ID, "Quenbar"u8);   // else a desktop's panel calls it "dotnet"
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);   // it may stay open all day for its reminders
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);   // else the desktop may lose its shadows and transparency
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new CannotPlayException("Quenbar needs a display to play on: " + SDL_GetError());
        Open(title, painting);
        Work.Start(() => WindowIcon.Put((nint)_window, game.Content), "Icon");
        _keyboard = new(_window);
        var (width, height) = PixelSize();
        _screen = new(width, height);
        _game = game;
        Game = game;
        _farewells =
        [
            .. new[]
            {
                PosixSignal.SIGTERM,
                PosixSignal.SIGINT,
                PosixSignal.SIGHUP
            }.Select(signal => PosixSignalRegistration.Create(signal, Leave))
        ];
    }

    /// <summary>Whose frames are shown. Another game fits itself to the window.</summary>
    public Game Game
    {
        get => _game;
        set
        {
            _game = value;
            _game.CopyText = static text => SDL_SetClipboardText(text);
            _game.PasteText = static () => SDL_GetClipboardText() ?? "";
            _game.HasScreenKeyboard = () => SDL_ScreenKeyboardShown(_window);
            _game.SafeArea = SafeArea;
            var (width, height) = PixelSize();
            _game.View.Resize(width, height);
            _screen.Forget();
        }
    }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Nobody sees it, so it need not be drawn.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>True until the system says otherwise: some never tell.</summary>
    public bool HasFocus { get; private set; } = true;

    public bool HasGraphicsCard => _card != null;

    public string Title { set => SDL_SetWindowTitle(_window, value); }

    /// <summary>The system or the player changed how the game is looked at: has the focus, is out of sight.</summary>
    public event Action<bool>? FocusChanged, HiddenChanged;

    /// <summary>A headset was unplugged, or the computer's sound server has gone.</summary>
    public event Action? SoundCardRemoved;

    /// <summary>The player wants to leave.</summary>
    public event Action? CloseRequested;

    /// <summary>A key was pressed outside a field; the game hears of it too.</summary>
    public event Action<string>? KeyPressed;

    void Open(string title, Painting painting)
    {
        var (width, height) = BestSize();
        if (painting != Painting.Cores) OpenOnCard(width, height, painting == Painting.Card);
        if (_window == null) _window = SDL_CreateWindow(title, width, height, Flags);
        if (_window == null) throw new CannotPlayException("Quenbar cannot open its window: " + SDL_GetError());
        SDL_SetWindowTitle(_window, title);
        SDL_SetWindowMinimumSize(_window, Math.Min(width, 270), Math.Min(height, 585));   // a low screen has less
        SDL_ShowWindow(_window);
    }

    /// <summary>A window for a card cannot be used without one. So nobody sees it before the card works.</summary>
    void OpenOnCard(int width, int height, bool evenSoftware)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        _window = SDL_CreateWindow("", width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (_window == null) return;
        (width, height) = PixelSize();
        _card = GraphicsCard.Open(_window, width, height, evenSoftware);
        if (_card != null) return;
        SDL_DestroyWindow(_window);
        _window = null;
    }

    static (int Width, int Height) BestSize()
    {
        SDL_Rect free;
        var height = SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free) ? free.h : 1170;
        var best = (int)(height * LargestPart);
        return ((int)(best * View.Width / View.DesignHeight), best);
    }

    (int Width, int Height) PixelSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        return (Math.Max(1, width), Math.Max(1, height));
    }

    Box SafeArea()
    {
        var (width, height) = PixelSize();
        SDL_Rect area;
        if (!SDL_GetWindowSafeArea(_window, &area)) return new(0, 0, width, height);
        var density = SDL_GetWindowPixelDensity(_window);
        return Box.Of(area.x * density, area.y * density, area.w * density, area.h * density);
    }

    /// <summary>Hands on everything that happened since the last frame.</summary>
    public void Listen()
    {
        _keyboard.Follow(_game);
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: IsOpen = false; break;
                case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED: CloseRequested?.Invoke(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: ChangeFocus(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: ChangeFocus(false); break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: _screen.Forget(); break;   // the system has lost what it showed
                case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !happened.adevice.recording: SoundCardRemoved?.Invoke(); break;
                default: Listen(happened); break;
            }
        }
        NoticeHiding();
    }

    void ChangeFocus(bool hasFocus)
    {
        HasFocus = hasFocus;
        if (!hasFocus) _game.Pointers.CancelAll();
        FocusChanged?.Invoke(hasFocus);
    }

    /// <summary>Desktops differ in which of these they report for a window that is minimised or on another workspace.</summary>
    void NoticeHiding()
    {
        const SDL_WindowFlags OutOfSight =
            SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;
        var isHidden = (SDL_GetWindowFlags(_window) & OutOfSight) != 0;
        if (isHidden == IsHidden) return;
        IsHidden = isHidden;
        HiddenChanged?.Invoke(isHidden);
    }

    void Listen(in SDL_Event happened)
    {
        var pointers = _game.Pointers;
        var (density, window) = (SDL_GetWindowPixelDensity(_window), PixelSize());
        Vector2 Finger(in SDL_TouchFingerEvent touch) => new(touch.x * window.Width, touch.y * window.Height);
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.button == 1:
                pointers.PressAt(0, new Vector2(happened.button.x, happened.button.y) * density);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.button == 1:
                pointers.ReleaseAt(0, new Vector2(happened.button.x, happened.button.y) * density);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                pointers.MoveTo(0, new Vector2(happened.motion.x, happened.motion.y) * density);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: pointers.Wheel(new(happened.wheel.x, happened.wheel.y)); break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: pointers.PressAt(TouchId(happened.tfinger), Finger(happened.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: pointers.MoveTo(TouchId(happened.tfinger), Finger(happened.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: pointers.ReleaseAt(TouchId(happened.tfinger), Finger(happened.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: pointers.CancelAll(); break;   // the system took the touch for itself
            case SDL_EventType.SDL_EVENT_KEY_DOWN: Press(happened.key); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: pointers.Type(happened.text.GetText() ?? ""); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: pointers.Compose(happened.edit.GetText() ?? ""); break;
        }
    }

    void Press(in SDL_KeyboardEvent stroke)
    {
        var key = SDL_GetKeyName(stroke.key) ?? "";
        if (!stroke.repeat && _game.Stage.Focus == null) KeyPressed?.Invoke(key);
        _game.Pointers.Key(key, Keyboard.Modifiers(stroke.mod), stroke.repeat);
    }

    /// <summary>The mouse is finger 0, so real ones begin at 1.</summary>
    static int TouchId(in SDL_TouchFingerEvent touch) => 1 + (int)((ulong)touch.fingerID % 1000);

    /// <summary>Draws one frame and shows it.</summary>
    public void Show()
    {
        if (_card != null) { ShowByCard(_card); return; }
        var pixels = SDL_GetWindowSurface(_window);   // another one after every resize
        if (pixels == null) return;
        Fit(pixels->w, pixels->h);
        var changed = _screen.Draw(_game.Draw, _game.View.Scale, _game.Frame, pixels->pixels, pixels->pitch);
        var (top, rows) = changed.GetOffsetAndLength(pixels->h);
        if (rows == 0) return;
        var part = new SDL_Rect { x = 0, y = top, w = pixels->w, h = rows };
        SDL_UpdateWindowSurfaceRects(_window, &part, 1);
    }

    void ShowByCard(GraphicsCard card)
    {
        var (width, height) = PixelSize();
        Fit(width, height);
        card.Show(width, height, canvas => _screen.Draw(_game.Draw, _game.View.Scale, _game.Frame, canvas));
    }

    void Fit(int width, int height)
    {
        _screen.Resize(width, height);
        _game.View.Resize(width, height);
    }

    public void AskForAttention() => SDL_FlashWindow(_window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);

    public void Close() => IsOpen = false;

    /// <summary>
    /// The player ends the game in its terminal or closes that, the system shuts down, or the player logs out: there is still
    /// time to save. Of the last two Windows tells no program that has a window; what was saved during play must do there.
    /// </summary>
    void Leave(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Close();
        // a closed terminal takes the program with it as soon as this returns, or after five seconds
        if (OperatingSystem.IsWindows()) _isDone.Wait(TimeSpan.FromSeconds(5));
    }

    public void Dispose()
    {
        _isDone.Set();
        foreach (var farewell in _farewells) farewell.Dispose();
        _screen.Dispose();
        _card?.Dispose();
        if (_window != null) SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);   // not all of SDL: a sound server that hangs would keep the game from ending
    }
}
