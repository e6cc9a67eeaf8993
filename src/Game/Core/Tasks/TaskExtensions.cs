using System.Runtime.CompilerServices;
using AWS;

namespace Drayline.Core;

/// <summary>How a task of <see cref="TaskExtensions.Run(Task,Action,Action{Error},Action,IBlocker)"/> failed.</summary>
public sealed class Error(Exception exception)
{
    public Exception Exception { get; set; } = exception;
    public override string ToString() => Exception.Message;
}

/// <summary>The ways to start or await work without letting a failure escape.</summary>
public static class TaskExtensions
{
    /// <summary>
    /// For work that nobody awaits. A failure is always logged, under the caller's name, also one from before the call; only a
    /// cancellation and what the backend client has logged already are not. <paramref name="onFailed"/> runs after any of them.
    /// </summary>
    public static async void RunLogged(
        this Task task, Action? onFailed = null, [CallerFilePath] string file = "", [CallerMemberName] string caller = "")
    {
        try
        {
            await task;
        }
        catch (Exception e)
        {
            if (e is not (OperationCanceledException or IBackendException { IsLogged: true }))
            {
                LoggingService.GetLoggerExplicitly(typeof(Task), $"{Path.GetFileNameWithoutExtension(file)}.{caller}").LogException(e);
                if (onFailed is null && e is not IBackendException)
                    Log.TellUncaught(e);
            }
            onFailed?.Invoke();
        }
    }

    /// <summary>
    /// Reports the end of a task: first the blocker is released, then <paramref name="onComplete"/> runs, then the callback of
    /// the outcome; all inside this call when the task has ended already. Dropping the handle silences the callbacks but does
    /// not stop the task, and leaves a given blocker blocked: keep the handle only without a blocker. It logs nothing: without
    /// <paramref name="onError"/>, use <see cref="RunLogged"/>.
    /// </summary>
    public static IDisposable Run<T>(
        this Task<T> task, Action<T>? onSuccess = null, Action<Error>? onError = null, Action? onComplete = null,
        IBlocker? blocker = null)
    {
        blocker?.Block(useFade: false);
        var handle = new CancellationDisposable();
        Report();
        return handle;

        async void Report()
        {
            T result;
            try
            {
                result = await task;
            }
            catch (Exception e)
            {
                if (End())
                    onError?.Invoke(new Error(e));
                return;
            }
            if (End())
                onSuccess?.Invoke(result);
        }

        bool End()
        {
            if (handle.IsDisposed)
                return false;
            blocker?.Unblock();
            onComplete?.Invoke();
            return true;
        }
    }

    /// <inheritdoc cref="Run{T}"/>
    public static IDisposable Run(
        this Task task, Action? onSuccess = null, Action<Error>? onError = null, Action? onComplete = null,
        IBlocker? blocker = null)
    {
        return WithResult().Run(_ => onSuccess?.Invoke(), onError, onComplete, blocker);

        async Task<Unit> WithResult()
        {
            await task;
            return Unit.Default;
        }
    }

    /// <summary>
    /// Awaits a task and tells whether it succeeded; a failure is logged under the caller's name. One that had failed before
    /// the call counts as reported already and is not logged again.
    /// </summary>
    public static async Task<bool> SuppressThrow(
        this Task task, Action<Exception>? exceptionCallback = null, [CallerMemberName] string caller = "", bool logEnabled = true)
    {
        // Its exception is asked for, or the collector would log it some time later.
        if (task.IsCompleted)
            return task is { Exception: null, IsCanceled: false };
        try
        {
            await task;
            return true;
        }
        catch (Exception e)
        {
            Report(e, typeof(Task), caller, logEnabled, exceptionCallback);
            return false;
        }
    }

    /// <summary>Awaits a task and gives its result, or the empty value after a failure, which is logged under the caller's name.</summary>
    public static async Task<(bool Success, T? Value)> SuppressThrow<T>(
        this Task<T> task, Action<Exception>? exceptionCallback = null, [CallerMemberName] string caller = "",
        bool logEnabled = true)
    {
        try
        {
            return (true, await task);
        }
        catch (Exception e)
        {
            Report(e, typeof(Task<T>), caller, logEnabled, exceptionCallback);
            return (false, default);
        }
    }

    static void Report(Exception e, Type taskType, string caller, bool logEnabled, Action<Exception>? exceptionCallback)
    {
        var logger = LoggingService.GetLoggerExplicitly(taskType, caller);
        if (e is OperationCanceledException)
            logger.LogWarning(e.Message);
        else if (logEnabled && e is not IBackendException { IsLogged: true })
            logger.LogException(e);
        exceptionCallback?.Invoke(e);
    }
}
