namespace Velmora.Engine.UI;

/// <summary>Draws nothing and remembers how much there was to draw.</summary>
public sealed class CountingPainter : IUiPainter
{
    public int DrawCalls { get; private set; }
    public int Quads { get; private set; }

    /// <summary>What was drawn last, for looking at single corners.</summary>
    public UiDrawList? Last { get; private set; }

    public void Reset() => DrawCalls = Quads = 0;

    public void Draw(Canvas canvas, UiDrawList list)
    {
        Last = list;
        DrawCalls += list.Batches.Count;
        Quads += list.IndexCount / 6;
    }
}
