using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Greets the player with an event.</summary>
public abstract class PopupEventBannerState<TWindow>(string name) : WindowPopupState(name) where TWindow : EventPopupWindow
{
    /// <summary>Notes that the player has seen it today.</summary>
    protected abstract void AfterShow();

    protected sealed override Window? Open()
    {
        ShowBackButton(() => Finish());
        var window = Managers.Windows.Show<TWindow>();
        AfterShow();
        return window;
    }
}
