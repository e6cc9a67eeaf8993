/*
 * Shows a paint type by its name and a ball in one of its colours, with a mark while the chosen
 * paint is of that type.
 */
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.Customization;

public sealed class UIPaintTypeClickableScrollViewCell : UICustomizationCell<CarPaintModel>
{
    const int IconPixels = 128;

    Text _name = null!;
    UIOwnedPicture _icon = null!;
    SceneObject _fittedMark = null!;

    public override string Name => LookNames.Of(Data.CarPaintType);

    public override void ResetData(CarPaintModel paint)
    {
        base.ResetData(paint);
        var type = paint.CarPaintType;
        _name.Term = ProjectConstants.PaintCategoryTerm(type);
        // Not the first colour of each, or the row would be all red.
        var named = paint.PaintInfoList.FindAll(static colour => colour.ColorName != CarPaintColorEnum.Custom);
        // The type's number picks the colour: with five named ones, type 3 takes index 3 and type
        // 7 takes index 2. A type without named colours shows its first entry.
        var sample = named.Count == 0 ? paint.PaintInfoList[0] : named[(int)type % named.Count];
        _icon.Show(sample, () => new PaintSwatch(type, sample).Ball(IconPixels));
    }

    /// <summary>
    /// Call it after ResetData, which clears Bindings and would end this subscription.
    /// </summary>
    public void MarkWhenChosen(Observable<PaintData> chosenPaint) =>
        chosenPaint.Subscribe(chosen => _fittedMark.ActiveSelf = chosen.PaintType == Data.CarPaintType).AddTo(Bindings);
}
