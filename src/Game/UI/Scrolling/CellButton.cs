using System.Numerics;
using Velmora.Engine.UI;

namespace Velmora.UI.Helpers;

public interface ISteppedList
{
    ScrollRect ScrollRect { get; }

    bool Step(int by);
}

/// <summary>The face of a cell in a list of which one is selected. Arrow keys along the list select its neighbours.</summary>
public sealed class CellButton : Button
{
    protected override bool Steer(Vector2 side) =>
        Object.GetAbove<ISteppedList>() is { } list && list.Step((int)(list.ScrollRect.Horizontal ? side.X : -side.Y));
}
