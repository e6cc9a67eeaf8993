using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>"Let's see what's inside": a closed chest, and the one who hands it over.</summary>
public class CharacterChestOpenWindow : SkippableCharacterWindow
{
    Localized _localizedTitle = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowChest;

    protected override void OnActivate()
    {
        base.OnActivate();
        _localizedTitle.Term = "Windows/Character/ChestOpen/Title";
    }
}
