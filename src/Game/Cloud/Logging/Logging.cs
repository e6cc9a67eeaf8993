/*
 * Holds the one ILogger that code such as GraphQL and SlackNotify writes to, starting with
 * LoggerDefault until SetLogger replaces it. Both take the logger when a call begins, so a swap
 * reaches only later calls.
 */
namespace AWS;

public static class Logging
{
    public static ILogger Logger { get; set; } = new LoggerDefault();

    public static void SetLogger(ILogger logger) => Logger = logger;
}

/// <summary>Writes to the engine's log until the game connects its own loggers.</summary>
public sealed class LoggerDefault : ILogger
{
    public void Log(string message) => Velmora.Engine.Log.Info(message);
    public void LogWarning(string message) => Velmora.Engine.Log.Warn(message);
    public void LogError(string message) => Velmora.Engine.Log.Error(message);
    public void LogException(Exception ex) => Velmora.Engine.Log.Error(ex, "Exception");
    public ILogger CurrentLogger => this;
}
