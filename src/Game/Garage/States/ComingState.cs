using Drayline.Core.Events;
using Drayline.UI;

namespace Drayline.Core.States;

/// <summary>
/// Says which screens are part of the game. A button asks before it shows itself, so it appears on the day when its state stops being
/// a <see cref="ComingState"/>.
/// </summary>
public static class ComingScreens
{
    /// <summary>Developers see the ways to what is still being built; players do not.</summary>
    public static bool AreOffered { get; set; } = Debug.IsDebugMode;

    public static bool Exists<TState>() where TState : DraylineState => !typeof(TState).IsAssignableTo(typeof(ComingState));

    public static bool Offers<TState>() where TState : DraylineState => AreOffered || Exists<TState>();
}

/// <summary>Keeps the place of a screen that does not exist yet: says so to developers, and leads back.</summary>
public abstract class ComingState(string name, bool isPreviousState = false) : AbstractGarageState(name, isPreviousState)
{
    int _entry;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _Tell(++_entry).Run(onError: error => _logger.LogException(error.Exception));
    }

    async Task _Tell(int entry)
    {
        if (ComingScreens.AreOffered)
            await Managers.Dialogs.ShowMessageBox($"\"{Name}\" is still being built.", WindowPriority.Dialogs);
        if (IsCurrent && entry == _entry)
            _Leave();
    }

    protected virtual void _Leave()
    {
        if (IsPreviousState)
            CommonEventsHelper.ReturnToPreviousState();
        else
            MenuEventHelper.ShowHomeMenu();
    }
}

/// <summary>As <see cref="ComingState"/>, for a step of a flow: the flow goes on.</summary>
public abstract class ComingStepState(string name, bool isPreviousState = false) : ComingState(name, isPreviousState)
{
    protected override void _Leave() => Finish();
}
