namespace Torvik.Quenbar.Engine.Loop;

public enum LogLevel
{
    Info,
    Warning,
    Error,

    /// <summary>Tells a step, not a fault, but is written wherever errors are: it helps to read them.</summary>
    Notice,

    /// <summary>Comes with every tap, sound or guest. The log file takes it only on request: a fault would drown in it.</summary>
    Verbose,
}

public interface ILogSink
{
    void Write(LogLevel level, string text);
}

/// <summary>The game's plain log. Writing never waits for a disk and never fails.</summary>
public static class Log
{
    public static void Verbose(string text) => Write(LogLevel.Verbose, text);

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>A step of the game that belongs among the errors without being one.</summary>
    public static void Notice(string text) => Write(LogLevel.Notice, text);

    public static void Error(Exception error) => Write(LogLevel.Error, error.ToString());

    /// <summary>Writes a text only the first time that it comes up, for faults that would repeat each frame.</summary>
    public static void Once(LogLevel level, string text)
    {
        if (Game.Exists && Game.Current.TryRemember(text)) Write(level, text);
    }

    static void Write(LogLevel level, string text)
    {
        if (Game.Exists) Game.Current.LogSink.Write(level, text);
        else Console.Error.WriteLine(text);
    }
}

/// <summary>Keeps the newest lines and the first errors in memory, where a test or a debug page can read them.</summary>
public sealed class MemoryLog(int keep = 2000) : ILogSink
{
    readonly Queue<(LogLevel Level, string Text)> _lines = new();
    readonly List<string> _errors = [];

    public IReadOnlyCollection<(LogLevel Level, string Text)> Lines
    {
        get { lock (_lines) return [.. _lines]; }
    }

    /// <summary>No number of later lines drives them out.</summary>
    public IReadOnlyList<string> Errors
    {
        get { lock (_lines) return [.. _errors]; }
    }

    public void Write(LogLevel level, string text)
    {
        lock (_lines)
        {
            if (level == LogLevel.Error && _errors.Count < keep) _errors.Add(text);
            _lines.Enqueue((level, text));
            if (_lines.Count > keep) _lines.Dequeue();
        }
    }
}
