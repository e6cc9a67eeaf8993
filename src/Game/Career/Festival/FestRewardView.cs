/*
 * Shows one festival prize: picture, name, progress towards its goal and whether it is taken. The
 * window calls UpdateContent for each prize, and the view remembers the truck, if there is one,
 * for the button's click handler, which is attached once on waking.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models.FestivalEvent;
using Drayline.Rewards;
using Drayline.UI.Components;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A prize of the festival with the wins that it takes. A truck can be looked at in the store.</summary>
public sealed class FestRewardView : Component
{
    const float TakenAlpha = 0.75f;

    UICollectible _uiCollectible = null!;
    Text _rewardName = null!;
    UIRaceBarProgress _barProgress = null!;
    SceneObject _selectionOutline = null!, _markTaken = null!;
    CanvasGroup _canvasGroup = null!;
    UIButton _showTruckButton = null!;
    CollectibleTruck? _collectibleTruck;

    public void UpdateContent(GuaranteedPrize prize, bool isNext)
    {
        // The prize needs at least one reward; the window leaves out prizes that have none.
        var first = prize.Reward[0];
        var parts = prize.Reward.Count(static one => one.Type.IsItemReward());
        _collectibleTruck = first as CollectibleTruck;
        _showTruckButton.Object.ActiveSelf = _collectibleTruck is not null;
        if (parts > 1)
            _uiCollectible.UpdateCollectibleAsItemsGroup(parts, enableParticles: isNext);
        else
            _uiCollectible.UpdateCollectible(first, enableParticles: isNext);
        // Item rewards come first, then a truck's own name, then the formatted amount. A single
        // item therefore gets the general items label, although its picture is its own.
        _rewardName.Text = parts > 0 ? LocalizationTerms.Collectible.Items
            : _collectibleTruck?.TruckName ?? TextMeshStyles.Format(first.Type, first.Amount);
        _barProgress.SetProgress(prize.Progress, prize.Goal);
        _barProgress.Object.ActiveSelf = !prize.Completed;
        _markTaken.ActiveSelf = prize.Completed;
        _selectionOutline.ActiveSelf = isNext;
        _canvasGroup.Alpha = prize.Completed ? TakenAlpha : 1;
    }

    /// <summary>
    /// The field is read at the click, so a reused view offers its present truck. It is not null
    /// then, because the button is visible only for a truck.
    /// </summary>
    protected override void OnWake() => _showTruckButton.OnClick.AddListener(_ =>
        PrizeTrucks.OfferToShow(_collectibleTruck!.TruckServerData.PrefabName, MenuEventHelper.ShowStartZorereRadu2021RaceWindow).RunLogged());
}
