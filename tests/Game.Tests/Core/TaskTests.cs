/*
 * Checks the helpers around tasks: Run, SuppressThrow and RunLogged, the question that waits for
 * an answer, and the asynchronous lock. Callbacks, blocker and log lines write into one diary,
 * whose order is the main thing compared. Many checks come directly after a task is completed,
 * with no wait between, so they also require the continuations to run inside the completing call.
 */
using Drayline.Core;
using Velmora.Engine;

namespace Drayline.Game.Tests.Core;

public sealed class TaskTests : IDisposable
{
    sealed class Gate(List<string> diary) : IBlocker
    {
        public void Block(bool useFade) => diary.Add("block");
        public void Unblock() => diary.Add("unblock");
    }

    readonly List<string> diary = [];

    public TaskTests() => Log.Written += Remember;
    public void Dispose() => Log.Written -= Remember;
    void Remember(LogLevel level, string text) => diary.Add("log " + level);

    [Fact]
    public void AFinishedTaskReportsItsEndInsideTheCall()
    {
        Task.FromResult(7).Run(n => diary.Add("success " + n), onComplete: () => diary.Add("complete"), blocker: new Gate(diary));

        // The blocker is released and completion told before the success callback, so that
        // callback already finds the game unblocked.
        Assert.Equal(["block", "unblock", "complete", "success 7"], diary);
    }

    [Fact]
    public void ACancelledTaskReportsAnError()
    {
        var source = new TaskCompletionSource();
        source.Task.Run(
            () => diary.Add("success"), e => diary.Add(e.Exception.GetType().Name), () => diary.Add("complete"), new Gate(diary));

        // Run was called on a pending task; cancelling it runs the callbacks before this call
        // returns. Cancellation reaches the error callback as a TaskCanceledException.
        source.SetCanceled(new CancellationToken(true));

        Assert.Equal(["block", "unblock", "complete", nameof(TaskCanceledException)], diary);
    }

    [Fact]
    public async Task AFailureDuringTheWaitIsLoggedAndToldOneFromBeforeIsNot()
    {
        var source = new TaskCompletionSource();
        // The task is still pending here, so its later failure is logged and passed to the
        // callback.
        var late = source.Task.SuppressThrow(e => diary.Add(e.Message));
        source.SetException(new IOException("line cut"));

        Assert.False(await late);
        Assert.Equal(["log Error", "line cut"], diary);

        // The same task has now failed before the call: the result is still false, but neither log
        // nor callback hears of it.
        Assert.False(await source.Task.SuppressThrow(e => diary.Add("again")));
        Assert.Equal(2, diary.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WorkThatNobodyAwaitsLogsItsFailureButNotItsCancellation(bool endsBeforeTheCall)
    {
        using var host = Velmora.Engine.Hosts.HeadlessHost.Start();
        // Starting the host may write log lines, which would end up in the diary.
        diary.Clear();
        TaskCompletionSource failing = new(), cancelled = new();
        void End()
        {
            failing.TrySetException(new IOException("line cut"));
            cancelled.TrySetCanceled(new CancellationToken(true));
        }

        // Ends the tasks before or after RunLogged is called; both cases must give the same diary.
        // End runs twice in the first case, which the Try methods allow.
        if (endsBeforeTheCall)
            End();
        failing.Task.RunLogged(() => diary.Add("failed"));
        cancelled.Task.RunLogged(() => diary.Add("cancelled"));
        End();

        // Both callbacks run, but only the real failure leaves a log line.
        Assert.Equal(["log Error", "failed", "cancelled"], diary);
    }

    [Fact]
    public async Task TheAnswerResumesTheWaiterBeforeFinishReturns()
    {
        var question = new ConfirmationTaskBool();
        async Task Ask()
        {
            diary.Add((await question.StartAsync()).ToString());
            diary.Add((await question.StartAsync()).ToString());
        }
        var asking = Ask();

        Assert.True(question.Finish(true));
        Assert.Equal(["True"], diary);
        // Finish resumed Ask inside the call, and Ask has already put its second question, so the
        // object is running again.
        Assert.True(question.IsRunning);
        Assert.True(question.Finish(false));
        await asking;

        Assert.Equal(["True", "False"], diary);
        // With no question open, Finish returns false and the answer goes nowhere.
        Assert.False(question.Finish(true));
    }

    [Fact]
    public async Task ASecondQuestionFailsWhoeverWaitsForTheFirst()
    {
        var question = new ConfirmationTaskBool();
        var first = question.StartAsync();
        // Starting again while a question is open gives up the first, whose waiter gets an
        // exception; the later answer goes to the second.
        var second = question.StartAsync();
        question.Finish(true);

        await Assert.ThrowsAsync<InvalidOperationException>(() => first);
        Assert.True(await second);
    }

    [Fact]
    public async Task ALockLetsOneThroughAndGivesUpInTime()
    {
        var door = new AsyncLock();
        // LockAsync returns the lock itself, so leaving the using block releases it. A timeout of
        // 0 gives up at once while it is held.
        using (await door.LockAsync())
            await Assert.ThrowsAsync<TimeoutException>(() => door.LockAsync(0));

        Assert.False(door.IsLocked);
        // Disposing means releasing: the lock can be taken again even after an extra Dispose while
        // it is open.
        door.Dispose();
        Assert.Same(door, await door.LockAsync(0));
    }
}
