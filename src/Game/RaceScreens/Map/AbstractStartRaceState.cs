using Drayline.UI;

namespace Drayline.Core.States;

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
