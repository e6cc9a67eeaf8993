using Drayline.Config;
using Drayline.Core.Events;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Points at the one button of the home screen that leads on. The button itself opens the next screen.</summary>
public abstract class AbstractHomeMenuTutorialState(string name) : AbstractTutorialState(name)
{
    protected virtual TopPanelState TopPanelState => TopPanelState.ProfileFuelBarFinanceBar;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.GetWindow<MainWindow>();
        if (!window.IsShowing)
            Managers.Windows.Show(window);
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState);
        topPanel.SetBackButtonAction(MainEventsHelper.TryQuitGame);
        if (!topPanel.IsShowing)
            Managers.Windows.Show(topPanel);
        FinishAfter(TutorialTask(window));
    }

    protected abstract Task TutorialTask(MainWindow window);

    /// <param name="term">None: only the hand shows the way.</param>
    protected static Task Point(
        UIButton button, string? term = null, MessageAlign align = MessageAlign.TopLeft, Characters.Type character = Characters.Type.Chet) =>
        Managers.Tutorial.ShowTutorialWindow(button, new TutorialHint { MessageTerm = term, MessageAlign = align, CharacterType = character });
}
