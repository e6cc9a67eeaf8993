using Drayline.Core.Events;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;
using Drayline.Visuals;

namespace Drayline.Core.States;

/// <summary>The player's trucks in their garage, with every screen around them.</summary>
public sealed class MainGarageState() : MainNestedState("MainGarage")
{
    static readonly PerHost<Action?> _onEnterAction = new();
    static readonly PerHost<(CarModel?, bool)> _needToSelect = new();

    /// <summary>The truck to select when the garage is loaded anew, and whether the server shall remember the choice.</summary>
    public static (CarModel? Car, bool ApplyToProfile) NeedToSelect { get => _needToSelect.Value; set => _needToSelect.Value = value; }

    /// <summary>Runs once, at the end of the next entry; the last one to set it wins.</summary>
    public static Action? OnEnterAction { get => _onEnterAction.Value; set => _onEnterAction.Value = value; }

    public static void SetEventToTriggerOnEnter<TEvent>() where TEvent : class, IEvent, new() =>
        OnEnterAction = EventSystem<TEvent>.TriggerEvent;

    public static void SetEventToTriggerOnEnter<TEvent>(TEvent onEnterEvent) where TEvent : class, IEvent, new() =>
        OnEnterAction = () => EventSystem<TEvent>.TriggerEvent(onEnterEvent);

    public override async Task LoadResources(IProgress<float>? progress)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var baseStep)
            .AddProgressStep(7, out var sceneStep)
            .AddProgressStep(2, out var lightStep)
            .AddProgressStep(5, out var truckStep)
            .ReportProgress();
        await base.LoadResources(baseStep);
        PlayerPreferencesSingleton.Instance.FirstPlace.Value = "";
        TruckModels.ForgetUnused(isNear: false);
        var map = Platform.Ui.Content.Sprites.Prepare(RaceSelectionWindow.MapSprites).SuppressThrow();
        await LoadPlace(SceneNames.Garage, sceneStep, lightStep);
        if (GarageSceneController.Instance is { } garage)
            await garage.LoadResources(truckStep);
        // The largest window and the map are built while the player waits anyway.
        Managers.Windows.GetWindow<UpgradesWindow>();
        await map;
        Managers.Windows.GetWindow<RaceSelectionWindow>().Prepare();
    }

    public override Task UnloadResources(IProgress<float>? progress) =>
        UnloadPlace(SceneNames.Garage, progress, GarageSceneController.Instance is { } garage ? garage.UnloadResources : null);

    /// <summary>The hall stays; the trucks of another garage take the place of these.</summary>
    public override async Task ReloadResources(IProgress<float>? progress)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var truckStep)
            .AddProgressStep(1, out var assetStep)
            .ReportProgress();
        var (truck, applyToProfile) = NeedToSelect;
        NeedToSelect = default;
        if (truck is not null)
            Managers.Player.SelectCar(truck, applyToProfile);
        await Platform.Loop.NextFrame();
        if (GarageSceneController.Instance is { } garage)
        {
            await Platform.Loop.Until(() =>
                garage.CurrentGarageInstanceIndex == (Managers.Player.SelectedGarageModel.CurrentValue?.Index ?? garage.CurrentGarageInstanceIndex));
            await garage.WhenTrucksAreHere();
        }
        GarageCameraManager.Instance?.ResetCurrentCamera();
        truckStep.Report(1);
        await SceneCleaner.Clean(assetStep);
    }

    protected override void _OnEnterInternal()
    {
        if (HasFailed)
        {
            base._OnEnterInternal();
            return;
        }
        var player = Managers.Player;
        player.HaveSeenPopupInCurrentGarageSession.Value = false;
        player.SafeModel.MarkPointsSeen();
        player.RateSuggestionModel.NewTruckObserveAtTheMoment.Value = false;
        DraylineBlackboard.HasClaimFailed = DraylineBlackboard.HasRankRewardFailed = false;

        ShowFirstWindows();
        base._OnEnterInternal();

        var action = OnEnterAction;
        OnEnterAction = null;
        action?.Invoke();
    }

    /// <summary>What every room with a truck has: the pointer turns the camera, and the top bar leads to the shop.</summary>
    internal static void ShowFirstWindows()
    {
        Managers.Windows.First<InteractionWindow>();
        Managers.Windows.Show<TopPanel>().SetFinanceBarAction(
            static () => MenuEventHelper.ShowShopGoldTab(false), static () => MenuEventHelper.ShowShopCashTab(false));
    }

    protected override void _OnExitInternal()
    {
        var hasFailed = HasFailed;
        base._OnExitInternal();
        if (!hasFailed)
            Managers.Windows.Hide<InteractionWindow>();
    }
}
