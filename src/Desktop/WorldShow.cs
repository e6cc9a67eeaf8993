/*
 * Runs a viewer that steps through a list of shots, each with a truck, a place and a camera stand.
 * Open reads the wish, sets up scenery and camera, calls Next for the first shot and only then
 * hooks Turn and TakePicture into the loop, because both need a chosen shot. Next loads what
 * differs from the shot before, BringTrucks builds the trucks, and Arrange sets them on the spot
 * that Turn aims the camera at. TakePicture ends the frame: it either waits for the key or
 * collects pictures, calling Next until the last shot is saved.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Desktop;

/// <summary>
/// Shows trucks and places without the game around them. Dragging turns the view, the wheel comes nearer, Space goes on. With a
/// picture's name all shots become one sheet.
/// </summary>
sealed class WorldShow(WindowHost host, string wish, string? pictureFile)
{
    const string WithoutGraphicsCard = "low";

    readonly ContactSheet sheet = new();
    readonly List<CarVisuals> trucks = [];
    List<WorldShot> shots = [];
    WorldShot? shot;
    Scenery scenery = null!;
    Camera camera = null!;
    int current = -1, frames;
    float yaw, height, distance;
    Vector3 spot;
    Vector2 lastPointer;

    public static bool Knows(string wish) => WorldShot.Knows(wish.Split(',')[0]);

    public void Open()
    {
        var words = wish.Split(',').ToList();
        // The word is taken out before the rest is read as shots. It also wins over a picture
        // file, which alone would ask for rich graphics; with neither, no choice is made here.
        var isLow = words.Remove(WithoutGraphicsCard);
        shots = WorldShot.From(words);
        // A picture may take its time.
        if (isLow || pictureFile != null)
            Platform.Graphics.Choose(isRich: !isLow);
        scenery = new SceneObject("scenery").Add<Scenery>();
        camera = new SceneObject("camera").Add<Camera>();
        Next();
        host.Loop.Add(Phase.Update, Turn);
        host.Loop.Add(Phase.EndOfFrame, TakePicture);
    }

    void Next()
    {
        current = (current + 1) % shots.Count;
        var before = shot;
        shot = shots[current];
        (yaw, height, distance, frames) = (shot.Yaw, shot.Height, shot.Distance, 0);
        // At the first shot there is no earlier one, so its place differs from null and is loaded.
        // The former place is disposed at the end of this block, when the scenery already holds
        // the new one.
        if (before?.Place != shot.Place)
        {
            using var former = scenery.Place;
            scenery.Place = Place.Load(Platform.Content, shot.Place);
        }
        scenery.LayOut(shot.Race.Length);
        // A new place also means new trucks, because BringTrucks picks their angle, nearness and
        // lights by it.
        if (before?.Place != shot.Place || before.Truck != shot.Truck || before.Trailer != shot.Trailer)
            BringTrucks(shot);
        Arrange(shot, before);
        Turn();
    }

    void BringTrucks(WorldShot wanted)
    {
        // Each truck goes with its stand. The trailer is not in this list: it hangs on a hitch
        // below the first stand and goes with that.
        foreach (var truck in trucks)
            truck.Transform.Parent!.Object.DestroyNow();
        trucks.Clear();
        var place = scenery.Place!;
        foreach (var name in place.IsRoom || wanted.IsPortrait ? [wanted.Truck] : new[] { wanted.Truck, wanted.Opponent })
        {
            var stand = new SceneObject("stand").Transform;
            stand.LocalEuler = new(0, place.IsRoom ? 0 : 90, 0);
            var truck = TruckTemplates.Create(name, stand, isNear: place.IsRoom || wanted.IsPortrait)!;
            truck.SetActiveAllParticleSystem(wanted.IsSmoking);
            truck.SetLightEnabledState(place.IsRoom ? CarLightEnableStateEnum.GarageLight
                : place.Lighting.IsNight ? CarLightEnableStateEnum.NightLight : CarLightEnableStateEnum.DayLight);
            trucks.Add(truck);
        }
        if (wanted.Trailer == null)
            return;
        // The hitch is a child of the first truck's stand, so the trailer follows when Arrange
        // moves that stand. Only the hitch is shifted to make the two meet; the truck stays where
        // it is.
        var hung = TruckTemplates.Create(wanted.Trailer, new SceneObject("hitch", trucks[0].Transform.Parent).Transform, isNear: place.IsRoom)!;
        hung.CoupleTo(trucks[0]);
        hung.Transform.Parent!.Position += hung.GetTrailerAttachShift(trucks[0]);
    }

    void Arrange(WorldShot wanted, WorldShot? before)
    {
        var place = scenery.Place!;
        var first = trucks[0];
        // Outdoors a pair stands at z -2 and 2, since each lane adds 4 to the spot, and a
        // portrait's single truck at 2. In a room only the height of the point counts, and First
        // throws if the place has none of the three names.
        spot = !place.IsRoom ? new(wanted.Race.Driven, 0, wanted.IsPortrait ? 2 : -2)
            : Vector3.UnitY * place.Points.First(point => point.Name is "GarageCarSpot_0" or "StoreCarRoot" or "CarPivot").Position.Y;
        // In a room its middle stands on the spot, not its front axle.
        for (var lane = 0; lane < trucks.Count; lane++)
            trucks[lane].Transform.Parent!.Position = spot + Vector3.UnitZ * (place.IsRoom ? -first.LocalBounds.Centre.X : lane * 4);
        if (wanted.Paint != null)
            first.ApplyPaintModel(wanted.Paint);
        if (wanted.Variant != (before?.Variant ?? 0))
            foreach (var part in Enum.GetValues<CustomizablePart>())
                first.ShowVariant(part, wanted.Variant);
        if (!wanted.IsSmoking)
            return;
        EventSystem<RaceCountDownGameEvent>.TriggerEvent();
        first.UpdateThrottleEffects(1, 1);
        first.UpdateWheelSpin(0, 1);
        foreach (var system in first.Object.GetAllBelow<ParticleSystem>())
            system.Simulate(2);
    }

    void Turn()
    {
        var input = Platform.Input;
        var movement = input.PointerPosition - lastPointer;
        // Kept up to date without a held button too, so that a new drag starts from where the
        // pointer is and the view does not jump.
        lastPointer = input.PointerPosition;
        if (input.IsHeld(PointerButton.Left))
        {
            yaw += movement.X * 0.3f;
            height = Math.Clamp(height - movement.Y * 0.02f, -1.5f, 8);
        }
        distance = Math.Clamp(distance - input.Wheel.Y, 3, 40);
        var (sin, cos) = MathF.SinCos(yaw * MathF.PI / 180);
        var target = spot + shot!.Target;
        camera.FieldOfView = shot.Lens;
        // At yaw 0 the camera stands on the +Z side of the target, at 90 on the +X side. Height is
        // not part of the distance: with distance 3 and height 4 the camera is 5 away.
        camera.Transform.Position = target + new Vector3(sin * distance, height, cos * distance);
        camera.Transform.Rotation = PlacePoint.Towards(target - camera.Transform.Position);
    }

    void TakePicture()
    {
        if (pictureFile == null)
        {
            if (Platform.Input.WasPressed(Key.Space))
                Next();
            return;
        }
        // Next sets the count to 0, so a shot is taken at the end of its second frame at the
        // earliest, and later if a shadow of a truck is still being baked.
        if (++frames < 2 || trucks.Exists(static truck => truck.Object.GetAllBelow<ShadowBaker>().Any(static shadow => shadow.IsBaking)))
            return;
        var picture = host.TakePixels();
        sheet.Add(picture);
        if (current < shots.Count - 1)
        {
            Next();
            return;
        }
        File.WriteAllBytes(pictureFile, PictureFiles.EncodePng(shots.Count == 1 ? picture : sheet.Assemble()));
        host.Quit();
    }
}
