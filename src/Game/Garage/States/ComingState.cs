using Drayline.Core.Events;
using Drayline.UI;

namespace Drayline.Core.States;

/// <summary>Keeps the place of a screen that does not exist yet: says so to developers, and leads back.</summary>
public abstract class ComingState(string name, bool isPreviousState = false) : AbstractGarageState(name, isPreviousState)
{
    int _entry;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Tell(++_entry).RunLogged();
    }

    async Task Tell(int entry)
    {
        if (ComingScreens.AreOffered)
            await Managers.Dialogs.ShowMessageBox($"\"{Name}\" is still being built.", WindowPriority.Dialogs);
        if (IsCurrent && entry == _entry)
            Leave();
    }

    protected virtual void Leave()
    {
        if (IsPreviousState)
            CommonEventsHelper.ReturnToPreviousState();
        else
            MenuEventHelper.ShowHomeMenu();
    }
}
