/*
 * Supplies a pack's cash: the amount is the configuration's silver for the shop ID of ProductId.
 */
using Velmora.Services.Store;

namespace Drayline.UI;

public sealed class ButtonSilver : ButtonPack
{
    public override int Amount => ConfigManager.InAppsConfig.SilverForIAP(ProductIds.ShopIdOf(ProductId));
    protected override string Tint => "cash";
    protected override string FormattedAmount => TextMeshStyles.CashStyle(Amount);
}
