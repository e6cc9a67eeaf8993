using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>A level of the menu, whatever its entries are.</summary>
public interface IUIBaseCustomizationWindowScrollView
{
    RectTransform GroupRect { get; }

    IReadOnlyDictionary<MenuState, ScrollState> StatesMap { get; }

    Transform? SelectedCell { get; }

    /// <summary>Its entries for the column in which it is parked.</summary>
    IEnumerable<ParkedEntry> ParkedEntries { get; }

    Func<Vector2, Control?>? WayOut { set; }

    /// <summary>The arrow keys go on from its selected cell.</summary>
    void TakeFocus();
}
