using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Core.States;

/// <summary>Here is the pedal, there is the green zone.</summary>
public sealed class RaceInitialPreCountDownRaceTutorialState()
    : AbstractPreCountDownRaceTutorialState("RaceInitialPreCountDownTutorialState")
{
    protected override void _OnEnterInternal()
    {
        // Whoever has lost drives again with the last race's words still on the gauge.
        Managers.Windows?.FindWindow<GameWindow>()?.Tachometer.Notification.Set("", UINotification.Type.Hint, UINotification.Style.Neutral, timeout: 0);
        base._OnEnterInternal();
    }

    protected override TutorialHint TutorialTask(GameWindow window) => new()
    {
        MessageTerm = "Windows/Tutorial/Initial/Pedal/Message",
        MessageAlign = MessageAlign.Left,
        HandTarget = window.ThrottleButton.RectTransform,
        SecondFadeTarget = (RectTransform)window.Tachometer.Transform,
        ArrowTarget = (RectTransform)window.Tachometer.Transform,
        ArrowOffset = new(window.Tachometer.GreenZoneOffset, 1.1f),
    };
}
