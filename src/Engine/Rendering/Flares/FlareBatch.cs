/*
 * Collects flare elements as cards of four corners in one shared mesh. Each visible
 * DraylineLensFlare calls Add while it is drawn, and Draw must follow once they are done: it sends
 * the filled cards and empties the batch for the next picture.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>Gathers the elements of all lens flares of a picture into one draw call.</summary>
sealed class FlareBatch : IDisposable
{
    /// <summary>Less changes no pixel.</summary>
    public const float LeastAlpha = 1 / 255f;

    const int Capacity = 64, SpritesAcross = 2;

    readonly Material material = new(Shader.Named("flare", "flare")) { Blending = Blending.Fire, TestsDepth = false, WritesDepth = false, IsTwoSided = true };
    readonly Mesh mesh = CardMeshes.Cards(Capacity, isDynamic: true);
    int count;

    /// <param name="right">From the middle to the right edge.</param>
    public void Add(FlareSprite sprite, Colour colour, Vector3 middle, Vector3 right, Vector3 up)
    {
        // Once 64 elements wait, further ones are dropped until Draw has emptied the batch.
        if (count == Capacity)
            return;
        // Sprites lie two to a row, so Hexagon, number 3, gives row 1 and column 1.
        var (top, left) = Math.DivRem((int)sprite, SpritesAcross);
        for (var corner = 0; corner < 4; corner++)
        {
            var (x, y) = CardMeshes.Corner(corner);
            var at = count * 4 + corner;
            mesh.Positions[at] = middle + right * x + up * y;
            mesh.TexCoords![at] = new Vector2(left + (1 + x) / 2, top + (1 - y) / 2) / SpritesAcross;
            mesh.Colours![at] = colour.ToRgba();
        }
        count++;
    }

    /// <summary>So that the first flare does not stutter.</summary>
    public void Prepare()
    {
        if (!Platform.Graphics.Renderer.Draws)
            return;
        // Every flare that is enabled comes through here, but only the first loads the sheet.
        material.Main ??= new(PictureFiles.Load(Platform.Content, "tracks/textures/flares")) { Wrap = TextureWrap.Clamp, HasMipmaps = false };
        Platform.Graphics.WarmUp(material);
    }

    public void Draw(IRenderer renderer)
    {
        if (count == 0)
            return;
        // Only the corners in use are sent; what lies behind them is left from earlier pictures
        // and is not drawn.
        mesh.Update(count * 4);
        renderer.Draw(mesh, count * 2, material, Matrix4x4.Identity);
        count = 0;
    }

    public void Dispose()
    {
        mesh.Dispose();
        material.Main?.Dispose();
    }
}
