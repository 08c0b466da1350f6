using SDL;
using static SDL.SDL3;

namespace Torvik.Quenbar.Desktop;

/// <summary>The system's own box, for when the game's window cannot tell anything.</summary>
static unsafe class MessageBox
{
    const int Columns = 70;

    static bool HasDisplay =>
        !OperatingSystem.IsLinux()
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>Returns when the player has closed it.</summary>
    public static void Show(string message)
    {
        if (!HasDisplay) return;
        var text = OperatingSystem.IsLinux() ? InLines(message) : message;   // the others break long lines themselves
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Quenbar says", text, null);
    }

    static string InLines(string message)
    {
        List<string> lines = [];
        foreach (var word in message.Split(' '))
        {
            if (lines is [.., var last] && last.Length + word.Length < Columns) lines[^1] = $"{last} {word}";
            else lines.Add(word);
        }
        return string.Join('\n', lines);
    }
}
