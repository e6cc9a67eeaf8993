namespace Drayline.Core;

/// <summary>Runs one piece of work at a time, and drops what is started meanwhile: the second press of a double click.</summary>
public sealed class AsyncLockHelper
{
    readonly AsyncLock _asyncLock = new();

    /// <param name="onError">Hears a failure of the work; the result itself never fails.</param>
    public async Task Lock(Func<Task> action, Action<Exception>? onError)
    {
        if (_asyncLock.IsLocked)
            return;
        try
        {
            using (await _asyncLock.LockAsync())
                await action();
        }
        catch (Exception error)
        {
            onError?.Invoke(error);
        }
    }
}
