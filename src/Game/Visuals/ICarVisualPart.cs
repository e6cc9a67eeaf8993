namespace Drayline.Visuals;

/// <summary>A part of a truck that the player can exchange.</summary>
public interface ICarVisualPart
{
    bool HasCustomVariants { get; }
    int Count { get; }
    void SetActiveVariant(int variantIndex);
}
