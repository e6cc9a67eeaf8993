using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;
using Velmora.Engine.Maths;
using Velmora.Engine.Resources;

namespace Velmora.Engine.Rendering;

/// <summary>A lamp on a mesh, found by its material.</summary>
/// <param name="Direction">Where it shines.</param>
public readonly record struct ModelLamp(Vector3 Position, Vector3 Direction, string Material);

/// <summary>
/// Reads models from glTF files. All materials of a node become one mesh: each corner carries the number of its material, so a
/// whole body is a single draw call. Any thread may read.
/// </summary>
public static class ModelFile
{
    // The first texture coordinates are stored small, in eighths of a metre.
    const float WeaveScale = 8;

    /// <param name="name">Path below the content folder, without extension.</param>
    /// <param name="materials">The numbers of the materials; an unknown one counts as the first.</param>
    /// <param name="lamps">Materials whose places shall be found.</param>
    /// <param name="wantsMesh">By the name of its node; without it all are read.</param>
    public static ModelNode Load(
        ContentFiles files, string name, IReadOnlyList<string> materials, IReadOnlyList<string> lamps, Predicate<string>? wantsMesh = null)
    {
        var file = files.Find(name, ".glb") ?? throw new FileNotFoundException($"The content has no model {name}.");
        return ContentFile.Read(file, bytes => ReadNodes(ModelRoot.ParseGLB(bytes, ValidationMode.Skip), materials, lamps, wantsMesh));
    }

    static ModelNode ReadNodes(ModelRoot model, IReadOnlyList<string> materials, IReadOnlyList<string> lamps, Predicate<string>? wantsMesh)
    {
        var meshes = new Dictionary<int, (Mesh? Mesh, string[] Materials, ModelLamp[] Lamps)>();
        return Read(model.DefaultScene.VisualChildren.Single());

        ModelNode Read(Node node)
        {
            (Mesh? Mesh, string[] Materials, ModelLamp[] Lamps) content = (null, [], []);
            if (node.Mesh != null && wantsMesh?.Invoke(node.Name) != false && !meshes.TryGetValue(node.Mesh.LogicalIndex, out content))
                meshes[node.Mesh.LogicalIndex] = content = Build(node.Mesh, materials, lamps);
            var pose = node.LocalTransform.GetDecomposed();
            var made = new ModelNode
            {
                Name = node.Name,
                Position = Mirror(pose.Translation),
                Rotation = new(pose.Rotation.X, -pose.Rotation.Y, -pose.Rotation.Z, pose.Rotation.W),
                Mesh = content.Mesh,
                Materials = content.Materials,
                Lamps = content.Lamps,
                Extras = node.Extras as JsonObject,
            };
            foreach (var child in node.VisualChildren)
                made.Children.Add(Read(child));
            return made;
        }
    }

    /// <summary>glTF is right-handed with x to the left of what looks forward.</summary>
    static Vector3 Mirror(Vector3 vector) => new(-vector.X, vector.Y, vector.Z);

    static (Mesh, string[], ModelLamp[]) Build(SharpGLTF.Schema2.Mesh source, IReadOnlyList<string> materials, IReadOnlyList<string> lamps)
    {
        var vertexCount = source.Primitives.Sum(p => p.GetVertexAccessor("POSITION").Count);
        var indexCount = source.Primitives.Sum(p => p.IndexAccessor.Count);
        var mesh = new Mesh
        {
            Positions = new Vector3[vertexCount],
            Normals = new Vector3[vertexCount],
            TexCoords = new Vector2[vertexCount],
            TexCoords2 = new Vector2[vertexCount],
            Colours = new uint[vertexCount],
            Indices = new ushort[indexCount],
        };
        var found = new List<ModelLamp>();
        var (vertex, index) = (0, 0);
        foreach (var primitive in source.Primitives)
        {
            var material = primitive.Material?.Name ?? "";
            var slot = Math.Max(0, materials.IndexOf(material));
            var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
            var normals = primitive.GetVertexAccessor("NORMAL").AsVector3Array();
            var weave = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
            var paint = primitive.GetVertexAccessor("TEXCOORD_1")?.AsVector2Array();
            var shade = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
            var first = vertex;
            for (var i = 0; i < positions.Count; i++, vertex++)
            {
                mesh.Positions[vertex] = Mirror(positions[i]);
                mesh.Normals[vertex] = Mirror(normals[i]);
                if (paint != null)
                    mesh.TexCoords[vertex] = paint[i];
                if (weave != null)
                    mesh.TexCoords2[vertex] = weave[i] * WeaveScale;
                var light = shade?[i] ?? Vector4.One;
                mesh.Colours[vertex] = new Colour(light.X, slot / 255f, 0).ToRgba();
            }
            foreach (var corner in primitive.GetIndices())
                mesh.Indices[index++] = (ushort)(first + corner);
            if (lamps.Contains(material))
                FindLamps(mesh, first, vertex, material, found);
        }
        SortBySize(mesh);
        return (mesh, [.. source.Primitives.Select(p => p.Material?.Name ?? "").Distinct()], [.. found]);
    }

    /// <summary>The largest triangles first: they hide the most, and they alone make a rough picture of the whole.</summary>
    static void SortBySize(Mesh mesh)
    {
        var triangles = System.Runtime.InteropServices.MemoryMarshal.Cast<ushort, Mesh.Triangle>(mesh.Indices.AsSpan());
        var smallness = new float[triangles.Length];
        for (var i = 0; i < triangles.Length; i++)
        {
            var (a, b, c) = (mesh.Positions[triangles[i].A], mesh.Positions[triangles[i].B], mesh.Positions[triangles[i].C]);
            smallness[i] = -Vector3.Cross(b - a, c - a).LengthSquared();
        }
        smallness.AsSpan().Sort(triangles);
        for (var tenth = 0; tenth < 10; tenth++)
            mesh.GatherNeighbours(triangles.Length * tenth / 10, triangles.Length * (tenth + 1) / 10);
    }

    /// <summary>Corners close together make one lamp.</summary>
    static void FindLamps(Mesh mesh, int first, int end, string material, List<ModelLamp> into)
    {
        var near = material == "LampHead" ? 0.16f : 0.09f;
        var groups = new List<(Vector3 Place, Vector3 Direction, int Count)>();
        for (var i = first; i < end; i++)
        {
            var at = groups.FindIndex(group => Vector3.Distance(group.Place / group.Count, mesh.Positions[i]) < near);
            if (at < 0)
                groups.Add((mesh.Positions[i], mesh.Normals![i], 1));
            else
                groups[at] = (groups[at].Place + mesh.Positions[i], groups[at].Direction + mesh.Normals![i], groups[at].Count + 1);
        }
        foreach (var (place, direction, count) in groups)
            into.Add(new(place / count, direction.Length() > 0.1f ? Vector3.Normalize(direction) : Vector3.UnitZ, material));
    }

    static int IndexOf(this IReadOnlyList<string> list, string text)
    {
        for (var i = 0; i < list.Count; i++)
            if (list[i] == text)
                return i;
        return -1;
    }
}
