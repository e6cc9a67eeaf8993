/*
 * Points at the first Career mark of the first tier with a message below it; the base class does
 * the scrolling, revealing and finishing.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Core.States;

public sealed class RaceCareerInvincibleRaceSelectionTutorialState()
    : AbstractRaceSelectionTutorialState("RaceCareerInvincibleRaceSelectionTutorialState")
{
    protected override LevelTypeEnum LevelType => LevelTypeEnum.Career;

    protected override Task TutorialTask(RaceSelectionMark mark) =>
        Point(mark, "Windows/Tutorial/RaceCareerInvincible/TierPanel/Message_v2", MessageAlign.Bottom);
}
