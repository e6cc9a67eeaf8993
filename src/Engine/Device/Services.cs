namespace Velmora.Engine.Device;

/// <summary>The publisher's own services, with the player's word on what may be shared.</summary>
public interface IPublisher
{
    /// <summary>Remembered on this device.</summary>
    bool DoNotShare { get; set; }
    void Report(string name, IReadOnlyDictionary<string, object?> details);
}

/// <summary>Takes note of what happens in the game, for those who improve it.</summary>
public interface IEventSink
{
    void Send(string name, IReadOnlyDictionary<string, object?>? details = null);
}

/// <summary>Keeps what went wrong.</summary>
public interface ICrashLog
{
    /// <summary>Goes along with every report, such as "device_id".</summary>
    void SetDetail(string name, string value);
    void Report(Exception error);
    void Report(string problem, string description);
}

/// <summary>Answers to players' questions, and the way to tell others what one thinks.</summary>
public interface IHelpDesk
{
    int UnreadAnswers { get; }
    event Action<int>? UnreadAnswersChanged;
    void OpenChat(IReadOnlyDictionary<string, string> details);

    /// <summary>Those that are often asked.</summary>
    void OpenQuestions();

    void OpenArticle(string id);
    void OpenStorePage();
}

public sealed record Notification(string Id, string Title, string Text, DateTimeOffset At);

/// <summary>Messages that the system shows while the game does not run.</summary>
public interface INotifications
{
    IReadOnlyList<Notification> Scheduled { get; }

    /// <summary>Takes the place of one with the same id.</summary>
    void Schedule(Notification notification);
    void Cancel(string id);
    void CancelAll();
}

/// <summary>A service of some phones that measures frames and advises a quality.</summary>
public interface IPerformanceTuner
{
    void SetQuality(string name);
    void LoadingStarted(string what);
    void LoadingEnded(string what);
}
