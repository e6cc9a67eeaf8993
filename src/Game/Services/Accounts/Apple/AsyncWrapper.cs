/*
 * Bridges operations that answer by callback to tasks. A subclass passes OnComplete and OnError to
 * the operation and then awaits StartTask. The completion source exists before that call, so an
 * answer given inside it is kept until the await.
 */
namespace Velmora.Async.Apple;

public delegate void NoArguments<out TResult>(Action<TResult> result, Action<AppleError> error);

public delegate void OneArg<in TArg0, out TResult>(TArg0 argument, Action<TResult> result, Action<AppleError> error);

/// <summary>Makes one awaitable result of a pair of callbacks, whether they come later or inside the call. It serves once.</summary>
public abstract class AsyncWrapper<TResult>
{
    readonly TaskCompletionSource<TResult> _answer = new();
    bool _started;

    protected Task<TResult> StartTask(CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (_started)
            throw new InvalidOperationException("Task already ran");
        _started = true;
        // Cancellation ends this wait only; the source stays open and takes a late answer quietly.
        return _answer.Task.WaitAsync(cancellationToken);
    }

    /// <summary>
    /// The first answer wins; the Try form ignores a second one instead of throwing.
    /// </summary>
    protected void OnComplete(TResult result) => _answer.TrySetResult(result);

    /// <summary>
    /// Reading Exception marks the failure as observed, so it is not reported later as an
    /// unobserved task exception.
    /// </summary>
    protected void OnError(AppleError error)
    {
        // After a cancellation nobody waits any more, and nobody needs to hear of it.
        if (_answer.TrySetException(new AppleException(error)))
            _ = _answer.Task.Exception;
    }
}

public sealed class AsyncWrapperNoArguments<TResult>(NoArguments<TResult> actionToInvoke) : AsyncWrapper<TResult>
{
    public async Task<TResult> InvokeAsync(CancellationToken cancellationToken)
    {
        // Checked before the call too, so that a cancelled token starts no operation.
        cancellationToken.ThrowIfCancellationRequested();
        actionToInvoke(OnComplete, OnError);
        return await StartTask(cancellationToken);
    }
}

public sealed class AsyncWrapper<TArg0, TResult> : AsyncWrapper<TResult>
{
    public async Task<TResult> Wrap(TArg0 argument, OneArg<TArg0, TResult> actionToInvoke, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        actionToInvoke(argument, OnComplete, OnError);
        return await StartTask(cancellationToken);
    }
}
