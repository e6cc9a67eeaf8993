namespace Drayline.Core;

/// <summary>
/// Lets one piece of awaited work through at a time: <c>using (await _lock.LockAsync()) { ... }</c>.
/// The lock has no owner: any dispose frees it, so dispose once.
/// </summary>
public sealed class AsyncLock : IDisposable
{
    readonly SemaphoreSlim _semaphoreSlim = new(1, 1);

    public bool IsLocked => _semaphoreSlim.CurrentCount == 0;

    /// <param name="millisecondsTimeout">-1 waits without limit.</param>
    public async Task<AsyncLock> LockAsync(int millisecondsTimeout = -1, CancellationToken cancellationToken = default) =>
        await _semaphoreSlim.WaitAsync(millisecondsTimeout, cancellationToken)
            ? this
            : throw new TimeoutException("wait timeout for async lock");

    public void Dispose()
    {
        if (IsLocked)
            _semaphoreSlim.Release();
    }
}
