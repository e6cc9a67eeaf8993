/*
 * Prepares the line in small steps that RaceGraph strings together. The scene is set first, then
 * the greeting or the consent screen may come, then the dials, and last the state that waits for
 * the throttle. Each step but the waiting one ends itself with Finish, and the graph picks the
 * next one. The two steps that show a screen await it first, so the race stands still behind it.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

// What happens at the line before the player may start.

public sealed class PreCountDownInitState() : DraylineState("PreCountDownInitState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceLinks.Screens.GameWindow.HideVersusPanel();
        RaceSceneController.Instance?.SetPlayersToStartPosition();
        GameCameraManager.SetCameraType(GameCameraType.StartDefault);
        Finish();
    }
}

/// <summary>The boss says hello.</summary>
public sealed class PreCountDownDialogState() : DraylineState("PreCountDownDialogState")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Finish stands after the wait; called earlier, it would let the graph bring up the dials
        // while the boss still speaks.
        await RaceLinks.Screens.ShowBossGreeting().SuppressThrow();
        if (Managers.Player?.SelectedLevelModel.Value is { } level)
            level.IsDialogGreetingShowed = true;
        Finish();
    }
}

public sealed class PreCountDownGDPRState() : DraylineState("PreCountDownGDPRState")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        await RaceLinks.Tutorial.ShowGDPR().SuppressThrow();
        Finish();
    }
}

public sealed class PreCountDownSetupHUDState() : DraylineState("PreCountDownSetupHUDState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // A missing scene or local truck counts as one without nitrous.
        var hasNitrous = RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics.NitrousAvailable ?? false;
        var window = RaceLinks.Screens.GameWindow;
        window.IsHUD_Visible = true;
        // The button values are flags: the throttle is in the set in both cases, and None adds
        // nothing to it.
        window.SetButtonsVisible(GameWindowButtonEnum.Throttle | (hasNitrous ? GameWindowButtonEnum.Nitrous : GameWindowButtonEnum.None));
        window.SetTachometerDisplayState(TachometerDisplayStateEnum.RPM);
        if (Debug.IsImmediateStart)
            ControlsEventsHelper.Throttle();
        Finish();
    }
}

/// <summary>Everybody waits for the player's foot.</summary>
public sealed class PreCountDownRaceState() : RaceState("PreCountDown", RaceStatusEnum.PreCountDown);
