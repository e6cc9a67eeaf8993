/*
 * Sends each ordinary line through two gates: this logger's IsEnabled, checked in Write, and then
 * the shared switch and filter of LogConsole. The overloads only choose a kind and build the text,
 * and Decorate adds the frame, time and name. Exceptions skip the first gate and the decoration;
 * forced lines do too, and also open the second gate while they are written.
 */
using System.Globalization;

namespace Velmora.Services.Logging;

/// <summary>Writes to the engine's log; each line tells the frame, the time and the logger's name in a colour of its own.</summary>
public sealed class ConsoleLogger(string name) : ILogger
{
    const string LineFormat =
        @"<b><color=green>{0,8}</color></b>|{1:MM\/dd\/yyyy|HH:mm:ss.fff}<b><color=#{2}>[{3}]</color></b>{4}";

    /// <summary>
    /// Padding to eight digits lets the cut to six work for small hashes too: 26 gives 0000001A and
    /// so 000000. String hashes differ between runs of the process, and the colour with them.
    /// </summary>
    readonly string _colour = name.GetHashCode().ToString("X8", CultureInfo.InvariantCulture)[..6];

    public bool IsEnabled { get; set; } = true;
    public string Name { get; } = name;
    public AWS.ILogger CurrentLogger => this;

    public void Log(Func<string> message)
    {
        if (IsEnabled)
            Write(LogKinds.Info, message());
    }

    public void Log(string message) => Write(LogKinds.Info, message);
    public void Log(object message) => Write(LogKinds.Info, message);
    /// <summary>
    /// The text is formatted even while the logger is off. A call with one string alone binds to
    /// the plain overload, so its braces stay as they are.
    /// </summary>
    public void Log(string format, params object?[] args) => Log(Format(format, args));
    public void LogContext(object? context, string message) => WriteContext(LogKinds.Info, context, message);

    public void LogWarning(string message) => Write(LogKinds.Warning, message);
    public void LogWarning(string format, params object?[] args) => LogWarning(Format(format, args));
    public void LogWarningContext(object? context, string message) => WriteContext(LogKinds.Warning, context, message);

    public void LogError(string message) => Write(LogKinds.Error, message);
    public void LogError(object message) => Write(LogKinds.Error, message);
    public void LogError(string format, params object?[] args) => LogError(Format(format, args));
    public void LogErrorContext(object? context, string message) => WriteContext(LogKinds.Error, context, message);

    public void LogException(Exception ex) => LogConsole.Write(ex);

    /// <summary>Passes every switch and filter, for the few lines that must be seen in release builds too.</summary>
    public void LogForced(string message)
    {
        // This state is shared by all loggers, so it is put back even when the write throws.
        var (enabled, filter) = (LogConsole.IsEnabled, LogConsole.Filter);
        LogConsole.IsEnabled = true;
        LogConsole.Filter = LogKinds.All;
        try
        {
            LogConsole.Write(LogKinds.Info, message);
        }
        finally
        {
            LogConsole.IsEnabled = enabled;
            LogConsole.Filter = filter;
        }
    }

    void Write(LogKinds kind, object message, object? context = null)
    {
        if (IsEnabled)
            LogConsole.Write(kind, Decorate(message.ToString()), context);
    }

    void WriteContext(LogKinds kind, object? context, string message)
    {
        // With a context of another type, the warning below is written in place of the message.
        if (context is null or SceneObject or Component)
            Write(kind, message, context);
        else
            LogWarning($"The context of a log line must be a scene object or a component, not {context.GetType().Name}");
    }

    string Decorate(string? text)
    {
        // Without a clock the line shows frame 0 and the system's local time.
        var clock = Platform.ClockOrNone;
        return string.Format(CultureInfo.InvariantCulture, LineFormat,
            clock?.FrameCount ?? 0, clock?.Now ?? TimeProvider.System.GetLocalNow(), _colour, Name, text);
    }

    static string Format(string format, object?[] args) => string.Format(CultureInfo.InvariantCulture, format, args);
}
