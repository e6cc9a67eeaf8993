/*
 * Draws the player's eye to the nitrous button before the start, for a few seconds at most. The
 * base class adds its own conditions to the predicate given here, so the throttle or leaving the
 * state ends the hint too.
 */
using Drayline.UI;

namespace Drayline.Core.States;

/// <summary>The bottle is filled: it wants to be used on the way.</summary>
public sealed class RaceCareerWithNitrousPreCountDownRaceTutorialState()
    : AbstractPreCountDownRaceTutorialState("RaceCareerWithNitrousPreCountDownRaceTutorialState")
{
    // Seconds of real time.
    const float Longest = 5;

    protected override TutorialHint TutorialTask(GameWindow window)
    {
        // Counted from the call, which comes after the base's calm delay: a hint built at 12 s is
        // over at 17 s, even if game time is scaled.
        var end = Platform.Clock.UnscaledTime + Longest;
        return new()
        {
            ShowWhilePredicate = () => !window.NitrousButton.IsPressed.Value && Platform.Clock.UnscaledTime < end,
            MessageTerm = "Windows/Tutorial/RaceCareerWithNitrous/PreCountDownRace/Message",
            MessageAlign = MessageAlign.Right,
            SecondFadeTarget = window.NitrousButton.RectTransform,
            ArrowTarget = window.NitrousButton.RectTransform,
            ArrowOffset = new(0.5f, 1),
        };
    }
}
