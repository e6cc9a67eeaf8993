using System.Numerics;
using Velmora.Engine.UI;

namespace Velmora.UI.Helpers;

public interface ISteppedList
{
    ScrollRect ScrollRect { get; }

    bool Step(int by);

    /// <summary>Where an arrow key leads that leaves the list; none: to the nearest control.</summary>
    Control? Beyond(Vector2 side) => null;
}

/// <summary>The face of a cell in a list of which one is selected. Arrow keys along the list select its neighbours.</summary>
public sealed class CellButton : Button
{
    protected override bool Steer(Vector2 side)
    {
        if (Object.GetAbove<ISteppedList>() is not { } list)
            return false;
        if (list.Step((int)(list.ScrollRect.Horizontal ? side.X : -side.Y)))
            return true;
        if (list.Beyond(side) is not { IsRunning: true } next)
            return false;
        Platform.Ui.Focus.Current = next;
        return true;
    }
}
