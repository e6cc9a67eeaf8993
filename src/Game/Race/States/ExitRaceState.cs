/*
 * Hides the HUD, asks for the main menu and finishes, all on entry.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

public sealed class ExitRaceState() : RaceState("ExitRace", RaceStatusEnum.Exit)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _GameWindow.IsHUD_Visible = false;
        MainEventsHelper.ToMainMenu();
        Finish();
    }
}
