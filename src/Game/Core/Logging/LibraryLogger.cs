/*
 * Sends the game's log lines through NLog and back into the engine's log. The provider sets up a
 * private LogFactory from an embedded XML file and wraps each NLog logger in a LibraryLogger. That
 * class turns a message into a LogEventInfo with channel and colours attached, and NLog's rules
 * pick the targets. EngineConsoleTarget is one such target and hands the rendered text to Log.
 */
using NLog;
using NLog.Config;
using NLog.Targets;
using Torvik.Logging.Abstraction;
using ILogger = Torvik.Logging.Abstraction.ILogger;

namespace Torvik.Logging.LibraryImplementation;

/// <summary>Loggers of the logging library, configured by the game's Logging.xml.</summary>
public sealed class LibraryLoggerProvider : AbstractCachedLoggerProvider
{
    const string Configuration = "Quenbar.Game.Logging.xml";

    readonly LogFactory _factory = new();

    public LibraryLoggerProvider()
    {
        // Must come before the XML is parsed, because NLog resolves a target's type name among the
        // registered ones.
        _factory.Setup().SetupExtensions(extensions => extensions.RegisterTarget<EngineConsoleTarget>(EngineConsoleTarget.TypeName));
        // Must equal the embedded resource's name; otherwise the stream is null and the
        // StreamReader constructor throws.
        using var stream = typeof(LibraryLoggerProvider).Assembly.GetManifestResourceStream(Configuration)!;
        using var reader = new StreamReader(stream);
        _factory.Configuration = XmlLoggingConfiguration.CreateFromXmlString(reader.ReadToEnd(), _factory);
    }

    protected override ILogger? CreateLogger(string name) => new LibraryLogger(_factory.GetLogger(name));
}

public sealed class LibraryLogger(NLog.Logger libraryLogger) : AbstractLogger
{
    readonly NLog.Logger _libraryLogger = libraryLogger;

    public override bool IsWarnEnabled => _libraryLogger.IsWarnEnabled;

    public override bool IsErrorEnabled => _libraryLogger.IsErrorEnabled;

    public override void WriteInternal(LogLevel level, object message, Exception? exception, string? channel, Color? color, object?[]? args)
    {
        var line = new LogEventInfo(Translate(level), _libraryLogger.Name, null, message.ToString() ?? "", args, exception);
        // Event properties, which a layout can read by exactly these names; renaming one means
        // changing the layouts too.
        line.Properties["channel"] = channel ?? "N/A";
        line.Properties["headerColor"] = Hex(HeaderColor(level));
        line.Properties["messageColor"] = Hex(color ?? Colors.white);
        // The wrapper type lets NLog skip the stack frames up to AbstractLogger when it looks for
        // the call site.
        _libraryLogger.Log(typeof(AbstractLogger), line);
    }

    /// <summary>
    /// Single levels only: Assert, Everything and combinations such as Error with Warn (12) end up
    /// as Off.
    /// </summary>
    static NLog.LogLevel Translate(LogLevel level) => level switch
    {
        LogLevel.Error => NLog.LogLevel.Error,
        LogLevel.Warn => NLog.LogLevel.Warn,
        LogLevel.Info => NLog.LogLevel.Info,
        LogLevel.Debug => NLog.LogLevel.Debug,
        LogLevel.Trace => NLog.LogLevel.Trace,
        LogLevel.Fatal => NLog.LogLevel.Fatal,
        _ => NLog.LogLevel.Off,
    };

    static Color HeaderColor(LogLevel level) => level switch
    {
        LogLevel.Error or LogLevel.Fatal => Colors.red,
        LogLevel.Warn => Colors.yellow,
        _ => Colors.white,
    };

    /// <summary>
    /// Two hex digits per component without a leading sign: 255, 204, 0 gives FFCC00.
    /// </summary>
    static string Hex(Color color) => $"{color.R:X2}{color.G:X2}{color.B:X2}";
}

/// <summary>Leads lines of the logging library into the game's own log.</summary>
public sealed class EngineConsoleTarget : TargetWithLayout
{
    public const string TypeName = "EngineConsole";

    protected override void Write(LogEventInfo logEvent)
    {
        var text = RenderLogEvent(Layout, logEvent);
        // NLog levels are ordered, so Fatal lands here too; Info and everything below it goes to
        // Log.Info.
        if (logEvent.Level >= NLog.LogLevel.Error) Log.Error(text);
        else if (logEvent.Level == NLog.LogLevel.Warn) Log.Warning(text);
        else Log.Info(text);
    }
}
