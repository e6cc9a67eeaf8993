using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The player changes the look of the selected truck.</summary>
public sealed class PaintsMenuState() : AbstractGarageState<CustomizationWindow>("Paints Menu", TopPanelState.BackButtonFuelBarFinanceBar)
{
    /// <summary>The way back leads through the window's levels first.</summary>
    protected override Action? BackButtonAction => null;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Managers.Player.PlayerStatsModel.StartTuningTime();
    }

    protected override void _OnExitInternal()
    {
        Managers.Player.PlayerStatsModel.EndTuningTime();
        base._OnExitInternal();
    }
}
