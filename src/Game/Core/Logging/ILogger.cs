namespace Velmora.Services.Logging;

/// <summary>
/// A named logger. Ordinary lines are written only while it is switched on; exceptions and forced lines always.
/// </summary>
public interface ILogger : AWS.ILogger
{
    bool IsEnabled { get; set; }
    string Name { get; }

    /// <summary>For costly texts: the function is called only when the line is written.</summary>
    void Log(Func<string> message);
    void LogForced(string message);
    new void Log(string message);
    void Log(object message);
    void Log(string format, params object?[] args);
    void LogContext(object? context, string message);
    new void LogWarning(string message);
    void LogWarning(string format, params object?[] args);
    void LogWarningContext(object? context, string message);
    new void LogError(string message);
    void LogError(object message);
    void LogError(string format, params object?[] args);
    void LogErrorContext(object? context, string message);
    new void LogException(Exception ex);

    void AWS.ILogger.Log(string message) => Log(message);
    void AWS.ILogger.LogWarning(string message) => LogWarning(message);
    void AWS.ILogger.LogError(string message) => LogError(message);
    void AWS.ILogger.LogException(Exception ex) => LogException(ex);
}
