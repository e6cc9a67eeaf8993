/*
 * Keeps truck views in step with the selected garage. A change in the garage's car count or in a
 * truck's IsNew runs ShowTrucks, which parks known trucks on spots and keeps new ones inactive
 * until EnterCar calls them. Each view's load task sits in _loading, where EnterCar and
 * LoadResources wait for it. EnterCar then sets up sound, camera, controller and door; physics
 * steps move the truck, and FinishCar has to follow to close the door and bring back the parked
 * trucks and the music.
 */
using System.Numerics;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Drayline.UI;
using Drayline.Visuals;

namespace Drayline.Core;

/// <summary>
/// Shows the trucks of the selected garage on their spots, keeps the camera at the selected one, and lets new trucks drive in.
/// </summary>
public sealed class GarageSceneController : BaseSceneController<GarageSceneController>, IGarageEntrance
{
    /// <summary>The camera looks at the truck's right front at first: degrees from behind it.</summary>
    const float StartTurn = -136;

    /// <summary>
    /// AddOld takes the first spot without children, and EnterCar treats the last one as the middle
    /// of the hall.
    /// </summary>
    readonly List<Transform> _garageCarSpots = [];
    Transform _startPointPosition = null!, _endPointPosition = null!;
    CarPathBehaviour _garagePreviewCarPathBehaviour = null!;
    RollupDoorController _entranceDoor = null!;

    readonly Dictionary<CarModel, GarageCarView> _oldCars = [];
    readonly Dictionary<CarModel, GaragePreviewCarView> _newCars = [];
    /// <summary>
    /// One task per view, stored when the view is created and dropped with it. A finished task
    /// stays, so waiting for it again returns at once.
    /// </summary>
    readonly Dictionary<CarModel, Task> _loading = [];
    readonly List<IDisposable> _previews = [];
    /// <summary>
    /// Setting a new subscription disposes of the previous one, so the count of a garage that was
    /// left no longer triggers ShowTrucks.
    /// </summary>
    readonly SerialDisposable _garageBindings = new();
    CompositeDisposable _truckBindings = [];
    IDisposable? _selectedGarage;
    GaragePreviewCarController? _garagePreviewCarController;
    NewTruckEngineSound? _engineSound;
    /// <summary>
    /// The truck last asked for. EnterCar compares it after its wait, so a later call or FinishCar
    /// withdraws an entry that is still loading.
    /// </summary>
    CarModel? _entering;

    /// <summary>The garage whose trucks are shown.</summary>
    public int CurrentGarageInstanceIndex { get; private set; } = -1;

    /// <summary>Nothing in the game uses it today.</summary>
    public RollupDoorController EntranceDoor => _entranceDoor;
    /// <summary>
    /// Null when no truck is selected, and also when the selected one has no parked view, as with a
    /// truck that is still new.
    /// </summary>
    public GarageCarView? GetCurrentCarView => Managers.Player.SelectedCarModel.CurrentValue is { } truck ? _oldCars.GetValueOrDefault(truck) : null;
    /// <summary>Nothing in the game uses it today.</summary>
    public CarVisuals? GetCurrentCarVisuals => GetCurrentCarView?.CarVisuals as CarVisuals;

    public Vector3 GetPreviewStartPointPosition() => _startPointPosition.Position;
    public Vector3 GetPreviewEndPointPosition() => _endPointPosition.Position;
    public Vector3 GetEntranceDoorPosition() => _entranceDoor.Transform.Position;
    float IGarageEntrance.DoorClearance => _entranceDoor.Clearance;
    float IGarageEntrance.DoorOpenSpeedMS => _entranceDoor.OpenSpeedMS;

    protected override void OnStart() => _selectedGarage = Managers.Player.SelectedGarageModel.Subscribe(garage =>
    {
        if (garage is null)
            return;
        CurrentGarageInstanceIndex = garage.Index;
        _garageBindings.Disposable = garage.Cars.ObserveCount.Subscribe(_ => ShowTrucks(garage));
    });

    protected override void OnEnable() => EventSystem<ColliderRayCastHit>.Subscribe(SelectTruck);

    protected override void OnDisable() => EventSystem<ColliderRayCastHit>.Unsubscribe(SelectTruck);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _selectedGarage?.Dispose();
        _garageBindings.Dispose();
        _truckBindings.Dispose();
        // Left while a truck was driving in.
        if (_garagePreviewCarController is not null)
            BringMusicBack();
    }

    /// <summary>The pictures of the garage's trucks and of a new offer are taken now, all others when somebody wants to see them.</summary>
    public override async Task LoadResources(IProgress<float>? progress)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var baseStep)
            .AddProgressStep(10, out var previewStep)
            .ReportProgress();
        await base.LoadResources(baseStep);
        await WhenTrucksAreHere();

        var selected = Managers.Player.SelectedGarageModel.CurrentValue;
        // Copied, because the loop waits between trucks and the player's collection may change
        // meanwhile.
        CarModel[] trucks = [.. Managers.Player.Trucks];
        for (var i = 0; i < trucks.Length; i++)
        {
            var card = CarPreviewCache.Get(trucks[i], SnapshotType.GarageTruckSelect);
            // Stored before the await, so that UnloadResources still disposes of it if taking the
            // picture is cancelled.
            _previews.Add(card);
            if (selected?.Cars.Contains(trucks[i]) == true)
                await card.UpdatePreviewTextureAsync(DestroyToken);
            // Each truck counts as two halves: with four trucks, the first reports 0.125 and then
            // 0.25.
            previewStep.Report((i + 0.5f) / trucks.Length);
            _previews.Add(CarPreviewCache.Get(trucks[i], SnapshotType.GarageSuiatableTruck));
            previewStep.Report((i + 1f) / trucks.Length);
            await Platform.Loop.NextFrame(token: DestroyToken);
        }
        await TakePictureOfNewOffer();
        previewStep.Report(1);
    }

    /// <summary>Its banner greets the player. Such a large picture, taken then, would hold up a frame.</summary>
    async Task TakePictureOfNewOffer()
    {
        if (Managers.Player.OffersModel.AvailableBanner.CurrentValue?.IAPData.Truck is not { } record || DisplayTruck.Create(record) is not { } truck)
            return;
        var picture = CarPreviewCache.Get(truck, SnapshotType.ShopOffer);
        _previews.Add(picture);
        await picture.UpdatePreviewTextureAsync(DestroyToken);
    }

    public override Task UnloadResources(IProgress<float>? progress)
    {
        foreach (var preview in _previews)
            preview.Dispose();
        _previews.Clear();
        return base.UnloadResources(progress);
    }

    /// <summary>All trucks of the garage have been read.</summary>
    public Task WhenTrucksAreHere() => Task.WhenAll(_loading.Values);

    /// <summary>Lets a new truck drive in: through the rising door to the middle of the hall.</summary>
    public async Task EnterCar(CarModel truck)
    {
        _entering = truck;
        // Throws unless ShowTrucks has already filed this truck as new.
        var view = _newCars[truck];
        // Load switches a new view off at its end, so the view may be switched on only after this
        // wait.
        await _loading[truck];
        // The player did not wait for it.
        if (_entering != truck || !view.Alive())
            return;

        view.Object.ActiveSelf = true;
        // Whoever stands in the middle makes room meanwhile.
        foreach (var parked in _oldCars.Values)
            parked.Object.ActiveSelf = Vector3.Distance(parked.Transform.Position, _garageCarSpots[^1].Position) > 1;
        var path = _garagePreviewCarPathBehaviour.CarPath;
        view.SetCarPath(path);
        // The start point is turned into a position along the path, the same measure that OnUpdate
        // uses for the engine sound.
        view.SetCarForwardToPathPosition(path.GetPosition(GetPreviewStartPointPosition()));
        view.SetOrthoMovementCurve(null);
        view.ResetPhysics();
        view.CarPhysics.GaragePreview = true;

        if (SimpleAudioManager.Instance is { } audio)
        {
            audio.FadeMusic(DefaultUIConstants.FadeDurationMs * 4 / 1000f, 0).RunLogged();
            audio.RaceVolumeFadeValue = 1;
            audio.RaceSoundsVolume = 1;
            // Without car info or a sound for its tier the truck drives in silently: _engineSound
            // stays null and OnUpdate does nothing.
            if (truck.CarInfo is { } info && audio.GetTruckSounds(info.baseCarTier) is { } engine)
                _engineSound = new NewTruckEngineSound(engine);
        }
        GarageCameraManager.Instance?.NewCarPreviewCamera.SetTarget(view);
        // While this is set a drive-in is under way: physics steps are passed on, and OnDestroy
        // knows that the music must be restored.
        _garagePreviewCarController = new GaragePreviewCarController(view, this);
        _entranceDoor.Open(immediate: false);
    }

    public void FinishCar()
    {
        _entering = null;
        _garagePreviewCarController = null;
        _entranceDoor.Close(immediate: false);
        foreach (var parked in _oldCars.Values)
            parked.Object.ActiveSelf = true;
        BringMusicBack();
    }

    void BringMusicBack()
    {
        // Released before the audio manager is looked up, so it goes even when that no longer
        // exists.
        _engineSound?.Dispose();
        _engineSound = null;
        if (SimpleAudioManager.Instance is not { } audio)
            return;
        audio.RaceVolumeFadeValue = 0;
        audio.RaceSoundsVolume = 0;
        audio.FadeMusic(DefaultUIConstants.FadeDurationMs * 4 / 1000f, 1).RunLogged();
    }

    protected override void OnPhysicsStep() => _garagePreviewCarController?.UpdatePreviewPhysics(Platform.Clock.PhysicsStep);

    protected override void OnUpdate()
    {
        if (_engineSound is null || _garagePreviewCarController is not { } driver)
            return;
        var path = _garagePreviewCarPathBehaviour.CarPath;
        var start = path.GetPosition(GetPreviewStartPointPosition());
        var end = path.GetPosition(GetPreviewEndPointPosition());
        // Share of the way between the two points: with start 10, end 30 and the truck's front at
        // 25 it is 0.75. It is not clamped here, so it can leave the range 0 to 1.
        _engineSound.Update((driver.CarView.GetCarForwardPathPosition() - start) / (end - start));
    }

    void ShowTrucks(GarageModel garage)
    {
        // All truck subscriptions are rebuilt below; keeping the old ones would add another set
        // with each call.
        _truckBindings.Dispose();
        _truckBindings = [];
        // ToArray is needed because Remove changes the dictionary being read.
        foreach (var truck in _oldCars.Keys.Where(truck => truck.IsNew.CurrentValue || !garage.Cars.Contains(truck)).ToArray())
            Remove(_oldCars, truck);
        // Both removals come before any adding. They free spots, and Remove also drops the truck's
        // _loading entry: for a truck that has just stopped being new, the reverse order would
        // delete the task AddOld had stored.
        foreach (var truck in _newCars.Keys.Where(truck => !truck.IsNew.CurrentValue || !garage.Cars.Contains(truck)).ToArray())
            Remove(_newCars, truck);
        foreach (var truck in garage.Cars)
        {
            if (truck.IsNew.CurrentValue)
                AddNew(truck);
            else
                AddOld(truck);
            // Skip(1) drops the current value delivered on subscribing; without it ShowTrucks
            // would call itself without end.
            _truckBindings.Add(truck.IsNew.Skip(1).Subscribe(_ => ShowTrucks(garage)));
            _truckBindings.Add(truck.IsSelected.Where(static isSelected => isSelected).Subscribe(_ => PlaceCamera(truck)));
        }
    }

    void AddOld(CarModel truck)
    {
        // With no empty spot left the truck gets no view, and the next ShowTrucks tries again.
        if (!_oldCars.ContainsKey(truck) && _garageCarSpots.Find(static spot => spot.Children.Count == 0) is { } spot)
            _loading[truck] = Load(_oldCars[truck] = ResourceManager.CreateCarView<GarageCarView>(spot), truck);
    }

    void AddNew(CarModel truck)
    {
        if (!_newCars.ContainsKey(truck))
            _loading[truck] = Load(_newCars[truck] = ResourceManager.CreateCarView<GaragePreviewCarView>(Transform), truck);
    }

    async Task Load(AbstractCarView view, CarModel truck)
    {
        view.SetAnimationState(AnimationStateEnum.Garage);
        await view.SetCarModelAsync(truck);
        // Remove may have destroyed the view during the await, as it does not cancel the load.
        if (!view.Alive() || view.CarVisuals is not { } visuals)
            return;
        // New trucks leave here without a collider, so a click cannot select them through this
        // scene.
        if (view is GaragePreviewCarView)
        {
            // It waits outside until it is called; when that has happened already, it starts at once.
            view.Object.ActiveSelf = false;
            return;
        }
        // The click looks for the truck's name on the object that it meets.
        visuals.Object.Layer = truck.IsSelected.CurrentValue ? LayerMasks.SelectedVehicleLayer : LayerMasks.VehicleLayer;
        visuals.Object.Add(new Collider { Centre = visuals.LocalBounds.Centre, Size = visuals.LocalBounds.Size });
        // The selection binding may have placed the camera before the visuals were loaded; this
        // call supplies the real bounds.
        if (truck.IsSelected.CurrentValue)
            PlaceCamera(truck);
    }

    void Remove<T>(Dictionary<CarModel, T> views, CarModel truck) where T : AbstractCarView
    {
        if (!views.Remove(truck, out var view))
            return;
        _loading.Remove(truck);
        // At once: the spot must be free for the next one.
        view.Object.DestroyNow();
    }

    void PlaceCamera(CarModel truck)
    {
        // New trucks have no entry here, so selecting one leaves the orbit camera where it is.
        if (!_oldCars.TryGetValue(truck, out var view) || view.Transform.Parent is not { } spot)
            return;
        if (GarageCameraManager.Instance is not { } cameras)
            return;
        var orbit = cameras.OrbitFreeLookCamera;
        // Glides only to a different spot. The repeated call from Load finds the centre unchanged
        // and just updates bounds and start angle.
        if (orbit.Centre != spot.Position)
            cameras.GlideFromHere(0.9f);
        orbit.Centre = spot.Position;
        if (view.LocalBounds.Size != Vector3.Zero)
            orbit.SetCarLocalBounds(view.LocalBounds);
        orbit.StartAxisPosition = (StartTurn, 0.5f);
    }

    static void SelectTruck(ColliderRayCastHit hit)
    {
        // The object's name serves as the truck's TUID; hits on anything else find no truck and
        // are ignored. Selecting leads back to PlaceCamera through the IsSelected binding.
        if (hit.Collider is { } collider && Managers.Player.GetCarModelByTUID(collider.Object.Name) is { } truck)
            Managers.Player.SelectCar(truck, applyToProfile: true);
    }
}
