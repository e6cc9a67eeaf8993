using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Visuals;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The picture of a truck that was won or is on offer.</summary>
public sealed class UICollectibleTruck : Component
{
    readonly CompositeDisposable _preview = [];
    RawImage _truckPreview = null!;

    public SnapshotType Snapshot { get; set; } = SnapshotType.GarageTruckSelect;

    public void Show(TruckServerData truck) => Show(Managers.Player.GetCarModelByTUID(truck.TUID) ?? DisplayTruck.Create(truck));

    public void Show(CarModel? car)
    {
        // Taken before the last one is let go: the same truck keeps its picture.
        var preview = car is null ? null : CarPreviewCache.Get(car, Snapshot);
        _preview.Clear();
        if (preview is null)
            return;
        _preview.Add(preview);
        _preview.Add(preview.Texture.Subscribe(texture => _truckPreview.Picture = texture));
        preview.UpdatePreviewTextureAsync().RunLogged();
    }

    protected override void OnDestroy() => _preview.Dispose();
}
