using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>All canvases there are. The host tells it the size of the window and lets it lay out and draw once a frame.</summary>
public sealed class UiWorld
{
    readonly List<Canvas> canvases = [];
    Vector2 screenSize = new(1920, 1080);
    int sortedVersion = -1;
    UiContent? content;

    public LayoutQueue Layout { get; } = new();

    /// <summary>The page that all small pictures share.</summary>
    public SpriteAtlas Atlas => content?.Atlas ?? (field ??= new());

    /// <summary>The letters of all texts.</summary>
    public FontSheet Fonts => content?.Fonts ?? throw new InvalidOperationException("No content was given to the canvases. Set UiWorld.Content first.");

    /// <summary>What canvases draw with: fonts, sprites and the colours of the design.</summary>
    public UiContent? Content { get => content; set => content = value; }

    /// <summary>Null when there is none. A name without a folder is looked for among the icons too.</summary>
    public Sprite? FindSprite(string name) => content?.Sprites.Find(name) ?? content?.Sprites.Find("icons/" + name);

    /// <summary>Size of the window in pixels.</summary>
    public Vector2 ScreenSize
    {
        get => screenSize;
        set
        {
            if (screenSize == value || value.X < 1 || value.Y < 1)
                return;
            screenSize = value;
            SafeArea = new(0, 0, value.X, value.Y);
            // Whoever hears of the new size may add or remove canvases.
            for (var i = 0; i < canvases.Count; i++)
                canvases[i].FitToScreen();
            ScreenSizeChanged?.Invoke();
        }
    }

    /// <summary>The part of the window that nothing covers, in pixels.</summary>
    public Rect SafeArea { get; set; } = new(0, 0, 1920, 1080);

    public event Action? ScreenSizeChanged;

    /// <summary>The layout is done, and what is changed now is still in this frame's picture.</summary>
    public event Action? BeforeDrawing;

    /// <summary>Canvases with an order of their own, the lowest first.</summary>
    public IReadOnlyList<Canvas> Canvases
    {
        get
        {
            if (sortedVersion != Canvas.TreeVersion)
            {
                sortedVersion = Canvas.TreeVersion;
                canvases.Sort(Canvas.CompareOrder);
            }
            return canvases;
        }
    }

    /// <summary>Works out what has changed since the last frame; costs next to nothing when nothing has.</summary>
    public void RunLayout()
    {
        Layout.Run();
        if (BeforeDrawing == null)
            return;
        BeforeDrawing();
        Layout.Run();
    }

    /// <summary>Hands the canvases of one space to the painter, the lowest first.</summary>
    public void Draw(IUiPainter painter, CanvasSpace space)
    {
        var sorted = Canvases;
        for (var i = 0; i < sorted.Count; i++)
            if (sorted[i].Space == space && sorted[i].IsShown && sorted[i].Batches() is { Batches.Count: > 0 } list)
                painter.Draw(sorted[i], list);
    }

    internal void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        Canvas.TreeHasChanged();
    }

    internal void Remove(Canvas canvas)
    {
        canvases.Remove(canvas);
        Canvas.TreeHasChanged();
    }
}
