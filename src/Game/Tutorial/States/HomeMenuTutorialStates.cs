/*
 * Supplies the home screen hints, one state for each tutorial step that sends the player on from
 * there. The base class shows the main window and top panel, calls TutorialTask and finishes after
 * the task it returns. Each state here only picks a button and passes it to Point, with a text,
 * side and character where the defaults do not suit.
 */
using Drayline.Config;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class RaceSeriesHomeMenuTutorialState() : AbstractHomeMenuTutorialState("RaceSeriesHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(window.ButtonRace, "Windows/Tutorial/RaceSeries/Menu/Message_v2");
}

public sealed class RaceCareerInvincibleHomeMenuTutorialState()
    : AbstractHomeMenuTutorialState("RaceCareerInvincibleHomeMenuTutorialState")
{
    /// <summary>
    /// Without a term there is no message, so the default side and character passed along have no
    /// text to go with.
    /// </summary>
    protected override Task TutorialTask(MainWindow window) => Point(window.ButtonRace);
}

public sealed class UpgradeNitrousHomeMenuTutorialState() : AbstractHomeMenuTutorialState("UpgradeNitrousHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(
        window.ButtonUpgrades, "Windows/Tutorial/UpgradeNitrous/Menu/Message_v2", MessageAlign.TopRight, Characters.Type.Durir);
}

public sealed class RaceCareerWithNitrousHomeMenuTutorialState()
    : AbstractHomeMenuTutorialState("RaceCareerWithNitrousHomeMenuTutorialState")
{
    /// <summary>
    /// TopLeft is the default already, but has to be written out because the character follows it
    /// by position.
    /// </summary>
    protected override Task TutorialTask(MainWindow window) => Point(
        window.ButtonRace, "Windows/Tutorial/RaceCareerWithNitrous/Menu/Message_v2", MessageAlign.TopLeft, Characters.Type.Durir);
}

public sealed class RaceLadderHomeMenuTutorialState() : AbstractHomeMenuTutorialState("RaceLadderHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(window.ButtonRace);
}

public sealed class FreeChestHomeMenuTutorialState() : AbstractHomeMenuTutorialState("FreeChestHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(
        window.ButtonChests, "Windows/Tutorial/FreeChest/Menu/Message_v2", MessageAlign.Left, Characters.Type.Durir);
}

public sealed class DailyRewardHomeMenuTutorialState() : AbstractHomeMenuTutorialState("DailyRewardHomeMenuTutorialState")
{
    /// <summary>
    /// The character is left out, so Point's default, Chet, goes with this hint.
    /// </summary>
    protected override Task TutorialTask(MainWindow window) =>
        Point(window.ButtonDailyReward, "Windows/Tutorial/DailyReward/Menu/Message_v2", MessageAlign.BottomLeft);
}
