namespace Velmora.Engine.Timing;

static class BackgroundWork
{
    /// <summary>For work beside the loop that nobody awaits: its failure is logged.</summary>
    /// <param name="what">Begins the line.</param>
    public static void RunLogged(this Task work, string what) => work.ContinueWith(
        failed => Log.Error(failed.Exception!.GetBaseException(), what),
        CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.Default);
}
