using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A value as a leaning bar, with what would be won or lost in another colour.</summary>
public sealed class Bar : Shape
{
    float value, change;
    string changeColour = "";

    public Bar() => Colour = Named("chrome200");

    /// <summary>0 to 1.</summary>
    public float Value { get => value; set => Set(ref this.value, Math.Clamp(value, 0, 1)); }

    /// <summary>Added in green, or taken away in red.</summary>
    public float Change { get => change; set => Set(ref change, value); }

    /// <summary>Where less is better, the other way round.</summary>
    public string ChangeColour { get => changeColour; set => Set(ref changeColour, value); }

    protected override Vector2 NaturalSize => new(-1, 18);
    protected override bool PaintsQuads => true;

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        Fill(mesh, rect, Grey(0.16f));
        rect = Inset(rect, 1, 1, 1, 1);
        Fill(mesh, rect, new(4 / 255f, 6 / 255f, 8 / 255f, 0.9f));
        var after = Math.Clamp(value + change, 0, 1);
        if (change != 0)
            Part(mesh, rect, MathF.Max(value, after), Named(changeColour.Length > 0 ? changeColour : change > 0 ? "good" : "bad"));
        Part(mesh, rect, MathF.Min(value, after), Colour.WithAlpha(1));
        Slant(mesh);
    }

    static void Part(UiMesh mesh, Rect rect, float amount, Colour colour)
    {
        if (amount <= 0)
            return;
        rect = rect with { Width = rect.Width * amount };
        Fill(mesh, rect, colour);
        Fill(mesh, Inset(rect, 0, rect.Height * 0.4f, 0, 0), Colour.White.WithAlpha(0.4f), Colour.White.WithAlpha(0));
    }
}
