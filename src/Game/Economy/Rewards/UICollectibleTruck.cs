using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Visuals;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The picture of a truck that was won.</summary>
public sealed class UICollectibleTruck : Component
{
    readonly CompositeDisposable _preview = [];
    RawImage _truckPreview = null!;

    public void Show(TruckServerData truck)
    {
        _preview.Clear();
        var car = Managers.Player.GetCarModelByTUID(truck.TUID) ?? StockModel(truck);
        if (car is null)
            return;
        var preview = CarPreviewCache.Get(car, SnapshotType.GarageTruckSelect);
        _preview.Add(preview);
        _preview.Add(preview.Texture.Subscribe(texture => _truckPreview.Picture = texture));
        preview.UpdatePreviewTextureAsync().RunLogged();
    }

    protected override void OnDestroy() => _preview.Dispose();

    /// <summary>A truck that is only on offer stands in no garage.</summary>
    public static CarModel? StockModel(TruckServerData truck)
    {
        if (!ConfigManager.Config.Cars.TryGetValue(truck.ConfigKey, out var info) || info is null)
            return null;
        var car = new CarModel(truck.ConfigKey, truck.PrefabName, info, isNew: false, truck.Stars);
        car.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        return car;
    }
}
