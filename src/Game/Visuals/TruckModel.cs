using System.Numerics;
using System.Text.Json.Nodes;
using Velmora.Engine.Rendering;
using Velmora.Engine.Resources;

namespace Drayline.Visuals;

/// <summary>A truck's files in memory: its node tree, its maker's decoration and what the file says about it.</summary>
sealed class TruckModel : IDisposable
{
    /// <summary>The materials of all trucks; a corner of a mesh carries the number of its own.</summary>
    public static readonly string[] Materials =
    [
        "Plain", "Paint", "Paint2", "Chrome", "Alloy", "Steel", "Frame", "Trim", "Rubber", "Glass", "Interior", "Seat", "Grille", "LampHead",
        "LampAmber", "LampRed", "Lens", "Soot", "Perf", "HoseA", "HoseB", "Mirror", "Plate", "Carbon", "Tyre", "Dial", "Cloth", "LampBlue",
    ];

    /// <summary>The point at which a truck pulls a trailer: on its fifth wheel, or behind its body.</summary>
    public const string Hitch = "Point_Hitch", Drawbar = "Point_Drawbar";

    public const string HeadLamp = "LampHead", TailLamp = "LampRed";

    /// <summary>Those that shine, in the order of <see cref="LampGlows.Levels"/>.</summary>
    public static readonly string[] Lamps = [HeadLamp, "LampAmber", TailLamp, "LampBlue"];

    /// <summary>Lets all of the paint show.</summary>
    public static readonly Texture NoLivery = new(new Pixels(1, 1, 4, [0, 0, 0, 0])) { HasMipmaps = false };

    TruckModel(string name, ModelNode root, Texture? livery)
    {
        (Name, Root, Livery) = (name, root, livery);
        Paint = Text("paint");
        SecondPaint = Text("paint2");
        Tier = (int?)root.Extras?["tier"] ?? 1;
        IsTrailer = Text("kind") == "trailer";

        string Text(string key) => (string?)root.Extras?[key] ?? "";
    }

    public string Name { get; }
    public ModelNode Root { get; }
    public Texture? Livery { get; }

    /// <summary>On a track: the tree of the near version with only its wheels, which stay round beside the camera.</summary>
    public ModelNode? NearWheels { get; private init; }

    /// <summary>On a track somebody sits in the cab.</summary>
    public Mesh? Driver { get; private init; }

    /// <summary>The factory's paint, such as "metallic 0c4a66 2c8c90": kind, colour, colour at grazing angles.</summary>
    public string Paint { get; }
    public string SecondPaint { get; }
    public int Tier { get; }
    public bool IsTrailer { get; }

    /// <summary>Half way between sill and window, on the centre plane. The file counts backwards from the front axle.</summary>
    public Vector3 DoorCentre => JsonNode.Parse((string?)Root.Extras?["dims"] ?? "{}") is { } sizes && sizes["door"] is { } door
        ? new(0, ((float)sizes["sill"]! + (float)sizes["belt"]!) / 2, -(float)door)
        : default;

    /// <summary>Reads a truck from the content. Throws when there is none of that name.</summary>
    /// <param name="isNear">With all details, or with those that can be seen on a track.</param>
    public static TruckModel Load(ContentFiles files, string name, bool isNear)
    {
        var root = ModelFile.Load(files, $"trucks/models/{name}{(isNear ? "" : "_race")}", Materials, Lamps);
        var livery = LoadLivery(files, name) is { } pixels ? new Texture(pixels) { Wrap = TextureWrap.Clamp } : null;
        return isNear ? new(name, root, livery) : new(name, root, livery)
        {
            NearWheels = ModelFile.Load(files, $"trucks/models/{name}", Materials, [], static node => node.StartsWith("Variant_Wheels", StringComparison.Ordinal)),
            Driver = DriverFigure.Build(),
        };
    }

    /// <summary>The maker's decoration, its colours multiplied with their alpha. Some trucks have none.</summary>
    public static Pixels? LoadLivery(ContentFiles files, string name) =>
        files.Find($"trucks/liveries/{name}", ".png") == null ? null : PictureFiles.Load(files, $"trucks/liveries/{name}").WithAlpha().Premultiply();

    public void Dispose()
    {
        Livery?.Dispose();
        Driver?.Dispose();
        Free(Root);
        if (NearWheels != null)
            Free(NearWheels);
    }

    static void Free(ModelNode node)
    {
        node.Mesh?.Dispose();
        node.Children.ForEach(Free);
    }
}
