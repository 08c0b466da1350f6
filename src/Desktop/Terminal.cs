using System.Runtime.InteropServices;

namespace Torvik.Quenbar.Desktop;

/// <summary>
/// Windows gives a program with a window no terminal, and opens an empty one beside any other. So this program has a window
/// and joins the terminal that started it, if one did.
/// </summary>
static partial class Terminal
{
    const int OfParent = -1, Output = -11, Errors = -12;

    /// <summary>To be called before anything is written.</summary>
    public static void Join()
    {
        if (!OperatingSystem.IsWindows()) return;
        var (output, errors) = (GetStdHandle(Output), GetStdHandle(Errors));
        if (!AttachConsole(OfParent)) return;
        KeepRedirected(Output, output);
        KeepRedirected(Errors, errors);
    }

    /// <summary>Joining leads both streams to the terminal, also one that was meant for a file or another program.</summary>
    static void KeepRedirected(int stream, nint target)
    {
        const int Unusable = 0;
        if (GetFileType(target) != Unusable && !GetConsoleMode(target, out _)) SetStdHandle(stream, target);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int stream);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SetStdHandle(int stream, nint handle);

    [LibraryImport("kernel32")]
    private static partial int GetFileType(nint handle);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetConsoleMode(nint handle, out int mode);
}
