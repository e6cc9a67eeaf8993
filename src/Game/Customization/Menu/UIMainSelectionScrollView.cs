/*
 * Shows the categories as a row that starts on the first one, and parks a category that cannot be
 * customized with itself as the lock.
 */
namespace Drayline.Customization;

/// <summary>The categories.</summary>
public sealed class UIMainSelectionScrollView : UIBaseCustomizationWindowScrollView<UIMainSelectionScrollViewCell, IUICustomizationCategory>
{
    public override IReadOnlyDictionary<MenuState, ScrollState> StatesMap => StatesMapping.MainSelection;

    public void Init(IEnumerable<IUICustomizationCategory> categories) => ShowEntries(categories, 0);

    /// <summary>
    /// CanCustomize is read anew whenever the entries are made; that of a PaintCategory needs its
    /// Init first.
    /// </summary>
    protected override ParkedEntry ToParkedEntry(UIMainSelectionScrollViewCell cell) =>
        base.ToParkedEntry(cell) with { Locked = cell.Data.CanCustomize ? null : cell.Data };
}
