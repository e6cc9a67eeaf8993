/*
 * Builds the outermost state machine, which starts at launch, goes on to the logo when launch is
 * done, and from there to garage, race or store, whichever event is heard. Each main state except
 * exit holds a machine of its own in Inner, and conditions on the links out of a state listen only
 * while it is current.
 */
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

        // Inner takes a machine, so a state with no graph of its own is wrapped in one that holds
        // nothing else.
        var launch = new MainLaunchState { Inner = Single(new LaunchState()) };
        var logo = new MainLogoState { Inner = Single(new LogoState()) };
        var garage = new MainGarageState { Inner = GarageGraph.Create() };
        var store = new MainStoreState { Inner = StoreGraph.Create() };
        var race = new MainRaceState { Inner = RaceGraph.Create() };
        var rewarding = new MainTournamentRewardingState { Inner = RewardingGraph.Create() };
        var exit = new ExitState();

        app.StartState = launch;
        app.From(launch).Done().Load(logo);
        app.From(logo).On<LogoToGarageCondition>().Load(garage);
        app.From(logo).On<LogoToRaceCondition>().Load(race);
        app.From(logo).On<LogoToStoreCondition>().Load(store);

        app.From(garage).On<GarageToRaceCondition>().Load(race);
        app.From(garage).On<GarageToStoreCondition>().Load(store);
        app.From(garage).On<GarageToTournamentRewardingCondition>().Load(rewarding);
        // Source and target are the same object: the garage is loaded anew, as the race is on a
        // restart.
        app.From(garage).On<ChangeGarageInstanceCondition>().Load(garage);

        app.From(race).On<RaceToGarageCondition>().Load(garage);
        app.From(race).On<RestartRaceGameCondition>().Load(race);
        app.From(store).On<StoreToGarageCondition>().Load(garage);
        app.From(store).On<StoreToRaceCondition>().Load(race);
        app.From(rewarding).On<TournamentRewardingToGarageCondition>().Load(garage);

        // Launch is not in this list, so a restart or exit event during it opens no link.
        foreach (var state in new MainNestedState[] { logo, garage, race, store, rewarding })
        {
            app.From(state).On<RestartGameCondition>().Load(logo);
            app.From(state).On<ExitGameCondition>().Load(exit);
        }
        return app;
    }

    static StateMachine Single(State state) => new(state.Name) { StartState = state };
}
