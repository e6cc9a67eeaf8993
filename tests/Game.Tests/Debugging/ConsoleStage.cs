using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Device;
using Velmora.Engine.Hosts;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Debugging;

/// <summary>The whole game of a new player, in the first race, and a tester at its console.</summary>
sealed class ConsoleStage : IDisposable
{
    readonly Stage stage;

    public ConsoleStage(bool isDeveloper = true)
    {
        Backend = new OwnBackend(isForDevelopers: isDeveloper);
        stage = new Stage(Backend.Options);
        Backend.FollowGameClock();
        Velmora.Engine.Log.Written += Keep;
        stage.Manager.StartGame();
        Arrive();
    }

    public OwnBackend Backend { get; }
    public HeadlessHost Game => stage.Game;
    public string State => stage.Manager.MainStateMachine.Path;
    public List<string> Log { get; } = [];

    /// <summary>On the home screen, with two trucks and no lessons.</summary>
    public static ConsoleStage AtHome()
    {
        var stage = new ConsoleStage();
        stage.Game.Await(SampleWindows.MakePlayer(), atMost: 60);
        MainEventsHelper.RestartGame();
        stage.Arrive();
        return stage;
    }

    public static ConsoleOption Option(string name) => Platform.Console!.Options.Single(option => option.Name == name);

    public static void Enter(string name, string text) => Assert.False(Option(name).Enter(text).IsFailure);

    /// <summary>Reads every message on the way, and waits until the game has arrived somewhere.</summary>
    public ConsoleAnswer Run(string name)
    {
        var answer = Finish(Option(name).Run());
        Arrive();
        return answer;
    }

    public ConsoleAnswer Finish(Task<ConsoleAnswer> action)
    {
        Game.Until(() =>
        {
            // Sockets and files answer in the computer's time, of which the host knows nothing.
            Thread.Sleep(1);
            return !Dismiss() && action.IsCompleted;
        }, atMost: 600);
        return action.GetAwaiter().GetResult();
    }

    /// <summary>Until garage, store or race is on the screen.</summary>
    public void Arrive()
    {
        Game.Frame(3);
        Game.Until(
            () => !Dismiss() && State.Split('/')[0] is "MainGarage" or "MainStore" or "MainRace" && !Game.Shows("LoadingWindow"), atMost: 60);
    }

    /// <summary>What asked the tester something, in its order.</summary>
    public List<string> Messages { get; } = [];

    bool Dismiss()
    {
        if (Managers.Windows.FindWindow<UserReportWindow>() is { IsShowing: true, IsLeaving: false } form)
            return form.OnBackKey();
        if (Managers.Windows.FindWindow<RateSuggestionWindow>() is { IsShowing: true, IsLeaving: false } question)
            return question.OnBackKey();
        if (Managers.Windows.FindWindow<MessageBoxWindow>() is not { IsShowing: true, IsLeaving: false } box)
            return false;
        Messages.Add(box.Object.GetBelow<Text>()!.Text);
        return box.OnBackKey();
    }

    void Keep(LogLevel level, string text) => Log.Add(text);

    public void Dispose()
    {
        Velmora.Engine.Log.Written -= Keep;
        stage.Dispose();
        Backend.Dispose();
    }
}
