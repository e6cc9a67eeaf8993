using Drayline.MVVM.Models;

namespace Drayline.Core;

/// <summary>The tutorial as the race sees it.</summary>
public sealed class RaceTutorial : IRaceTutorial
{
    public bool IsFinished => Managers.Tutorial.IsFinished.CurrentValue;
    public bool IsTutorialWindowShowing => Managers.Tutorial.IsTutorialWindowShowing;
    public bool IsStepActive(TutorialGlobalStepsEnum step) => Managers.Tutorial.IsStepActive(step);
    public bool IsStepCompleted(TutorialGlobalStepsEnum step) => Managers.Tutorial.IsStepCompleted(step);
    public Task ShowGearUp() => Task.CompletedTask;
    public Task ShowNitrous() => Task.CompletedTask;
    public Task ShowGearUpLongPress() => Task.CompletedTask;

    public Task ShowGDPR() => TutorialManager.ShowGDPR();
}
