/*
 * Plays two hints one after the other: first an explanation at the truck card that waits for a
 * tap, then one that leads to the top panel's back button. A state that is left before either hint
 * ends quietly there. After the second hint the tutorial step is worked out anew and the state
 * finishes.
 */
using Drayline.Config;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Core.States;

/// <summary>Explains what the truck's points say, and leads home.</summary>
public sealed class UpgradeNitrousPowerPointsTutorialState() : AbstractTutorialState("UpgradeNitrousPowerPointsTutorialState")
{
    /// <summary>Seconds in which the points count up.</summary>
    const double CountingTime = 1.5;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Teach().RunLogged();
    }

    async Task Teach()
    {
        // The block lasts only for the delay, so it is lifted before the hint that waits for a
        // tap. Real time keeps the delay independent of the game's own clock.
        using (GlobalWindowBlockerDisposable.SetBlock())
            await Platform.Loop.Delay(CountingTime, Platform.Clock.RealTime);
        if (!IsCurrent)
            return;
        var card = Managers.Windows.GetWindow<UpgradesWindow>().TruckCard;
        // With taps and no predicate, the two-second limit of other hints does not apply.
        await Managers.Tutorial.ShowTutorialWindow(new TutorialHint
        {
            Target = (RectTransform)card.Transform,
            ArrowTarget = (RectTransform)card.TruckCharacteristicsPanel.Transform,
            ArrowOffset = new(1, 0.75f),
            MessageTerm = "Windows/Tutorial/UpgradeNitrous/PowerPoints_v2",
            MessageAlign = MessageAlign.Right,
            CharacterType = Characters.Type.Durir,
            IsFadeActive = true,
            NeedListenTaps = true,
            BlockRayCast = true,
        });
        if (!IsCurrent)
            return;
        await Managers.Tutorial.ShowTutorialWindow(Managers.Windows.GetWindow<TopPanel>().ButtonBack, new TutorialHint());
        // By now a press has already been passed on to the button.
        Managers.Tutorial.ServerProfileAppliedToPlayerModel();
        Finish();
    }
}
