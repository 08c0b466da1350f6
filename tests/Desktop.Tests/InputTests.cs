/*
 * Feeds made-up SDL events to a `GameWindow` and checks what the game makes of them. The
 * constructor covers the stage with two halves that write touches and clicks into `_heard`.
 * `Touch`, `Button` and `Key` merely queue an event through `Push`; nothing reaches the game until
 * `Heard` lets the window listen and the game take a step.
 */
using SDL;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop.Tests;

/// <summary>What the system reports reaches the game. The window is one that only the system's own library knows of.</summary>
public sealed unsafe class InputTests : IDisposable
{
    readonly Game _game = new();
    readonly GameWindow _window;
    readonly List<string> _heard = [];

    public InputTests()
    {
        // Must come before the window is made, since SDL chooses its video driver when it starts
        // up; with this one no display is needed.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        _window = new(_game, "Input");
        foreach (var (name, x) in new[] { ("left", 0), ("right", 540) })
        {
            var half = new Graph { Name = name, X = x };
            half.DrawRectangle(540, _game.View.Height, 0, default, Color.White);
            half.TouchBegin.Add(_ => _heard.Add($"{name} down"));
            half.Click.Add(_ => _heard.Add($"{name} clicked"));
            _game.Stage.Add(half);
        }
    }

    public void Dispose()
    {
        _window.Dispose();
        _game.Dispose();
    }

    /// <summary>
    /// The fingers are lifted in reverse order, so the clicks come right before left; a game that
    /// followed one finger alone would mix them up or lose one.
    /// </summary>
    [Fact]
    public void Two_fingers_tap_at_the_same_time()
    {
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7, 0.2f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 8, 0.8f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_UP, 8, 0.8f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_UP, 7, 0.2f);
        Assert.Equal(["left down", "right down", "right clicked", "left clicked"], Heard());
    }

    [Fact]
    public void A_touch_that_the_system_takes_for_itself_is_no_tap()
    {
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7, 0.2f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_CANCELED, 7, 0.2f);
        Assert.Equal(["left down"], Heard());
        Assert.Empty(_game.Pointers.Fingers);
    }

    [Fact]
    public void The_mouse_taps_and_typing_is_heard_while_somebody_reads_it()
    {
        // Text input is off until there is a reader; the handler added next is what turns it on by
        // the end.
        Assert.False(SDL_TextInputActive(Handle));
        _game.Pointers.Typed += text => _heard.Add(text);
        Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN);
        Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP);
        // The event carries just the pointer, which is read after this block in `Heard`. That
        // works because a `u8` literal is constant data that stays in place; a text built at run
        // time would not.
        fixed (byte* text = "é"u8) Push(new()
        {
            text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, windowID = SDL_GetWindowID(Handle), text = text }
        });
        Assert.Equal(["right down", "right clicked", "é"], Heard());
        Assert.True(SDL_TextInputActive(Handle));
    }

    [Fact]
    public void A_field_gets_modifiers_repeats_and_the_clipboard_and_keeps_its_keys_to_itself()
    {
        var field = _game.Stage.Add(new TextInput { Size = new(600, 100) });
        _window.KeyPressed += _heard.Add;
        field.Focus();
        SDL_SetClipboardText("crêpes"u8);
        var command = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_LGUI : SDL_Keymod.SDL_KMOD_LCTRL;
        // The paste leaves the caret after `crêpes`, two steps left with shift select `es`, and
        // the cut moves that to the clipboard. The second step is marked as a repeat, so held keys
        // must count too.
        Key(SDL_Keycode.SDLK_V, command);
        Key(SDL_Keycode.SDLK_LEFT, SDL_Keymod.SDL_KMOD_LSHIFT);
        Key(SDL_Keycode.SDLK_LEFT, SDL_Keymod.SDL_KMOD_LSHIFT, repeats: true);
        Key(SDL_Keycode.SDLK_X, command);
        // Shows that the focused field kept the keys from `KeyPressed`, and also makes the field
        // handle them, so it has to precede the next check.
        Assert.Empty(Heard());
        Assert.Equal(("crêp", "es"), (field.Value, SDL_GetClipboardText()));
        Assert.True(SDL_TextInputActive(Handle));
    }

    static void Key(SDL_Keycode key, SDL_Keymod held, bool repeats = false) =>
        Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, mod = held, repeat = repeats } });

    /// <summary>
    /// Takes the first window of the process, so no other may be open. SDL hands over the array,
    /// which must be freed; the window itself is not touched by that.
    /// </summary>
    static SDL_Window* Handle
    {
        get
        {
            int count;
            var all = SDL_GetWindows(&count);
            var first = all[0];
            SDL_free(all);
            return first;
        }
    }

    List<string> Heard()
    {
        _window.Listen();
        _game.Step();
        return _heard;
    }

    /// <summary>
    /// Finger positions are fractions of the window: 0.2 lies in the left half, 0.8 in the right.
    /// </summary>
    static void Touch(SDL_EventType type, int finger, float x) =>
        Push(new()
        {
            tfinger = new()
            {
                type = type,
                touchID = (SDL_TouchID)1,
                fingerID = (SDL_FingerID)finger,
                x = x,
                y = 0.5f,
                windowID = SDL_GetWindowID(Handle)
            }
        });

    /// <summary>
    /// Unlike a finger, the mouse is placed in window coordinates, so the fraction is multiplied by
    /// the size; 0.75 falls in the right half.
    /// </summary>
    static void Button(SDL_EventType type)
    {
        int width, height;
        SDL_GetWindowSize(Handle, &width, &height);
        Push(new()
        {
            button = new() { type = type, button = 1, x = width * 0.75f, y = height * 0.5f, windowID = SDL_GetWindowID(Handle) }
        });
    }

    static void Push(SDL_Event happened) => SDL_PushEvent(&happened);
}
