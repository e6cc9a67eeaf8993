/*
 * Opens chests and rewards with made-up contents, so that none has to be bought or earned. Reward
 * enters RewardsState inside the current main state, which must be a nested one, waits for the
 * opener and then goes back. The ways differ only in the opener they hand over.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Profiles;
using Drayline.UI;
using Velmora.Engine.States;

namespace Drayline.Debugging;

sealed class RewardSamples : WindowSamples
{
    /// <summary>
    /// Reward takes a function, so each run makes its own opener, and only after RewardsState has
    /// been entered.
    /// </summary>
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["CharacterChestOpenWindow"] = Reward(() => new ChestOpener(Managers.Windows, ChestEnum.Parts)),
        ["CharacterTruckBoxOpenWindow"] = Reward(() => new ChestOpener(Managers.Windows, ChestEnum.GoldTruck)),
        ["CharacterProgressToNewRankWindow"] = Reward(() => new RankChestOpener(Managers.Windows)),
        ["CharacterChestCollectWindow"] = Reward(() => new RewardOpener(Managers.Windows)),
    };

    /// <summary>In the garage, with the home screen out of the way.</summary>
    static Func<Task> Reward(Func<AbstractChestOpener> opener) => Ask(async () =>
    {
        ((NestedState)GameManager.Instance!.MainStateMachine.Current!).Inner!.Enter(new RewardsState());
        await opener().Open(
            new ChestContains { Silver = 12_500, Gold = 40 },
            showHomeMenu: false, goToMainMenu: false, changeClientModel: false, selectNewTruck: false);
        // Undoes the Enter above; goToMainMenu is false because the way back is taken here.
        CommonEventsHelper.ReturnToPreviousState();
    });
}
