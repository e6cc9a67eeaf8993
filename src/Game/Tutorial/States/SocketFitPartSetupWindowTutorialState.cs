using Drayline.Config;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Core.States;

/// <summary>The part setup, with a hint at the button that fits the part and at the figures that will change.</summary>
public sealed class SocketFitPartSetupWindowTutorialState() : PartSetupWindowState("SocketFitPartSetupWindowTutorialState")
{
    protected override Task Accompany(PartSetupWindow window)
    {
        if (!PartSetupWindow.CanFit)
            return Task.CompletedTask;
        return Managers.Tutorial.ShowTutorialWindow(window.DoImportButton, new TutorialHint
        {
            MessageTerm = "Windows/Tutorial/SocketFit/PartSetupWindow/Message_v2",
            MessageAlign = MessageAlign.Left,
            CharacterType = Characters.Type.Durir,
            SecondFadeTarget = (RectTransform)window.Figures.Transform,
        });
    }
}
