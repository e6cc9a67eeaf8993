/*
 * Lists the paint types and gives each cell the stream of the chosen paint, so the marks follow
 * the cart without a new list.
 */
using Drayline.Config;

namespace Drayline.Customization;

public sealed class UIPaintTypesScrollView : UIBaseCustomizationWindowScrollView<UIPaintTypeClickableScrollViewCell, CarPaintModel>
{
    Observable<PaintData> _chosenPaint = Observable.Empty<PaintData>();

    public override IReadOnlyDictionary<MenuState, ScrollState> StatesMap => StatesMapping.PaintTypes;

    /// <param name="focusOn">None selects the first.</param>
    /// <param name="chosenPaint">Its type is marked as fitted.</param>
    public void Show(IEnumerable<CarPaintModel> paintTypes, CarPaintTypeEnum? focusOn, Observable<PaintData> chosenPaint)
    {
        // Set before ShowEntries, as SetCellData reads it for each cell it fills.
        _chosenPaint = chosenPaint;
        var types = paintTypes.ToList();
        // Only null falls back to the first; a type that is not in the list gives -1 and selects
        // none.
        ShowEntries(types, focusOn is null ? 0 : types.FindIndex(type => type.CarPaintType == focusOn));
    }

    public override void SetCellData(UIPaintTypeClickableScrollViewCell cell, CarPaintModel type)
    {
        base.SetCellData(cell, type);
        cell.MarkWhenChosen(_chosenPaint);
    }
}
