/*
 * Fills one line of the cart with the icon, title and cost that suit the kind of item.
 */
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

public sealed class UICustomizationCartScrollViewCell : AbstractClickableScrollViewCell<ICartItem>
{
    Text _title = null!, _costLabel = null!;
    Icon _icon = null!;

    /// <summary>
    /// Variant 0 must be tested before the general part. The last arm casts, so another kind of
    /// item throws until it has its own arm.
    /// </summary>
    public override void ResetData(ICartItem item)
    {
        base.ResetData(item);
        (_icon.Name, _title.Text) = item switch
        {
            ICartItemPart { Variant: 0 } part => (IconOf(part), Translation.Text(item.LocalizationTerm)),
            ICartItemPart part => (IconOf(part), LookNames.Of(part.PartType, part.Variant)),
            ICartItemPaint paint => ("paint", LookNames.Of(paint.PaintData)),
            _ => ("decal", LookNames.OfDecal(((ICartItemDecal)item).DecalData.DecalTextureId)),
        };
        _costLabel.Text = LookNames.Of(item.Cost);
    }

    static string IconOf(ICartItemPart part) => part.PartType.ToString().ToLowerInvariant();
}
