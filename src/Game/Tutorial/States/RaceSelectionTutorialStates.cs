/*
 * Guides the player on the race map during the steps that start from it. The abstract state does
 * the shared work in Teach: it finds the mark by LevelType, scrolls to it, reveals it and then
 * awaits the subclass's TutorialTask before it calls Finish. The subclasses choose the kind of
 * race and the hint. Three of them make one call to Point, while the ladder's state shows two
 * hints and moves the tutorial step on itself.
 */
using Drayline.Config;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.UI.Helpers;

namespace Drayline.Core.States;

/// <summary>Leads over the map to one race of the first tier.</summary>
public abstract class AbstractRaceSelectionTutorialState(string name) : AbstractTutorialState(name)
{
    /// <summary>Seconds that a mark needs to appear.</summary>
    const double RevealTime = 1.5;

    protected abstract LevelTypeEnum LevelType { get; }

    protected override void _OnEnterInternal()
    {
        // The base's entry runs first, as Teach later relies on IsCurrent to tell whether this
        // state is still the active one.
        base._OnEnterInternal();
        Teach().RunLogged();
    }

    protected abstract Task TutorialTask(RaceSelectionMark mark);

    /// <param name="term">None: only the hand shows the way.</param>
    protected static Task Point(RaceSelectionMark mark, string? term, MessageAlign align) =>
        Managers.Tutorial.ShowTutorialWindow(mark.ButtonShowRaceWindow, new TutorialHint
        {
            MessageTerm = term, MessageAlign = align, HandTarget = mark.FocusTransform,
        });

    async Task Teach()
    {
        var window = Managers.Windows.GetWindow<RaceSelectionWindow>();
        var panel = window.TierPanels.FirstOrDefault(static panel => panel.Tier == CarTierEnum.TIER_1)
            ?? throw new InvalidOperationException($"Tier {CarTierEnum.TIER_1} was not found");
        // The first match wins, so with several marks of one type in the panel their order decides
        // which one is shown.
        var mark = panel.Marks.FirstOrDefault(mark => mark.LevelType == LevelType)
            ?? throw new InvalidOperationException($"Mark with level type {LevelType} was not found");
        using (GlobalWindowBlockerDisposable.SetBlock())
        {
            // The scroll is awaited before the mark is revealed, so that it appears where the
            // player is already looking.
            await window.FocusPointAsync(mark.ButtonShowRaceWindow.Transform.Position, ScrollSnapFocusType.Lerp);
            // A mark that is visible already skips the delay, and the hint follows right after the
            // scroll.
            if (!mark.IsVisible)
            {
                mark.IsVisible = true;
                await Platform.Loop.Delay(RevealTime, Platform.Clock.RealTime);
            }
        }
        // The player may have left the map meanwhile.
        if (!IsCurrent)
            return;
        // Finish waits for the whole task, so a subclass that shows several hints must await each
        // of them, or the state ends too early.
        await TutorialTask(mark);
        Finish();
    }
}

public sealed class RaceSeriesRaceSelectionTutorialState() : AbstractRaceSelectionTutorialState("RaceSeriesRaceSelectionTutorialState")
{
    protected override LevelTypeEnum LevelType => LevelTypeEnum.Series;

    protected override Task TutorialTask(RaceSelectionMark mark) =>
        Point(mark, "Windows/Tutorial/RaceSeries/TierPanel/Message_v2", MessageAlign.Right);
}

public sealed class RaceCareerInvincibleRaceSelectionTutorialState()
    : AbstractRaceSelectionTutorialState("RaceCareerInvincibleRaceSelectionTutorialState")
{
    protected override LevelTypeEnum LevelType => LevelTypeEnum.Career;

    protected override Task TutorialTask(RaceSelectionMark mark) =>
        Point(mark, "Windows/Tutorial/RaceCareerInvincible/TierPanel/Message_v2", MessageAlign.Bottom);
}

public sealed class RaceCareerWithNitrousRaceSelectionTutorialState()
    : AbstractRaceSelectionTutorialState("RaceCareerWithNitrousRaceSelectionTutorialState")
{
    /// <summary>
    /// The same type as in the invincible career state, so both look for the first Career mark of
    /// the tier.
    /// </summary>
    protected override LevelTypeEnum LevelType => LevelTypeEnum.Career;

    protected override Task TutorialTask(RaceSelectionMark mark) => Point(mark, null, MessageAlign.Bottom);
}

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
        });
        // Must stay between the two hints: the ladder counts as explained once its text is gone,
        // whether or not the player then presses the back button.
        Managers.Tutorial.IncrementStep();
        // The empty hint has no text; the button is its only content.
        await Managers.Tutorial.ShowTutorialWindow(Managers.Windows.GetWindow<TopPanel>().ButtonBack, new TutorialHint());
    }
}
