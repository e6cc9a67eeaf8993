/*
 * Fills a truck's card from TruckData and passes calls about performance points on to the
 * characteristics panel, which keeps the last number and does the counting.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Name, maker and figures of a truck.</summary>
public sealed class UITruckCard : Component
{
    Text _truckName = null!;
    Image? _manufacturerLogo;
    UITruckCharacteristicsPanel _truckCharacteristicsPanel = null!;

    public UITruckCharacteristicsPanel TruckCharacteristicsPanel => _truckCharacteristicsPanel;
    public string TruckName { get => _truckName.Text; set => _truckName.Text = value; }
    public Image? ManufacturerLogo => _manufacturerLogo;

    public void UpdateValues(TruckData data)
    {
        _truckName.Text = data.Name;
        _truckCharacteristicsPanel.UpdateValues(data);
        // A card may lack the logo. The maker is put in lower case by the invariant culture, so
        // "Abc" gives "makers/abc" whatever the language of the device.
        if (_manufacturerLogo is not null)
            _manufacturerLogo.Sprite = Platform.Ui.FindSprite($"makers/{data.Manufacturer.ToLowerInvariant()}");
    }

    public void UpdatePerformancePoints(int points) => _truckCharacteristicsPanel.UpdatePerformancePoints(points);
    public void UpdatePerformancePointsWithAnimate(int points) => _truckCharacteristicsPanel.UpdatePerformancePointsWithAnimate(points);
    public void UpdatePerformancePointsBonus(int bonus) => _truckCharacteristicsPanel.UpdatePerformancePointsBonus(bonus);
}
