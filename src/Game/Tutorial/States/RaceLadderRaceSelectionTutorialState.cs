/*
 * Shows two hints in a row on the map: first the ladder's mark with a text, then the top panel's
 * back button. The tutorial step moves on between them, and the base class finishes the state
 * after the second.
 */
using Drayline.Config;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Explains the ladder and leads home: nobody has to drive it yet.</summary>
public sealed class RaceLadderRaceSelectionTutorialState() : AbstractRaceSelectionTutorialState("RaceLadderRaceSelectionTutorialState")
{
    protected override LevelTypeEnum LevelType => LevelTypeEnum.Ladder;

    protected override async Task TutorialTask(RaceSelectionMark mark)
    {
        var target = mark.ButtonShowRaceWindow.RectTransform;
        await Managers.Tutorial.ShowTutorialWindow(new TutorialHint
        {
            Target = target,
            ArrowTarget = target,
            ArrowOffset = new(-0.2f, 0.5f),
            MessageTerm = "Windows/Tutorial/RaceLadder/TierPanel/Message_v2",
            MessageAlign = MessageAlign.Left,
            IsFadeActive = true,
            NeedListenTaps = true,
            BlockRayCast = true,
        });
        // Counted before the way home is shown, so the step is already done if the player breaks
        // off at the second hint.
        Managers.Tutorial.IncrementStep();
        await Managers.Tutorial.ShowTutorialWindow(Managers.Windows.GetWindow<TopPanel>().ButtonBack, new TutorialHint());
    }
}
