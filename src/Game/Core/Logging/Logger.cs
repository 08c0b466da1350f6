/*
 * Offers static Warn and Error calls that end in one default logger. Provider and logger are held
 * by a Loggers object taken from Game.Current, so they belong to the current game, which must
 * exist before the first call.
 */
using Torvik.Logging.Abstraction;
using Torvik.Logging.LibraryImplementation;

namespace Torvik.Logging;

/// <summary>Log lines that carry a channel and a colour; the configuration beside this file decides where they go.</summary>
public static class Logger
{
    const string DefaultName = "Quenbar";

    sealed class Loggers
    {
        public ILoggerProvider Provider { get; } = CreateLoggerProvider();

        public ILogger? Default { get; set; }
    }

    public static ILoggerProvider LoggerProvider => Game.Current.Get<Loggers>().Provider;

    /// <summary>
    /// Fetched on first use and then kept; the provider caches by name, so a repeated fetch yields
    /// the same logger.
    /// </summary>
    public static ILogger DefaultLogger => Game.Current.Get<Loggers>().Default ??= LoggerProvider.GetLogger(DefaultName);

    /// <summary>
    /// Each call builds a new provider and reads the configuration again; LoggerProvider gives the
    /// shared one.
    /// </summary>
    public static ILoggerProvider CreateLoggerProvider() => new LibraryLoggerProvider();

    public static void Warn(object message, string? channel = null, Color? color = null) => DefaultLogger.Warn(message, channel, color);

    public static void Error(object message, string? channel = null, Color? color = null) => DefaultLogger.Error(message, channel, color);
}
