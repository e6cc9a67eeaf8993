namespace Velmora.Engine.UI;

/// <summary>
/// A component that knows how much room it needs. Axis 0 runs across, axis 1 along the height. A size below 0 means that it has
/// no opinion; among several components of an object the one with the highest priority wins.
/// </summary>
public interface ILayoutElement
{
    /// <summary>Works the sizes of one axis out anew; the children have done so before.</summary>
    void CalculateLayoutInput(int axis);

    float MinSize(int axis);
    float PreferredSize(int axis);

    /// <summary>Share of the room that is left over.</summary>
    float FlexibleSize(int axis);
    int LayoutPriority { get; }
}
