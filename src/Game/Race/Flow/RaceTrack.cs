using System.Numerics;
using Drayline.Physics;
using Drayline.Physics.Triggers;
using Drayline.UI.WorldObjects;
using Drayline.Visuals;
using Velmora.Engine.Rendering;
using Velmora.Engine.States;

namespace Drayline.Core;

/// <summary>
/// A track: its scenery, and what each of them has, the lanes, the line, the race and the cameras. It builds itself when its
/// scene is loaded.
/// </summary>
public sealed class RaceTrack : Component, ILoaded
{
    // Metres. The player drives on the near lane, the cameras stand beside it.
    public const float LaneDistance = 4;
    const float RunUp = 20;

    // Seconds in which the crowd follows the race.
    const float CheerTime = 0.4f;

    // Red is the strength: the light at one metre.
    static readonly Vector3 _cameraLight = new(45, 42, 37);

    Scenery? _scenery;
    Place? _place;
    int? _cameraLamp;

    /// <summary>Name of the place below content/tracks; the scene's own name when it is empty.</summary>
    public string PlaceName { get; set; } = "";

    /// <summary>What is switched on when the player nears the finish; set in the scene.</summary>
    public SceneObject? _finishShow;

    /// <summary>May be set in the scene; without it big letters tell who has won.</summary>
    public AbstractFinishMessageWorldObject? _finishMessage;

    public AbstractGridCountDownTimerWorldObject? _countDownBoard;

    /// <summary>How lively the crowd shall become, 0 to 1.</summary>
    public float Cheer { get; set; }

    public bool HasCameraLight { get; set; }

    /// <summary>Reads the scenery. Where nothing is drawn there is none.</summary>
    public async Task Load(IProgress<float>? progress)
    {
        if (Platform.Graphics.Renderer.Draws)
        {
            // Without a graphics card the pictures of the menus would lie in the main memory beside those of the track.
            if (Platform.Graphics.Renderer.IsSoftware)
                Platform.Ui.Content.Sprites.ReleaseSheets();
            TruckModels.ForgetUnused(isNear: true);
            var name = PlaceName.Length > 0 ? PlaceName : Object.Scene?.Name ?? "";
            _place = await Place.LoadAsync(Platform.Content, name);
            _scenery = Object.GetOrAdd<Scenery>();
            _scenery.Place = _place;
        }
        progress?.Report(1);
    }

    /// <summary>Lays the track out for a race of so many metres.</summary>
    public async Task LayOut(float distance, IProgress<float>? progress)
    {
        if (_scenery is not null && _place is not null)
        {
            _scenery.LayOut(distance);
            _cameraLamp = null;
            Object.GetOrAdd<StartTree>();
            if (!_place.Lighting.IsNight)
                Object.GetOrAdd<SunFlare>();
            Platform.Graphics.Lighting = _place.Lighting;
            await Platform.Ui.Content.Sprites.Prepare("dial/face", "dial/zone", "dial/needle", "dial/hub");
            await _scenery.Prepare(progress, DestroyToken);
        }
        progress?.Report(1);
    }

    public void GiveMemoryBack()
    {
        if (_scenery is not null)
            SceneGraphics.GiveMemoryBack();
    }

    protected override void OnWake()
    {
        var race = new SceneObject("Race", Transform, active: false);
        var controller = race.Add<RaceSceneController>();
        controller._localPlayerCarPathBehaviour = CreateLane("LocalPlayerLane", -LaneDistance / 2);
        controller._otherPlayerCarPathBehaviour = CreateLane("OtherPlayerLane", LaneDistance / 2);
        controller._localPlayerSpawnPosition = controller._localPlayerCarPathBehaviour.Transform;
        controller._otherPlayerSpawnPosition = controller._otherPlayerCarPathBehaviour.Transform;
        controller._startRacePosition = new SceneObject("StartRacePosition", Transform).Transform;
        controller._finishWorldMessage = ChooseFinishMessage();
        controller._graphOwner = CreateGraph(controller._localPlayerCarPathBehaviour);
        controller._track = this;
        race.ActiveSelf = true;
        new SceneObject("Cameras", Transform).Add<GameCameraManager>();
        Object.GetOrAdd<RaceFpsMetrEcho>();
    }

    protected override void OnUpdate()
    {
        if (_scenery is null)
            return;
        ShineFromCamera();
        // Its dark back would stand before the trucks, and the race has no more use for it.
        if (!_scenery.ShowsStartLights)
            _countDownBoard?.Object.ActiveSelf = false;
        _scenery.Cheer += (Cheer - _scenery.Cheer) * MathF.Min(1, Platform.Clock.DeltaTime / CheerTime);
    }

    /// <summary>The scene's own, unless that is a video and the quality has none.</summary>
    AbstractFinishMessageWorldObject ChooseFinishMessage() =>
        _finishMessage is null || _finishMessage is FinishMessageVideoWorldObject && QualityManager.Current?.RaceVideoEnabled.Value == false
            ? new SceneObject("FinishMessage", Transform).Add<FinishMessageTextWorldObject>()
            : _finishMessage;

    // At night a lamp on the camera shows the trucks between the lamps of the track.
    void ShineFromCamera()
    {
        if (_place is not { Lighting: { IsNight: true, Lamps: var lamps } } || Platform.Graphics.MainCamera is not { } camera)
            return;
        if (_cameraLamp is not { } lamp || lamp >= lamps.Count)
        {
            _cameraLamp = lamp = lamps.Count;
            lamps.Add(default);
        }
        lamps[lamp] = (camera.Transform.Position + Vector3.UnitY, HasCameraLight ? _cameraLight : Vector3.Zero);
    }

    protected override void OnDestroy()
    {
        if (_scenery is not null)
            _scenery.Place = null;
        _place?.Dispose();
    }

    StateMachineOwner CreateGraph(CarPathBehaviour playerLane)
    {
        var finishZone = new SceneObject("FinishZone", Transform).Add<CarPathTrigger>();
        finishZone._carPathBehaviour = playerLane;
        var owner = Object.Add<StateMachineOwner>();
        (owner.StartsByItself, owner.Machine) = (false, TrackGraph.Create(this, owner, finishZone));
        return owner;
    }

    // Lanes run along the world's x axis and begin where the trucks appear.
    CarPathBehaviour CreateLane(string name, float z)
    {
        var lane = new SceneObject(name, Transform);
        lane.Transform.LocalPosition = new Vector3(-RunUp, 0, z);
        lane.Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.PI / 2, 0, 0);
        return lane.Add<CarPathBehaviour>();
    }
}
