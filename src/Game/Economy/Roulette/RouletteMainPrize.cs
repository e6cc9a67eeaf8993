using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The truck that only the wheel has: its picture, name and figures, and the way to it in the store.</summary>
public sealed class RouletteMainPrize : Component
{
    UICollectibleTruck _picture = null!;
    Text _truckName = null!;
    UITruckCharacteristicsPanel _truckCharacteristicsPanel = null!;
    UIButton? _buttonViewTruck = null;

    public void Show(IRoulette roulette)
    {
        Object.ActiveSelf = roulette.HarvestTruck is not null;
        if (roulette is not { HarvestTruck: { } truck, HarvestTruckData: { } data })
            return;
        _picture.Show(truck);
        _truckName.Text = data.Name;
        _truckCharacteristicsPanel.UpdateValues(data);
    }

    protected override void OnWake() =>
        _buttonViewTruck?.OnClick.AddListener(static _ => PrizeTrucks.Show(Roulette.MainTruckTemplateName, MenuEventHelper.ShowRouletteWindow));
}
