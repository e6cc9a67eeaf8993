namespace Drayline.Visuals;

/// <summary>One wheel of a truck.</summary>
public sealed class CarWheelVisual : Component
{
    public const string FrontTag = "FrontWheel";
    public const string RearTag = "RearWheel";

    readonly List<SceneObject> _wheelsVariants = [];

    public IReadOnlyList<SceneObject> WheelVariants => _wheelsVariants;
    public SceneObject? WheelRoot { get; set; }

    /// <summary>What turns; without it the wheel's own object.</summary>
    public SceneObject? WheelRotatePivot { get; set; }

    /// <summary>Takes the children of the turning object as variants: their order is their number.</summary>
    public void SetDataOnReimport()
    {
        _wheelsVariants.Clear();
        if (WheelRotatePivot != null)
            _wheelsVariants.AddRange(WheelRotatePivot.Transform.Children.Select(child => child.Object));
    }
}
