/*
 * Draws a row of count blocks from the left edge of the rectangle, centred in height, and leans
 * them together at the end. Each block's look depends on its index against lit, so progress is one
 * number and no block keeps state of its own. The setters go through Set, and those that enter
 * NaturalSize pass true as well.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Small leaning blocks that count: stages, difficulty.</summary>
public sealed class Blocks : Shape
{
    int count = 6, lit;
    bool showsNext;
    float blockWidth = 28, blockHeight = 18;
    string colourName = "";

    public int Count { get => count; set => Set(ref count, value, true); }
    public int Lit { get => lit; set => Set(ref lit, value); }

    /// <summary>Frames the block that can be had next.</summary>
    public bool ShowsNext { get => showsNext; set => Set(ref showsNext, value); }
    public float BlockWidth { get => blockWidth; set => Set(ref blockWidth, value, true); }
    public float BlockHeight { get => blockHeight; set => Set(ref blockHeight, value, true); }

    /// <summary>Colour of the lit ones; empty for the warm white of the stages.</summary>
    public string LitColour { get => colourName; set => Set(ref colourName, value); }

    /// <summary>
    /// Five units lie between blocks but none after the last, hence the 5 taken off: 6 blocks of 28
    /// give 6 * 33 - 5 = 193. BuildMesh has to step by the same 5.
    /// </summary>
    protected override Vector2 NaturalSize => new(count * (blockWidth + 5) - 5, blockHeight);

    protected override void BuildMesh(UiMesh mesh)
    {
        var all = RectTransform.Rect;
        for (var i = 0; i < count; i++)
        {
            var block = new Rect(all.X + i * (blockWidth + 5), all.Centre.Y - blockHeight / 2, blockWidth, blockHeight);
            // Indices below lit are lit, so with lit at 2 the blocks 0 and 1 shine and block 2 can
            // be framed. Once lit reaches count, no index equals it and no frame appears.
            if (i < lit && colourName.Length == 0)
                Fill(mesh, block, Colour.White, Named("headlightLow"));
            else if (i < lit)
                Fill(mesh, block, Colour.Lerp(Named(colourName), Colour.White, 0.4f), Named(colourName));
            else if (i == lit && showsNext)
            {
                Fill(mesh, block, Named("headlight"));
                // Painted over the full block, it leaves a border two units wide.
                Fill(mesh, Inset(block, 2, 2, 2, 2), Named("steel700"));
            }
            else
                Fill(mesh, block, Grey(0.16f));
        }
        Slant(mesh);
    }
}
