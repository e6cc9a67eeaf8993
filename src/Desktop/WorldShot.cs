using System.Globalization;
using System.Numerics;
using Drayline.Config;
using Drayline.Core.States;
using Drayline.Customization;
using Velmora.Engine;

namespace Drayline.Desktop;

/// <summary>One thing to look at: a place, the truck in it, and the view.</summary>
/// <param name="Target">Seen from the truck's spot.</param>
/// <param name="Yaw">Degrees around the target.</param>
/// <param name="Height">Of the eye above the target.</param>
sealed record WorldShot(string Place, string Truck, Vector3 Target, float Distance, float Yaw, float Height, float Lens)
{
    const string UsualTruck = "T3_Grendal_G63";
    const int Variants = 3, StopsOnATrack = 8;
    const string ViewWord = "view:", BesideWord = "beside:";

    static readonly string[] rooms = [SceneNames.Garage, SceneNames.Store, SceneNames.TournamentRewarding, SceneNames.IconRender];
    static readonly string[] distances = ["201", "402", "804", "1609"];

    public CarPaintModel? Paint { get; init; }

    /// <summary>Of all parts.</summary>
    public int Variant { get; init; }

    /// <summary>Metres of the race, and how many of them lie behind the trucks.</summary>
    public (int Length, float Driven) Race { get; init; } = (402, -2);

    /// <summary>On the other lane of a track.</summary>
    public string Opponent { get; init; } = "T2_Kesterwood_K61";

    /// <summary>With smoke, flames and spinning wheels.</summary>
    public bool IsSmoking { get; init; }

    public string? Trailer { get; init; }

    /// <summary>Without an opponent, and with all details.</summary>
    public bool IsPortrait { get; init; }

    static IEnumerable<string> Files(string folder) => Platform.Content.Names
        .Where(file => file.StartsWith(folder, StringComparison.Ordinal) && file.EndsWith(".glb", StringComparison.Ordinal))
        .Select(Path.GetFileNameWithoutExtension).Order()!;

    static IEnumerable<string> Trailers => Trucks.Where(static file => file.Contains("_trailer_", StringComparison.Ordinal));
    static IEnumerable<string> Trucks => Files("trucks/models/").Where(file => !file.EndsWith("_race", StringComparison.Ordinal));
    static IEnumerable<string> Places => Files("tracks/scenes/");

    /// <summary>For those who look for one.</summary>
    public static string Names => $"trucks: {string.Join(", ", Trucks)}\nplaces: {string.Join(", ", Places)}";

    public static bool Knows(string word) => word is "trucks" or "places" or "tracks" || Trucks.Contains(word) || Places.Contains(word);

    /// <summary>Every named truck in every named place, in all the ways that the other words ask for.</summary>
    /// <exception cref="ArgumentException">A word means nothing.</exception>
    public static List<WorldShot> From(IEnumerable<string> words)
    {
        var trucks = new List<string>();
        var places = new List<string>();
        var ways = new List<Func<WorldShot, IEnumerable<WorldShot>>>();
        foreach (var word in words)
            if (word == "trucks" || Trucks.Contains(word))
                trucks.AddRange(word == "trucks" ? Trucks : [word]);
            else if (Knows(word))
                places.AddRange(word == "places" ? Places : word == "tracks" ? Places.Except(rooms) : [word]);
            else
                ways.Add(WayOf(word));

        var shots = places.DefaultIfEmpty("Garage").SelectMany(place =>
            trucks.Count > 0 ? trucks.Select(truck => OfTruck(place, truck)) : [OfPlace(place)]);
        return [.. ways.Aggregate(shots, static (all, way) => all.SelectMany(way))];
    }

    static Func<WorldShot, IEnumerable<WorldShot>> WayOf(string word) => word switch
    {
        "sides" => shot => Enumerable.Range(0, 8).Select(side => shot with { Yaw = shot.Yaw + side * 45 }),
        "behind" => shot => [shot with { Yaw = shot.Yaw + 180 }],
        "trailers" => shot => Trailers.Where(trailer => !Trailers.Contains(shot.Truck)).Select(trailer => WithTrailer(shot, trailer)),
        "parts" => shot => Enumerable.Range(0, Variants).Select(variant => shot with { Variant = variant }),
        "paints" => shot => Paints().Select(paint => shot with { Paint = paint }),
        "smoke" => shot => [shot with { IsSmoking = true }],
        "portrait" => shot => [shot with { IsPortrait = true, Race = (402, 42), Target = new(-1.9f, 1.35f, 0), Distance = 9.5f, Yaw = 120, Height = -0.15f, Lens = 53 }],
        _ when word.StartsWith(ViewWord, StringComparison.Ordinal) => shot => [View(shot, word[ViewWord.Length..])],
        _ when word.StartsWith(BesideWord, StringComparison.Ordinal) && Trucks.Contains(word[BesideWord.Length..]) =>
            shot => [shot with { Opponent = word[BesideWord.Length..] }],
        _ when distances.Contains(word) => shot => Drive(shot, int.Parse(word)),
        _ => throw new ArgumentException($"There is no truck, place or way to look called {word}. --help lists the ways. There are:\n{Names}"),
    };

    /// <param name="numbers">Metres driven, yaw, height, distance, lens, and the target's place, with colons between.</param>
    static WorldShot View(WorldShot shot, string numbers)
    {
        var given = numbers.Split(':').Select(static number => float.TryParse(number, CultureInfo.InvariantCulture, out var value) ? value
            : throw new ArgumentException($"{number} is no number of a view.")).ToArray();
        return given is [var driven, var yaw, var height, var distance, var lens, var x, var y, var z]
            ? shot with { Race = (402, driven), Yaw = yaw, Height = height, Distance = distance, Lens = lens, Target = new(x, y, z) }
            : throw new ArgumentException($"A view has 8 numbers, as in {ViewWord}120:95:-1:12:36:-2:2.4:-3.");
    }

    static WorldShot OfTruck(string place, string truck) => rooms.Contains(place)
        ? new(place, truck, new(0, 1.7f, 0), 9.5f, -38, 0.5f, 42)
        : new(place, truck, new(-2, 1.9f, 0), 8, 118, -0.3f, 50);

    /// <summary>From the side, where the hitch is in the middle.</summary>
    static WorldShot WithTrailer(WorldShot shot, string trailer) => rooms.Contains(shot.Place)
        ? shot with { Trailer = trailer, Target = new(0, 1.7f, -2), Distance = 13, Yaw = shot.Yaw - 40 }
        : shot with { Trailer = trailer, Target = new(-4, 1.9f, 0), Distance = 11, Yaw = 112 };

    static WorldShot OfPlace(string place) => rooms.Contains(place)
        ? new(place, UsualTruck, new(0, 1.7f, 0), 11, -32, 0.4f, 50)
        : new(place, UsualTruck, new(-2, 2.9f, 2), 12.5f, 115, -1.5f, 56);

    /// <summary>Two colours of each type.</summary>
    static IEnumerable<CarPaintModel> Paints() => SharedPaintsContainer.Instance.SharedPaints
        .Where(static type => type.Key != CarPaintTypeEnum.Default)
        .SelectMany(static type => new[] { 0, 3 }.Select(colour =>
            new CarPaintModel(type.Key, type.Value.List, type.Value.Material) { PaintIndex = { Value = colour } }));

    /// <summary>From the start to the finish at the height of the driver's eyes, just ahead of the trucks.</summary>
    static IEnumerable<WorldShot> Drive(WorldShot shot, int length) => Enumerable.Range(0, StopsOnATrack).Select(stop => shot with
    {
        Race = (length, (length - 20f) * stop / (StopsOnATrack - 1) - 10),
        Target = new(22, 2.6f, 1),
        Distance = 20,
        Yaw = -90,
        Height = -0.2f,
        Lens = 56,
    });
}
