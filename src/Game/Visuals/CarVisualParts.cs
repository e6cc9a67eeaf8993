namespace Drayline.Visuals;

/// <summary>A part of a truck that the player can exchange.</summary>
public interface ICarVisualPart
{
    bool HasCustomVariants { get; }
    int Count { get; }
    void SetActiveVariant(int variantIndex);
}

/// <summary>Shows the variant whose place among its siblings is the number, and hides the others.</summary>
sealed class CommonPart(IReadOnlyList<SceneObject> variants) : ICarVisualPart
{
    public bool HasCustomVariants => Count > 1;
    public int Count => variants.Count;

    public void SetActiveVariant(int variantIndex) => Show(variants, variantIndex);

    internal static void Show(IReadOnlyList<SceneObject> variants, int index)
    {
        foreach (var variant in variants)
            variant.ActiveSelf = variant.Transform.SiblingIndex == index;
    }
}

/// <summary>The same for all wheels at once.</summary>
sealed class WheelsPart(IReadOnlyList<CarWheelVisual> wheels) : ICarVisualPart
{
    public bool HasCustomVariants => Count > 1;
    public int Count => wheels[0].WheelVariants.Count;

    public void SetActiveVariant(int variantIndex)
    {
        foreach (var wheel in wheels)
            CommonPart.Show(wheel.WheelVariants, variantIndex);
    }
}
