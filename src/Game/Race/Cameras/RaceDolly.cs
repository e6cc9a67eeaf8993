using System.Numerics;
using Velmora.Maths;

namespace Drayline.Core;

/// <summary>
/// The way on which a camera rides ahead of both trucks. It keeps to the side of the one that follows, so the leader never hides it,
/// and looks them both in the face while they are level. All is seen from the player's nose: x along the track, z towards the opponent.
/// </summary>
sealed class RaceDolly(RaceCarView local, RaceCarView other)
{
    /// <summary>Metres of the opponent's lead up to which the camera stays ahead of both.</summary>
    public const float LongestLead = 20;

    /// <summary>The place on the way while the trucks are level; it is higher while the opponent leads.</summary>
    public const float Level = 0.5f;

    /// <summary>From this place on the camera is on the player's side of the road's middle.</summary>
    public const float OwnSide = 0.38f;

    // Seconds in which the camera follows a change of the lead.
    const float SwingTime = 0.45f;

    // The trucks stand in the part of a wide picture that the dial and the buttons leave free; its half width is 1.
    const float FreeMiddle = 0.1f, FreeHalfWidth = 0.6f;
    const float Aspect = 16 / 9f;

    // An opponent who is far behind keeps only the rest of its room, and the player's truck grows.
    const float BeatenShare = 0.7f;

    // Metres above the road, and the part of the picture's upper half that a truck may fill.
    const float LookHeight = 1.45f, FreeHeight = 0.8f;

    // Degrees.
    const float LongestLens = 26, WidestLens = 58;

    // From the player far ahead to the opponent far ahead; x counts from the leader. The barriers stand at z = -5.3 and 9.3.
    static readonly CameraPose[] _way =
    [
        Stand(4.8f, 1, 5.2f), Stand(5.4f, 1.1f, 5.4f), Stand(7, 1.2f, 4.2f), Stand(7.8f, 1.25f, -0.5f), Stand(6.8f, 1.1f, -2.5f),
        Stand(6.2f, 1.1f, -3.6f), Stand(5.4f, 1.1f, -4.4f), Stand(5, 1.15f, -4.6f), Stand(5, 1.15f, -4.6f),
    ];

    float _place = Level, _placeSpeed;

    /// <summary>In the world.</summary>
    public Vector3 Nose => NoseOf(local);

    /// <summary>Metres that the opponent is ahead.</summary>
    public float Gap => NoseOf(other).X - Nose.X;

    float LaneDistance => other.GetCarPath().Origin.Z - local.GetCarPath().Origin.Z;

    // By the angle at which the player sees the opponent.
    float WantedPlace => (MathF.Atan2(Gap, LaneDistance) / (MathF.PI / 2) + 1) / 2;

    /// <summary>For a cut.</summary>
    public void Jump() => (_place, _placeSpeed) = (WantedPlace, 0);

    public void Follow(float deltaTime, float leastPlace = 0) =>
        _place = Smoothing.Damp(_place, MathF.Max(WantedPlace, leastPlace), ref _placeSpeed, SwingTime, deltaTime);

    /// <param name="lead">Metres that the camera keeps ahead for the opponent.</param>
    public Vector3 Position(float lead) => CameraPose.Along(_way, _place).Position + Vector3.UnitX * lead;

    /// <summary>The look and the lens that hold the player's truck, and the opponent's at that gap, clear of the dials.</summary>
    public CameraPose Frame(Vector3 eye, float gap)
    {
        var (own, theirs) = (Outline.Of(local, Vector3.Zero, eye), Outline.Of(other, new(gap, 0, LaneDistance), eye));
        var beaten = Math.Clamp((-gap - LongestLead) / LongestLead, 0, 1);
        var (left, right) = (MathF.Min(own.Left, theirs.Left), float.Lerp(MathF.Max(own.Right, theirs.Right), own.Right, beaten * BeatenShare));
        var distance = MathF.Min(own.Distance, theirs.Distance);
        var halfHeight = Math.Clamp(
            MathF.Max(MathF.Tan((right - left) / 2) / FreeHalfWidth / Aspect, MathF.Max(own.Rise, theirs.Rise) / FreeHeight),
            HalfHeightOf(LongestLens), HalfHeightOf(WidestLens));
        // Where even the widest lens cannot hold both, the player's truck comes first.
        var middle = MathF.Min((left + right) / 2, own.Left + MathF.Atan(FreeHalfWidth * Aspect * halfHeight));
        var (sin, cos) = MathF.SinCos(middle - MathF.Atan(FreeMiddle * Aspect * halfHeight));
        var target = new Vector3(eye.X - cos * distance, LookHeight, eye.Z + sin * distance);
        return new(eye, target, float.RadiansToDegrees(2 * MathF.Atan(halfHeight)));
    }

    static CameraPose Stand(float x, float y, float z) => new(new(x, y, z), default);

    static float HalfHeightOf(float fieldOfView) => MathF.Tan(float.DegreesToRadians(fieldOfView / 2));

    static Vector3 NoseOf(RaceCarView view) =>
        view.ShownPosition with { Z = view.GetCarPath().Origin.Z } + Vector3.UnitX * view.LocalBounds.Max.Z;

    /// <summary>A truck as an eye ahead of it sees it.</summary>
    /// <param name="Left">Radians to the right of the way back along the track, as <paramref name="Right"/> is.</param>
    /// <param name="Rise">The slope up to its roof.</param>
    readonly record struct Outline(float Left, float Right, float Rise, float Distance)
    {
        public static Outline Of(RaceCarView truck, Vector3 nose, Vector3 eye)
        {
            var size = truck.LocalBounds.Size;
            var (ahead, across) = (eye.X - nose.X, nose.Z - eye.Z);
            var (left, right) = (across - size.X / 2, across + size.X / 2);
            // Roof and stacks stand some way behind the nose.
            var distance = new Vector2(ahead + size.Z / 4, across).Length();
            return new(
                MathF.Atan2(left, left < 0 ? ahead : ahead + size.Z), MathF.Atan2(right, right > 0 ? ahead : ahead + size.Z),
                (size.Y - LookHeight) / distance, distance);
        }
    }
}
