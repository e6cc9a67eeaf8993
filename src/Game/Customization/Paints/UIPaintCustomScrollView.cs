namespace Drayline.Customization;

/// <summary>A level whose one cell holds the sliders of the player's own colour.</summary>
public sealed class UIPaintCustomScrollView : UIBaseCustomizationWindowScrollView<UIPaintCustomScrollViewCell, PaintColor>
{
    public override IReadOnlyDictionary<MenuState, ScrollState> StatesMap => StatesMapping.PaintCustoms;

    public void Show(PaintColor colour) => ShowEntries([colour], 0);
}
