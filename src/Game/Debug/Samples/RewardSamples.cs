using Drayline.Config;
using Drayline.Profiles;
using Drayline.UI;

namespace Drayline.Debugging;

sealed class RewardSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["CharacterChestOpenWindow"] = Reward(() => new ChestOpener(Managers.Windows, ChestEnum.Parts)),
        ["CharacterTruckBoxOpenWindow"] = Reward(() => new ChestOpener(Managers.Windows, ChestEnum.GoldTruck)),
        ["CharacterProgressToNewRankWindow"] = Reward(() => new RankChestOpener(Managers.Windows)),
        ["CharacterChestCollectWindow"] = Reward(() => new RewardOpener(Managers.Windows)),
    };

    static Func<Task> Reward(Func<AbstractChestOpener> opener) => Ask(() => opener().Open(
        new ChestContains { Silver = 12_500, Gold = 40 },
        showHomeMenu: false, goToMainMenu: false, changeClientModel: false, selectNewTruck: false));
}
