using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>
/// The ways between the main states. <c>Load</c> puts a loading screen between two of them.
/// </summary>
public static class ApplicationGraph
{
    public static StateMachine Create()
    {
        var app = new StateMachine("Application") { MakeLoading = static () => new LoadingState() };

        var launch = new MainLaunchState { Inner = _Single(new LaunchState()) };
        var logo = new MainLogoState { Inner = _Single(new LogoState()) };
        var race = new MainRaceState { Inner = RaceGraph.Create() };
        var exit = new ExitState();

        app.StartState = launch;
        app.From(launch).Done().Load(logo);
        app.From(logo).On<LogoToRaceCondition>().Load(race);
        app.From(race).On<RestartRaceGameCondition>().Load(race);
        foreach (var state in new MainNestedState[] { logo, race })
        {
            app.From(state).On<RestartGameCondition>().Load(logo);
            app.From(state).On<ExitGameCondition>().Load(exit);
        }
        return app;
    }

    static StateMachine _Single(State state) => new(state.Name) { StartState = state };
}
