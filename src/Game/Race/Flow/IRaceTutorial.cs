using Drayline.MVVM.Models;

namespace Drayline.Core;

/// <summary>What the race asks of the tutorial.</summary>
public interface IRaceTutorial
{
    bool IsFinished { get; }

    /// <summary>A hint stands over the race: nothing else may open.</summary>
    bool IsTutorialWindowShowing { get; }

    bool IsStepActive(TutorialGlobalStepsEnum step);

    bool IsStepCompleted(TutorialGlobalStepsEnum step);

    /// <summary>The following stop the race, point at a button and end when it was pressed.</summary>
    Task ShowGearUp();

    Task ShowNitrous();

    /// <summary>Tells a player who holds the gear button that a short press is enough.</summary>
    Task ShowGearUpLongPress();

    Task ShowGDPR();
}

/// <summary>For a player who has learned it all.</summary>
public sealed class NoRaceTutorial : IRaceTutorial
{
    public bool IsFinished => true;
    public bool IsTutorialWindowShowing => false;
    public bool IsStepActive(TutorialGlobalStepsEnum step) => false;
    public bool IsStepCompleted(TutorialGlobalStepsEnum step) => true;
    public Task ShowGearUp() => Task.CompletedTask;
    public Task ShowNitrous() => Task.CompletedTask;
    public Task ShowGearUpLongPress() => Task.CompletedTask;
    public Task ShowGDPR() => Task.CompletedTask;
}
