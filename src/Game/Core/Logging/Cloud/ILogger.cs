namespace AWS;

/// <summary>What the cloud client needs to write its log, so that it does not depend on the game's logging.</summary>
public interface ILogger
{
    void Log(string message);
    void LogWarning(string message);
    void LogError(string message);
    void LogException(Exception ex);

    /// <summary>The logger that writes this one's lines in the end; one that writes by itself returns itself.</summary>
    ILogger CurrentLogger { get; }
}
