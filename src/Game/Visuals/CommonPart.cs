namespace Drayline.Visuals;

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
