/*
 * Checks which tutorial step follows from a player's profile and progress, and does so on the
 * models, without a running game. The tutorial is built on the stage's player model, so a test
 * changes that model or the profile and then reads the step. `After` does this in one go: change,
 * have the tutorial take in the profile again, return the step. `IsOpen` covers the other side,
 * the conditions by which state machines ask for the current step.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.States;
using Drayline.Game.Tests.Model;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Velmora.Engine.Reactive;
using Velmora.Engine.States;
using Velmora.Services;
using static Drayline.MVVM.Models.TutorialGlobalStepsEnum;

namespace Drayline.Game.Tests.Tutorial;

public sealed class TutorialStepTests : IDisposable
{
    readonly PlayerStage stage = new();
    readonly TutorialManager tutorial;

    public TutorialStepTests()
    {
        ServiceContainer.Default!.Register<ICurrencyManager>(new CurrencyManager());
        tutorial = new TutorialManager(Managers.Profiles, stage.Player);
        tutorial.Initialize();
    }

    public void Dispose()
    {
        // The tutorial goes first, since it was built on the stage's player.
        tutorial.Dispose();
        stage.Dispose();
    }

    TutorialGlobalStepsEnum After(Action<Profile> change)
    {
        change(stage.Profile);
        tutorial.ServerProfileAppliedToPlayerModel();
        return tutorial.CurrentStep.CurrentValue;
    }

    [Fact]
    public void TheFirstRaceLeadsToTheFirstTruck()
    {
        stage.Profile.IsNew = true;
        stage.Apply();
        Assert.True(tutorial.IsStepActive(RaceInitial));
        tutorial.CreateAndSelectPlayerCar();

        // This alone moves the step on; no profile is applied in between.
        tutorial.InitialRace.IsCompleted.Value = true;

        Assert.Equal(TruckBuy, tutorial.CurrentStep.CurrentValue);
        Assert.True(tutorial.IsStepCompleted(RaceInitial));
    }

    [Fact]
    public void TheStepsFollowWhatThePlayerHasDone()
    {
        stage.Profile.IsNew = false;
        stage.Profile.Gold = 1000;
        stage.Profile.DailyReward.Available = true;
        stage.Apply(PlayerStage.Truck("T1_Grendal_G63", "a"));
        var tier = stage.Player.Tiers[0];
        var nitrous = stage.Player.SelectedCarModel.Value!.Components[CarComponentTypeEnum.NITROUS];

        Assert.Equal(RaceSeries, tutorial.CurrentStep.CurrentValue);
        Assert.Equal(RaceCareerInvincible, After(_ => tier.SeriesLevels[0].IsCompleted.Value = true));
        Assert.Equal(UpgradeNitrous, After(_ => tier.CareerLevels[0].FailedCount = 1));
        // The upgrade is asked for only while there is gold: with 0 the step becomes `RaceDaily`.
        // Buying the part then brings `RaceCareerWithNitrous`, so the step is worked out from the
        // present state and does not just move forward.
        Assert.Equal(RaceDaily, After(profile => profile.Gold = 0));
        Assert.Equal(RaceCareerWithNitrous, After(_ => nitrous.BoughtLevel.Value = 1));
        Assert.Equal(FreeChest, After(_ => tier.CareerLevels[0].IsCompleted.Value = true));
        // `FreeChest` lasts until the part is fitted, not only bought. `DailyReward` comes next
        // because the reward was set as available at the start.
        Assert.Equal(DailyReward, After(_ => nitrous.CarItemSlotModelList[0].SetIsFitted(true)));
        Assert.False(tutorial.IsFinished.CurrentValue);
        Assert.Equal(RaceDaily, After(profile => profile.DailyReward.Available = false));
        Assert.True(tutorial.IsFinished.CurrentValue);
    }

    [Fact]
    public void WhoeverWasLetOffTheNitrousIsNotSentIntoTheRaceThatNeedsIt()
    {
        (stage.Profile.IsNew, stage.Profile.TutorialStep) = (false, (int)RaceDaily);
        stage.Apply(PlayerStage.Truck("T1_Grendal_G63", "a"));

        // The saved step `RaceDaily` is enough to count as finished, though no nitrous is bought
        // and no career race is won.
        Assert.True(tutorial.IsFinished.CurrentValue);
    }

    [Fact]
    public void WhoeverHasFinishedStaysFinishedWithoutAnyPart()
    {
        (stage.Profile.IsNew, stage.Profile.TutorialStep) = (false, (int)RaceDaily);
        stage.Apply(PlayerStage.Truck("T1_Grendal_G63", "a"));
        stage.Player.SelectedCarModel.Value!.Components[CarComponentTypeEnum.NITROUS].BoughtLevel.Value = 1;

        // Nitrous bought but not fitted, and the career race won, gave `FreeChest` in
        // `TheStepsFollowWhatThePlayerHasDone`. With `RaceDaily` saved in the profile the step
        // stays where it is.
        Assert.Equal(RaceDaily, After(_ => stage.Player.Tiers[0].CareerLevels[0].IsCompleted.Value = true));
    }

    /// <summary>In their order: any step, a lesson on the home screen, the first race, the first chest, the end.</summary>
    [Theory]
    [InlineData(RaceInitial, "any first")]
    [InlineData(TruckBuy, "any home")]
    [InlineData(FreeChest, "any home chest")]
    [InlineData(DailyReward, "any home")]
    [InlineData(RaceDaily, "")]
    [InlineData(TutorialFinished, "")]
    public void AWayOpensOnlyAtItsStep(TutorialGlobalStepsEnum step, string open)
    {
        // `IsOpen` creates the conditions with `new()`, so the tutorial cannot be handed to them
        // and has to be in place beforehand.
        ServiceContainer.Default!.Register(tutorial);
        RaceLinks.Tutorial = new RaceTutorial();
        tutorial.FirstDeveloperStep = step;

        // The words must stand in the same order as in `open`. A closed way gives an empty text,
        // which is dropped before joining: at `FreeChest` the list any, home, "", chest, ""
        // becomes "any home chest".
        string[] found =
        [
            IsOpen<AnyTutorialStepCondition>() ? "any" : "", IsOpen<HomeMenuTutorialStateConditionTask>() ? "home" : "",
            IsOpen<RaceInitialTutorialStepCondition>() ? "first" : "", IsOpen<FreeChestTutorialStepCondition>() ? "chest" : "",
            IsOpen<RaceDailyTutorialStepCondition>() ? "end" : "",
        ];
        Assert.Equal(open, string.Join(' ', found.Where(static name => name.Length > 0)));
    }

    /// <summary>
    /// Builds a graph with a single way. One update follows it if the condition holds, so ending in
    /// `there` means open.
    /// </summary>
    static bool IsOpen<TCondition>() where TCondition : ConditionTask, new()
    {
        var (here, there) = (new IdleState(), new IdleState());
        var graph = new StateMachine("way") { StartState = here };
        graph.From(here).If<TCondition>().To(there);
        graph.Start();
        graph.Update();
        return graph.Current == there;
    }

    [Fact]
    public void SwitchedOffTheTutorialIsOver()
    {
        stage.Apply(PlayerStage.Truck("T1_Grendal_G63", "a"));
        // Taken before the switch, so the check is on the token as it was while the tutorial was
        // on.
        var hints = tutorial.HintToken;

        PlayerPreferencesSingleton.Instance.TutorialEnabled.Value = false;

        Assert.True(tutorial.IsFinished.CurrentValue);
        Assert.True(hints.IsCancellationRequested);
    }
}
