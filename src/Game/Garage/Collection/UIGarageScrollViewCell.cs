using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>A garage as a page: up to three trucks side by side.</summary>
public sealed class UIGarageScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<GarageModel>
{
    readonly List<UIGarageTruckCard> _truckCards = [];

    /// <summary>Another truck of this page was marked.</summary>
    public event Action<string>? OnChangedGarageSlot;

    public override Transform AnimationTarget => Transform;
    public UIGarageTruckCard? SelectedTruck => _truckCards.Find(static card => card.Object.ActiveSelf && card.IsSelected);

    public override void ResetData(GarageModel garage)
    {
        base.ResetData(garage);
        var selected = Managers.Player.SelectedCarModel.CurrentValue?.TruckServerData?.TUID ?? "";
        var isHome = garage.Cars.Any(static truck => truck.IsSelected.CurrentValue);
        for (var i = 0; i < _truckCards.Count; i++)
        {
            var card = _truckCards[i];
            card.Object.ActiveSelf = i < garage.Cars.Count;
            if (i >= garage.Cars.Count)
                continue;
            card.Show(garage.Cars[i].TruckServerData!.TUID, _ChangeSelection, isHome, garage.Cars[i]);
            card.UpdateSelection(selected);
        }
    }

    /// <summary>The arrow keys go on from the marked truck.</summary>
    public void TakeFocus() => (SelectedTruck ?? _truckCards.Find(static card => card.Object.ActiveSelf))?.TakeFocus();

    public void AnimateStars()
    {
        foreach (var card in _truckCards.Where(static card => card.Object.ActiveSelf))
            card.AnimateStars();
    }

    /// <summary>One picture a frame, beginning when the page has come to rest; a press of the player comes first.</summary>
    public async Task UpdatePreview(CancellationToken token)
    {
        const double rest = 0.5;
        await Platform.Loop.Delay(rest, Platform.Clock.RealTime, token);
        foreach (var card in _truckCards.Where(static card => card.Object.ActiveSelf).ToArray())
        {
            await Platform.Loop.Until(static () => !Platform.Input.IsHeld(Velmora.Engine.Input.PointerButton.Left), token: token);
            await card.UpdatePreview(token);
            await Platform.Loop.NextFrame(token: token);
        }
    }

    /// <summary>The first click marks a truck, the second one takes it.</summary>
    void _ChangeSelection(string tuid)
    {
        foreach (var card in _truckCards.Where(static card => card.Object.ActiveSelf).ToArray())
        {
            var wasSelected = card.IsSelected;
            if (!card.UpdateSelection(tuid) || !wasSelected || !card.Available)
                continue;
            AbstractGarageState.UseOrbitFreeLookCameraBlend = true;
            MainEventsHelper.SelectTruck(tuid, showHomeMenu: true, goToMainMenu: false, applyToProfile: true);
            AbstractGarageState.UseOrbitFreeLookCameraBlend = false;
        }
        OnChangedGarageSlot?.Invoke(tuid);
    }
}
