/*
 * Draws 70 scraps of paper as quads computed from the elapsed time and fixed seeds. OnUpdate
 * advances the time and asks for a new mesh, and BuildMesh works out each scrap afresh, so no
 * scrap has a position to store or reset.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Scraps of coloured paper that flutter down its area for ever.</summary>
public sealed class Confetti : Shape
{
    const int Scraps = 70;

    /// <summary>
    /// Gold is listed twice, so two scraps in five are gold.
    /// </summary>
    static readonly Colour[] _colours = [Colour.Parse("gold"), Colour.Parse("headlight"), Colour.Parse("chip"), Colour.Parse("respect"), Colour.Parse("gold")];

    /// <summary>For each scrap, three numbers from 0 to 1 that decide its place, its size and its swing.</summary>
    static readonly Vector3[] _seeds = CreateSeeds();

    float _time;

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    protected override void OnUpdate()
    {
        // Unscaled time keeps the scraps falling while the game's time is slowed or stopped.
        _time += Platform.Clock.UnscaledDeltaTime;
        MarkMeshChanged();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var white = (Platform.Ui.Atlas.White.UvMin + Platform.Ui.Atlas.White.UvMax) / 2;
        for (var i = 0; i < Scraps; i++)
        {
            var (across, nearness, swing) = (_seeds[i].X, _seeds[i].Y, _seeds[i].Z);
            // Share of the way down, wrapped to 0 at the bottom. With swing 0.5, nearness 0 and 10
            // seconds: 3.5 + 0.7 = 4.2, so 0.2. Nearer scraps are larger and fall faster.
            var fallen = (swing * 7 + _time * float.Lerp(0.07f, 0.16f, nearness)) % 1;
            var angle = swing * 40 + _time * float.Lerp(1.5f, 3.5f, swing);
            var middle = new Vector2(rect.X + across * rect.Width + 36 * MathF.Sin(angle * 0.6f), rect.MaxY - fallen * rect.Height);
            var (sin, cos) = MathF.SinCos(angle);
            var along = new Vector2(cos, sin) * float.Lerp(5, 12, nearness);
            // At right angles to the length; the cosine narrows the scrap to nothing and widens it
            // again, which looks like turning over.
            var side = new Vector2(-along.Y, along.X) * 0.55f * MathF.Cos(angle * 1.7f);
            // Opacity stays at 0.9 until 82% of the fall, then fades to 0, which hides the jump
            // back to the top.
            var colour = _colours[i % _colours.Length].WithAlpha(MathF.Min(0.9f, (1 - fallen) * 5)).ToRgba();
            var quad = mesh.AddQuad();
            quad[0] = new() { Position = middle - along - side, Uv = white, Colour = colour };
            quad[1] = quad[0] with { Position = middle - along + side };
            quad[2] = quad[0] with { Position = middle + along + side };
            quad[3] = quad[0] with { Position = middle + along - side };
        }
    }

    static Vector3[] CreateSeeds()
    {
        // The fixed seed gives the same scraps in every run.
        var chance = new Random(1);
        return [.. Enumerable.Range(0, Scraps).Select(_ => new Vector3(chance.NextSingle(), chance.NextSingle(), chance.NextSingle()))];
    }
}
