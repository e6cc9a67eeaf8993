using System.Numerics;
using System.Text.Json.Nodes;

namespace Velmora.Engine.Rendering;

/// <summary>One node of a model file in the engine's space: y up, z forward, x to the right.</summary>
public sealed class ModelNode
{
    public required string Name { get; init; }
    public Vector3 Position { get; init; }
    public Quaternion Rotation { get; init; } = Quaternion.Identity;
    public Mesh? Mesh { get; init; }

    /// <summary>Names of the materials in the mesh.</summary>
    public IReadOnlyList<string> Materials { get; init; } = [];
    public IReadOnlyList<ModelLamp> Lamps { get; init; } = [];
    public List<ModelNode> Children { get; } = [];
    public JsonObject? Extras { get; init; }

    public ModelNode? Find(string name)
    {
        if (Name == name)
            return this;
        foreach (var child in Children)
            if (child.Find(name) is { } found)
                return found;
        return null;
    }
}
