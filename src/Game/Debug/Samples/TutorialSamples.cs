
/*
 * Asks the tutorial manager directly for its window, with a borrowed hint, so no lesson has to
 * run.
 */
namespace Drayline.Debugging;

sealed class TutorialSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["TutorialWindow"] = Ask(() => Managers.Tutorial.ShowTutorialWindow(
            new TutorialHint { MessageTerm = "Windows/RaceSelection/HintHighStake" })),
    };
}
