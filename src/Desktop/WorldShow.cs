using System.Numerics;
using Drayline.Core;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Desktop;

/// <summary>
/// Shows a truck in the garage or a track with two trucks at its start, without the game around them. Dragging turns the view, the
/// wheel comes nearer. "trucks" and "places" go through all of them; with a picture's name they become one sheet.
/// </summary>
sealed class WorldShow(WindowHost host, string name, string? pictureFile)
{
    // Enough for the shadow to be complete.
    const int FramesBeforePicture = 14;
    const int SheetCellWidth = 480;

    /// <summary>One thing to look at: a place, the trucks in it, and the view.</summary>
    sealed record Shot(string Place, string[] Trucks, Vector3 Target, float Distance, float Yaw, float Height, float Lens);

    static readonly string[] rooms = ["Garage", "Store", "TournamentFinished", "Icons_render"];

    readonly List<Pixels> sheet = [];
    readonly List<SceneObject> trucks = [];
    List<Shot> shots = [];
    Scenery scenery = null!;
    Camera camera = null!;
    int current = -1, frames;
    float yaw, height, distance;
    Vector2 lastPointer;

    static IEnumerable<string> Files(string folder, string extension) => Platform.Content.Names
        .Where(file => file.StartsWith(folder, StringComparison.Ordinal) && file.EndsWith(extension, StringComparison.Ordinal))
        .Select(Path.GetFileNameWithoutExtension).Order()!;

    static IEnumerable<string> Trucks => Files("trucks/models/", ".glb").Where(file => !file.EndsWith("_race", StringComparison.Ordinal));
    static IEnumerable<string> Places => Files("tracks/scenes/", ".glb");

    public static bool Knows(string name) => name is "trucks" or "places" || Trucks.Contains(name) || Places.Contains(name);

    public void Open()
    {
        shots = name switch
        {
            "trucks" => [.. Trucks.Select(OfTruck)],
            "places" => [.. Places.Select(OfPlace)],
            _ => [Trucks.Contains(name) ? OfTruck(name) : OfPlace(name)],
        };
        // A picture may take its time.
        if (pictureFile != null)
        {
            Platform.Graphics.Settings.Choose(isRich: true);
            Platform.Graphics.Renderer.IsFast = false;
        }
        scenery = new SceneObject("scenery").Add<Scenery>();
        camera = new SceneObject("camera").Add<Camera>();
        Next();
        host.Loop.Add(Phase.Update, Turn);
        host.Loop.Add(Phase.EndOfFrame, CountFrames);
    }

    static Shot OfTruck(string truck) => new("Garage", [truck], new(0, 1.7f, -0.4f), 11, -38, 0.9f, 40);

    static Shot OfPlace(string place) => rooms.Contains(place)
        ? new(place, ["T3_West_Horn_W48"], new(0, 1.7f, 0), 12, -32, 0.8f, 48)
        : new(place, ["T3_Grendal_G63", "T2_Kesterwood_K61"], new(-4, 2.6f, 0), 13.5f, 128, -1.2f, 56);

    void Next()
    {
        current = (current + 1) % shots.Count;
        frames = 0;
        var shot = shots[current];
        (yaw, height, distance) = (shot.Yaw, shot.Height, shot.Distance);
        foreach (var truck in trucks)
            truck.DestroyNow();
        trucks.Clear();
        if (scenery.Place?.Name != shot.Place)
        {
            var before = scenery.Place;
            scenery.Place = Place.Load(Platform.Content, shot.Place);
            before?.Dispose();
        }
        var place = scenery.Place!;
        for (var i = 0; i < shot.Trucks.Length; i++)
        {
            var stand = new SceneObject("stand");
            stand.Transform.Position = place.IsRoom ? Spot(place) : new(-2, 0, i * 4 - 2);
            stand.Transform.LocalEuler = new(0, place.IsRoom ? 0 : 90, 0);
            trucks.Add(stand);
            if (TruckTemplates.Create(shot.Trucks[i], stand.Transform, isNear: place.IsRoom) is not { } truck)
                continue;
            truck.SetActiveAllParticleSystem(false);
            truck.SetLightEnabledState(place.IsRoom ? CarLightEnableStateEnum.GarageLight
                : place.Lighting.IsNight ? CarLightEnableStateEnum.NightLight : CarLightEnableStateEnum.DayLight);
            // Its middle stands on the spot, not its nose.
            if (place.IsRoom)
                stand.Transform.Position += new Vector3(0, 0, truck.LocalBounds.Size.X / 2 - truck.LocalBounds.Max.X);
        }
        Turn();
    }

    static Vector3 Spot(Place place) =>
        place.Points.FirstOrDefault(point => point.Name is "GarageCarSpot_0" or "StoreCarRoot" or "CarPivot") is { } spot
            ? spot.Position with { X = 0, Z = 0 } : Vector3.Zero;

    void Turn()
    {
        var input = Platform.Input;
        var movement = input.PointerPosition - lastPointer;
        lastPointer = input.PointerPosition;
        if (input.IsHeld(PointerButton.Left))
        {
            yaw += movement.X * 0.3f;
            height = Math.Clamp(height - movement.Y * 0.02f, -2, 8);
        }
        distance = Math.Clamp(distance - input.Wheel.Y, 3, 40);
        if (input.WasPressed(Key.Space))
            Next();
        var shot = shots[current];
        var (sin, cos) = MathF.SinCos(yaw * MathF.PI / 180);
        var target = shot.Target + trucks[0].Transform.Position * Vector3.UnitY;
        camera.FieldOfView = shot.Lens;
        camera.Transform.Position = target + new Vector3(sin * distance, height, cos * distance);
        camera.Transform.Rotation = PlacePoint.Towards(target - camera.Transform.Position);
    }

    void CountFrames()
    {
        if (pictureFile == null || ++frames < FramesBeforePicture)
            return;
        var picture = host.TakePicture();
        if (shots.Count == 1)
        {
            File.WriteAllBytes(pictureFile, picture);
            host.Quit();
            return;
        }
        sheet.Add(Shrink(PictureFiles.Decode(picture)!));
        if (current == shots.Count - 1)
        {
            File.WriteAllBytes(pictureFile, PictureFiles.EncodePng(Assemble()));
            host.Quit();
        }
        else
            Next();
    }

    static Pixels Shrink(Pixels picture)
    {
        var (width, rows) = (SheetCellWidth, SheetCellWidth * picture.Height / picture.Width);
        var data = new byte[width * rows * 3];
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < width; x++)
                for (var part = 0; part < 3; part++)
                {
                    var (sum, count) = (0, 0);
                    for (var v = y * picture.Height / rows; v < (y + 1) * picture.Height / rows; v++)
                        for (var u = x * picture.Width / width; u < (x + 1) * picture.Width / width; u++, count++)
                            sum += picture.Data[(v * picture.Width + u) * picture.Channels + part];
                    data[(y * width + x) * 3 + part] = (byte)(sum / count);
                }
        return new(width, rows, 3, data);
    }

    Pixels Assemble()
    {
        const int columns = 4;
        var (width, height) = (sheet[0].Width, sheet[0].Height);
        var rows = (sheet.Count + columns - 1) / columns;
        var data = new byte[columns * width * rows * height * 3];
        for (var i = 0; i < sheet.Count; i++)
            for (var y = 0; y < height; y++)
                sheet[i].Data.AsSpan(y * width * 3, width * 3)
                    .CopyTo(data.AsSpan(((i / columns * height + y) * columns + i % columns) * width * 3));
        return new(columns * width, rows * height, 3, data);
    }
}
