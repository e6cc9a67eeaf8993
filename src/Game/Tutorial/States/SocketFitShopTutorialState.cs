using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Durir has seen what was in the chest, and leads out of the shop.</summary>
public sealed class SocketFitShopTutorialState() : AbstractShopTutorialState("SocketFitShopTutorialState")
{
    protected override bool EnableSwipe => true;

    protected override Task TutorialTask(ShopWindow shop) => this.TalkAndPointAt("T17A_SocketFit", Managers.Windows.GetWindow<TopPanel>().ButtonBack);
}
