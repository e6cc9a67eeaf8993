namespace Drayline.Customization;

/// <summary>The level that the customization menu is at.</summary>
public enum MenuState
{
    MainSelection,
    PartVariants,
    PaintTypes,
    PaintColors,
    PaintCustom,
    DecalTypes,
    DecalVariants,
}
