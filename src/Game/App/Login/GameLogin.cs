using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core;

/// <summary>The windows and the tutorial, as the login needs them.</summary>
public sealed class GameLogin : LoginLinks
{
    public override bool IsFirstTruckToBuy => Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.TruckBuy);

    public override bool StartFirstRace()
    {
        if (!Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial))
            return false;
        Managers.Tutorial.CreateAndSelectPlayerCar();
        MainEventsHelper.ToGame(Managers.Tutorial.InitialRace);
        return true;
    }
}
