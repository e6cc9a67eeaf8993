using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.Customization;

/// <summary>
/// The look of one truck, twice: as the player has paid for it, and as the truck shows it while the player tries things.
/// </summary>
public interface ICustomizationModel : IModel
{
    IPartsModel PartsModel { get; }

    IPaintModel PaintModel { get; }

    IDecalsModel DecalsModel { get; }

    /// <summary>Speaks once at the start and after every change of the look that is paid for.</summary>
    Observable<Unit> Customized { get; }

    /// <summary>Ends all trying.</summary>
    void Reset();
}

public sealed class CustomizationModel : ICustomizationModel
{
    readonly CustomizationCostProvider costProvider;

    public CustomizationModel(CarModel carModel)
    {
        CarModel = carModel;
        PartsModel = new PartsModel(carModel.TruckServerData);
        PaintModel = new PaintModel(carModel.TruckServerData);
        DecalsModel = new DecalsModel(carModel.TruckServerData);
        costProvider = new CustomizationCostProvider(carModel);
    }

    public CarModel CarModel { get; }

    public IPartsModel PartsModel { get; }

    public IPaintModel PaintModel { get; }

    public IDecalsModel DecalsModel { get; }

    public ICustomizationCostProvider CostProvider => costProvider;

    public Observable<Unit> Customized => Observable.Merge(
        PaintModel.RealPaint.Skip(1).AsUnitObservable(),
        PartsModel.RealParts.ObserveReplace.AsUnitObservable(),
        DecalsModel.RealDecalLayers.ObserveReplace.AsUnitObservable(),
        DecalsModel.RealDecalLayers.ObserveCount.Skip(1).AsUnitObservable())
        .Prepend(Unit.Default);

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        PartsModel.ApplyConfig(config, additionalConfig);
        PaintModel.ApplyConfig(config, additionalConfig);
        DecalsModel.ApplyConfig(config, additionalConfig);
        costProvider.ApplyConfig(config, additionalConfig);
    }

    public void Reset()
    {
        PaintModel.SetCurrentPaint(PaintModel.RealPaint.Value);
        foreach (var part in CustomizationUtils.CustomizableParts)
            PartsModel.SetVisualPart(part, PartsModel.RealParts[part]);
        DecalsModel.CurrentDecalLayers.Clear();
        DecalsModel.CurrentDecalLayers.AddRange(DecalsModel.RealDecalLayers);
    }
}
