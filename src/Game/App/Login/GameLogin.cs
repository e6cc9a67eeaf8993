/*
 * Answers the login's questions from the tutorial's state, adds the debugging shortcuts once the
 * player is ready, and starts the first race if that step is active.
 */
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.MVVM.Models;

namespace Drayline.Core;

/// <summary>The windows and the tutorial, as the login needs them.</summary>
public sealed class GameLogin : LoginLinks
{
    public override bool IsFirstTruckToBuy => Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.TruckBuy);

    public override void PlayerReady()
    {
        if (Debug.IsDebugMode || Debug.IsLogsEnabled)
            DebugLevels.CreateLaunchScenesButtons(ConfigManager.Config);
        // The search includes inactive objects, so a hidden set of shortcuts also prevents a
        // second one.
        if (GameManager.Instance is { } game && game.Object.GetBelow<RemoteTestLevelShortcuts>(alsoInactive: true) is null)
            RemoteTestLevelShortcuts.Create(game.Transform);
    }

    public override bool StartFirstRace()
    {
        if (!Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial))
            return false;
        // The car must exist and be selected before the event asks for the race.
        Managers.Tutorial.CreateAndSelectPlayerCar();
        MainEventsHelper.ToGame(Managers.Tutorial.InitialRace);
        return true;
    }
}
