/*
 * Keeps size wishes for each axis, which LayoutSizes reads through ILayoutElement while a layout
 * is worked out. Changing a wish, or switching the component on or off, marks the surroundings in
 * LayoutQueue, whose next run takes the new values in.
 */
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Says how much room its rectangle wants, above what the content says. Below 0: no opinion.</summary>
public class LayoutElement : Component, ILayoutElement
{
    float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    /// <summary>
    /// Stands above the 0 of a LayoutGroup on the same object: a wish of 0 or more wins, while -1
    /// is skipped and the group's size counts.
    /// </summary>
    public int LayoutPriority { get; set; } = 1;

    public virtual void CalculateLayoutInput(int axis) { }
    public float MinSize(int axis) => axis == 0 ? minWidth : minHeight;
    public float PreferredSize(int axis) => axis == 0 ? preferredWidth : preferredHeight;
    public float FlexibleSize(int axis) => axis == 0 ? flexibleWidth : flexibleHeight;

    protected internal override void OnEnable() => LayoutQueue.MarkAround((RectTransform)Transform);
    protected internal override void OnDisable() => LayoutQueue.MarkAround((RectTransform)Transform);

    void Set(ref float field, float value)
    {
        // An equal value queues nothing, so setting the same size each frame costs no layout.
        if (field == value)
            return;
        field = value;
        // Without an object there is no rectangle to mark yet; OnEnable does it later.
        if (Object != null)
            LayoutQueue.MarkAround((RectTransform)Transform);
    }
}
