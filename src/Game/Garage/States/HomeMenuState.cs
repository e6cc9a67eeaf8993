using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>
/// The home screen, where all ways of the garage begin and end. Trucks that the player has not seen yet drive in first, one after
/// the other; then the truck comes back that was selected before.
/// </summary>
public sealed class HomeMenuState() : AbstractGarageState("Home Menu")
{
    static readonly PerHost<Action?> _afterEnter = new();

    CarModel? _selectedCarModel;
    bool _wantsWindow;

    /// <summary>Runs once, at the end of the next entry that shows the home screen and has nothing to hand out.</summary>
    public static Action? AfterEnter { get => _afterEnter.Value; set => _afterEnter.Value = value; }

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.HomeMenu);
        topPanel.SetBackButtonAction(MainEventsHelper.TryQuitGame);
        if (GarageCameraManager.Instance is { } cameras)
            cameras.OrbitFreeLookCamera.IsRaycastsEnabled = true;

        if (ShowNewTruck() || BringBackSelectedTruck())
            return;
        OfferDailyReward();
        _wantsWindow = true;
        ShowWindow();
        BuildLargeWindows().RunLogged();
        // What has arrived leads back here.
        if (ClaimCondition.IsAnyDue)
            return;
        var after = AfterEnter;
        AfterEnter = null;
        after?.Invoke();
    }

    protected override void _OnExitInternal()
    {
        if (GarageCameraManager.Instance is { } cameras)
            cameras.OrbitFreeLookCamera.IsRaycastsEnabled = false;
        _wantsWindow = false;
        HideWindow().RunLogged();
        base._OnExitInternal();
    }

    /// <summary>Once a login, and not during the lessons.</summary>
    static void OfferDailyReward()
    {
        var reward = Managers.Player.DailyRewardModel;
        if (reward.IsHandledAtCurrentSession || !Managers.Tutorial.IsFinished.CurrentValue)
            return;
        reward.IsHandledAtCurrentSession = true;
        if (!reward.Available.CurrentValue)
            return;
        Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = true;
        MenuEventHelper.ShowDailyRewardWindow();
    }

    static void ShowWindow()
    {
        if (Managers.Windows.GetWindow<MainWindow>() is { IsShowing: false } window)
            Managers.Windows.Show(window);
    }

    /// <summary>While the player looks at the truck, one after the other, so that the first click on them need not wait for it.</summary>
    async Task BuildLargeWindows()
    {
        const double rest = 0.7;
        if (!Platform.Graphics.Renderer.Draws)
            return;
        foreach (var build in new Action[] { Build<ShopWindow>, Build<DailyRewardWindow>, Build<InventoryWindow>, Build<MailWindow> })
        {
            await Platform.Loop.Delay(rest, Platform.Clock.RealTime);
            if (!_wantsWindow)
                return;
            build();
        }

        static void Build<TWindow>() where TWindow : Window => Managers.Windows.GetWindow<TWindow>();
    }

    async Task HideWindow()
    {
        if (Managers.Windows.FindWindow<MainWindow>() is not { IsShowing: true } window)
            return;
        await Managers.Windows.HideAsync(window, window);
        // The player came back while it was still sliding away.
        if (_wantsWindow)
            ShowWindow();
    }

    /// <summary>Those of this garage come first, so that it changes as seldom as possible.</summary>
    bool ShowNewTruck()
    {
        var player = Managers.Player;
        var here = player.SelectedGarageModel.CurrentValue;
        var reference = _selectedCarModel ?? player.SelectedCarModel.CurrentValue;
        var next = player.Trucks
            .Where(static truck => truck.IsNew.CurrentValue && truck.TruckServerData.IsHere())
            .OrderBy(truck => truck == reference ? 2 : here?.Cars.Contains(truck) == true ? 0 : 1)
            .FirstOrDefault();
        if (next is null)
            return false;
        _selectedCarModel ??= player.SelectedCarModel.CurrentValue;
        if (here?.Cars.Contains(next) == true)
        {
            player.SelectCar(next, applyToProfile: false);
            MenuEventHelper.ShowNewCarPreview(next);
        }
        else
            MainEventsHelper.SelectTruck(next.TruckServerData!.TUID, showHomeMenu: false, goToMainMenu: false, applyToProfile: false);
        return true;
    }

    /// <returns>Whether it stands in another garage, which must be set up first.</returns>
    bool BringBackSelectedTruck()
    {
        if (_selectedCarModel is not { } truck)
            return false;
        _selectedCarModel = null;
        var player = Managers.Player;
        if (player.SelectedGarageModel.CurrentValue?.Cars.Contains(truck) == true)
        {
            player.SelectCar(truck, applyToProfile: true);
            return false;
        }
        // Sold meanwhile, or only lent.
        if (!player.Trucks.Contains(truck))
            return false;
        MainEventsHelper.SelectTruck(truck.TruckServerData!.TUID, showHomeMenu: false, goToMainMenu: false, applyToProfile: true);
        return true;
    }
}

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
