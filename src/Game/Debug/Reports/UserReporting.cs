/*
 * Keeps the latest log lines from the moment it wakes and, when asked, makes a report folder from
 * them. CreateUserReport waits for a frame to end, takes picture, facts and log, has
 * UserReportWindow ask the tester, and writes the files only after an answer. State follows these
 * steps and goes back to Idle at the end. CancelUserReport ends the waiting through the token
 * source in _running, and the caller then gets null, as when the tester drops the report.
 */
using System.Globalization;
using System.Text;

namespace Drayline.Debugging;

/// <summary>Keeps what a tester saw: a picture, the log and a sentence, in a folder of the player's files. Nothing is sent.</summary>
public sealed class UserReporting : Component
{
    const int KeptLines = 5000;

    readonly Queue<(LogLevel Level, string Text)> _lines = [];
    /// <summary>
    /// Set only while a report is being made, so cancelling at other times does nothing.
    /// </summary>
    CancellationTokenSource? _running;

    public UserReportingState State { get; private set; }

    protected override void OnWake()
    {
        Log.Written += Keep;
        // The log outlives the game, whose end destroys no object.
        Platform.Application.Quitting += () => Log.Written -= Keep;
    }

    public void CancelUserReport() => _running?.Cancel();

    /// <returns>The report's folder, within the data folder; none when the tester has dropped it.</returns>
    public async Task<string?> CreateUserReport()
    {
        using var own = _running = new CancellationTokenSource();
        try
        {
            State = UserReportingState.CreatingUserReport;
            // The first frame to end may have been drawn with the console.
            await Platform.Loop.NextFrame(token: own.Token);
            await Platform.Loop.NextFrame(Phase.EndOfFrame, own.Token);
            // All is taken before the form opens, so the form is not in the picture, and the
            // folder is named after this moment and not after that of the answer.
            var (time, picture, facts, log) = (Platform.Clock.Now, Platform.Device.TakePicture(), Facts(), LogText());

            State = UserReportingState.ShowingForm;
            if (await Managers.Windows.Show<UserReportWindow>().Ask(own.Token) is not { } summary)
                return null;

            State = UserReportingState.SubmittingForm;
            var folder = "reports/" + time.ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture);
            // The writes take no token: once the tester has answered, a cancel no longer stops the
            // report.
            await Platform.Files.Write($"{folder}/report.txt", Encoding.UTF8.GetBytes($"{summary}\n\n{facts}\n"));
            await Platform.Files.Write($"{folder}/log.txt", Encoding.UTF8.GetBytes(log));
            if (picture is not null)
                await Platform.Files.Write($"{folder}/picture.png", picture);
            Log.Info($"The report is in files/{folder} of the data folder.");
            return "files/" + folder;
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        finally
        {
            // A later call may have put its own source in _running; then the field and State
            // belong to that call and are left alone. Clearing comes before own is disposed, so
            // CancelUserReport does not meet a disposed source here.
            if (_running == own)
                (_running, State) = (null, UserReportingState.Idle);
        }
    }

    /// <summary>
    /// Invariant, so that the tester's language does not change how the values are written. Without
    /// a game manager or a selected truck, the line ends after its label.
    /// </summary>
    static string Facts() => FormattableString.Invariant($"""
        Time: {Platform.Clock.Now:yyyy-MM-dd HH:mm:ss zzz}
        Version: {Platform.Application.Version}
        State: {GameManager.Instance?.MainStateMachine.Path}
        Scenes: {string.Join(", ", Platform.Scenes.Loaded.Select(static scene => scene.Name))}
        Truck: {Managers.Player.SelectedCarModel.CurrentValue?.ConfigKey}
        Language: {Platform.Texts.CurrentLanguage}
        Window: {Platform.Device.ScreenSize.X} x {Platform.Device.ScreenSize.Y}
        Quality: {Managers.QualityManager.QualitySettingsGroupInfoName.Value}
        System: {Platform.Device.OperatingSystem}, {Platform.Device.Graphics}
        """);

    string LogText()
    {
        // The same lock as in Keep, since a queue that changes while it is read throws. Info lines
        // stand bare; other levels are put in front with a colon.
        lock (_lines)
            return string.Concat(_lines.Select(static line => $"{(line.Level == LogLevel.Info ? "" : $"{line.Level}: ")}{Log.Plain(line.Text)}\n"));
    }

    void Keep(LogLevel level, string text)
    {
        lock (_lines)
        {
            // The oldest line goes before the new one comes, so the queue never holds more than
            // 5000.
            if (_lines.Count == KeptLines)
                _lines.Dequeue();
            _lines.Enqueue((level, text));
        }
    }
}
