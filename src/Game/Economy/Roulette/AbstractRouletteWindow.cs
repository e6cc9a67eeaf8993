using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>Base of the wheel's screens. They close when the event is over, but not before the player has got what was won.</summary>
public abstract class AbstractRouletteWindow : Window
{
    readonly Value<bool> _isBusy = new(false);

    protected static IRoulette Model => Managers.Player.Roulette;

    protected override void OnActivate()
    {
        base.OnActivate();
        Bind(Model.State.CombineLatest(_isBusy, static (state, isBusy) => state == EventState.Completed && !isBusy).Where(static isOver => isOver),
            static _ => MenuEventHelper.ShowHomeMenu());
    }

    /// <summary>One spin, purchase or claim at a time. The backend's failures have been told to the player, and end it.</summary>
    public async Task Perform(Func<Task> action)
    {
        if (_isBusy.Value || !Model.IsOpen)
            return;
        _isBusy.Value = true;
        await action().SuppressThrow();
        _isBusy.Value = false;
    }
}
