using System.Numerics;
using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.Core;

/// <summary>The showroom, with one truck on its turntable.</summary>
public sealed class StoreSceneController : BaseSceneController<StoreSceneController>
{
    Transform _storeCarRoot = null!;
    StoreCarView? _storeCarView;

    public override Task LoadResources(IProgress<float>? progress)
    {
        _storeCarView = ResourceManager.CreateCarView<StoreCarView>(_storeCarRoot);
        _storeCarView.SetAnimationState(AnimationStateEnum.Garage);
        return base.LoadResources(progress);
    }

    public override async Task UnloadResources(IProgress<float>? progress)
    {
        await base.UnloadResources(progress);
        if (_storeCarView.Alive())
            _storeCarView.Object.Destroy();
        _storeCarView = null;
    }

    /// <summary>Shows another truck. Asked for several in a row, it shows the last.</summary>
    public async Task ShowAsync(TruckStoreConfigServerData? offer)
    {
        if (offer is null || _storeCarView is not { } view)
            return;
        await view.SetCarModelAsync(CreateTruck(offer));
        if (!view.Alive())
            return;
        // The rig's origin lies at an axle; the truck shall turn around its middle.
        var middle = view.LocalBounds.Centre;
        view.Transform.LocalPosition = new Vector3(-middle.X, 0, -middle.Z);
        var shift = view.Transform.LocalPosition;
        StoreCameraManager.Instance?.OrbitFreeMoveCamera.SetCarLocalBounds(new(view.LocalBounds.Min + shift, view.LocalBounds.Max + shift));
    }

    /// <summary>A truck that is only looked at.</summary>
    public static CarModel CreateTruck(TruckStoreConfigServerData offer)
    {
        var truck = new CarModel(offer.ConfigKey, offer.PrefabName, ConfigManager.Config.Cars[offer.ConfigKey], isNew: false, stars: 1);
        truck.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        return truck;
    }
}
