using Drayline.MVVM.Models;
using Drayline.Profiles;

namespace Drayline.UI;

/// <summary>A truck that can be won, as it leaves the factory: its picture, name and figures.</summary>
public sealed class UIPrizeTruck : Component
{
    const int FramesBeforePicture = 3;

    readonly SerialDisposable _drawing = new();

    UICollectibleTruck _picture = null!;
    UITruckCard _truckCard = null!;

    public void Show(TruckServerData record)
    {
        var truck = DisplayTruck.Create(record);
        Object.ActiveSelf = truck is not null;
        if (truck is null)
        {
            LoggingService.GetLogger<UIPrizeTruck>().LogError($"The configuration has no truck {record.ConfigKey} ({record.PrefabName})");
            return;
        }
        truck.RefreshPerformance();
        _truckCard.UpdateValues(new TruckData(truck));

        // The first picture of a truck loads its model, which must not keep the window from appearing.
        _picture.Object.ActiveSelf = false;
        _drawing.Disposable = Observable.TimerFrame(FramesBeforePicture).Subscribe(_ =>
        {
            _picture.Object.ActiveSelf = true;
            _picture.Show(record);
        });
    }

    protected override void OnDestroy() => _drawing.Dispose();
}
