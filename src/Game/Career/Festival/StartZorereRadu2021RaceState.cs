/*
 * Opens the festival's race window on the player's festival model and hands the back button to the
 * window, which may have a panel to close first.
 */
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class StartZorereRadu2021RaceState() : AbstractGarageState<StartZorereRadu2021RaceWindow>(
    "StartZorereRadu2021RaceState", TopPanelState.BackButtonFuelBarFinanceBar | TopPanelState.WindowName)
{
    static StartZorereRadu2021RaceWindow Window => Managers.Windows.GetWindow<StartZorereRadu2021RaceWindow>();

    protected override Action BackButtonAction => static () => Window.OnBackKey();

    protected override void _OnEnterInternal()
    {
        // Set before the base call, because the window's OnActivate reads the model.
        Window.Inject(Managers.Player.ZorereRadu);
        base._OnEnterInternal();
        Managers.Player.ZorereRadu.PopUpShown();
    }
}
