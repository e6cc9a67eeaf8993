namespace Drayline.Server;

/// <summary>What the player sees of a failure, and the way on.</summary>
public interface IFailureScreen
{
    /// <summary>Above everything else; ends when the player has read it, or when the token is cancelled.</summary>
    Task ShowMessage(string text, CancellationToken cancellationToken);

    void RestartGame();
}

public static class FailureScreen
{
    sealed class LogOnly : IFailureScreen
    {
        readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(FailureScreen));

        public async Task ShowMessage(string text, CancellationToken cancellationToken)
        {
            _logger.LogWarning("No window for: " + text);
            await Platform.Loop.NextFrame();
        }

        public void RestartGame() => _logger.LogWarning("The game should start again, but nobody restarts it");
    }

    static readonly PerHost<IFailureScreen> _current = new(static () => new LogOnly());

    public static IFailureScreen Current { get => _current.Value; set => _current.Value = value; }
}
