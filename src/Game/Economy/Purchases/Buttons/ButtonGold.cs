/*
 * Supplies a pack's gold: the amount is looked up by the shop ID belonging to ProductId.
 */
using Velmora.Services.Store;

namespace Drayline.UI;

public sealed class ButtonGold : ButtonPack
{
    public override int Amount => ConfigManager.InAppsConfig.GoldForIAP(ProductIds.ShopIdOf(ProductId));
    protected override string Tint => "gold";
    protected override string FormattedAmount => TextMeshStyles.GoldStyle(Amount);
}
