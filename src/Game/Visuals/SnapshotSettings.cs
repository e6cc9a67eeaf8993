/*
 * Describes how a truck is placed, seen and sized for each kind of picture. Every preset is a
 * property that builds a fresh value, most of them from the shared card rotations and place, and
 * SnapshotPresets collects them by SnapshotType for lookup.
 */
using System.Numerics;

namespace Drayline.Visuals;

/// <summary>What a picture of a truck is for. The names are part of file names.</summary>
public enum SnapshotType
{
    /// <summary>
    /// Has no entry in SnapshotPresets, so indexing with it throws; ask with TryGetValue where it
    /// can occur.
    /// </summary>
    NoImage,
    Default,
    GarageTruckSelect,
    GarageBossGreeting,
    GarageTeamPresentation,
    GarageSuiatableTruck,
    RaceLocalStaticsicsPanel,
    RaceOppenentrStaticsicsPanel,
    ShopOffer,
}

/// <summary>Size of a picture, and how truck and camera stand for it.</summary>
/// <param name="CameraPosition">From the truck's place; zero leaves the camera where it is.</param>
public readonly record struct SnapshotSettings(
    Vector3 ModelPosition, Quaternion ModelRotation, Vector3 CameraPosition, Quaternion CameraRotation, int Width, int Height)
{
    // Three quarters from the front, a little tilted: the look of all truck cards.
    static readonly Quaternion _cardModel = Transform.Euler(new(-18.4f, 118.27f, 0.59f));
    static readonly Quaternion _cardCamera = Transform.Euler(new(-13.82f, 57.05f, 14.87f));
    static readonly Vector3 _cardPlace = new(-6.49f, 0.22f, -5.22f);

    /// <summary>
    /// The shared place with its height changed from 0.22 to -0.22, so the camera stands 0.44 lower
    /// than for the other cards.
    /// </summary>
    public static SnapshotSettings Default => new(Vector3.Zero, _cardModel, _cardPlace with { Y = -0.22f }, _cardCamera, 256, 256);
    public static SnapshotSettings GarageTruckSelect => new(new(0, 50, 0), _cardModel, _cardPlace, _cardCamera, 512, 512);
    public static SnapshotSettings GarageSuiatableTruck => new(new(-25.53f, 0, -4.6f), _cardModel, _cardPlace, _cardCamera, 256, 256);
    /// <summary>
    /// Follows GarageTruckSelect in all but size, so a change of pose there shows in the shop too.
    /// </summary>
    public static SnapshotSettings ShopOffer => GarageTruckSelect with { Width = 768, Height = 768 };
    public static SnapshotSettings GarageBossGreeting => new(new(0, 50, 0), _cardModel, _cardPlace, _cardCamera, 1366, 1366);

    public static SnapshotSettings GarageTeamPresentation => new(new(0, 50, 0), Transform.Euler(new(0, 155.4f, -5.314f)),
        new(-6.44f, 0.28f, -9.57f), Transform.Euler(new(-8.96f, 29.58f, 1.56f)), 1366, 1366);

    /// <summary>
    /// SnapshotTaker leaves the camera's rotation alone for an identity rotation, just as it leaves
    /// its position for zero.
    /// </summary>
    public static SnapshotSettings RaceLocalStaticsicsPanel => new(Vector3.Zero, Quaternion.Identity, Vector3.Zero, Quaternion.Identity, 512, 512);

    /// <summary>
    /// Filed below under RaceOppenentrStaticsicsPanel, a different spelling from this property's.
    /// </summary>
    public static SnapshotSettings RaceWOpponentStaticsicsPanel => new(Vector3.Zero, Quaternion.Identity,
        new(7.528407f, 1.459961f, -1.513063f), Transform.Euler(new(-1.042f, -72.285f, -0.7f)), 512, 512);

    /// <summary>
    /// Filled once, when the type is initialised. Static initialisers run from top to bottom, so
    /// the shared card values must stay above this; below it they would still be zero when the
    /// presets read them.
    /// </summary>
    public static IReadOnlyDictionary<SnapshotType, SnapshotSettings> SnapshotPresets { get; } = new Dictionary<SnapshotType, SnapshotSettings>
    {
        [SnapshotType.Default] = Default,
        [SnapshotType.GarageTruckSelect] = GarageTruckSelect,
        [SnapshotType.GarageSuiatableTruck] = GarageSuiatableTruck,
        [SnapshotType.ShopOffer] = ShopOffer,
        [SnapshotType.GarageBossGreeting] = GarageBossGreeting,
        [SnapshotType.GarageTeamPresentation] = GarageTeamPresentation,
        [SnapshotType.RaceLocalStaticsicsPanel] = RaceLocalStaticsicsPanel,
        [SnapshotType.RaceOppenentrStaticsicsPanel] = RaceWOpponentStaticsicsPanel,
    };

    public override string ToString() => $"Width: {Width} Height: {Height} ModelPosition: {ModelPosition} ModelRotation: {ModelRotation} "
        + $"CameraPosition: {CameraPosition} CameraRotation: {CameraRotation}";
}
