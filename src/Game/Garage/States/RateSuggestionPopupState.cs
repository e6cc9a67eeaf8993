using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Asks for a rating.</summary>
public sealed class RateSuggestionPopupState() : PopupState("RateSuggestionPopupState")
{
    protected override async Task Show()
    {
        Managers.Player.RateSuggestionModel.MarkShown();
        var window = Managers.Windows.Show<RateSuggestionWindow>();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.BackButton);
        topPanel.SetBackButtonAction(() => window.OnBackKey());
        await Platform.Loop.Until(() => !window.Alive() || !window.IsShowing);
    }
}
