namespace Velmora.Engine.UI;

/// <summary>A component that sets the size of its own rectangle, or places of its children, when the layout is worked out.</summary>
public interface ILayoutController
{
    /// <summary>Called for axis 0 of the whole tree, then for axis 1, so heights can follow from widths.</summary>
    void SetLayout(int axis);
}
