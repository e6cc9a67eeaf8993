using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.Customization;

public interface IPaintModel : IModel
{
    bool IsPaintable { get; }

    /// <summary>What the truck shows now, perhaps only to try it.</summary>
    ReadOnlyReactiveProperty<PaintData> CurrentPaint { get; }

    /// <summary>What the player has paid for.</summary>
    ReadOnlyReactiveProperty<PaintData> RealPaint { get; }

    IReadOnlyDictionary<CarPaintTypeEnum, CarPaintModel> AvailablePaints { get; }

    void SetCurrentPaint(PaintData paint);

    void SetRealPaint(PaintData paint);

    /// <summary>The paint's type with this paint's colour chosen.</summary>
    CarPaintModel GetCarPaintModel(PaintData paint);
}
