/*
 * Fits or removes one part for the component and rarity in the static AggregatedSocketData, which
 * has to be set before ShowSetup is called. ShowSetup starts an answer and picks the first view,
 * and Apply draws the view for fitting, removing or having no part. The do buttons run SetUp,
 * which asks the store first and changes shelf and slot when it agrees. Finish clears the static
 * data and answers the waiting caller, whether the player closes the window, the setup ends or it
 * fails.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Drayline.UI.Dialogs;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Fits a part from the shelf for cash, or takes one out again for gold, and shows beforehand what it does to the truck.</summary>
public sealed class PartSetupWindow : Window
{
    /// <summary>
    /// Finish sets this to null, so it has to be set anew for each showing.
    /// </summary>
    static readonly PerHost<CarComponentModel.AggregatedSocketData?> _aggregatedSocketData = new();

    /// <summary>
    /// Chooses the view in Apply and the operation in SetUp. NoAction is a view of its own, which
    /// says that there are no parts and offers the shop.
    /// </summary>
    public enum SetupAction
    {
        NoAction = 0,
        Import = 1,
        Remove = 2,
    }

    readonly ConfirmationTaskBool _answer = new();
    Localized _rarityName = null!, _componentName = null!, _ownCount = null!, _nextSlotLevel = null!;
    Localized _question = null!;
    Text _noParts = null!, _pointsAfter = null!;
    Amount _priceForFit = null!, _priceForUnfit = null!;
    UIUpgradeCharacteristics _figures = null!;
    UITruckCharacteristicsPanel _characteristics = null!;
    UIButton _close = null!, _showShop = null!, _showImport = null!, _showRemove = null!, _doImport = null!, _doRemove = null!;
    Image _part = null!, _header = null!;

    /// <summary>The component and rarity that the window is about.</summary>
    public static CarComponentModel.AggregatedSocketData? AggregatedSocketData
    {
        get => _aggregatedSocketData.Value;
        set => _aggregatedSocketData.Value = value;
    }

    public override WindowPriority Priority { get; set; } = WindowPriority.Dialogs;

    public UIButton DoImportButton => _doImport;

    /// <summary>Shows what the part does to the truck's points.</summary>
    public UITruckCharacteristicsPanel Figures => _characteristics;

    /// <summary>
    /// Throws once Finish has cleared the data, so work that goes on across an await keeps its own
    /// reference.
    /// </summary>
    static CarComponentModel.AggregatedSocketData Slots =>
        AggregatedSocketData ?? throw new InvalidOperationException("Current AggregatedSocketData is null.");
    static CarModel Truck => Managers.Player.SelectedCarModel.CurrentValue
        ?? throw new InvalidOperationException("TruckServerData of SelectedCarModel was not found.");
    static CarTierEnum Tier => Truck.TruckConfigServerData?.Tier ?? CarTierEnum.TIER_1;
    /// <summary>
    /// This and CanFit give false when no data is set, so they can be asked without an open window.
    /// </summary>
    static bool CanRemove => AggregatedSocketData?.DefittableSlot.CurrentValue is not null;
    public static bool CanFit => AggregatedSocketData?.FittableSlot.CurrentValue?.IsInventoryItemAvailableAndCanBeFitted.CurrentValue == true;
    static bool FullImport => Slots.FittedCount.CurrentValue == Slots.MaxFittedCount.CurrentValue;
    /// <summary>
    /// An unknown highest tier counts as locked, just like tier 1.
    /// </summary>
    static bool RemoveLocked => Managers.Player.MaxUnlockedTierModel.CurrentValue?.Tier is null or CarTierEnum.TIER_1;
    /// <summary>
    /// Both prices depend on how many parts are fitted now, so they are worked out anew at each
    /// read and change once a slot is fitted or emptied.
    /// </summary>
    static int PriceForFit => Prices.FitPart(ConfigManager.AdditionalConfig.Globals, Slots.RarityType, Slots.FittedCount.CurrentValue, Tier);
    static int PriceForUnfit => Prices.UnfitPart(ConfigManager.AdditionalConfig.Globals, Slots.RarityType, Slots.FittedCount.CurrentValue, Tier);

    /// <returns>Whether a part was fitted or removed.</returns>
    public Task<bool> ShowSetup()
    {
        // Started before Apply, because Finish answers a running task alone and a failure in Apply
        // has to reach the caller.
        var answer = _answer.StartAsync();
        // A part that can be fitted comes first. With none, 3 of 3 places taken and removal
        // unlocked, the window opens on removal; with 2 of 3 it opens on the view without parts,
        // where removal is still a button away.
        Apply(CanFit ? SetupAction.Import : CanRemove && FullImport && !RemoveLocked ? SetupAction.Remove : SetupAction.NoAction)
            .RunLogged(onFailed: () => Finish(false));
        return answer;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_close, () => Finish(false));
        OnClick(_showShop, () =>
        {
            Finish(false);
            MenuEventHelper.ShowShopChestTab();
        });
        OnClick(_showImport, () => Apply(SetupAction.Import));
        OnClick(_showRemove, () => Apply(SetupAction.Remove));
        OnClick(_doImport, () => SetUp(SetupAction.Import).RunLogged(onFailed: () => Finish(false)));
        OnClick(_doRemove, () => SetUp(SetupAction.Remove).RunLogged(onFailed: () => Finish(false)));
    }

    public override bool OnBackKey()
    {
        Finish(false);
        return true;
    }

    /// <summary>
    /// May be called more than once: a second call finds no running answer and does not change the
    /// first result.
    /// </summary>
    void Finish(bool isChanged)
    {
        AggregatedSocketData = null;
        if (_answer.IsRunning)
            _answer.Finish(isChanged);
    }

    async Task Apply(SetupAction action)
    {
        var slots = Slots;
        // Asking to fit without a fitting part falls back to the view without parts, which is how
        // the fit tab of the removal view can lead to the shop.
        if (action == SetupAction.Import && !CanFit)
            action = SetupAction.NoAction;
        if (action == SetupAction.Remove && RemoveLocked)
        {
            await Managers.Dialogs.ShowCharacterMessageWindow(new RemovePartIsNotUnlocked());
            // Leaves before anything is redrawn, so the view from before the request stays.
            return;
        }
        var rarity = slots.RarityType.ToString().ToLowerInvariant();
        // Where adjectives have a gender, the rarity goes with the word for a part and not with the component below it.
        _rarityName.SetParameter("Rarity", Translation.Text("CarItemsRarity/" + slots.RarityType));
        _componentName.Term = slots.ComponentType.ToTranslationTerm();
        _header.Sprite = Platform.Ui.FindSprite("header_" + rarity);
        _part.Sprite = UICollectibleItem.PictureOf(slots.ComponentType, slots.RarityType);
        // A part that was never on the shelf has no entry and counts as 0.
        _ownCount.SetParameters($"{Truck.AvailableInventoryItems.Value.GetValueOrDefault((slots.ComponentType, slots.RarityType))?.Count ?? 0}");

        _question.Term = action switch
        {
            SetupAction.Import => "Labels/FitQuestion",
            SetupAction.Remove => "Labels/RemoveQuestion",
            _ => "Labels/NoParts",
        };
        _noParts.Object.ActiveSelf = action == SetupAction.NoAction;
        _showShop.Object.ActiveSelf = action == SetupAction.NoAction;
        _characteristics.Object.ActiveSelf = action != SetupAction.NoAction;
        // The tabs lead to the other view. Fitting is offered from removal while a place is free,
        // even with no part at hand; removal is offered from both other views when there is
        // something to take out.
        _showImport.Object.ActiveSelf = action == SetupAction.Remove && !FullImport;
        _showRemove.Object.ActiveSelf = action != SetupAction.Remove && CanRemove;
        _doImport.Object.ActiveSelf = action == SetupAction.Import;
        _doRemove.Object.ActiveSelf = action == SetupAction.Remove;
        _priceForFit.Text = PriceForFit.Grouped();
        _priceForUnfit.Text = PriceForUnfit.Grouped();

        ShowChange(slots, action);
        // Every open place is taken, and the next one opens later.
        var next = slots.FittableSlot.CurrentValue;
        // Full with 3 of 3, say, and a further slot that cannot take a part yet: its level is
        // shown. Without a further slot the line stays hidden and the level text is empty.
        _nextSlotLevel.Object.ActiveSelf = next is { IsInventoryItemAvailableAndCanBeFitted.CurrentValue: false } && FullImport;
        _nextSlotLevel.SetParameter("Level", $"{next?.Level}");
    }

    void ShowChange(CarComponentModel.AggregatedSocketData slots, SetupAction action)
    {
        var truck = Truck;
        var setup = CarStatsCalculator.GetUpgradeSetupForCar(truck);
        // The signed number of parts added: 1 to fit, -1 to remove, 0 to show the present figures
        // with no change.
        var parts = action switch { SetupAction.Import => 1, SetupAction.Remove => -1, _ => 0 };
        _figures.ShowPartCharacteristics(setup, slots.ComponentType, slots.RarityType, parts);
        if (parts == 0)
            return;
        var points = truck.CurrentPPIndex.Value;
        // The difference in points, negative for a loss. With 500 points and a bonus of -20 the
        // label reads 480 in the bad colour; a bonus of 0 gets the good one.
        var bonus = CarStatsCalculator.PerformCalculateStatsForPartsScreen(setup, slots.ComponentType, slots.RarityType, addPart: parts > 0);
        _characteristics.UpdateValues(new TruckData(truck.CarInfo!, truck.CarName, truck.PrefabName, points, bonus, truck.Stars));
        _pointsAfter.Text = (points + bonus).ToString(CultureInfo.InvariantCulture);
        _pointsAfter.Colour = Colour.Parse(bonus < 0 ? "bad" : "good");
    }

    async Task SetUp(SetupAction action)
    {
        // Kept locally, because closing the window during the store call clears the static data
        // while this method goes on.
        var slots = Slots;
        var record = Truck.TruckServerData ?? throw new InvalidOperationException("TruckServerData of SelectedCarModel was not found.");
        var isFitting = action == SetupAction.Import;
        var slot = (isFitting ? slots.FittableSlot : slots.DefittableSlot).CurrentValue
            ?? throw new InvalidOperationException("Item slot to setup was not found.");
        // Read before the store call, so the place sent belongs to the state that the player
        // confirmed.
        var fitted = slots.FittedCount.CurrentValue;
        bool isDone;

        // For a moment the part is neither on the shelf nor in the truck, which is how a player looks who never had one.
        using (Managers.Tutorial.HoldStep())
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
        {
            // The store is given the place that changes: with 2 parts fitted, fitting sends 3 and
            // removal sends 2. Both prices are still taken for the count of 2.
            isDone = isFitting
                ? await Managers.Store.PartInstall(record, Tier, slot, fitted + 1, PriceForFit)
                : await Managers.Store.PartRemove(record, Tier, slot, fitted, PriceForUnfit);
            // Shelf and slot follow the store's answer, so a refusal leaves both as they were.
            // They change inside the hold, which ends with part and slot in agreement again.
            if (isDone)
            {
                MoveBetweenShelfAndTruck(slot.CarItemModel.ItemConfigServerData!.ItemId, isFitting);
                slot.SetIsFitted(isFitting);
            }
        }
        // Reached after the blocker and the tutorial hold are released, so the caller continues
        // without them. A refusal closes the window with false too.
        Finish(isDone);
    }

    void MoveBetweenShelfAndTruck(string itemId, bool isFitting)
    {
        // Fitting takes one from the shelf and removal puts one back.
        PartShelf.Change([itemId], by: isFitting ? -1 : 1);
        if (isFitting)
            return;
        var flight = _manager.GetWindow<FloatingCollectibleWindow>();
        // The part is marked as new when its flight has ended, not when the store agrees.
        flight.AfterCompleteAnimations = () => PlayerPreferencesSingleton.Instance.NewItems.Add(itemId);
        flight.SetCollectible(new CollectibleItem(itemId, randomComponent: false), _part.Transform);
    }
}
