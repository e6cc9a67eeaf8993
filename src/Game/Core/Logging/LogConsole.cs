/*
 * Lines from the loggers end in Write, which drops them by switch or kind, appends any context in
 * brackets and picks the engine call.
 */
namespace Velmora.Services.Logging;

/// <summary>
/// Each kind has its own bit, so filters can combine them: Warning | Error is 6 and stops Info,
/// which is 1.
/// </summary>
[Flags]
public enum LogKinds
{
    None = 0,
    Info = 1,
    Warning = 2,
    Error = 4,
    Exception = 8,
    All = Info | Warning | Error | Exception,
}

/// <summary>The last gate before the engine's log: one switch, and a filter of the kinds that pass.</summary>
public static class LogConsole
{
    public static bool IsEnabled { get; set; } = true;
    public static LogKinds Filter { get; set; } = LogKinds.All;

    public static void Write(LogKinds kind, string text, object? context = null)
    {
        if (!IsEnabled || !Filter.HasFlag(kind))
            return;
        if (context != null)
            text = $"{text} ({context})";
        switch (kind)
        {
            case LogKinds.Info:
                Engine.Log.Info(text);
                break;
            case LogKinds.Warning:
                Engine.Log.Warn(text);
                break;
            // Exceptions land here too and are logged as errors.
            default:
                Engine.Log.Error(text);
                break;
        }
    }

    public static void Write(Exception exception) => Write(LogKinds.Exception, exception.ToString());
}
