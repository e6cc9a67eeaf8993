using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>A mesh at its place in the scene, with those of its triangles that are drawn.</summary>
public sealed class SeenThing(Mesh mesh, int triangles) : IDisposable
{
    /// <summary>What spins, as wheels do, would need another order for each picture: it is drawn whole for so many.</summary>
    const int Pause = 60;

    readonly SightOrder order = new(mesh, triangles);
    Mesh.Triangle[]? seen;
    int pause;
    bool isNewlySorted;

    public Mesh Mesh => mesh;
    public int TriangleCount => triangles;
    public Matrix4x4 World { get; private set; }

    /// <summary>It stood there in the picture before.</summary>
    public bool Rests { get; private set; }

    /// <summary>In the last picture.</summary>
    public bool IsDrawn { get; private set; }

    /// <summary>Another one whenever the triangles change.</summary>
    public int Version { get; private set; }

    internal IDisposable? DeviceData { get; set; }

    /// <summary>All of its triangles are drawn, in their own order.</summary>
    public bool IsWhole => seen == null && pause > 0;

    public ReadOnlySpan<Mesh.Triangle> Triangles => seen ?? order.Triangles;

    public bool Is(Mesh other, int count) => mesh == other && triangles == count;

    public void Put(in Matrix4x4 place) => (Rests, World, IsDrawn) = (World == place, place, true);

    /// <param name="found">None where it is not known what hides what; then those that the eye might see, the nearest first.</param>
    public void Choose(Mesh.Triangle[]? found, in Sight sight)
    {
        if (seen != found)
            Version++;
        seen = found;
        if (seen != null || pause > 0 && --pause > 0 || !Matrix4x4.Invert(World, out var toMesh))
            return;
        var own = sight with { Eye = Vector3.Transform(sight.Eye, toMesh), Forward = Vector3.TransformNormal(sight.Forward, toMesh) };
        var holds = order.HoldsFor(own);
        if (!holds && isNewlySorted)
            pause = Pause;
        isNewlySorted = !holds && !isNewlySorted;
        if (!isNewlySorted)
            return;
        order.Sort(own);
        Version++;
    }

    public void Dispose()
    {
        IsDrawn = false;
        DeviceData?.Dispose();
    }
}
