/*
 * Binds the colour picker both ways to the entry's CustomColor, from which its Paint is made.
 */
using System.Numerics;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

public sealed class UIPaintCustomScrollViewCell : UICustomizationCell<PaintColor>
{
    HSVColorPicker _hsvColorPicker = null!;

    public override string Name => LookNames.Of(Data.Paint);

    protected override Vector3 SelectedScale => Vector3.One;

    public override void ResetData(PaintColor colour)
    {
        base.ResetData(colour);
        // Ends with the entry, or the sliders would go on changing the former one's colour.
        _hsvColorPicker.Color.TwoWayBinding(colour.CustomColor).AddTo(Bindings);
    }
}
