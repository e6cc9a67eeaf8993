/*
 * Holds the one options object that the console shows, together with the helpers that the groups
 * of options share. OnStartup adds Current to the console, if the platform has one. Actions that
 * need a profile check IsSignedIn first and return NotSignedIn, and those that open something on
 * the screen hide the console so that it can be seen. Changed values are announced through
 * OnPropertyChanged, which serves two kinds of listeners.
 */
using System.ComponentModel;
using Drayline.Core.Events;
using Drayline.UI.Windows;
using Velmora.Engine.Device;

namespace Drayline.Debugging;

/// <summary>
/// What testers see in the console: each public member with a category is a line there. An action's result is shown as its answer.
/// </summary>
public sealed partial class DebugOptions : INotifyPropertyChanged
{
    const string CommonCategory = "Common";

    static readonly PerHost<DebugOptions> _current = new(static () => new DebugOptions());
    internal static readonly ConsoleAnswer NotSignedIn = ConsoleAnswer.Failure("the player is not signed in yet");
    static readonly ConsoleAnswer _noTruck = ConsoleAnswer.Failure("no truck is selected");

    readonly ILogger _logger = LoggingService.GetLogger<DebugOptions>("Credentials");

    public static DebugOptions Current => _current.Value;

    /// <summary>With the sender and the name of the property.</summary>
    public event Action<object, string>? PropertyChanged;

    /// <summary>
    /// Implemented explicitly because the public event of the same name has another signature.
    /// Subscribers of the interface end up in Changed.
    /// </summary>
    event PropertyChangedEventHandler? INotifyPropertyChanged.PropertyChanged { add => Changed += value; remove => Changed -= value; }

    event PropertyChangedEventHandler? Changed;

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;
    /// <summary>
    /// False both when there is no player yet and when the player's profile has not been applied,
    /// so callers may use Managers.Player after a true.
    /// </summary>
    static bool IsSignedIn => Managers.Player is { IsProfileApplied.CurrentValue: true };

    public static void OnStartup() => Platform.Console?.Add(Current);

    public void OnPropertyChanged(string propertyName)
    {
        // Both events have to be raised, or listeners of one kind would miss the change.
        PropertyChanged?.Invoke(this, propertyName);
        Changed?.Invoke(this, new PropertyChangedEventArgs(propertyName));
    }

    [Category(CommonCategory), DisplayName("Restart Game"), Sort(9)]
    public void RestartGame()
    {
        _logger.Log("Restart");
        MainEventsHelper.RestartGame();
    }

    [Category(CommonCategory)]
    public async Task<ConsoleAnswer> ShowRateUs()
    {
        if (!IsSignedIn)
            return NotSignedIn;
        HideConsole();
        // The question takes the top bar for itself, and here no state follows that would set it up again.
        var bar = Managers.Windows.GetWindow<TopPanel>();
        // Remembered before the question is shown, since afterwards the bar holds the question's
        // state and action.
        var (state, back) = (bar.State.Value, bar.CustomBackAction);
        await Managers.Player.RateSuggestionModel.ShowSuggestion();
        // Restored only if the bar still exists and still shows the back button. If it has gone on
        // to another state meanwhile, that state is left alone.
        if (bar.Alive() && bar.State.Value == TopPanelState.BackButton)
        {
            bar.Setup(state);
            bar.SetBackButtonAction(back);
        }
        return ConsoleAnswer.Done;
    }

    [Category(CommonCategory)]
    public async Task<ConsoleAnswer> CreateReport()
    {
        if (GameManager.Instance?.Object.Get<UserReporting>() is not { } reporting)
            return ConsoleAnswer.Failure("the game does not run");
        // A report begun earlier is cancelled before a new one is created.
        reporting.CancelUserReport();
        HideConsole();
        return await reporting.CreateUserReport() is { } folder ? $"kept in {folder}" : ConsoleAnswer.Failure("nothing was kept");
    }

    [Category(CommonCategory), Description("Lessons that were switched off begin again with \"Set Tutorial Step\" of Admin Progress.")]
    public bool IsTutorialEnabled { get => Preferences.TutorialEnabled.Value; set => Preferences.TutorialEnabled.Value = value; }

    [Category(CommonCategory)]
    public bool IsRemoteTestEnabled { get => Preferences.RemoteTestEnabled.Value; set => Preferences.RemoteTestEnabled.Value = value; }

    [Category(CommonCategory)]
    public bool IsFpsWindowEnabled { get => Preferences.FpsWindowEnabled.Value; set => Preferences.FpsWindowEnabled.Value = value; }

    [Category("FestivalEvent")]
    public ConsoleAnswer ShowTestRaceWindow() => Open(static () => Managers.Windows.Show<ZevezeRizazaTestWindow>());

    static ConsoleAnswer Open(Action window)
    {
        if (!IsSignedIn)
            return NotSignedIn;
        // Comes before hiding the console: if the window throws, the console stays open.
        window();
        HideConsole();
        return ConsoleAnswer.Done;
    }

    /// <summary>
    /// Does nothing on a platform without a console.
    /// </summary>
    static void HideConsole() => Platform.Console?.IsShown = false;

    /// <summary>The login brings the whole profile anew.</summary>
    static void Restart()
    {
        // Unlike the public RestartGame, this writes no log line and also puts the console away.
        MainEventsHelper.RestartGame();
        HideConsole();
    }

    /// <summary>The log gets what the tester reads.</summary>
    ConsoleAnswer Say(string text)
    {
        _logger.Log(text);
        // The text turns into a ConsoleAnswer by implicit conversion, so callers can return the
        // result of Say directly.
        return text;
    }
}
