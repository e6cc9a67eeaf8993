using Velmora.Engine.Debugging;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Debugging;

/// <summary>Draws the normals of its object's mesh, as they are when it starts.</summary>
public sealed class ShowNormals : Component
{
    /// <summary>Metres.</summary>
    public float LineLength = 0.1f;

    protected override void OnStart()
    {
        if (Get<MeshRenderer>()?.Mesh is { Normals: { } normals } mesh)
            Object.Add<DebugLines>().Show([.. mesh.Positions.Zip(normals, (at, normal) => (at, at + normal * LineLength))], new Colour(1, 0, 0, 1));
    }
}
