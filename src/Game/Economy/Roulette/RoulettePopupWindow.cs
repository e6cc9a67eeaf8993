/*
 * Gives the event pop-up base the wheel's state, its start and finish times, and the two ways out:
 * on to the wheel or home. Beyond that it only draws the main truck.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>Announces the wheel, and leads to it once it turns.</summary>
public sealed class RoulettePopupWindow : EventPopupWindow
{
    UICollectibleTruck _picture = null!;

    protected override ReadOnlyReactiveProperty<EventState> ReactiveState => Model.State;
    protected override ReadOnlyReactiveProperty<TimeSpan> ReactiveStartTime => Model.StartAfter;
    protected override ReadOnlyReactiveProperty<TimeSpan> ReactiveFinishTime => Model.FinishAfter;
    protected override Action ContinueAction => MenuEventHelper.ShowRouletteWindow;
    protected override Action ReturnAction => MenuEventHelper.ShowHomeMenu;

    static IRoulette Model => Managers.Player.Roulette;

    protected override void OnActivate()
    {
        base.OnActivate();
        // Without a main truck the picture is left as the template has it.
        if (Model.HarvestTruck is { } truck)
            _picture.Show(truck);
    }
}
