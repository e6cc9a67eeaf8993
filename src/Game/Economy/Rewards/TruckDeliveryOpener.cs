using Drayline.Config;
using Drayline.Profiles;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>A truck that was ordered has come. It stands in the garage already; whoever claims it selects it.</summary>
public sealed class TruckDeliveryOpener() : AbstractChestOpener(Managers.Windows)
{
    protected override Characters.Type? CharacterType => Characters.Type.Seller;
    protected override IEnumerable<CharacterWindow> Introduction() => [Window<CharacterTruckBoxOpenWindow>()];

    public Task Open(ChestContains chest) => Open(chest, false, false, true, true);

    public override async Task Open(ChestContains chest, bool showHomeMenu, bool goToMainMenu, bool changeClientModel, bool selectNewTruck) =>
        await Present(chest, changeClientModel);
}
