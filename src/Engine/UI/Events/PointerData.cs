using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// What a pointer is doing. There is one object for each pointer and it is refreshed in every frame, so copy what is needed
/// later. Positions are pixels of the window, y up.
/// </summary>
public sealed class PointerData
{
    /// <summary>The mouse has 0.</summary>
    public int Id { get; init; }

    /// <summary>Only the left button drags.</summary>
    public PointerButton Button { get; init; }

    public Vector2 Position { get; set; }

    /// <summary>Movement since the last frame; nothing while the pointer rests.</summary>
    public Vector2 Delta { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>Real seconds since the start, at the press.</summary>
    public float PressTime { get; set; }

    public bool IsPressed { get; set; }
    public bool IsDragging { get; set; }

    /// <summary>What lies below the pointer, and what lay there at the press.</summary>
    public SceneObject? Over { get; set; }
    public SceneObject? PressedOver { get; set; }

    /// <summary>Turn of the wheel: 0.25 a notch, y up is away from the player.</summary>
    public Vector2 Scroll { get; set; }

    // Who hears of the release, the click and the drag.
    internal SceneObject? Pressed, Clickable, Dragged;
}

public interface IPointerEnter { void OnPointerEnter(PointerData pointer); }
public interface IPointerExit { void OnPointerExit(PointerData pointer); }
public interface IPointerDown { void OnPointerDown(PointerData pointer); }

/// <summary>Told to whoever was pressed, wherever the pointer is by then.</summary>
public interface IPointerUp { void OnPointerUp(PointerData pointer); }

/// <summary>Pressed and released over the same object.</summary>
public interface IPointerClick { void OnPointerClick(PointerData pointer); }
public interface IBeginDrag { void OnBeginDrag(PointerData pointer); }
public interface IDrag { void OnDrag(PointerData pointer); }
public interface IEndDrag { void OnEndDrag(PointerData pointer); }
public interface IScroll { void OnScroll(PointerData pointer); }

/// <summary>Can refuse a point for its object and all below it.</summary>
public interface IHitFilter
{
    /// <param name="screenPoint">Pixels of the window, y up.</param>
    bool IsHit(Vector2 screenPoint);
}

/// <summary>Takes the place of the usual hit test for the canvas on its object.</summary>
public interface ICanvasHitTest
{
    SceneObject? HitTest(Canvas canvas, Vector2 screenPoint);
}
