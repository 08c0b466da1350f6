using SDL;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>Keys, typed text and the system's input method of one window.</summary>
sealed unsafe class Keyboard(SDL_Window* window)
{
    bool _takesText;
    TextInput? _field;
    Box _caret;

    /// <summary>Text is taken only while somebody reads it: that may bring up the system's keyboard or a list of words.</summary>
    public void Follow(Game game)
    {
        if (_takesText != game.Pointers.WantsText)
        {
            _takesText = !_takesText;
            if (_takesText) SDL_StartTextInput(window);
            else SDL_StopTextInput(window);
        }
        if (_field != game.Stage.Focus) SDL_ClearComposition(window);
        _field = game.Stage.Focus;
        if (_field == null || _field.CaretInRoot == _caret) return;
        _caret = _field.CaretInRoot;
        var toWindow = game.View.ToPixels * Matrix3x2.CreateScale(1 / SDL_GetWindowPixelDensity(window));
        var top = Vector2.Transform(new(_caret.Left, _caret.Top), toWindow);
        var area = new SDL_Rect { x = (int)top.X, y = (int)top.Y, w = 1, h = (int)(_caret.Height * toWindow.M22) };
        SDL_SetTextInputArea(window, &area, 0);
    }

    public static KeyModifiers Modifiers(SDL_Keymod held)
    {
        bool Holds(SDL_Keymod key) => (held & key) != 0;
        var modifiers = Holds(SDL_Keymod.SDL_KMOD_SHIFT) ? KeyModifiers.Shift : KeyModifiers.None;
        if (OperatingSystem.IsMacOS())
        {
            if (Holds(SDL_Keymod.SDL_KMOD_GUI)) modifiers |= KeyModifiers.Command;
            if (Holds(SDL_Keymod.SDL_KMOD_ALT)) modifiers |= KeyModifiers.Word;
        }
        // Control with Alt is how some keyboards type their further letters.
        else if (Holds(SDL_Keymod.SDL_KMOD_CTRL) && !Holds(SDL_Keymod.SDL_KMOD_ALT)) modifiers |= KeyModifiers.Control;
        return modifiers;
    }
}
