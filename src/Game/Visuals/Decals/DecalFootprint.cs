namespace Drayline.Visuals;

/// <summary>The triangles of the paint layout that one decal covers, three corners each.</summary>
public sealed class DecalFootprint
{
    public List<DecalVertex> Faces { get; } = [];

    /// <summary>What reaches over the seams.</summary>
    public List<DecalVertex> Rims { get; } = [];

    public void Clear()
    {
        Faces.Clear();
        Rims.Clear();
    }
}
