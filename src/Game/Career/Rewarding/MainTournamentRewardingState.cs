/*
 * Loads the podium scene with the finished tournament's winners and frees it afterwards. Loading
 * goes in order: base resources, standings, scene, trucks. A missing tournament skips the
 * standings and the trucks, but the scene still loads. The top panel is visible from entry to
 * exit.
 */
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The podium after a tournament.</summary>
public sealed class MainTournamentRewardingState() : MainNestedState("MainTournamentRewarding")
{
    public override async Task LoadResources(IProgress<float>? progress)
    {
        // The weights add up to 16, so loading the scene fills 7/16 of the bar and the trucks
        // 5/16.
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var baseStep)
            .AddProgressStep(1, out var standingsStep)
            .AddProgressStep(7, out var sceneStep)
            .AddProgressStep(2, out var activationStep)
            .AddProgressStep(5, out var trucksStep)
            .ReportProgress();
        await base.LoadResources(baseStep);

        // Where the reward has run out meanwhile, the window finds no tournament and leads back to the garage.
        var tournament = Managers.Player.DailyTournamentsModel.GetFinishedTournament(DraylineBlackboard.TournamentTierToOpen);
        // The using block stands outside the check, so the step is finished even without a
        // tournament.
        using (ProgressStepHelper.BeginEnd(standingsStep))
        {
            if (tournament is not null)
                await tournament.FetchPlayersUncovered();
        }
        await LoadPlace(SceneNames.TournamentRewarding, sceneStep, activationStep);
        using (ProgressStepHelper.BeginEnd(trucksStep))
        {
            // The controller is looked up only after LoadPlace, since it comes with the scene.
            if (tournament is not null && TournamentSceneController.Instance is { } podium)
                await podium.ShowWinners(tournament);
        }
    }

    /// <summary>
    /// Without a controller there are no trucks to free, and null is passed for that work.
    /// </summary>
    public override Task UnloadResources(IProgress<float>? progress) =>
        UnloadPlace(SceneNames.TournamentRewarding, progress, TournamentSceneController.Instance is { } podium ? podium.UnloadResources : null);

    /// <summary>Scene and trucks stay.</summary>
    public override Task ReloadResources(IProgress<float>? progress) => SceneCleaner.Clean(progress);

    protected override void _OnEnterInternal()
    {
        // Before the inner states, which set it up.
        if (!HasFailed)
            Managers.Windows.Show<TopPanel>();
        base._OnEnterInternal();
    }

    protected override void _OnExitInternal()
    {
        // Entry in reverse: the base state leaves first, then the panel is hidden.
        base._OnExitInternal();
        Managers.Windows.Hide<TopPanel>();
    }
}
