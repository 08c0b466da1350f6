/*
 * Separates code that logs from the library that writes. A provider hands out loggers by name; the
 * cached base class asks its subclass for a logger through CreateLogger on the first request and
 * keeps it. Warn and Error in AbstractLogger test the matching level flag and only then call
 * WriteInternal, which a subclass supplies.
 */
namespace Torvik.Logging.Abstraction;

public interface ILogger
{
    void Warn(object message, string? channel = null, Color? color = null);

    void Error(object message, string? channel = null, Color? color = null);
}

public interface ILoggerProvider
{
    ILogger GetLogger(string name);
}

/// <summary>Makes each logger once; names that differ only in case are one.</summary>
public abstract class AbstractCachedLoggerProvider : ILoggerProvider
{
    readonly Dictionary<string, ILogger> _cachedLoggers = new(StringComparer.OrdinalIgnoreCase);

    public virtual ILogger GetLogger(string name)
    {
        // The lock also covers creation, so two threads asking for the same new name get one
        // logger.
        lock (_cachedLoggers)
        {
            if (_cachedLoggers.TryGetValue(name, out var known)) return known;
            // The exception is thrown before the assignment, so a null is not cached and the next
            // request tries again.
            return _cachedLoggers[name] = CreateLogger(name)
                ?? throw new ArgumentException($"{GetType().FullName} returned null on creating logger instance for key {name}");
        }
    }

    protected abstract ILogger? CreateLogger(string name);
}

/// <summary>Passes on only what the configuration wants to hear.</summary>
public abstract class AbstractLogger : ILogger
{
    public abstract bool IsWarnEnabled { get; }

    public abstract bool IsErrorEnabled { get; }

    public abstract void WriteInternal(
        LogLevel level, object message, Exception? exception, string? channel, Color? color, object?[]? args);

    public virtual void Warn(object message, string? channel = null, Color? color = null)
    {
        if (IsWarnEnabled) WriteInternal(LogLevel.Warn, message, null, channel, color, null);
    }

    public virtual void Error(object message, string? channel = null, Color? color = null)
    {
        if (IsErrorEnabled) WriteInternal(LogLevel.Error, message, null, channel, color, null);
    }
}
