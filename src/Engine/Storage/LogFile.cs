/*
 * Callers only stamp a line and queue it; a background thread, started by the constructor, takes
 * the lines in order and writes them. Both sides share nothing but the bounded queue. Dispose
 * closes the queue, which ends the writer's loop once the remaining lines are taken.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Torvik.Quenbar.Engine.Storage;

/// <summary>Writes the game's log into a file, on a thread of its own. The log of the run before stays beside it.</summary>
public sealed class LogFile : ILogSink, IDisposable
{
    const int MostWaiting = 10000;            // lines; a disk that hangs must not fill the memory
    const long GreatestSize = 8 << 20;        // bytes

    readonly BlockingCollection<string> _lines = new(MostWaiting);
    readonly Thread _writer;
    readonly bool _isVerbose;

    public LogFile(string folder, bool isVerbose = false)
    {
        _isVerbose = isVerbose;
        _writer = new(() => Write(Path.Combine(folder, "Log.txt"))) { IsBackground = true, Name = "log" };
        _writer.Start();
    }

    public void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Verbose && !_isVerbose) return;
        var time = DateTime.Now.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture);
        // TryAdd does not wait: with 10,000 lines queued, a new one is dropped rather than holding
        // up the caller.
        if (!_lines.IsAddingCompleted) _lines.TryAdd($"{time} {level,-7} {text}");
    }

    void Write(string file)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // Log.txt becomes Log.old.txt, replacing the one from an earlier run.
            if (File.Exists(file)) DataFolder.Patiently(() => File.Move(file, Path.ChangeExtension(file, "old.txt"), overwrite: true));
            using var writer = new StreamWriter(file) { AutoFlush = false };
            foreach (var line in _lines.GetConsumingEnumerable())
            {
                // Past 8,388,608 bytes lines are still taken but discarded, so the queue keeps
                // draining.
                if (writer.BaseStream.Position > GreatestSize) continue;
                writer.WriteLine(line);
                // Flushes only when the queue has run empty, so a burst shares one flush.
                if (_lines.Count == 0) writer.Flush();
            }
        }
        catch (Exception error) when (DataFolder.IsDiskError(error))
        {
            Console.Error.WriteLine($"There is no log: {error.Message}");
        }
    }

    public void Dispose()
    {
        _lines.CompleteAdding();
        _writer.Join(TimeSpan.FromSeconds(2));
    }
}
