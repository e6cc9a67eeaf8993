/*
 * Builds the state machine of a race, from the preview over the line, the count-down and the drive
 * to the result. States that finish themselves are left by Done, the others by a game event. The
 * waiting state carries a smaller machine with the lessons for beginners, and the pause and the
 * result carry one for purchases.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>How the phases of a race follow each other.</summary>
public static class RaceGraph
{
    public static StateMachine Create()
    {
        var preview = new PreviewRaceState();
        var atTheLine = new PreCountDownInitState();
        var greeting = new PreCountDownDialogState();
        var consent = new PreCountDownGDPRState();
        var dials = new PreCountDownSetupHUDState();
        var waiting = new PreCountDownRaceState { Inner = Lessons() };
        var countDown = new CountDownRaceState();
        var racing = new InRaceRaceState();
        var won = new WinRaseState();
        var lost = new LoseRaceState();
        var result = new AftermathRaceState { Inner = RaceBuyIAPState.CreateGraph() };
        var pause = new PauseRaceState { Inner = RaceBuyIAPState.CreateGraph() };
        var restart = new RestartRaceState();
        var exit = new ExitRaceState();

        var graph = new StateMachine("Race") { StartState = preview };
        graph.From(preview).On<PreCountdownCondition>().To(atTheLine);
        graph.From(preview).On<SkipCondition>().To(atTheLine);
        // The two conditional ways stand before the open one to the dials, which remains when
        // neither condition holds. A greeting leads straight to the dials, so greeting and consent
        // do not both come in one pass.
        graph.From(atTheLine).Done().If<RacePreCountDownDialogConditionTask>().To(greeting);
        graph.From(atTheLine).Done().If<FirstRaceConditionTask>().To(consent);
        graph.From(atTheLine, greeting, consent).Done().To(dials);

        // The throttle counts from the dials on, so a press that comes before the waiting state is
        // entered still starts the count-down.
        graph.From(dials, waiting).On<StartCountdownCondition>().To(countDown);
        graph.From(dials).Done().To(waiting);
        graph.From(countDown).Done().To(racing);
        graph.From(racing).On<WinRaceCondition>().To(won);
        graph.From(racing).On<LoseRaceCondition>().To(lost);
        graph.From(won, lost).On<AftermathCondition>().To(result);

        // No way back is drawn from the pause, since that state is made with isPreviousState and
        // returns to where the race was.
        graph.From(waiting, countDown, racing).On<PauseRaceCondition>().To(pause);
        graph.From(pause, result).On<RestartRaceCondition>().To(restart);
        graph.From(pause, result).On<ExitRaceCondition>().To(exit);
        graph.From(restart).On<GetMoreFuelCondition>().To(exit);
        return graph;
    }

    /// <summary>What beginners hear at the line.</summary>
    static StateMachine Lessons()
    {
        // An empty junction: it finishes, and the conditions below choose the lesson.
        var choice = new ChoiceState();
        var pedal = new RaceInitialPreCountDownRaceTutorialState();
        var nitrous = new RaceCareerWithNitrousPreCountDownRaceTutorialState();
        var idle = new RestingState();

        var graph = new StateMachine("Race lessons") { StartState = choice };
        graph.From(choice).Done().If<RaceInitialTutorialStateConditionTask>().To(pedal);
        graph.From(choice).Done().If<RaceCareerWithNitrousTutorialStepCondition>().To(nitrous);
        // Whoever needs no lesson goes from the choice straight to rest, where those who had one
        // end too.
        graph.From(choice, pedal, nitrous).Done().To(idle);
        return graph;
    }
}
