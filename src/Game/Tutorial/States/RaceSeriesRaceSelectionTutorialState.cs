/*
 * Points at the first Series mark of the first tier with a message on its right, once the base
 * class has brought it into view.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Core.States;

public sealed class RaceSeriesRaceSelectionTutorialState() : AbstractRaceSelectionTutorialState("RaceSeriesRaceSelectionTutorialState")
{
    protected override LevelTypeEnum LevelType => LevelTypeEnum.Series;

    protected override Task TutorialTask(RaceSelectionMark mark) =>
        Point(mark, "Windows/Tutorial/RaceSeries/TierPanel/Message_v2", MessageAlign.Right);
}
