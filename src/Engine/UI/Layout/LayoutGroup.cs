using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

public enum Align { Start, Centre, End, Stretch }

/// <summary>How children share an axis along which they follow each other.</summary>
public enum Pack { Start, Centre, End, Spread }

/// <summary>Places its children in their order, and asks for the room they need.</summary>
public abstract class LayoutGroup : Component, ILayoutElement, ILayoutController
{
    readonly List<RectTransform> members = [];
    readonly float[] min = new float[2], preferred = new float[2], flexible = new float[2];
    Edges padding;
    float gap;

    public Edges Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Distance between neighbours.</summary>
    public float Gap { get => gap; set => Set(ref gap, value); }

    public int LayoutPriority => 0;
    public float MinSize(int axis) => min[axis];
    public float PreferredSize(int axis) => preferred[axis];
    public float FlexibleSize(int axis) => flexible[axis];

    protected List<RectTransform> Members => members;

    /// <summary>Off where all children get the same room, whatever is in them.</summary>
    internal virtual bool DependsOnChildren => true;
    protected RectTransform RectTransform => (RectTransform)Transform;

    public void CalculateLayoutInput(int axis)
    {
        members.Clear();
        for (var i = 0; i < Transform.Children.Count; i++)
            if (Transform.Children[i] is RectTransform { IgnoresLayout: false, Object.ActiveSelf: true } child)
                members.Add(child);
        Measure(axis, out min[axis], out preferred[axis], out flexible[axis]);
        min[axis] += padding.Sum(axis);
        preferred[axis] += padding.Sum(axis);
    }

    public abstract void SetLayout(int axis);

    /// <summary>What the children need together, without the padding.</summary>
    protected abstract void Measure(int axis, out float least, out float wanted, out float growth);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Object != null)
            LayoutQueue.Mark(Transform);
    }

    protected internal override void OnEnable() => LayoutQueue.Mark(Transform);
    protected internal override void OnDisable() => LayoutQueue.Mark(Transform);
    protected internal override void OnRectChanged() => LayoutQueue.Mark(Transform);
}
