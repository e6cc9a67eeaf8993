using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Cab lamps: pages, steps, or waiting, when they light up one after the other.</summary>
public sealed class Lamps : Shape
{
    const float StepTime = 0.28f;
    int count = 5, lit;

    public int Count { get => count; set => Set(ref count, value, true); }
    public int Lit { get => lit; set => Set(ref lit, value); }

    /// <summary>Pages: only the last of the lit ones shines.</summary>
    public bool LightsOne { get; set; }

    /// <summary>Something is under way, nobody knows how long.</summary>
    public bool IsWaiting { get; set; }

    protected override Vector2 NaturalSize => new(count * 44 - 14, 13);

    protected internal override void OnUpdate()
    {
        if (IsWaiting)
            Lit = (int)(Platform.Clock.UnscaledTime / StepTime) % (count + 1);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        for (var i = 0; i < count; i++)
            Put(mesh, new(RectTransform.Rect.X + i * 44, RectTransform.Rect.Centre.Y - 6.5f, 30, 13), (LightsOne ? i == lit - 1 : i < lit) ? "ui/lamp_on" : "ui/lamp_off", Colour.White);
    }
}
