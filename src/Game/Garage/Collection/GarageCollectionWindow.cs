/*
 * Lets the player look through the garages, mark a truck, and sell, hurry or take it. OnActivate
 * connects the buttons and events and then has the scroll view show the garages. Each selected
 * garage comes back through _SelectGarage, which sets title, marks and arrows and listens to that
 * page; a truck marked there comes through ChangedGarageSlot, which chooses the buttons. On
 * leaving, OnDeactivate first makes the marked truck the current one and only then lets go of the
 * events.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>All trucks of the player. Whichever is marked on leaving becomes the current truck.</summary>
public sealed class GarageCollectionWindow : Window
{
    UIGarageScrollView _garageScrollView = null!;
    Localized _title = null!;
    Lamps _garageMarks = null!;
    SceneObject _takeHint = null!;
    UIButton _buttonSellTruck = null!, _buttonDeliverTruck = null!, _buttonTakeTruck = null!, _buttonPrevGarage = null!;
    UIButtonWithNotifications _buttonNextGarage = null!;
    UIGarageScrollViewCell? _prevGarageModelCell;
    /// <summary>
    /// The last request for the shop made while this window is active; cleared on each activation
    /// so that an old one is not followed.
    /// </summary>
    ShowShopCurrencyEvent? _wayToShop;

    public override string LocalizedName => "Windows/Trucks/Garage";

    static ReactiveList<GarageModel> Garages => Managers.Player.Garages;

    protected override void OnActivate()
    {
        base.OnActivate();
        _wayToShop = null;
        EventSystem<ShowShopCurrencyEvent>.Subscribe(RememberWayToShop);
        _garageScrollView.SelectEvent += _SelectGarage;
        Bind(Garages.ObserveCount, count => _garageMarks.Count = count);
        OnClick(_buttonSellTruck, _SellSelectedTruck);
        OnClick(_buttonDeliverTruck, () => _Page?.SelectedTruck?.Deliver());
        OnClick(_buttonTakeTruck, MenuEventHelper.ShowHomeMenu);
        OnClick(_buttonPrevGarage, _garageScrollView.ScrollSnap.Previous);
        OnClick(_buttonNextGarage, _garageScrollView.ScrollSnap.Next);
        // Comes last, so that a selection raised while the pages are filled already finds its
        // listener.
        _garageScrollView.ShowGarages();
    }

    protected override void OnDeactivate()
    {
        ConfirmSelectedTruck();
        EventSystem<ShowShopCurrencyEvent>.Unsubscribe(RememberWayToShop);
        _garageScrollView.SelectEvent -= _SelectGarage;
        Hear(null);
        base.OnDeactivate();
    }

    UIGarageScrollViewCell? _Page => _garageScrollView.GetSelectedCell();

    /// <summary>
    /// Does nothing when no truck is marked, when the marked one is not available, or when it is
    /// the current one already. A way to the shop is handed to MainGarageState before SelectTruck
    /// is called, and only if the garage changes as well.
    /// </summary>
    void ConfirmSelectedTruck()
    {
        if (_Page?.SelectedTruck is not { Available: true } card)
            return;
        var current = Managers.Player.SelectedCarModel.CurrentValue?.TruckServerData?.TUID;
        if (string.Equals(card.TUID, current, StringComparison.InvariantCultureIgnoreCase))
            return;
        // Another garage is loaded first, and then the home screen would come.
        if (_wayToShop is not null && _garageScrollView.IndexOfSelectedGarage != Managers.Player.SelectedGarageModel.CurrentValue?.Index)
            MainGarageState.SetEventToTriggerOnEnter(_wayToShop);
        MainEventsHelper.SelectTruck(card.TUID, showHomeMenu: false, goToMainMenu: false, applyToProfile: true);
    }

    void RememberWayToShop(ShowShopCurrencyEvent way) => _wayToShop = way;

    /// <summary>
    /// Garage indices start at 0, what the player reads at 1: index 1 of three garages lights mark
    /// 2, gives the title "2" and shows both arrows.
    /// </summary>
    void _SelectGarage(GarageModel garage)
    {
        _garageMarks.Lit = garage.Index + 1;
        _title.SetParameter(UIGarageScrollView.GarageNumberKey, (garage.Index + 1).ToString(CultureInfo.InvariantCulture));
        Hear(_Page);
        ChangedGarageSlot("");
        _buttonPrevGarage.Object.ActiveSelf = garage.Index > 0;
        _buttonNextGarage.Object.ActiveSelf = garage.Index + 1 < Garages.Count;
        // At the last garage the button goes that led there.
        if (Platform.Ui.Focus.Current is null)
            _Page?.TakeFocus();
        // Must follow the lines that set the arrows, because it looks at whether the next one is
        // shown.
        ShowSecondGarage();
    }

    /// <summary>
    /// Keeps at most one page subscribed. The old one is let go first, so hearing the same page
    /// twice does not double its calls; null only lets go.
    /// </summary>
    void Hear(UIGarageScrollViewCell? page)
    {
        if (_prevGarageModelCell is { } before)
            before.OnChangedGarageSlot -= ChangedGarageSlot;
        _prevGarageModelCell = page;
        if (page is not null)
            page.OnChangedGarageSlot += ChangedGarageSlot;
    }

    /// <summary>
    /// Asks the page itself for the marked truck and ignores the argument, so _SelectGarage can
    /// pass an empty one. An available truck can be taken or sold, another can only be hurried, and
    /// without a marked truck all these buttons are hidden.
    /// </summary>
    void ChangedGarageSlot(string _)
    {
        var selected = _Page?.SelectedTruck;
        _buttonTakeTruck.Object.ActiveSelf = _buttonSellTruck.Object.ActiveSelf = _takeHint.ActiveSelf = selected is { Available: true };
        _buttonDeliverTruck.Object.ActiveSelf = selected is { Available: false };
    }

    async Task _SellSelectedTruck()
    {
        var player = Managers.Player;
        if (_Page?.SelectedTruck is not { } card || player.GetCarModelByTUID(card.TUID) is not { } truck)
            return;
        // Whoever sells the last truck of a tier could not race there any more.
        var ofTier = player.Trucks.Count(other =>
            other.TruckConfigServerData?.Tier == truck.TruckConfigServerData?.Tier && other.TruckServerData.IsHere());
        // The count includes the truck to be sold if IsHere holds for it. Two such trucks of its
        // tier allow the sale; one, with another for which IsHere is false, does not.
        if (ofTier < 2)
        {
            await Managers.Dialogs.ShowCharacterMessageWindow(
                new Message { Term = "Windows/Character/SellLastTruck/Message", AnswerPositive = LocalizationTerms.OK });
            return;
        }

        // The truck leaves the player's model only after the store has confirmed the sale. The
        // window may have been closed during the wait, so the pages are rebuilt only if it still
        // shows.
        if (await Managers.Store.SellTruck(truck) != StoreManagerStatus.Successful)
            return;
        player.RemoveCar(truck);
        if (IsShowing)
            _garageScrollView.ShowGarages();
    }

    /// <summary>Pointed out once.</summary>
    void ShowSecondGarage()
    {
        var isKnown = PlayerPreferencesSingleton.Instance.NotifiedOfSecondGarage;
        var isNew = !isKnown.Value && Garages.Count > 1 && _buttonNextGarage.Object.ActiveSelf;
        _buttonNextGarage.NotificationCounter.Count = isNew ? 1 : 0;
        if (!isNew)
            return;
        // ShowGarages of the scroll view reads the same preference: once it is set, the view opens
        // at the garage of the player and no longer one page before it.
        isKnown.Value = true;
        Managers.Tutorial.ShowTutorialWindow(new TutorialHint
        {
            Target = _buttonNextGarage.RectTransform,
            ArrowTarget = _buttonNextGarage.RectTransform,
            ArrowOffset = new(0, 0.5f),
            MessageTerm = "Windows/GarageCollection/SecondGarageAvailable",
            MessageAlign = MessageAlign.Left,
            IsFadeActive = true,
            NeedListenTaps = true,
        }).RunLogged();
    }
}
