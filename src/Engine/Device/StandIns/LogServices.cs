/*
 * Turns what three outside services would be sent into lines of the log. Platform sets one
 * instance for the publisher, the crash log and the performance tuner, so they share its state.
 * The sharing choice goes to the store, while crash details stay in memory and end with the run.
 */
namespace Velmora.Engine.Device.StandIns;

/// <summary>Does the work of outside services that a desktop has not: it writes a line and keeps what can be read again.</summary>
public sealed class LogServices : IPublisher, ICrashLog, IPerformanceTuner
{
    const string DoNotShareKey = "DoNotShare";

    readonly Dictionary<string, string> details = [];

    /// <summary>Everybody gets the choice, wherever they live.</summary>
    public bool OffersDoNotShare => true;

    public bool DoNotShare
    {
        // No entry yet reads as false, so reports are written until the player objects.
        get => Platform.Store.Read(DoNotShareKey) == "1";
        set
        {
            Platform.Store.Write(DoNotShareKey, value ? "1" : "0");
            Platform.Store.Flush();
        }
    }

    public void Start(string appId, string appSecret, string trackerId) { }

    public void Report(string name, IReadOnlyDictionary<string, object?> details)
    {
        // The choice holds back these reports only; crash and problem reports are logged
        // regardless.
        if (!DoNotShare)
            Write("Publisher (not connected)", name, details);
    }

    public void SetDetail(string name, string value) => details[name] = value;
    public void Report(Exception error) => Log.Error(error, $"Crash report ({Join(details)})");
    public void Report(string problem, string description) => Log.Info($"Problem report \"{problem}\": {description} ({Join(details)})");
    public void GenerateTestCrash() => Report(new InvalidOperationException("This crash was asked for."));

    public void SetQuality(string name) { }
    public void LoadingStarted(string what) { }
    public void LoadingEnded(string what) { }

    /// <summary>
    /// LogSink writes through this too. Details of level 3 give "kind name: level=3"; null or empty
    /// ones leave out the colon.
    /// </summary>
    internal static void Write(string kind, string name, IReadOnlyDictionary<string, object?>? details) =>
        Log.Info(details is { Count: > 0 } ? $"{kind} {name}: {Join(details)}" : $"{kind} {name}");

    static string Join<T>(IEnumerable<KeyValuePair<string, T>> pairs) => string.Join(", ", pairs.Select(static pair => $"{pair.Key}={pair.Value}"));
}
