using System.Numerics;
using Drayline.Physics;
using Drayline.Physics.Triggers;
using Drayline.UI.WorldObjects;
using Drayline.Visuals;
using Velmora.Engine.Rendering;

namespace Drayline.Core;

/// <summary>
/// A track: its scenery, and what each of them has, the lanes, the line, the race and the cameras. It builds itself when its
/// scene is loaded.
/// </summary>
public sealed class RaceTrack : Component, ILoaded
{
    // Metres. The player drives on the near lane, the cameras stand beside it.
    const float LaneDistance = 4;
    const float RunUp = 20;
    const float FinishShowDistance = 120;

    // Seconds in which the crowd follows the race.
    const float CheerTime = 0.4f;

    // Red is the strength: the light at one metre.
    static readonly Vector3 cameraLight = new(45, 42, 37);

    Scenery? _scenery;
    Place? _place;
    bool _isTidy;
    int? _cameraLamp;

    /// <summary>Name of the place below content/tracks; the scene's own name when it is empty.</summary>
    public string PlaceName { get; set; } = "";

    /// <summary>What is switched on when the player nears the finish; set in the scene.</summary>
    public SceneObject? _finishShow;

    /// <summary>Reads the scenery. Where nothing is drawn there is none.</summary>
    public async Task Load(IProgress<float>? progress)
    {
        if (Platform.Graphics.Renderer.Draws)
        {
            // Without a graphics card the pictures of the menus would lie in the main memory beside those of the track.
            if (Platform.Graphics.Renderer.IsSoftware)
                Platform.Ui.Content.Sprites.ReleaseSheets();
            TruckModels.ForgetUnusedNear();
            var name = PlaceName.Length > 0 ? PlaceName : Object.Scene?.Name ?? "";
            _place = await Platform.Loop.Beside(() => Place.Load(Platform.Content, name));
            _scenery = Object.GetOrAdd<Scenery>();
            _scenery.Place = _place;
        }
        progress?.Report(1);
    }

    /// <summary>Lays the track out for a race of so many metres.</summary>
    public async Task LayOut(float distance, IProgress<float>? progress)
    {
        if (_finishShow is not null)
            AddTrigger(_finishShow, distance - FinishShowDistance);
        if (_scenery is not null && _place is not null)
        {
            _scenery.LayOut(distance);
            _cameraLamp = null;
            Object.GetOrAdd<StartTree>();
            Platform.Graphics.Lighting = _place.Lighting;
            await Platform.Ui.Content.Sprites.Prepare("dial/face");
            await _scenery.Prepare(progress, DestroyToken);
        }
        progress?.Report(1);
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
        controller._finishWorldMessage = new SceneObject("FinishMessage", Transform).Add<FinishMessageTextWorldObject>();
        controller._track = this;
        race.ActiveSelf = true;
        new SceneObject("Cameras", Transform).Add<GameCameraManager>();
        Object.GetOrAdd<RaceFpsMetrEcho>();
    }

    protected override void OnUpdate()
    {
        if (_scenery is null || RaceSceneController.Instance is not { } race)
            return;
        // The menu's music has faded by now, and nothing is left to collect during the race.
        if (!_isTidy && race.RaceStatus.Value != RaceStatusEnum.Preview)
        {
            _isTidy = true;
            SceneGraphics.GiveMemoryBack();
        }
        var wanted = race.RaceStatus.Value switch
        {
            RaceStatusEnum.EndRace => 1,
            RaceStatusEnum.CountDown or RaceStatusEnum.InRace => 0.6f,
            _ => 0.25f,
        };
        ShineFromCamera(race.RaceStatus.Value == RaceStatusEnum.InRace);
        _scenery.Cheer += (wanted - _scenery.Cheer) * MathF.Min(1, Platform.Clock.DeltaTime / CheerTime);
    }

    // At night a lamp on the camera shows the trucks between the lamps of the track.
    void ShineFromCamera(bool isOn)
    {
        if (_place is not { Lighting: { IsNight: true, Lamps: var lamps } } || Platform.Graphics.MainCamera is not { } camera)
            return;
        if (_cameraLamp is not { } lamp || lamp >= lamps.Count)
        {
            _cameraLamp = lamp = lamps.Count;
            lamps.Add(default);
        }
        lamps[lamp] = (camera.Transform.Position + Vector3.UnitY, isOn ? cameraLight : Vector3.Zero);
    }

    protected override void OnDestroy()
    {
        if (_scenery is not null)
            _scenery.Place = null;
        _place?.Dispose();
        if (Platform.Graphics.Renderer.IsSoftware)
            Platform.Ui.Content.Sprites.RestoreSheets().RunLogged();
    }

    void AddTrigger(SceneObject switchedOn, float afterMetres)
    {
        var zone = new SceneObject("Trigger", Transform, active: false);
        zone.Transform.LocalPosition = Vector3.UnitX * afterMetres;
        zone.Add<CarPathTrigger>()._carPathBehaviour = RaceSceneController.Instance!._localPlayerCarPathBehaviour;
        zone.Add<EnableSceneObjectTrigger>()._activatableSceneObject = switchedOn;
        zone.ActiveSelf = true;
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
