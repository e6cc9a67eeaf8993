using Drayline.Config;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.Rendering;

namespace Drayline.Core.States;

/// <summary>The map with the races of all tiers.</summary>
public sealed class RaceSelectionState() : AbstractGarageState<RaceSelectionWindow>(
    "RaceSelectionState", TopPanelState.BackButtonFuelBarFinanceBar | TopPanelState.WindowName)
{
    Camera? _mainCamera;

    protected override void _OnEnterInternal()
    {
        var window = Managers.Windows.GetWindow<RaceSelectionWindow>();
        (window.RaceToOpen, window.TierToOpen) = (DraylineBlackboard.RaceToOpen, DraylineBlackboard.TierToOpen);
        // Whoever comes back from another screen later on finds the map alone.
        (DraylineBlackboard.RaceToOpen, DraylineBlackboard.TierToOpen) = (LevelTypeEnum.NotSet, CarTierEnum.UNKNOWN);
        base._OnEnterInternal();

        // Nothing is seen of the garage, so nothing of it is drawn.
        _mainCamera = Platform.Graphics.MainCamera;
        if (_mainCamera is not null)
            _mainCamera.Enabled = false;
    }

    protected override void _OnExitInternal()
    {
        if (_mainCamera.Alive())
            _mainCamera!.Enabled = true;
        base._OnExitInternal();
    }
}

/// <summary>Base of what runs while the map is shown. It can borrow the top bar and give it back as it was.</summary>
public abstract class AbstractRaceSelectionState(string name, bool isPreviousState = false) : DraylineState(name, isPreviousState)
{
    TopPanel? _topPanel;
    TopPanelState? _topPanelState;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _topPanel = Managers.Windows.FindWindow<TopPanel>();
    }

    protected void SetTopPanelState(TopPanelState state)
    {
        if (!_topPanel.Alive())
            return;
        _topPanelState = _topPanel!.State.Value;
        _topPanel.Setup(state);
    }

    protected void ResetTopPanelState()
    {
        if (_topPanel.Alive() && _topPanelState is { } before)
            _topPanel!.Setup(before);
        _topPanelState = null;
    }

    protected void SetTitle(Window window)
    {
        if (_topPanel.Alive())
            _topPanel!.SetCurrentWindowName(window.LocalizedName);
    }

    protected void SetBackButtonAction(Action action)
    {
        if (_topPanel.Alive())
            _topPanel!.SetBackButtonAction(action);
    }

    protected void ResetBackButtonAction()
    {
        if (_topPanel.Alive())
            _topPanel!.SetBackButtonAction(null);
    }
}

/// <summary>Waits until the map has shown what is new.</summary>
public sealed class InitRaceSelectionState() : AbstractRaceSelectionState("InitRaceSelectionState")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.GetWindow<RaceSelectionWindow>();
        await Platform.Loop.Until(() => !window.Alive() || window.IsActivated);
        Finish();
    }
}

/// <summary>The window before one kind of race.</summary>
public abstract class AbstractStartRaceState<TWindow>(string name) : AbstractRaceSelectionState(name) where TWindow : StartRaceWindow
{
    const int FramesToCover = 3;

    IDisposable? _covering;

    static RaceSelectionWindow MapWindow => Managers.Windows.GetWindow<RaceSelectionWindow>();

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.Show<TWindow>();
        SetBackButtonAction(() => window.OnBackKey());
        SetTitle(window);
        // By then the window has the blurred picture of the map that it stands on.
        _covering = Observable.TimerFrame(FramesToCover).Subscribe(static _ => MapWindow.Map.IsDrawn = false);
    }

    protected override void _OnExitInternal()
    {
        ResetBackButtonAction();
        _covering?.Dispose();
        MapWindow.Map.IsDrawn = true;
        SetTitle(MapWindow);
        Managers.Windows.Hide<TWindow>();
        base._OnExitInternal();
    }
}

public sealed class StartCareerRaceState() : AbstractStartRaceState<StartCareerRaceWindow>("StartCareerRaceState");
public sealed class StartLadderRaceState() : AbstractStartRaceState<StartLadderRaceWindow>("StartLadderRaceState");
public sealed class StartSeriesRaceState() : AbstractStartRaceState<StartSeriesRaceWindow>("StartSeriesRaceState");
public sealed class StartDailyRaceState() : AbstractStartRaceState<StartDailyRaceWindow>("StartDailyRaceState");
