using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The home screen, where all ways of the garage begin and end.</summary>
public sealed class HomeMenuState() : AbstractGarageState("Home Menu")
{
    /// <summary>Runs once, at the end of the next entry that shows the home screen.</summary>
    public static Action? AfterEnter { get; set; }

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.HomeMenu);
        topPanel.SetBackButtonAction(MainEventsHelper.TryQuitGame);
        var after = AfterEnter;
        AfterEnter = null;
        after?.Invoke();
    }
}

/// <summary>Rests while the home screen is shown.</summary>
public sealed class HomeMenuNotificationsState() : DraylineState("HomeMenuNotificationsState");

/// <summary>The camera is close to the truck; zooming out or the back button leads home.</summary>
public sealed class TruckInspectionState() : AbstractGarageState("Truck Inspection")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.SetBackButtonAction(MenuEventHelper.ShowHomeMenu);
        topPanel.Setup(TopPanelState.BackButtonFuelBarFinanceBar);
    }
}
