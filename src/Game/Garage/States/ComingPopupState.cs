/*
 * Counts as a popup seen in this garage session, even before the base entry runs.
 */
namespace Drayline.Core.States;

public abstract class ComingPopupState(string name) : ComingStepState(name)
{
    protected override void _OnEnterInternal()
    {
        Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = true;
        base._OnEnterInternal();
    }
}
