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

    ICustomizationCart Cart { get; }

    ICustomizationCostProvider CostProvider { get; }

    /// <summary>Speaks once at the start and after every change of the look that is paid for.</summary>
    Observable<Unit> Customized { get; }

    /// <summary>Ends all trying.</summary>
    void Reset();

    /// <summary>Buys what is in the cart. False when the backend refused; then nothing has changed.</summary>
    Task<bool> ApplyCartItemsAsync();

    /// <summary>Takes a decal that was paid for off the truck. False when the backend refused; then nothing has changed.</summary>
    Task<bool> DeleteDecalLayerAsync(int layerId);
}
