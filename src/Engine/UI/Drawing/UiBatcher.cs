using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Turns a canvas into few draw calls. Graphics are taken in the order of the tree; each joins the latest draw call of its kind
/// unless something that was drawn after that call lies below it.
/// </summary>
sealed class UiBatcher
{
    // How many draw calls to look back for one to join. More finds little and costs time.
    const int LookBack = 12;

    struct Item
    {
        public Rect Bounds;
        public int FirstVertex, VertexCount, Next;
    }

    struct Call
    {
        public ITexture? Texture;
        public UiShading Shading;
        public object? Material;
        public SoftAlphaMask? Mask;
        public Rect Bounds;
        public int FirstItem, LastItem;
    }

    readonly List<Item> items = [];
    readonly List<Call> calls = [];
    Matrix4x4 toCanvas;
    Vector2 shift;
    SoftAlphaMask? softMask;
    Canvas canvas = null!;

    // Earlier calls take nothing more.
    int firstOpenCall;
    bool isApart, isFull;

    public UiDrawList List { get; } = new();

    public void Build(Canvas target)
    {
        canvas = target;
        items.Clear();
        calls.Clear();
        List.VertexCount = 0;
        List.SolidDiscs.Clear();
        List.KeptParts.Clear();
        firstOpenCall = 0;
        isFull = false;
        toCanvas = target.Transform.WorldToLocal;

        var alpha = 1f;
        for (var above = target.Transform.Parent; above != null; above = above.Parent)
            if (above.Object.Get<CanvasGroup>() is { Enabled: true } group)
                alpha *= group.Alpha;
        shift = default;
        Visit(target.Transform, alpha, ClipArea.Everything);
        Finish();
        List.Version++;
        canvas = null!;
    }

    void Visit(Transform at, float alpha, ClipArea clip)
    {
        var target = at.Object;
        if (!target.IsActive)
            return;
        Graphic? graphic = null;
        RectMask? mask = null;
        KeptPicture? kept = null;
        var (shiftAbove, softMaskAbove) = (shift, softMask);
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            switch (component)
            {
                case Graphic { Enabled: true } found:
                    graphic = found;
                    break;
                case CanvasGroup { Enabled: true } group:
                    alpha = group.IgnoresParentGroups ? group.Alpha : alpha * group.Alpha;
                    break;
                case RectMask { Enabled: true } found:
                    mask = found;
                    break;
                case SoftAlphaMask { Enabled: true } found:
                    softMask = found;
                    break;
                case KeptPicture { Enabled: true } found:
                    kept = found;
                    break;
                case Control { Enabled: true } control:
                    alpha *= control.DrawAlpha;
                    shift += control.DrawShift;
                    break;
                case Canvas other when other != canvas && (!other.Enabled || other.OverrideSorting):
                    (shift, softMask) = (shiftAbove, softMaskAbove);
                    return;
            }
        }
        if (alpha > 0 && kept != null && !isApart)
            DrawApart(kept, at, graphic, mask, alpha, clip);
        else if (alpha > 0)
            Draw(at, graphic, mask, alpha, clip);
        (shift, softMask) = (shiftAbove, softMaskAbove);
    }

    /// <summary>In draw calls of its own.</summary>
    void DrawApart(KeptPicture kept, Transform at, Graphic? graphic, RectMask? mask, float alpha, in ClipArea clip)
    {
        var firstVertex = List.VertexCount;
        (isApart, firstOpenCall) = (true, calls.Count);
        Draw(at, graphic, mask, alpha, clip);
        if (calls.Count > firstOpenCall)
        {
            var bounds = calls[firstOpenCall].Bounds;
            for (var i = firstOpenCall + 1; i < calls.Count; i++)
                bounds = bounds.Union(calls[i].Bounds);
            List.KeptParts.Add(new(kept, firstOpenCall..calls.Count, firstVertex..List.VertexCount, bounds));
        }
        (isApart, firstOpenCall) = (false, calls.Count);
    }

    void Draw(Transform at, Graphic? graphic, RectMask? mask, float alpha, ClipArea clip)
    {
        if (graphic != null)
            Add(graphic, alpha, clip);
        if (mask != null)
        {
            var rect = ((RectTransform)at).RectIn(canvas.Transform);
            clip = clip.Within(rect, mask.ShownSoftness, at.Scale.X / canvas.Transform.Scale.X);
        }
        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
            Visit(children[i], alpha, clip);
    }

    void Add(Graphic graphic, float alpha, in ClipArea clip)
    {
        var own = graphic.Mesh();
        var tint = graphic.Tint;
        tint = tint.WithAlpha(tint.A * alpha);
        Add(graphic, own.Vertices, tint, clip, graphic.Texture, graphic.Shading);
        var extras = graphic.Extras;
        for (var i = 0; i < extras.Count; i++)
            Add(graphic, extras[i].Mesh.Vertices, tint, clip, extras[i].Texture, UiShading.Picture);
    }

    void Add(Graphic graphic, Span<UiVertex> mesh, in Colour tint, in ClipArea clip, ITexture? texture, UiShading shading)
    {
        if (mesh.Length == 0 || tint.A <= 0 || isFull)
            return;

        var matrix = graphic.Transform.LocalToWorld * toCanvas;
        var right = new Vector2(matrix.M11, matrix.M12);
        var up = new Vector2(matrix.M21, matrix.M22);
        var origin = new Vector2(matrix.M41, matrix.M42) + shift;
        var first = List.VertexCount;
        Reserve(mesh.Length);
        var to = List.Vertices.AsSpan(first, mesh.Length);
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        var (lastIn, lastOut) = (mesh[0].Colour, Multiply(mesh[0].Colour, tint));
        var seen = 0u;
        for (var i = 0; i < mesh.Length; i++)
        {
            ref readonly var from = ref mesh[i];
            if (from.Colour != lastIn)
                (lastIn, lastOut) = (from.Colour, Multiply(from.Colour, tint));
            var position = right * from.Position.X + up * from.Position.Y + origin;
            (min, max) = (Vector2.Min(min, position), Vector2.Max(max, position));
            to[i] = from;
            to[i].Position = position;
            to[i].Depth = from.Position.X * matrix.M13 + from.Position.Y * matrix.M23 + matrix.M43;
            to[i].Colour = lastOut;
            seen |= lastOut;
        }

        var bounds = Rect.FromCorners(min, max);
        if (seen == 0 || clip.HidesAll(bounds))
            return;
        List.VertexCount = first + mesh.Length;
        if (!clip.ShowsAll(bounds))
        {
            Clip(first, mesh.Length, clip);
            if (List.VertexCount == first)
                return;
            bounds = bounds.Intersect(clip.Outer);
        }
        else if (graphic.SolidDisc > 0 && tint.A >= 1 && softMask == null)
            List.SolidDiscs.Add((bounds.Centre, graphic.SolidDisc * graphic.RectTransform.Rect.Width * right.Length() / 2));
        if (List.VertexCount > UiDrawList.MaxVertices)
        {
            List.VertexCount = first;
            isFull = true;
            Log.Warn($"{canvas.Object.Name} shows more than one canvas can draw; the rest of it is left out.");
            return;
        }
        Join((texture, shading, graphic.MaterialKey), new() { Bounds = bounds, FirstVertex = first, VertexCount = List.VertexCount - first, Next = -1 });
    }

    void Clip(int first, int count, in ClipArea clip)
    {
        Span<UiVertex> quad = stackalloc UiVertex[4];

        // The pieces are written behind the whole graphic and then moved to its place.
        for (var i = first; i < first + count; i += 4)
        {
            List.Vertices.AsSpan(i, 4).CopyTo(quad);
            var min = Vector2.Min(Vector2.Min(quad[0].Position, quad[1].Position), Vector2.Min(quad[2].Position, quad[3].Position));
            var max = Vector2.Max(Vector2.Max(quad[0].Position, quad[1].Position), Vector2.Max(quad[2].Position, quad[3].Position));
            var bounds = Rect.FromCorners(min, max);
            if (clip.HidesAll(bounds))
                continue;
            if (!clip.ShowsAll(bounds))
            {
                clip.Cut(quad, this);
                continue;
            }
            foreach (ref readonly var corner in quad)
                AddCorner(corner);
        }
        var pieces = List.VertexCount - first - count;
        List.Vertices.AsSpan(first + count, pieces).CopyTo(List.Vertices.AsSpan(first));
        List.VertexCount = first + pieces;
    }

    internal void AddCorner(in UiVertex corner)
    {
        Reserve(1);
        List.Vertices[List.VertexCount++] = corner;
    }

    void Reserve(int more)
    {
        if (List.VertexCount + more > List.Vertices.Length)
            Array.Resize(ref List.Vertices, Math.Max(List.VertexCount + more, List.Vertices.Length * 2));
    }

    void Join((ITexture? Texture, UiShading Shading, object? Material) kind, Item item)
    {
        var (texture, shading, material) = kind;
        var all = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(calls);
        for (var i = all.Length - 1; i >= Math.Max(firstOpenCall, all.Length - LookBack); i--)
        {
            ref var call = ref all[i];
            if (call.Texture == texture && call.Shading == shading && call.Material == material && call.Mask == softMask)
            {
                System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items)[call.LastItem].Next = items.Count;
                call.LastItem = items.Count;
                call.Bounds = call.Bounds.Union(item.Bounds);
                items.Add(item);
                return;
            }
            if (Covers(call, item.Bounds))
                break;
        }
        calls.Add(new()
        {
            Texture = texture,
            Shading = shading,
            Material = material,
            Mask = softMask,
            Bounds = item.Bounds,
            FirstItem = items.Count,
            LastItem = items.Count,
        });
        items.Add(item);
    }

    bool Covers(in Call call, in Rect bounds)
    {
        if (!call.Bounds.Overlaps(bounds))
            return false;
        var all = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items);
        for (var i = call.FirstItem; i >= 0; i = all[i].Next)
            if (all[i].Bounds.Overlaps(bounds))
                return true;
        return false;
    }

    void Finish()
    {
        List.Batches.Clear();
        List.IndexCount = 0;
        if (List.Indices.Length < List.VertexCount / 4 * 6)
            List.Indices = new ushort[Math.Max(List.VertexCount / 4 * 6, List.Indices.Length * 2)];
        foreach (ref readonly var call in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(calls))
        {
            var start = List.IndexCount;
            for (var i = call.FirstItem; i >= 0; i = items[i].Next)
                for (var vertex = items[i].FirstVertex; vertex < items[i].FirstVertex + items[i].VertexCount; vertex += 4)
                {
                    var to = List.Indices.AsSpan(List.IndexCount, 6);
                    (to[0], to[1], to[2]) = ((ushort)vertex, (ushort)(vertex + 1), (ushort)(vertex + 2));
                    (to[3], to[4], to[5]) = ((ushort)vertex, (ushort)(vertex + 2), (ushort)(vertex + 3));
                    List.IndexCount += 6;
                }
            List.Batches.Add(new(call.Texture, call.Shading, call.Material, call.Mask, start, List.IndexCount - start));
        }
    }

    /// <summary>The product of two colours, multiplied with its own alpha.</summary>
    static uint Multiply(uint colour, in Colour tint)
    {
        var alpha = (colour >> 24) * tint.A;
        var factor = alpha / 255;
        static uint Part(float value) => (uint)Math.Clamp(value + 0.5f, 0, 255);
        return Part((colour & 255) * tint.R * factor) | Part((colour >> 8 & 255) * tint.G * factor) << 8 |
            Part((colour >> 16 & 255) * tint.B * factor) << 16 | Part(alpha) << 24;
    }
}
