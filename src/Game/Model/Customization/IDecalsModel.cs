using Drayline.MVVM.Models;

namespace Drayline.Customization;

public interface IDecalsModel : IModel
{
    int GenerateUniqueLayerId();

    ReadOnlyReactiveProperty<int> MaxDecalLayerCount { get; }

    /// <summary>What the truck shows now; the editor changes it directly.</summary>
    ReactiveList<DecalData> CurrentDecalLayers { get; }

    /// <summary>What the player has paid for.</summary>
    ReactiveList<DecalData> RealDecalLayers { get; }

    void SetRealDecalLayers(IReadOnlyList<DecalData> layers);
}
