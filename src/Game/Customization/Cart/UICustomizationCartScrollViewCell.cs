using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

public sealed class UICustomizationCartScrollViewCell : AbstractClickableScrollViewCell<ICartItem>
{
    Text title = null!, costLabel = null!;
    Icon _icon = null!;

    public override void ResetData(ICartItem item)
    {
        base.ResetData(item);
        (_icon.Name, title.Text) = item switch
        {
            ICartItemPart { Variant: 0 } part => (IconOf(part), Translation.Text(item.LocalizationTerm)),
            ICartItemPart part => (IconOf(part), LookNames.Of(part.PartType, part.Variant)),
            ICartItemPaint paint => ("paint", LookNames.Of(paint.PaintData)),
            _ => ("decal", LookNames.OfDecal(((ICartItemDecal)item).DecalData.DecalTextureId)),
        };
        costLabel.Text = LookNames.Of(item.Cost);
    }

    static string IconOf(ICartItemPart part) => part.PartType.ToString().ToLowerInvariant();
}
