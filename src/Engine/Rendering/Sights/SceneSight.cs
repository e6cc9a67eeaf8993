using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Chooses the triangles that a moving eye sees. Where the processor draws, a small one costs as much as sixteen pixels, and most are hidden.
/// Before each picture it hears which solid things there are, and then tells the triangles of each in the same order.
/// </summary>
/// <param name="scale">The picture's size by that of the window.</param>
public sealed class SceneSight(float scale) : CountingRenderer
{
    readonly record struct Placed(SeenThing Thing, Matrix4x4 World);

    /// <summary>What an eye sees of things at rest on a short way, wherever it looks within a wider picture.</summary>
    sealed record Look(Placed[] Things, Vector3 From, Vector3 To, Vector3 Right, Vector3 Up, Vector3 Forward, Vector2 Slopes, float Near)
    {
        public Mesh.Triangle[][] Seen { get; init; } = [];

        public bool HoldsFor(CameraView view)
        {
            var slopes = SlopesOf(view.Projection);
            if (DistanceFrom(view.Eye) > Stray || NearOf(view.Projection) > Near)
                return false;
            for (var corner = 0; corner < 4; corner++)
            {
                var direction = view.Forward + view.Right * (corner % 2 == 0 ? slopes.X : -slopes.X) + view.Up * (corner < 2 ? slopes.Y : -slopes.Y);
                var depth = Vector3.Dot(direction, Forward);
                if (MathF.Abs(Vector3.Dot(direction, Right)) > Slopes.X * depth || MathF.Abs(Vector3.Dot(direction, Up)) > Slopes.Y * depth)
                    return false;
            }
            // What has gone hides nothing any more.
            foreach (var (thing, world) in Things)
                if (!(thing.IsDrawn && thing.World == world) && view.Sees(thing.Mesh.Bounds.Transform(world)))
                    return false;
            return true;
        }

        /// <summary>None of a thing that came later.</summary>
        public Mesh.Triangle[]? SeenOf(SeenThing wanted)
        {
            for (var i = 0; i < Things.Length; i++)
                if (Things[i].Thing == wanted)
                    return Seen[i];
            return null;
        }

        /// <summary>How much of the way the eye has gone, from 0 to 1.</summary>
        public float Progress(Vector3 eye) =>
            From == To ? 0 : Math.Clamp(Vector3.Dot(eye - From, To - From) / Vector3.DistanceSquared(From, To), 0, 1);

        float DistanceFrom(Vector3 eye) => Vector3.Distance(eye, Vector3.Lerp(From, To, Progress(eye)));
    }

    // Metres: how far it looks ahead, how far the eye may stray from that way, and what clears the lens.
    const float Way = 0.8f, Stray = 0.05f, Clearance = 0.5f;

    // Of the eye between two pictures. It would leave a way sooner than that is known.
    const float LeastStep = 0.001f, LongestStep = 0.06f;

    /// <summary>By so much the picture is wider than the window's.</summary>
    const float Width = 1.3f;

    /// <summary>It looks from so many places of the way, as between two of them a thing may show for a moment.</summary>
    const int Places = 4;

    /// <summary>The part of the way after which it looks on.</summary>
    const float LooksOnAfter = 0.6f;

    /// <summary>Fewer triangles are not worth it.</summary>
    const int LeastTriangles = 200;

    readonly List<SeenThing> things = [];
    CameraView view = null!;
    Vector3 eyeBefore;
    Look? look;
    Task<Look>? work;
    TrianglePicture? picture;
    int next;

    /// <summary>The last one of which it must hear. On a track the scenery flies by too fast.</summary>
    public RenderPass LastPass => view.Lighting.IsRoom ? RenderPass.Scenery : RenderPass.Solid;

    /// <summary>Before it hears of the scene.</summary>
    public void Begin(CameraView seen) => (view, next) = (seen, 0);

    public override void Draw(Mesh mesh, int triangles, Material material, in Matrix4x4 world, PropertyBlock? block = null, int skipped = 0)
    {
        if (!IsSolid(mesh, triangles, material, skipped))
            return;
        var at = Find(mesh, triangles, world);
        var thing = at < 0 ? new(mesh, triangles) : things[at];
        if (at >= 0)
            things.RemoveAt(at);
        thing.Put(world);
        things.Insert(next++, thing);
    }

    static bool IsSolid(Mesh mesh, int triangles, Material material, int skipped) =>
        triangles >= LeastTriangles && skipped == 0 && mesh is { IsDynamic: false, IsOnlyDrawn: false } && material is { IsTwoSided: false, WritesDepth: true };

    /// <summary>Of several alike each finds itself, whichever of them has moved.</summary>
    int Find(Mesh mesh, int triangles, in Matrix4x4 world)
    {
        var alike = -1;
        for (var i = things.Count - 1; i >= next; i--)
            if (things[i].Is(mesh, triangles))
            {
                if (things[i].World == world)
                    return i;
                alike = i;
            }
        return alike;
    }

    /// <summary>After it has heard of the scene.</summary>
    public void End()
    {
        foreach (var gone in CollectionsMarshal.AsSpan(things)[next..])
            gone.Dispose();
        things.RemoveRange(next, things.Count - next);
        next = 0;

        if (work is { IsCompleted: true } done)
        {
            work = null;
            look = done.GetAwaiter().GetResult();
        }
        if (look?.HoldsFor(view) == false)
            look = null;
        var sight = new Sight(view.Eye, view.Forward, MathF.Atan(SlopesOf(view.Projection).Length()));
        var isSomethingNew = false;
        foreach (var thing in things)
        {
            var seen = look?.SeenOf(thing);
            isSomethingNew |= seen == null && thing.Rests;
            thing.Choose(seen, sight);
        }

        var step = view.Eye - eyeBefore;
        eyeBefore = view.Eye;
        if (work == null && view.Lighting.IsRoom && step.Length() <= LongestStep && (isSomethingNew || look?.Progress(view.Eye) > LooksOnAfter))
            work = LookAround(step);
    }

    Task<Look> LookAround(Vector3 step)
    {
        var ahead = step.Length() < LeastStep ? default : Vector3.Normalize(step) * Way;
        var begun = new Look([.. things.Where(static thing => thing.Rests).Select(static thing => new Placed(thing, thing.World))],
            view.Eye, view.Eye + ahead, view.Right, view.Up, view.Forward, SlopesOf(view.Projection) * Width, NearOf(view.Projection) + Clearance);
        var projection = view.Projection;
        (projection.M11, projection.M22) = (projection.M11 / Width, projection.M22 / Width);
        var (toView, isMirrored) = (view.View, view.View.GetDeterminant() < 0);
        var (width, height) = ((int)(view.Size.X * Width * scale), (int)(view.Size.Y * Width * scale));
        if (picture == null || (picture.Width, picture.Height) != (width, height))
            picture = new(width, height);
        var drawn = picture;
        return Task.Run(() =>
        {
            var seen = new bool[begun.Things.Sum(static placed => placed.Thing.TriangleCount)];
            for (var place = 0; place < (begun.From == begun.To ? 1 : Places); place++)
            {
                var eye = ahead * place / (Places - 1);
                var first = 0;
                foreach (var (thing, world) in begun.Things)
                {
                    drawn.Add(thing.Mesh, thing.TriangleCount, world * Matrix4x4.CreateTranslation(-eye) * toView * projection,
                        isMirrored, begun.Near, first, seen);
                    first += thing.TriangleCount;
                }
                drawn.Find(seen);
            }
            return begun with { Seen = Choose(begun.Things, seen) };
        });
    }

    static Mesh.Triangle[][] Choose(Placed[] things, bool[] seen)
    {
        var first = 0;
        return [.. things.Select(placed =>
        {
            var triangles = MemoryMarshal.Cast<ushort, Mesh.Triangle>(placed.Thing.Mesh.Indices.AsSpan())[..placed.Thing.TriangleCount];
            var kept = new List<Mesh.Triangle>();
            foreach (var triangle in triangles)
                if (seen[first++])
                    kept.Add(triangle);
            return kept.ToArray();
        })];
    }

    /// <summary>The next thing; none for those that do not count.</summary>
    public SeenThing? Next(Mesh mesh, int triangles, Material material, in Matrix4x4 world, int skipped) =>
        next < things.Count && things[next].Is(mesh, triangles) && things[next].World == world && IsSolid(mesh, triangles, material, skipped)
            ? things[next++] : null;

    /// <summary>The eye has come to rest: the next scene may be another.</summary>
    public void Forget()
    {
        foreach (var thing in things)
            thing.Dispose();
        things.Clear();
        (look, work, picture) = (null, null, null);
    }

    /// <summary>Width and height at a distance of 1, from the middle of the picture.</summary>
    static Vector2 SlopesOf(in Matrix4x4 projection) => new(1 / projection.M11, 1 / projection.M22);

    static float NearOf(in Matrix4x4 projection) => -projection.M43 / (projection.M33 + 1);
}
