using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>
/// A room in a scene: loads the place of its name, shows it, and puts an object of the same name at each of its named places, so
/// that others find them in the scene.
/// </summary>
public sealed class BakedPlace : Component, ILoaded
{
    Place? place;
    Scenery? scenery;

    /// <summary>Name below content/tracks; the scene's own when it is empty.</summary>
    public string PlaceName { get; set; } = "";

    /// <summary>Metres that the garage door has moved up, at most 3.75.</summary>
    public float DoorLift
    {
        get;
        set
        {
            field = value;
            if (scenery != null)
                scenery.DoorLift = value;
        }
    }

    public async Task Load(IProgress<float>? progress)
    {
        var name = PlaceName.Length > 0 ? PlaceName : Object.Scene?.Name ?? "";
        // Without a window only the named places matter.
        if (!Platform.Graphics.Renderer.Draws)
        {
            AddPoints(await Platform.Loop.Beside(() => Place.LoadPoints(Platform.Content, name)));
            progress?.Report(1);
            return;
        }
        place = await Place.LoadAsync(Platform.Content, name);
        scenery = Object.Add<Scenery>();
        scenery.Place = place;
        scenery.DoorLift = DoorLift;
        AddPoints(place.Points);
        await scenery.Prepare(progress, DestroyToken);
    }

    void AddPoints(IReadOnlyList<PlacePoint> points)
    {
        foreach (var point in points)
        {
            var made = new SceneObject(point.Name, Transform);
            made.Transform.LocalPosition = point.Position;
            if (point.LookAt is { } target)
                made.Transform.LocalRotation = PlacePoint.Towards(target - point.Position);
        }
    }

    protected internal override void OnDestroy()
    {
        if (scenery != null)
            scenery.Place = null;
        place?.Dispose();
    }
}
