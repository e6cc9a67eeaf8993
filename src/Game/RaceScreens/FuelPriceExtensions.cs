using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

public static class FuelPriceExtensions
{
    /// <summary>What it costs to start that race; a free one shows nothing.</summary>
    public static void ShowFuelPrice(this Amount label, LevelModel? level)
    {
        var fuel = level?.RaceConfigServerData?.Fuel ?? 0;
        label.Object.ActiveSelf = fuel > 0;
        label.Text = fuel.Grouped();
    }
}
