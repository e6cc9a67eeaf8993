/*
 * Gives the states of the map shared access to the top bar, which is looked up anew on each entry.
 * A derived state must call the base entry first, since the helpers do nothing while no living
 * panel is known. What a state changes on the bar it has to give back itself, through the matching
 * reset.
 */
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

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
        // One state is remembered, so a second call before the reset would replace the one to
        // return to.
        _topPanelState = _topPanel!.State.Value;
        _topPanel.Setup(state);
    }

    protected void ResetTopPanelState()
    {
        if (_topPanel.Alive() && _topPanelState is { } before)
            _topPanel!.Setup(before);
        // Forgotten even if the panel is gone, so a repeated reset changes nothing.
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
