/*
 * Builds one view for each CarsType value whenever it is enabled, then gives the first view the
 * keyboard focus.
 */
using Drayline.MVVM.Models.FestivalEvent;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The kinds of trucks that the festival lends, in another order each time.</summary>
public sealed class ZorereRaduTrucksSelectionView : Component
{
    RectTransform _parentOfZorereRaduTrucksViews = null!;

    public IReadOnlyList<ZorereRaduTrucksView> ZorereRaduTrucks { get; private set; } = [];

    protected override void OnEnable()
    {
        // GetValues returns a new array each time, so shuffling it in place affects nobody else.
        var kinds = Enum.GetValues<CarsType>();
        Random.Shared.Shuffle(kinds);
        ZorereRaduTrucks = CollectionInstantiator.Update<ZorereRaduTrucksView, CarsType>(
            _parentOfZorereRaduTrucksViews, kinds, static (view, kind) => view.TrucksType = kind);
        ZorereRaduTrucks[0].TakeFocus();
    }
}
