/*
 * Shows the selected truck's components in two linked lists and keeps the truck card and the
 * characteristics in step with them. DraylineBlackboard.SelectedCarComponent is the shared
 * selection: a choice in either list goes through Select, which stores it and recalculates the
 * figures, and then the other list is focused. Purchases and fitted parts come back through
 * AfterUpgrade and AfterPartSetup, which refresh what is shown. OnActivate connects the handlers
 * and OnDeactivate removes them, so both must be kept in step.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.Core.States;
using Drayline.Debugging;
using Drayline.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>
/// The components of the selected truck: a row of buttons and, for each, a panel with its level, its parts and what the next level
/// costs. Both lists show the same component, whichever of them the player moves.
/// </summary>
public sealed class UpgradesWindow : Window
{
    static readonly PerHost<bool> _allowSwipe = new(static () => true);
    static readonly PerHost<UIImportSlot?> _lastSelectedImportSlot = new();

    UIUpgradeCharacteristics _characteristics = null!;
    UIUpgradeTypesStagesScrollView _stages = null!;
    UIUpgradeTypesButtonsScrollView _types = null!;
    UITruckCard _truckCard = null!;
    UIButton _dynoButton = null!;

    /// <summary>Off while a lesson is about one component.</summary>
    public static bool AllowSwipe { get => _allowSwipe.Value; set => _allowSwipe.Value = value; }

    /// <summary>The slot whose part was changed last.</summary>
    public static UIImportSlot? LastSelectedImportSlot
    {
        get => _lastSelectedImportSlot.Value;
        set => _lastSelectedImportSlot.Value = value;
    }

    public override string LocalizedName => "Windows/Upgrades/Title";

    public UITruckCard TruckCard => _truckCard;
    public UIUpgradeTypeStagesScrollViewCell? StagesOfSelectedUpgradeType => _stages.GetSelectedCell();

    static CarModel Truck => Managers.Player.SelectedCarModel.CurrentValue ?? throw new InvalidOperationException("CarModel was not selected.");

    protected override void OnActivate()
    {
        base.OnActivate();
        var truck = Truck;
        // The stored component may be one that this truck lacks. UpdateCharacteristics indexes
        // Components by it and would throw, so the first component replaces it.
        if (!truck.Components.ContainsKey(DraylineBlackboard.SelectedCarComponent))
            DraylineBlackboard.SelectedCarComponent = truck.Components.Keys.First();
        _truckCard.UpdateValues(new TruckData(truck));
        Bind(truck.CurrentPPIndex, _truckCard.UpdatePerformancePointsWithAnimate);

        EventSystem<SuccessfulPartSetupEvent>.Subscribe(AfterPartSetup);
        GarageCameraManager.Instance?.HoldOrbit(true);
        _dynoButton.Object.ActiveSelf = Debug.IsDebugMode;
        OnClick(_dynoButton, DebugDynoTestWindow.Open);

        _stages.SetSwipeEnabled(AllowSwipe);
        // One flag governs dragging and wheel steps alike, so a lesson about one component cannot
        // be scrolled away from.
        _stages.ScrollRect.Enabled = _stages.StepsByWheel = _types.StepsByWheel = AllowSwipe;
        _stages.AfterUpgradeEvent += AfterUpgrade;
        _stages.SelectEvent += OnStageSelected;
        _types.SelectEvent += OnTypeSelected;
        // A lambda, so the target is looked up at the time of use and follows the selected cell.
        _types.GoesOnTo = () => StagesOfSelectedUpgradeType?.PurchaseBlock.MainButton;
        // The handlers are attached above, so a selection raised while the lists fill reaches them
        // too.
        _stages.Show(truck.Components.Keys, DraylineBlackboard.SelectedCarComponent);
        _types.Show(truck.Components.Keys, DraylineBlackboard.SelectedCarComponent);
    }

    protected override void OnDeactivate()
    {
        // Without this, a closed window would still react to part setups, and each reopening would
        // add another subscription.
        EventSystem<SuccessfulPartSetupEvent>.Unsubscribe(AfterPartSetup);
        GarageCameraManager.Instance?.HoldOrbit(false);
        _stages.AfterUpgradeEvent -= AfterUpgrade;
        _stages.SelectEvent -= OnStageSelected;
        _types.SelectEvent -= OnTypeSelected;
        base.OnDeactivate();
    }

    void AfterPartSetup(SuccessfulPartSetupEvent _)
    {
        _types.UpdateContents();
        UpdateCharacteristics();
    }

    void OnStageSelected(UpgradeType type)
    {
        // The selection is stored before the lists refresh, so they redraw against the new
        // component.
        Select(type.ComponentType);
        _stages.UpdateContents();
        _types.Focus(type.ComponentType);
    }

    void OnTypeSelected(UpgradeType type)
    {
        Select(type.ComponentType);
        _stages.Focus(type.ComponentType);
        _types.UpdateContents();
    }

    void Select(CarComponentTypeEnum component)
    {
        DraylineBlackboard.SelectedCarComponent = component;
        UpdateCharacteristics();
    }

    void UpdateCharacteristics()
    {
        var component = Truck.Components[DraylineBlackboard.SelectedCarComponent];
        // The bought level is capped at the maximum before 1 is added: with a maximum of 5, level
        // 2 asks for 3, and level 5 or above asks for 6.
        _characteristics.ShowPotentialCharacteristics(
            CarStatsCalculator.GetUpgradeSetupForCar(Truck), component.ComponentType,
            Math.Min(component.BoughtLevel.Value, component.MaxLevel) + 1);
        _truckCard.UpdatePerformancePointsBonus(Truck.CountPointsOfNextLevel(component.ComponentType));
    }

    void AfterUpgrade()
    {
        UISounds.Play(SoundsEnum.ClickUpgradeFit);
        _stages.UpdateContents();
        // Both lists are refreshed here, whereas a part setup refreshes only the buttons and the
        // figures.
        _types.UpdateContents();
        UpdateCharacteristics();
    }
}
