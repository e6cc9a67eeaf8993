using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

public enum CanvasSpace
{
    /// <summary>Among the things of the scene.</summary>
    World,

    /// <summary>Over the scene, but below the canvases of the screen.</summary>
    Camera,

    Screen,
}

/// <summary>
/// What rectangles are drawn on. The topmost canvas of a tree covers the window and is measured in units of its reference size;
/// one below it is a part that can be switched off, or drawn and touched out of turn with <see cref="OverrideSorting"/>.
/// Switched off, nothing on it is drawn or hit, while its objects live on.
/// </summary>
public class Canvas : Component
{
    CanvasSpace space = CanvasSpace.Screen;
    Vector2 referenceSize = new(1920, 1080);
    float? match;
    int sortOrder;
    bool overrideSorting;
    bool isChanged = true;
    int ownerVersion = -1;
    readonly int number = ++made;
    Canvas? owner;
    UiBatcher? batcher;

    static int made;

    /// <summary>Grows when an object moves to another parent or a canvas comes or goes.</summary>
    internal static int TreeVersion { get; private set; }

    internal static void TreeHasChanged() => TreeVersion++;

    public RectTransform RectTransform => (RectTransform)Transform;

    public CanvasSpace Space
    {
        get => IsRoot ? space : Root.space;
        set
        {
            // Its place on the screen means nothing in the world.
            if (IsRunning && value == CanvasSpace.World && space != value)
                (Transform.LocalPosition, Transform.LocalScale) = (Vector3.Zero, Vector3.One);
            space = value;
            FitToScreen();
            TreeHasChanged();
        }
    }

    /// <summary>Higher ones are drawn later and hit first.</summary>
    public int SortOrder { get => sortOrder; set { sortOrder = value; TreeHasChanged(); } }

    /// <summary>Lets a canvas inside another one have its own place in the order.</summary>
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            if (overrideSorting == value)
                return;
            MarkChanged();
            overrideSorting = value;
            TreeHasChanged();
            MarkChanged();
        }
    }

    /// <summary>The size in units for which the design was made.</summary>
    public Vector2 ReferenceSize { get => referenceSize; set { referenceSize = value; FitToScreen(); } }

    /// <summary>
    /// 0 keeps the reference width, 1 its height, between them a blend. Not set: both fit, and the canvas grows to the side on
    /// which the window has room.
    /// </summary>
    public float? Match { get => match; set { match = value; FitToScreen(); } }

    public bool IsRoot => Transform.Parent?.Object.GetAbove<Canvas>() == null;

    public Canvas Root
    {
        get
        {
            var top = this;
            while (top.Transform.Parent?.Object.GetAbove<Canvas>() is { } above)
                top = above;
            return top;
        }
    }

    /// <summary>The canvas whose turn decides when this one is drawn.</summary>
    public Canvas Owner
    {
        get
        {
            if (ownerVersion != TreeVersion)
            {
                ownerVersion = TreeVersion;
                var above = overrideSorting ? null : Transform.Parent?.Object.GetAbove<Canvas>();
                owner = above?.Owner ?? this;
            }
            return owner!;
        }
    }

    /// <summary>True when neither this canvas nor one above it is switched off.</summary>
    public bool IsShown
    {
        get
        {
            for (var at = this; at != null; at = at.Transform.Parent?.Object.GetAbove<Canvas>())
                if (!at.IsRunning)
                    return false;
            return true;
        }
    }

    internal void MarkChanged() => Owner.isChanged = true;

    /// <summary>The canvas as quads and draw calls; built anew only after a change. Null when it is drawn as part of another.</summary>
    internal UiDrawList? Batches()
    {
        if (Owner != this)
            return null;
        batcher ??= new();
        if (isChanged)
        {
            isChanged = false;
            batcher.Build(this);
        }
        return batcher.List;
    }

    internal void FitToScreen()
    {
        if (!IsRunning || Transform is not RectTransform rect || space == CanvasSpace.World || !IsRoot)
            return;
        var screen = Platform.Ui.ScreenSize;
        var ratio = screen / referenceSize;
        var scale = match is { } blend
            ? MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), blend))
            : MathF.Min(ratio.X, ratio.Y);
        rect.LocalScale = new(scale, scale, scale);
        rect.Size = screen / scale;
        rect.LocalPosition = new(screen.X * rect.Pivot.X, screen.Y * rect.Pivot.Y, 0);
    }

    /// <summary>Where the canvas lies in the order of all; among equals the later one in the tree is higher.</summary>
    internal static int CompareOrder(Canvas a, Canvas b)
    {
        if (a == b)
            return 0;
        if (a.Space != b.Space)
            return a.Space.CompareTo(b.Space);
        var (orderA, orderB) = (a.Owner.sortOrder, b.Owner.sortOrder);
        if (orderA != orderB)
            return orderA.CompareTo(orderB);
        var inTree = CompareTree(a.Transform, b.Transform);
        return inTree != 0 ? inTree : a.number.CompareTo(b.number);
    }

    static int CompareTree(Transform a, Transform b)
    {
        static int Depth(Transform at)
        {
            var depth = 0;
            for (var above = at.Parent; above != null; above = above.Parent)
                depth++;
            return depth;
        }

        var (depthA, depthB) = (Depth(a), Depth(b));
        var difference = depthA.CompareTo(depthB);
        for (; depthA > depthB; depthA--)
            a = a.Parent!;
        for (; depthB > depthA; depthB--)
            b = b.Parent!;
        if (a == b)
            return difference;
        while (a.Parent != b.Parent)
            (a, b) = (a.Parent!, b.Parent!);
        return a.SiblingIndex.CompareTo(b.SiblingIndex);
    }

    protected internal override void OnEnable()
    {
        Platform.Ui.Add(this);
        FitToScreen();
        MarkChanged();
        LayoutQueue.Mark(Transform);
    }

    protected internal override void OnDisable()
    {
        MarkChanged();
        Platform.Ui.Remove(this);
    }

    protected internal override void OnDestroy() => batcher?.List.PainterData?.Dispose();

    protected internal override void OnParentChanged()
    {
        FitToScreen();
        MarkChanged();
    }
}
