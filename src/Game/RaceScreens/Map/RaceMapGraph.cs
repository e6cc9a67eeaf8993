/*
 * Builds the state machine of the race map. It starts in init, passes through the tutorials if one
 * is due, and rests in idle until an event asks for a start window. Closing such a window leads
 * back to init, not to idle, so the wait for the map and the check for tutorials run again.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The race map and the windows that open above it.</summary>
public static class RaceMapGraph
{
    public static StateMachine Create()
    {
        var init = new InitRaceSelectionState();
        var tutorials = new RaceSelectionTutorialsState { Inner = Tutorials() };
        var idle = new IdleState();
        // Each start state gets a delivery graph of its own, so no two of them share a running
        // inner machine.
        var career = new StartCareerRaceState { Inner = DeliveryGraph.Create() };
        var ladder = new StartLadderRaceState { Inner = DeliveryGraph.Create() };
        var series = new StartSeriesRaceState { Inner = DeliveryGraph.Create() };
        var daily = new StartDailyRaceState { Inner = DeliveryGraph.Create() };
        var tournament = new StartTournamentRaceState { Inner = DeliveryGraph.Create() };
        var rival = new TournamentProfileState();
        var avatar = new ChangeAvatarRaceSelectionState();

        var graph = new StateMachine("Race map") { StartState = init };
        // From any state: the map may ask for a window before it is ready itself.
        graph.Any.On<CareerRaceWindowCondition>().To(career);
        graph.Any.On<LadderRaceWindowCondition>().To(ladder);
        graph.Any.On<SeriesRaceWindowCondition>().To(series);
        graph.Any.On<DailyRaceRaceWindowCondition>().To(daily);
        graph.Any.On<TournamentRaceRaceWindowCondition>().To(tournament);

        // The profile of a rival opens only from the tournament window, and the change of avatar
        // only from that profile.
        graph.From(tournament).On<ShowPlayerInfoCondition>().To(rival);
        graph.From(rival).On<ChangeAvatarCondition>().To(avatar);
        graph.From(career, ladder, series, daily, tournament).On<HideStartRaceWindowCondition>().To(init);

        // Init has two ways on when it is done: this one if the condition holds, else the one to
        // idle below.
        graph.From(init).Done().If<RaceSelectionTutorialStateConditionTask>().To(tutorials);
        graph.From(init, tutorials).Done().To(idle);
        return graph;
    }

    static StateMachine Tutorials()
    {
        var choice = new ChoiceState();
        // The choice is left by the branch whose condition holds. No tutorial leads on to another,
        // so one pass runs one at most.
        var graph = new StateMachine("Race map tutorials") { StartState = choice };
        graph.From(choice).Done().If<RaceSeriesTutorialStepCondition>().To(new RaceSeriesRaceSelectionTutorialState());
        graph.From(choice).Done().If<RaceCareerInvincibleTutorialStepCondition>().To(new RaceCareerInvincibleRaceSelectionTutorialState());
        graph.From(choice).Done().If<RaceCareerWithNitrousTutorialStepCondition>().To(new RaceCareerWithNitrousRaceSelectionTutorialState());
        graph.From(choice).Done().If<RaceLadderTutorialStepCondition>().To(new RaceLadderRaceSelectionTutorialState());
        return graph;
    }
}
