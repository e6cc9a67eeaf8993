/*
 * Takes the player over the race map to a single mark and hints at it. Entering the state starts
 * Teach, which finds the first TIER_1 mark of the subclass's LevelType, scrolls to it and reveals
 * it if hidden. The subclass's TutorialTask then shows the hint, usually through Point, and Finish
 * follows once that task has ended.
 */
using Drayline.Config;
using Drayline.UI;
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
        base._OnEnterInternal();
        // Teach runs on after this method returns, so a missing tier or mark fails in its task and
        // does not throw out of the state's entry.
        Teach().RunLogged();
    }

    protected abstract Task TutorialTask(RaceSelectionMark mark);

    /// <param name="term">None: only the hand shows the way.</param>
    protected static Task Point(RaceSelectionMark mark, string? term, MessageAlign align) =>
        Managers.Tutorial.ShowTutorialWindow(mark.ButtonShowRaceWindow, new TutorialHint
        {
            MessageTerm = term,
            MessageAlign = align,
            HandTarget = mark.FocusTransform,
        });

    async Task Teach()
    {
        var window = Managers.Windows.GetWindow<RaceSelectionWindow>();
        var panel = window.TierPanels.FirstOrDefault(static panel => panel.Tier == CarTierEnum.TIER_1)
            ?? throw new InvalidOperationException($"Tier {CarTierEnum.TIER_1} was not found");
        var mark = panel.Marks.FirstOrDefault(mark => mark.LevelType == LevelType)
            ?? throw new InvalidOperationException($"Mark with level type {LevelType} was not found");
        // Input is blocked only while the map moves and the mark appears; the block is gone before
        // the hint asks for a press.
        using (GlobalWindowBlockerDisposable.SetBlock())
        {
            await window.FocusPointAsync(mark.ButtonShowRaceWindow.Transform.Position, ScrollSnapFocusType.Lerp);
            if (!mark.IsVisible)
            {
                mark.IsVisible = true;
                await Platform.Loop.Delay(RevealTime, Platform.Clock.RealTime);
            }
        }
        // The player may have left the map meanwhile.
        if (!IsCurrent)
            return;
        await TutorialTask(mark);
        Finish();
    }
}
