/*
 * Settles which component is selected in DraylineBlackboard and whether the upgrades window may be
 * swiped, then finishes within the same call. Outside the two tutorial steps the stored component
 * stays as it was and swiping is on.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Chooses the component that a lesson is about; otherwise the player finds the one seen last.</summary>
public sealed class PrepareUpgradesWindowState() : DraylineState("PrepareUpgradesWindowState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var isFitting = Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.SocketFit);
        var isNitrous = Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.UpgradeNitrous);
        UpgradesWindow.AllowSwipe = !isFitting && !isNitrous;
        if (isNitrous)
            DraylineBlackboard.SelectedCarComponent = CarComponentTypeEnum.NITROUS;
        if (isFitting)
        {
            var truck = Managers.Player.SelectedCarModel.CurrentValue ?? throw new InvalidOperationException("CarModel was not selected.");
            // Takes the first component with at least one rarity whose count of fittable parts is
            // above 0. If there is none, the stored component is kept.
            var fittable = truck.Components.Values.FirstOrDefault(static component =>
                component.SocketWithRarityCanFitted.Values.Any(static slots => slots.CanBeFittedCount.CurrentValue > 0));
            if (fittable is not null)
                DraylineBlackboard.SelectedCarComponent = fittable.ComponentType;
        }
        Finish();
    }
}
