using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>A pop-up of one window. It ends when that is closed, and takes it along when it is left by another way.</summary>
public abstract class WindowPopupState(string name) : PopupState(name)
{
    Window? _window;

    /// <returns>The window, shown; none when there is nothing to show.</returns>
    protected abstract Window? Open();

    protected sealed override async Task Show()
    {
        if ((_window = Open()) is { } window)
            await Platform.Loop.Until(() => !window.Alive() || !window.IsShowing);
    }

    protected override void _OnExitInternal()
    {
        if (_window.Alive() && _window.IsShowing)
            Managers.Windows.Hide(_window);
        _window = null;
        base._OnExitInternal();
    }

    /// <summary>Leaves nothing else on the top bar.</summary>
    protected static void ShowBackButton(Action back)
    {
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.BackButton);
        topPanel.SetBackButtonAction(back);
    }
}
