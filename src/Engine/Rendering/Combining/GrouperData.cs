using System.Numerics;

namespace Velmora.Engine.Rendering;

public enum GrouperClusterType
{
    /// <summary>One group: the fewest draw calls, for what is seen as a whole or drawn by ranges.</summary>
    None,
    Grid,
    Pie,
    Agglomerative,
}

/// <summary>What the ways of grouping need to know.</summary>
public sealed class GrouperData
{
    public Vector3 origin;
    public Vector3 cellSize;
    public int pieNumSegments = 4;
    public Vector3 pieAxis = Vector3.UnitY;
    public float maxDistBetweenClusters = 1;
    public bool includeCellsWithOnlyOneRenderer = true;
}
