using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Base of every state of the garage menu.</summary>
public abstract class AbstractGarageState(string name, bool isPreviousState = false) : DraylineState(name, isPreviousState)
{
    static readonly PerHost<bool> _useOrbitFreeLookCameraBlend = new();

    /// <summary>What is bound while the state is current.</summary>
    protected CompositeDisposable _disposables = [];

    /// <summary>While it is set, the picture glides from the truck before to the one that is selected.</summary>
    public static bool UseOrbitFreeLookCameraBlend
    {
        get => _useOrbitFreeLookCameraBlend.Value;
        set => _useOrbitFreeLookCameraBlend.Value = value;
    }

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _disposables = [];
        // A new truck is left to the camera that shows it driving in. Without a truck the hall is shown.
        Managers.Player.SelectedCarModel
            .Select(static truck => truck is null ? Observable.Return(false) : truck.IsNew)
            .Switch()
            .Where(static isNew => !isNew)
            .Subscribe(static _ => LookAtTruck())
            .AddTo(_disposables);
    }

    static void LookAtTruck()
    {
        if (GarageCameraManager.Instance is not { } cameras)
            return;
        if (UseOrbitFreeLookCameraBlend)
        {
            cameras.OrbitFreeLookBlendHelperCamera.CopyState(cameras.Shown);
            cameras.SetCameraType(GarageCameraType.OrbitFreeLookBlendHelper);
            cameras.ManualUpdate();
        }
        cameras.SetCameraType(GarageCameraType.OrbitFreeLook);
    }

    protected override void _OnExitInternal()
    {
        base._OnExitInternal();
        _disposables.Dispose();
    }
}

/// <summary>A state that shows one window as long as it is current, with what that window needs of the top bar.</summary>
public abstract class AbstractGarageState<TWindow>(string name, TopPanelState topPanelState, bool isPreviousState = false)
    : AbstractGarageState(name, isPreviousState) where TWindow : Window
{
    protected readonly TopPanelState _topPanelState = topPanelState;

    /// <summary>What the back button does; none leaves it to the window.</summary>
    protected virtual Action? BackButtonAction =>
        IsPreviousState ? CommonEventsHelper.ReturnToPreviousState : MenuEventHelper.ShowHomeMenu;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.Show<TWindow>();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        // Whoever has no truck yet has one way only.
        topPanel.Setup(Managers.Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.TruckBuy) ? _topPanelState : TopPanelState.None);
        topPanel.SetCurrentWindowName(window.LocalizedName);
        if (BackButtonAction is { } back)
            topPanel.SetBackButtonAction(back);
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.Hide<TWindow>();
        base._OnExitInternal();
    }
}
