/*
 * Points at the first Career mark of the first tier with the hand alone, as the null term leaves
 * out the message.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Core.States;

public sealed class RaceCareerWithNitrousRaceSelectionTutorialState()
    : AbstractRaceSelectionTutorialState("RaceCareerWithNitrousRaceSelectionTutorialState")
{
    protected override LevelTypeEnum LevelType => LevelTypeEnum.Career;

    protected override Task TutorialTask(RaceSelectionMark mark) => Point(mark, null, MessageAlign.Bottom);
}
