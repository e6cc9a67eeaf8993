using System.Numerics;
using Drayline.Customization;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// The painted triangles of a truck at rest, with their places in the one picture that its body and all variants of its parts share.
/// </summary>
public sealed class PaintLayout
{
    /// <summary>Of the picture's width: about half of the gap between two pieces of the layout.</summary>
    const float RimWidth = 1.7f / 1024;

    /// <param name="Position">In the truck's space.</param>
    /// <param name="Place">In the picture, from 0 to 1.</param>
    public readonly record struct Corner(Vector3 Position, Vector3 Normal, Vector2 Place);

    /// <param name="IsFixed">Of the body itself, not of a part that can be exchanged.</param>
    public readonly record struct Face(Corner A, Corner B, Corner C, Vector3 Normal, bool IsFixed);

    readonly Face[] _faces, _rims, _covers;

    /// <param name="covers">Surfaces that take no decals, such as a canvas.</param>
    public PaintLayout(IEnumerable<Face> faces, IEnumerable<Face> covers)
    {
        _faces = [.. faces];
        _covers = [.. covers];
        _rims = MakeRims(_faces);
    }

    public ReadOnlySpan<Face> Faces => _faces;

    /// <summary>Narrow strips that carry the colour of each seam a little further, as filtering reads beyond it.</summary>
    public ReadOnlySpan<Face> Rims => _rims;

    internal static PaintLayout Of(TruckModel model)
    {
        var body = model.Root.Find("Body")!;
        return new(
            FacesOf(TruckPaint.Paint, body, Matrix4x4.Identity, isFixed: true).Concat(body.Children.SelectMany(static part => FacesOf(
                TruckPaint.Paint, part, Matrix4x4.CreateFromQuaternion(part.Rotation) * Matrix4x4.CreateTranslation(part.Position), isFixed: false))),
            FacesOf(TruckPaint.SecondPaint, body, Matrix4x4.Identity, isFixed: true));
    }

    /// <summary>Whether a decal has enough paint below it to be seen. Its corners do not count, as those of most are clear.</summary>
    public bool Shows(DecalPose decal)
    {
        const int rows = 5, places = rows * rows, enough = 5;
        const float gap = 0.15f;
        var painted = 0;
        for (var i = 0; i < places; i++)
        {
            var place = (i + places / 2) % places;
            var aside = decal.Right * (place % rows - rows / 2) + decal.Up * (place / rows - rows / 2);
            var sight = decal.Axis with { Origin = decal.Position + aside * gap };
            if (Hit(sight, _faces, countsParts: true) is not { } paint || Hit(sight, _covers, countsParts: true) < paint)
                continue;
            // The middle comes first and is enough; elsewhere it may be a thin post.
            if (i == 0 || ++painted == enough)
                return true;
        }
        return false;
    }

    /// <summary>How far a ray goes until it meets the paint of the body from outside.</summary>
    public float? Hit(Ray ray) => Hit(ray, _faces, countsParts: false);

    static float? Hit(Ray ray, ReadOnlySpan<Face> faces, bool countsParts)
    {
        float? nearest = null;
        foreach (ref readonly var face in faces)
        {
            var facing = Vector3.Dot(face.Normal, ray.Direction);
            if (!(face.IsFixed || countsParts) || facing > -1e-4f)
                continue;
            var distance = Vector3.Dot(face.A.Position - ray.Origin, face.Normal) / facing;
            if (distance >= 0 && !(distance >= nearest) && Contains(face, ray.At(distance)))
                nearest = distance;
        }
        return nearest;
    }

    static bool Contains(in Face face, Vector3 point)
    {
        var (a, b, c) = (face.A.Position - point, face.B.Position - point, face.C.Position - point);
        var sides = new Vector3(
            Vector3.Dot(Vector3.Cross(a, b), face.Normal), Vector3.Dot(Vector3.Cross(b, c), face.Normal), Vector3.Dot(Vector3.Cross(c, a), face.Normal));
        return Vector3.GreaterThanOrEqualAll(sides, Vector3.Zero) || Vector3.LessThanOrEqualAll(sides, Vector3.Zero);
    }

    static IEnumerable<Face> FacesOf(int slot, ModelNode node, Matrix4x4 toTruck, bool isFixed)
    {
        if (node.Mesh is not { Colours: { } colours, Normals: { } normals, TexCoords: { } places } mesh)
            yield break;
        Corner At(int index) => new(Vector3.Transform(mesh.Positions[index], toTruck), Vector3.TransformNormal(normals[index], toTruck), places[index]);

        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            if ((colours[mesh.Indices[i]] >> 8 & 255) != slot)
                continue;
            var (a, b, c) = (At(mesh.Indices[i]), At(mesh.Indices[i + 1]), At(mesh.Indices[i + 2]));
            var normal = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            if (normal.LengthSquared() > 1e-14f)
                yield return new(a, b, c, Vector3.Normalize(Vector3.Dot(normal, a.Normal + b.Normal + c.Normal) < 0 ? -normal : normal), isFixed);
        }
    }

    static Face[] MakeRims(Face[] faces)
    {
        var users = new Dictionary<(uint, uint), int>(faces.Length * 2);
        foreach (var face in faces)
            foreach (var edge in (ReadOnlySpan<(uint, uint)>)[Edge(face.A, face.B), Edge(face.B, face.C), Edge(face.C, face.A)])
                users[edge] = users.GetValueOrDefault(edge) + 1;

        var rims = new List<Face>();
        foreach (var face in faces)
        {
            AddRim(face, face.A, face.B, face.C);
            AddRim(face, face.B, face.C, face.A);
            AddRim(face, face.C, face.A, face.B);
        }
        return [.. rims];

        void AddRim(in Face face, Corner start, Corner to, Corner opposite)
        {
            if (users[Edge(start, to)] > 1 || start.Place == to.Place)
                return;
            var along = Vector2.Normalize(to.Place - start.Place) * RimWidth;
            var outwards = new Vector2(along.Y, -along.X);
            if (Vector2.Dot(outwards, opposite.Place - start.Place) > 0)
                outwards = -outwards;
            // Wider outside, so that two of them close the corner between them.
            var (outerFrom, outerTo) = (start with { Place = start.Place + outwards - along }, to with { Place = to.Place + outwards + along });
            rims.Add(face with { A = start, B = to, C = outerTo });
            rims.Add(face with { A = start, B = outerTo, C = outerFrom });
        }
    }

    static (uint, uint) Edge(in Corner one, in Corner other)
    {
        static uint Key(Vector2 place) => (uint)(place.X * 16383 + 0.5f) << 16 | (uint)(place.Y * 16383 + 0.5f);
        var (first, second) = (Key(one.Place), Key(other.Place));
        return first < second ? (first, second) : (second, first);
    }
}
