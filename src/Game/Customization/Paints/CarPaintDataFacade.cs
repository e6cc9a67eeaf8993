using Drayline.Config;
using Drayline.Visuals;
using Velmora.Engine.Maths;

namespace Drayline.Customization;

/// <summary>What the paint menus work on.</summary>
public sealed record CarPaintDataFacade(IPaintModel PaintModel, ICustomizationCart CartModel, GarageCarView GarageCarView)
{
    /// <summary>What the truck will wear once the cart is paid.</summary>
    public PaintData ChosenPaint => CartModel.Paint.CurrentValue?.PaintData ?? PaintModel.RealPaint.CurrentValue;

    /// <summary>Speaks at once.</summary>
    public Observable<PaintData> ObserveChosenPaint => CartModel.Paint.CombineLatest(PaintModel.RealPaint, (_, _) => ChosenPaint);

    /// <summary>The colour in which the chosen paint shows the truck: an own colour starts from it.</summary>
    public Colour TruckColour => ChosenPaint switch
    {
        { HasOwnColour: true } own => own.Color,
        { PaintType: not CarPaintTypeEnum.Default, Info: { } named } => named.AlbedoColor.WithAlpha(1),
        _ => (GarageCarView.CarVisuals as CarVisuals)?.FactoryColour ?? Colour.White,
    };

    /// <summary>Ends the trying of a paint that is not in the cart.</summary>
    public void ResetPaintToCartValueOrDefault() => PaintModel.SetCurrentPaint(ChosenPaint);
}
