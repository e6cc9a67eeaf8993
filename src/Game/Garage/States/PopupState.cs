namespace Drayline.Core.States;

/// <summary>Interrupts the home screen once, and finishes when the player is done with it.</summary>
public abstract class PopupState(string name) : DraylineState(name)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = true;
        Present().RunLogged();
    }

    /// <summary>Ends however the presentation does: a pop-up that fails must not hold up the garage.</summary>
    async Task Present()
    {
        try
        {
            await Show();
        }
        finally
        {
            Finish();
        }
        AfterFinish();
    }

    protected abstract Task Show();

    /// <summary>Leads on, from the state that is over.</summary>
    protected virtual void AfterFinish() { }
}
