/*
 * Gives each severity one bit, so levels combine into masks: Error with Warn is 12.
 */
namespace Torvik.Logging;

[Flags]
public enum LogLevel
{
    Assert = 1,
    Fatal = 2,
    Error = 4,
    Warn = 8,
    Info = 16,
    Debug = 32,
    Trace = 64,
    Everything = -1,
}
