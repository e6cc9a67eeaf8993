using AWS;

namespace Drayline.Server;

/// <summary>Gives each of the cloud client's lines the name of the operation that it belongs to.</summary>
public sealed class LoggerAWS : AWS.ILogger
{
    AWS.ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(GraphQL));

    public AWS.ILogger CurrentLogger => _logger;

    public void SetLoggerName(string subName) => _logger = LoggingService.GetLoggerExplicitly(typeof(GraphQL), subName);

    public void Log(string message) => _logger.Log(message);
    public void LogWarning(string message) => _logger.LogWarning(message);
    public void LogError(string message) => _logger.LogError(message);
    public void LogException(Exception ex) => _logger.LogException(ex);
}
