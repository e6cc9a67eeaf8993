namespace AWS;

/// <summary>Goes with every backend call and decides what a failure means for the player.</summary>
public abstract class AbstractBackendDelegates
{
    protected Velmora.Services.Logging.ILogger _logger => LoggingService.GetLoggerExplicitly(GetType());

    /// <summary>A request in the background ends after its second network failure; others go on as long as the player wants.</summary>
    public virtual bool GivesUpEarly => false;

    /// <summary>
    /// Ends normally when the failure has been dealt with and the caller may go on with an empty result; otherwise throws.
    /// </summary>
    public virtual async Task HandleException(Exception e, CancellationToken cancellationToken)
    {
        switch (e)
        {
            case OperationCanceledException:
                _logger.LogWarning("Request cancelled: " + e.Message);
                return;
            case BackendRethrowException:
                break;
            case BackendFatalException fatal:
                await Fatal(fatal.PlayerMessage, e.ToString(), cancellationToken, !fatal.IsLogged);
                break;
            case BackendMessageException message:
                await Message(e.Message, cancellationToken, !message.IsLogged);
                message.IsLogged = true;
                if (!message.NeedToRethrow)
                    return;
                break;
            case BackendUpdateException update:
                await Update(e.Message, cancellationToken, !update.IsLogged);
                break;
            case BackendDesyncException desync:
                await Desync(desync.PlayerMessage, cancellationToken, !desync.IsLogged);
                break;
            default:
                // A failure of code, in the words of code: they go to the log, and the player gets a sentence.
                await Fatal(LocalizationTerms.Windows_MessageBox.SomethingWentWrong, e.ToString(), cancellationToken,
                    isLogEnabled: true);
                throw new BackendFatalException(e.Message) { IsLogged = true };
        }
        ((IBackendException)e).IsLogged = true;
        System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(e);
    }

    public abstract Task Message(string message, CancellationToken cancellationToken, bool isLogEnabled);
    public abstract Task Desync(string message, CancellationToken cancellationToken, bool isLogEnabled);

    /// <param name="extendInfo">The failure with its type and stack.</param>
    public abstract Task Fatal(string message, string? extendInfo, CancellationToken cancellationToken, bool isLogEnabled);
    public abstract Task Update(string message, CancellationToken cancellationToken, bool isLogEnabled);
}
