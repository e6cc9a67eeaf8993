using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.Rendering;

/// <summary>An eye in the space of what it looks at.</summary>
/// <param name="Angle">From the middle of the picture to its corners, in radians.</param>
public readonly record struct Sight(Vector3 Eye, Vector3 Forward, float Angle);

/// <summary>
/// The triangles of a mesh that an eye may see, the nearest first: a processor that draws then shades few pixels twice. The order holds
/// while the eye moves and turns a little. Sorting takes less than a tenth of the time that drawing does.
/// </summary>
public sealed class SightOrder(Mesh mesh, int count)
{
    /// <summary>Metres and radians that the eye may move and turn before the order no longer holds.</summary>
    const float Reach = 1.5f, Turn = 0.2f;

    /// <summary>Parts of the way through the mesh. Within one, triangles stay beside those with which they share corners.</summary>
    const int Steps = 32;

    const byte Unseen = Steps;

    readonly Mesh.Triangle[] sorted = new Mesh.Triangle[count];
    readonly byte[] steps = new byte[count];
    Sight? sortedFor;

    public int Count { get; private set; }

    public ReadOnlySpan<Mesh.Triangle> Triangles => sorted.AsSpan(0, Count);

    public bool HoldsFor(in Sight sight) => sortedFor is { } known && Vector3.DistanceSquared(known.Eye, sight.Eye) <= Reach * Reach
        && MathF.Acos(MathF.Min(1, Vector3.Dot(known.Forward, sight.Forward))) + sight.Angle <= known.Angle + Turn;

    public void Sort(in Sight sight)
    {
        sortedFor = sight;
        var triangles = MemoryMarshal.Cast<ushort, Mesh.Triangle>(mesh.Indices.AsSpan())[..count];
        var positions = mesh.Positions;
        var radius = mesh.Bounds.Extents.Length();
        var nearest = MathF.Max(0, Vector3.Distance(sight.Eye, mesh.Bounds.Centre) - radius);
        var (sin, cos) = MathF.SinCos(MathF.Min(sight.Angle + Turn, MathF.PI / 2));
        Span<int> next = stackalloc int[Steps + 2];
        next.Clear();
        for (var i = 0; i < triangles.Length; i++)
        {
            var a = positions[triangles[i].A] - sight.Eye;
            var b = positions[triangles[i].B] - sight.Eye;
            var c = positions[triangles[i].C] - sight.Eye;
            var middle = (a + b + c) / 3;
            var distance = middle.Length();
            steps[i] = IsTurnedAway(a, Vector3.Cross(b - a, c - a)) || IsAside(middle, distance, MathF.Max((a - middle).LengthSquared(),
                MathF.Max((b - middle).LengthSquared(), (c - middle).LengthSquared())), sight.Forward, sin, cos)
                ? Unseen : (byte)Math.Clamp((distance - nearest) / (2 * radius) * Steps, 0, Steps - 1);
            next[steps[i] + 1]++;
        }
        for (var step = 1; step <= Steps; step++)
            next[step] += next[step - 1];
        Count = next[Steps];
        for (var i = 0; i < triangles.Length; i++)
            if (steps[i] != Unseen)
                sorted[next[steps[i]]++] = triangles[i];
    }

    /// <summary>Every eye within reach is behind it.</summary>
    static bool IsTurnedAway(Vector3 corner, Vector3 normal) =>
        -Vector3.Dot(normal, corner) is > 0 and var behind && behind * behind > Reach * Reach * normal.LengthSquared();

    /// <summary>It lies outside the cone around the picture for all of them.</summary>
    static bool IsAside(Vector3 middle, float distance, float squaredRadius, Vector3 forward, float sin, float cos)
    {
        var ahead = Vector3.Dot(middle, forward);
        var outside = MathF.Sqrt(MathF.Max(0, distance * distance - ahead * ahead)) * cos - ahead * sin - Reach;
        return outside > 0 && outside * outside > squaredRadius;
    }
}
