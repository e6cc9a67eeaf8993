using System.Numerics;
using Drayline.Customization;

namespace Drayline.Visuals;

/// <summary>
/// Cuts out of a paint layout what a decal covers. Drawing only that is many times faster than a shader that tries every decal on
/// every pixel, and it can tell what lies behind the truck.
/// </summary>
public sealed class DecalProjector(PaintLayout layout)
{
    const int Cells = 32;

    /// <summary>Metres. Paint this far behind other paint is the far side; a fender before the hood is nearer to it.</summary>
    const float HiddenDepth = 0.9f;

    /// <summary>Surfaces that face the projector less than this take nothing.</summary>
    const float LeastFacing = 0.05f;

    static readonly Matrix4x4 _mirrorMatrix = Matrix4x4.CreateScale(-1, 1, 1);

    /// <summary>From the unit box to the decal's picture, whose rows go down.</summary>
    static readonly Matrix4x4 _boxToPicture = Matrix4x4.CreateScale(1, -1, 1) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);

    /// <summary>The nearest paint over the decal's picture, as a share of the projector's reach.</summary>
    readonly float[] _nearest = new float[Cells * Cells];
    Matrix4x4 _toPicture;
    Vector3 _direction;
    float _hiddenDepth;

    /// <summary>A mirrored decal gives its mirror image first. One that cannot be drawn, or is only for the windows, gives nothing.</summary>
    public void Project(in DecalData decal, DecalFootprint into)
    {
        into.Clear();
        if ((decal.LayerMask & (int)CarVisuals.VehicleLayerEnum.Body) == 0 || !DecalPose.IsSound(decal.Transform))
            return;
        if (decal.Mirrored)
            Project(decal.Transform * _mirrorMatrix, into);
        Project(decal.Transform, into);
    }

    void Project(in Matrix4x4 pose, DecalFootprint into)
    {
        if (!Matrix4x4.Invert(pose, out var toBox))
            return;
        var forward = DecalPose.Of(pose).Forward;
        (_toPicture, _direction, _hiddenDepth) = (toBox * _boxToPicture, Vector3.Normalize(forward), HiddenDepth / forward.Length());

        Array.Fill(_nearest, 1);
        foreach (ref readonly var face in layout.Faces)
            if (face.IsFixed && Reaches(face, out var a, out var b, out var c))
                NoteDepth(a, b, c);
        foreach (ref readonly var face in layout.Faces)
            Cut(face, into.Faces);
        foreach (ref readonly var rim in layout.Rims)
            Cut(rim, into.Rims);
    }

    /// <summary>The corners come back as places in the decal's picture, with their depth.</summary>
    bool Reaches(in PaintLayout.Face face, out Vector3 a, out Vector3 b, out Vector3 c)
    {
        a = b = c = default;
        if (Vector3.Dot(face.Normal, _direction) > -LeastFacing || IsInnerFarSide(face))
            return false;
        a = Vector3.Transform(face.A.Position, _toPicture);
        b = Vector3.Transform(face.B.Position, _toPicture);
        c = Vector3.Transform(face.C.Position, _toPicture);
        return Vector3.GreaterThanAll(Vector3.Max(a, Vector3.Max(b, c)), Vector3.Zero) && Vector3.LessThanAll(Vector3.Min(a, Vector3.Min(b, c)), Vector3.One);
    }

    /// <summary>Such as the inside of the other fender, which a wheel arch lets the projector see.</summary>
    bool IsInnerFarSide(in PaintLayout.Face face)
    {
        const float middle = 0.3f, sideways = 0.5f;
        var beyond = face.A.Position.X * MathF.Sign(_direction.X);
        return beyond > middle && MathF.Abs(_direction.X) > sideways && MathF.Abs(face.Normal.X) > sideways;
    }

    void NoteDepth(Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, ac) = (b - a, c - a);
        var area = ab.X * ac.Y - ab.Y * ac.X;
        if (area == 0)
            return;
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (var row = Cell(min.Y); row <= Cell(max.Y); row++)
            for (var column = Cell(min.X); column <= Cell(max.X); column++)
            {
                var (x, y) = ((column + 0.5f) / Cells - a.X, (row + 0.5f) / Cells - a.Y);
                var (toB, toC) = ((x * ac.Y - y * ac.X) / area, (ab.X * y - ab.Y * x) / area);
                if (toB >= 0 && toC >= 0 && toB + toC <= 1)
                    _nearest[row * Cells + column] = MathF.Min(_nearest[row * Cells + column], a.Z + ab.Z * toB + ac.Z * toC);
            }
    }

    static int Cell(float place) => (int)Math.Clamp(place * Cells, 0, Cells - 1);

    bool IsHidden(Vector3 point) => point.Z > _nearest[Cell(point.Y) * Cells + Cell(point.X)] + _hiddenDepth;

    void Cut(in PaintLayout.Face face, List<DecalVertex> into)
    {
        if (!Reaches(face, out var a, out var b, out var c) || IsHidden(a) && IsHidden(b) && IsHidden(c) && IsHidden((a + b + c) / 3))
            return;
        // A large panel's corners may be rounded towards a projector that the panel itself hardly faces.
        var most = -1.5f * Vector3.Dot(face.Normal, _direction);
        DecalVertex Vertex(in PaintLayout.Corner corner, Vector3 seen) =>
            new(corner.Place, new(seen.X, seen.Y), MathF.Min(most, -Vector3.Dot(corner.Normal, _direction)));

        // Each edge of the picture adds one corner at most.
        Span<DecalVertex> polygon = stackalloc DecalVertex[8], cut = stackalloc DecalVertex[8];
        (polygon[0], polygon[1], polygon[2]) = (Vertex(face.A, a), Vertex(face.B, b), Vertex(face.C, c));
        var count = 3;
        for (var axis = 0; axis < 2; axis++)
        {
            count = Keep(polygon[..count], cut, axis, edge: 0, inwards: 1);
            count = Keep(cut[..count], polygon, axis, edge: 1, inwards: -1);
        }
        for (var i = 2; i < count; i++)
            into.AddRange(polygon[0], polygon[i - 1], polygon[i]);
    }

    /// <summary>The part of a polygon on the inner side of one edge of the picture.</summary>
    static int Keep(ReadOnlySpan<DecalVertex> polygon, Span<DecalVertex> kept, int axis, float edge, float inwards)
    {
        var count = 0;
        for (var i = 0; i < polygon.Length && count < kept.Length - 1; i++)
        {
            var (from, to) = (polygon[i], polygon[(i + 1) % polygon.Length]);
            var (here, there) = ((from.TexCoord[axis] - edge) * inwards, (to.TexCoord[axis] - edge) * inwards);
            if (here >= 0)
                kept[count++] = from;
            if (here >= 0 != there >= 0)
                kept[count++] = DecalVertex.Lerp(from, to, here / (here - there));
        }
        return count;
    }
}
