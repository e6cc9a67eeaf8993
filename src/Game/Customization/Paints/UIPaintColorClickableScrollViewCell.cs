/*
 * Shows one colour of a paint type as a plate; the name appears only on the player's own colour,
 * and the mark follows the cart and the real paint.
 */
using System.Numerics;

namespace Drayline.Customization;

public sealed class UIPaintColorClickableScrollViewCell : UICustomizationCell<PaintColor>
{
    /// <summary>That of the cell.</summary>
    static readonly Vector2 _swatchSize = new(180, 144);

    UIOwnedPicture _icon = null!;
    SceneObject _name = null!, _fittedMark = null!;

    public override string Name => LookNames.Of(Data.Paint);

    public override void ResetData(PaintColor colour)
    {
        base.ResetData(colour);
        // An equal PaintInfo keeps the plate that is there, so nothing is drawn again.
        _icon.Show(colour.PaintInfo, () => new PaintSwatch(colour.PaintType, colour.PaintInfo).Plate(_swatchSize));
        _name.ActiveSelf = colour.IsCustom;
        colour.IsFitted.Subscribe(isFitted => _fittedMark.ActiveSelf = isFitted).AddTo(Bindings);
    }
}
