using System.ComponentModel;
using System.Diagnostics;
using Torvik.Quenbar.Services;

namespace Torvik.Quenbar.Desktop;

/// <summary>The desktop's own notice where a program for it is installed; else the window asks for attention.</summary>
static class DesktopNotice
{
    const string MacScript = "on run words\ndisplay notification (item 2 of words) with title (item 1 of words)\nend run";

    public static void Show(Notification notification, GameWindow window)
    {
        if (!TryTheSystem(notification)) window.AskForAttention();
    }

    /// <summary>The texts are arguments, never part of a command.</summary>
    static bool TryTheSystem(Notification notice)
    {
        if (OperatingSystem.IsWindows()) return false;
        var start = OperatingSystem.IsMacOS()
            ? new ProcessStartInfo("osascript", ["-e", MacScript, notice.Title, notice.Body])
            : new ProcessStartInfo("notify-send", ["--app-name=Quenbar", "--", notice.Title, notice.Body]);
        try { Process.Start(start)?.Dispose(); }
        catch (Win32Exception) { return false; }
        return true;
    }
}
