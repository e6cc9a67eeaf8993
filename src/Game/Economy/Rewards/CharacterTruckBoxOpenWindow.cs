using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The same for a box with a truck.</summary>
public sealed class CharacterTruckBoxOpenWindow : CharacterChestOpenWindow
{
    Image _truckBox = null!;

    /// <summary>Names of the pictures: the silver box, the golden one.</summary>
    public string[] TruckBoxClass { get; set; } = [];

    public override SoundsEnum ShowSound => SoundsEnum.OpenTruckBox;

    public void SetTruckBoxType(ChestEnum truckBox)
    {
        var picture = truckBox switch { ChestEnum.SilverTruck => 0, ChestEnum.GoldTruck => 1, _ => -1 };
        _truckBox.Sprite = picture >= 0 ? Platform.Ui.FindSprite(TruckBoxClass[picture]) : null;
        _truckBox.Enabled = _truckBox.Sprite != null;
    }
}
