/*
 * Brings up the HUD, the pedals and the tachometer at the line and finishes at once, so the graph
 * goes on to wait for the throttle.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

public sealed class PreCountDownSetupHUDState() : DraylineState("PreCountDownSetupHUDState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Without a race scene or a local truck this is false, and the nitrous button stays
        // hidden.
        var hasNitrous = RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics.NitrousAvailable ?? false;
        var window = RaceLinks.Screens.GameWindow;
        window.IsHUD_Visible = true;
        window.SetButtonsVisible(GameWindowButtonEnum.Throttle | (hasNitrous ? GameWindowButtonEnum.Nitrous : GameWindowButtonEnum.None));
        window.SetTachometerDisplayState(TachometerDisplayStateEnum.RPM);
        if (Debug.IsImmediateStart)
            ControlsEventsHelper.Throttle();
        Finish();
    }
}
