/*
 * Shows one chosen variant on every wheel at once; the choices are counted on the first wheel, so
 * the list must not be empty.
 */
namespace Drayline.Visuals;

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
