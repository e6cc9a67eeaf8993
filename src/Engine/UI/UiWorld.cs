using System.Numerics;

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
    public SpriteAtlas Atlas => Content.Atlas;

    /// <summary>The letters of all texts.</summary>
    public FontSheet Fonts => Content.Fonts;

    /// <summary>What canvases draw with: fonts, sprites and the colours of the design. Read when it is first needed.</summary>
    public UiContent Content { get => content ??= UiContent.Shared; set => content = value; }

    /// <summary>Null when there is none. A name without a folder is looked for among the icons too.</summary>
    public Sprite? FindSprite(string name) => Content.Sprites.Find(name) ?? Content.Sprites.Find("icons/" + name);

    public PointerEvents Pointer { get; } = new();
    public Focus Focus { get; } = new();

    /// <summary>Size of the window in pixels.</summary>
    public Vector2 ScreenSize
    {
        get => screenSize;
        set
        {
            if (screenSize == value || value.X < 1 || value.Y < 1)
                return;
            screenSize = value;
            // Whoever hears of the new size may add or remove canvases.
            for (var i = 0; i < canvases.Count; i++)
                canvases[i].FitToScreen();
        }
    }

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

    /// <summary>Hands all canvases to the painter, from those in the world to those on the screen.</summary>
    public void Draw(IUiPainter painter)
    {
        for (var space = CanvasSpace.World; space <= CanvasSpace.Screen; space++)
            Draw(painter, space);
    }

    /// <summary>Hands the canvases of one space to the painter, the lowest first.</summary>
    public void Draw(IUiPainter painter, CanvasSpace space)
    {
        if (space == CanvasSpace.World && (Platform.Graphics.MainCamera?.Mask & Rendering.Layers.UiMask) == 0)
            return;
        var sorted = Canvases;
        for (var i = 0; i < sorted.Count; i++)
            if (sorted[i].Space == space && sorted[i].IsShown && sorted[i].Batches() is { Batches.Count: > 0 } list)
                painter.Draw(sorted[i], list);
    }

    /// <summary>The point of a canvas that lies below a point of the window; none when it is seen from the side.</summary>
    public Vector3? ToWorld(Canvas canvas, Vector2 screenPoint) =>
        canvas.Space == CanvasSpace.World ? ToWorld(canvas.Transform, screenPoint) : new(screenPoint, canvas.Transform.Position.Z);

    /// <summary>Where the camera's ray through a point of the window meets the plane of something in the world.</summary>
    internal Vector3? ToWorld(Scenes.Transform plane, Vector2 screenPoint)
    {
        if (Platform.Graphics.MainCamera is not { } camera)
            return null;
        var (origin, direction) = camera.Ray(screenPoint / screenSize, screenSize.X / screenSize.Y);
        var towards = Vector3.Dot(direction, plane.Forward);
        if (MathF.Abs(towards) < 1e-5f)
            return null;
        var distance = Vector3.Dot(plane.Position - origin, plane.Forward) / towards;
        return distance < 0 ? null : origin + direction * distance;
    }

    /// <summary>Takes its turns in the frames of a loop.</summary>
    public void Join(Loop loop, Input.IInput input)
    {
        loop.Add(Phase.Input, () =>
        {
            Pointer.Update(input, loop.Clock.UnscaledTime);
            Focus.Update(input);
        });
        loop.Add(Phase.Layout, Layout.Run);

        // What was changed at the last moment still belongs to this frame.
        loop.Add(Phase.LateLayout, Layout.Run);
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
