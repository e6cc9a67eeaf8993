using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.Customization;

public interface IPartsModel : IModel
{
    /// <summary>Bought variants, always of all six parts.</summary>
    IReadOnlyReactiveMap<CustomizablePart, int> RealParts { get; }

    /// <summary>What the truck shows now, perhaps only to try it.</summary>
    IReadOnlyReactiveMap<CustomizablePart, int> VisualParts { get; }

    bool IsCustomizable { get; }

    void SetRealPart(CustomizablePart part, int variant);

    void SetVisualPart(CustomizablePart part, int variant);

    bool CanCustomizePart(CustomizablePart part);
}
