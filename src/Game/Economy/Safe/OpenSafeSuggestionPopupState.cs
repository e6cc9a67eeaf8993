using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Shows the safe: once when it is full, and whenever the player asks.</summary>
public sealed class OpenSafeSuggestionPopupState() : WindowPopupState("OpenSafeSuggestionPopupState")
{
    protected override Window? Open()
    {
        var window = Managers.Windows.Show<OpenSafeWindow>();
        window.OnClose = () => Finish();
        ShowBackButton(window.OnClose);
        return window;
    }
}
