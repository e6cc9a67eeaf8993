using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Gathers the particles of all systems in a pass, so that they are sorted together and drawn in one call.</summary>
sealed class ParticleBatch(string fragment, Blending blending) : IDisposable
{
    /// <param name="Picture">One of the four puffs on the shared sheet.</param>
    public readonly record struct Card(Vector3 Position, float Size, float Turn, int Picture, uint Colour);

    public const int PictureCount = 4;
    const int Capacity = 768, PicturesAcross = 2;

    // A puff is round, so six corners hold it in three quarters of the pixels that four would take.
    const int Corners = 6, Triangles = Corners - 2;
    const float Reach = 1.04f;

    static readonly Vector2[] Outline = [.. Enumerable.Range(0, Corners).Select(static corner =>
        Reach * new Vector2(MathF.Cos(corner * MathF.Tau / Corners), MathF.Sin(corner * MathF.Tau / Corners)))];

    readonly Material material = new(Shader.Named("particle", fragment)) { Blending = blending, WritesDepth = false, IsTwoSided = true };
    readonly Mesh mesh = CardMeshes.Cards(Capacity, isDynamic: true, Corners);
    readonly Card[] cards = new Card[Capacity];
    readonly float[] nearness = new float[Capacity];
    int count;
    bool? builtFor;

    public void Add(in Card card, CameraView view)
    {
        var depth = Vector3.Dot(card.Position - view.Eye, view.Forward);
        if (count < Capacity && depth > 0)
            (cards[count], nearness[count++]) = (card, -depth);
    }

    public void Draw(IRenderer renderer)
    {
        // A card without size has the driver build the shader at once, not in the moment of the first flame.
        if (count == 0 && builtFor != renderer.IsFast && renderer.Draws)
            (builtFor, cards[count++]) = (renderer.IsFast, default);
        if (count == 0)
            return;
        nearness.AsSpan(0, count).Sort(cards.AsSpan(0, count));
        for (var i = 0; i < count; i++)
            Write(i, cards[i]);
        mesh.Update(count * Corners);
        material.Main ??= renderer.Draws ? Scenery.SharedTexture("smoke") : null;
        renderer.Draw(mesh, count * Triangles, material, Matrix4x4.Identity);
        count = 0;
    }

    void Write(int index, in Card card)
    {
        var (sin, cos) = MathF.SinCos(card.Turn);
        var (left, top) = (card.Picture % PicturesAcross, card.Picture / PicturesAcross);
        for (var corner = 0; corner < Corners; corner++)
        {
            var (x, y) = (Outline[corner].X, Outline[corner].Y);
            var at = index * Corners + corner;
            mesh.Positions[at] = card.Position;
            mesh.Normals![at] = new Vector3(x * cos - y * sin, x * sin + y * cos, 0) * (card.Size / 2);
            mesh.TexCoords![at] = new((left + 0.5f + x * 0.49f) / PicturesAcross, (top + 0.5f - y * 0.49f) / PicturesAcross);
            mesh.Colours![at] = card.Colour;
        }
    }

    public void Dispose() => mesh.Dispose();
}
