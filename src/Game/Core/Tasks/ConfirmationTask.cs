namespace Drayline.Core;

/// <summary>
/// An answer that a window waits for and a button gives. The waiter goes on inside the button's call.
/// </summary>
public class ConfirmationTask<T>
{
    readonly ILogger _logger;
    TaskCompletionSource<T>? _result;

    public ConfirmationTask() => _logger = LoggingService.GetLoggerExplicitly(GetType());

    public bool IsRunning => _result != null;

    /// <summary>A second start fails whoever still waits for the first one.</summary>
    public virtual Task<T> StartAsync(CancellationToken cancellationToken = default)
    {
        var earlier = _result;
        var result = _result = new TaskCompletionSource<T>();
        earlier?.TrySetException(
            new InvalidOperationException("Somehow this task started again by another confirmation window"));
        return cancellationToken.CanBeCanceled ? Cancellable() : result.Task;

        async Task<T> Cancellable()
        {
            await using var registration = cancellationToken.Register(() => result.TrySetCanceled(cancellationToken));
            return await result.Task;
        }
    }

    public virtual bool Finish(T answer)
    {
        if (_result == null)
        {
            _logger.LogWarning("Trying to finish task that was not started");
            return false;
        }
        // The waiter may start the task again at once, so it must be idle by then.
        var result = _result;
        _result = null;
        result.TrySetResult(answer);
        return true;
    }
}

public class ConfirmationTaskBool : ConfirmationTask<bool>;
