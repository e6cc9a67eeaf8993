/*
 * Turns the colours of one paint type into entries that each watch the cart and the real paint,
 * and shows them by priority. Init has to come before Show.
 */
using Drayline.Config;

namespace Drayline.Customization;

/// <summary>The colours of one paint type.</summary>
public sealed class UIPaintColorsScrollView : UIBaseCustomizationWindowScrollView<UIPaintColorClickableScrollViewCell, PaintColor>
{
    CarPaintDataFacade _facade = null!;

    public override IReadOnlyDictionary<MenuState, ScrollState> StatesMap => StatesMapping.PaintColors;

    public void Init(CarPaintDataFacade facade) => _facade = facade;

    public void Show(CarPaintTypeEnum type, int colorIndex)
    {
        var inCart = _facade.CartModel.Paint.Select(static line => line?.PaintData);
        // The index is the place in PaintInfoList, taken before the sort, because the cart and the
        // real paint are compared by it.
        var colours = _facade.PaintModel.AvailablePaints[type].PaintInfoList
            .Select((info, index) => new PaintColor(
                type, index, info, inCart, _facade.PaintModel.RealPaint.Select(real => (real.PaintType, real.ColorIndex) == (type, index))))
            .OrderBy(static colour => colour.PaintInfo.Priority)
            .ToList();
        // Finds the row's own index after the sort; a colour that is not there gives -1.
        ShowEntries(colours, colours.FindIndex(colour => colour.ColorIndex == colorIndex));
    }
}
