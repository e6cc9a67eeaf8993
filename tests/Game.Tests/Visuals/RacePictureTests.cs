using System.Numerics;
using Drayline.Core;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Visuals;

/// <summary>What the pictures of a race cost, counted without drawing them.</summary>
public sealed class RacePictureTests : IDisposable
{
    const int MostTriangles = 60_000, MostDrawCalls = 170;

    readonly HeadlessHost host = HeadlessHost.Start();

    public void Dispose() => host.Dispose();

    public static TheoryData<string> Tracks =>
    [
        "Arizona_Day", "Arizona_Night", "Farm_Day", "Farm_Night", "Festival_Day", "Festival_Night", "Port_Day", "Port_Night",
        "Scrapyard_Day", "Scrapyard_SunLow",
    ];

    [Theory]
    [MemberData(nameof(Tracks))]
    public void EveryPictureOfARaceStaysWithinItsBudget(string track)
    {
        using var place = Place.Load(Platform.Content, track, hasPictures: false);
        var scenery = new SceneObject("scenery").Add<Scenery>();
        scenery.Place = place;
        Platform.Graphics.Choose(isRich: true);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 60;
        // The two heaviest ones there are on tracks.
        SceneObject[] lanes = [Drive("T5_Kesterwood_K80", -2), Drive("T3_Kesterwood_K61", 2)];

        foreach (var distance in new[] { 201f, 402f, 804f, 1609f })
        {
            scenery.LayOut(distance);
            for (var x = -20f; x < distance + 150; x += 37)
                foreach (var look in new[] { new Vector3(1, -0.05f, 0), new Vector3(-1, -0.05f, 0), new Vector3(-0.6f, 0, 0.8f) })
                {
                    foreach (var lane in lanes)
                        lane.Transform.Position = new(x, 0, lane.Transform.Position.Z);
                    camera.Transform.Position = new Vector3(x, 2.2f, -6.5f) - look * 6;
                    camera.Transform.Rotation = PlacePoint.Towards(look);
                    Platform.Graphics.DrawFrame(new(1280, 720));
                    var cost = Platform.Graphics.LastFrame;
                    Assert.True(cost.Triangles is > 2000 and <= MostTriangles && cost.DrawCalls <= MostDrawCalls,
                        $"{track}, {distance} m, at {x} m towards {look}: {cost.Triangles} triangles, {cost.DrawCalls} draw calls");
                }
        }
    }

    static SceneObject Drive(string truck, float z)
    {
        var lane = new SceneObject("lane");
        lane.Transform.Position = new(0, 0, z);
        lane.Transform.LocalEuler = new(0, 90, 0);
        var rig = TruckTemplates.Create(truck, lane.Transform, isNear: false)!;
        rig.SetActiveAllParticleSystem(true);
        rig.SetLightEnabledState(CarLightEnableStateEnum.NightLight);
        rig.UpdateWheelSpin(1, 1);
        rig.UpdateThrottleEffects(1, 1);
        return lane;
    }
}
