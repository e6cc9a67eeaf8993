/*
 * Fills the panel of one component of the selected truck with its level, part slots and the price
 * of the next stage. UpdateStages writes most of this once and replaces the subscriptions; a later
 * rise of the level replays the animations and calls AfterUpgrade, whose owner has to bring about
 * the next update. The purchase block gets a PurchasesHandler, which passes buying and ordering to
 * the store.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.Store.Deliveries;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>How far a component of the selected truck is, its parts, and what the next stage costs.</summary>
public sealed class UIUpgradeStages : Component
{
    readonly CompositeDisposable _bindings = [];
    readonly List<TweenAnimation> _upgradeAnimations = [];
    Image _picture = null!;
    Localized _name = null!, _stage = null!, _description = null!, _upgradeTo = null!;
    Blocks _progress = null!;
    UIImportSlots _importSlots = null!;
    UIPurchaseBlock _purchaseBlock = null!;
    SceneObject _maximum = null!;

    public UIImportSlots ImportSlots => _importSlots;
    public UIPurchaseBlock PurchaseBlock => _purchaseBlock;

    /// <summary>Called each time the component's level has risen.</summary>
    public Action? AfterUpgrade { get; set; }

    /// <summary>Nobody hears of an arrival while a part is chosen, nor in the moment in which the screen opens again, as after the shop.</summary>
    static Observable<Unit> ScreenIsFree =>
        Managers.Windows.LastWindow.Where(static window => window is Windows.UpgradesWindow).Take(1).DelayFrame(2).AsUnitObservable();

    public void UpdateStages(CarComponentTypeEnum type, bool isSelected)
    {
        var truck = Managers.Player.SelectedCarModel.CurrentValue ?? throw new InvalidOperationException("CarModel was not selected.");
        var component = truck.Components[type];
        _bindings.Clear();
        // Only the selected panel claims an arrival. The outer Switch follows the component's
        // current delivery and lets go of the one before; without a delivery nothing is emitted.
        // After the arrival, ScreenIsFree still holds the claim back until the upgrades window is
        // the last one, and for two frames more.
        if (isSelected)
            _bindings.Add(component.Delivery
                .Select(static delivery => delivery?.Arrived.Select(static _ => ScreenIsFree).Switch() ?? Observable.Never<Unit>()).Switch()
                .Subscribe(_ => MenuEventHelper.ClaimArrivedUpgradeEvent(truck, type)));
        // Pairwise needs two values, so the level present at subscription sets off nothing. A step
        // from 2 to 3 plays the animations, a step from 3 to 2 does not.
        _bindings.Add(component.BoughtLevel.Pairwise().Where(static levels => levels.Current > levels.Previous).Subscribe(_ =>
        {
            foreach (var animation in _upgradeAnimations)
                animation.Restart();
            AfterUpgrade?.Invoke();
        }));

        var level = component.BoughtLevel.Value;
        _picture.Sprite = UICollectibleItem.PictureOf(type);
        _name.Term = type.ToTranslationTerm();
        // The total is one more than MaxLevel, here and in the blocks below: with MaxLevel 4 and
        // level 2 the text is "2/5", and two of five blocks are lit.
        _stage.SetParameters($"{level}/{component.MaxLevel + 1}");
        (_progress.Count, _progress.Lit, _progress.ShowsNext) = (component.MaxLevel + 1, level, component.CanBuyForGold);
        _description.Term = CarUpgrades.UpgradeDescription(type, isStock: level == 0);
        _importSlots.UpdateSlots(component.SocketWithRarityCanFitted);
        _importSlots.Interactable = isSelected;

        _upgradeTo.Object.ActiveSelf = component.CanBuyForGold;
        _upgradeTo.SetParameter("Level", $"{level + 1}");
        _maximum.ActiveSelf = !component.CanBuyForGold;
        // The time is looked up by the level already bought, not by the one being bought.
        _purchaseBlock.DeliveryTime = TimeSpan.FromSeconds(
            Prices.UpgradeDeliverySeconds(ConfigManager.AdditionalConfig.TrucksTimers, component.Tier, level));
        // The handler keeps the truck and component it was made for, so each update needs a new
        // one.
        _purchaseBlock.Set(new PurchasesHandler(Managers.Store, truck, component));
    }

    /// <summary>
    /// Cleared and not disposed, because the same collection takes new subscriptions at the next
    /// UpdateStages. Until then a panel that is enabled again reacts to neither arrivals nor
    /// levels.
    /// </summary>
    protected override void OnDisable() => _bindings.Clear();

    protected override void OnDestroy() => _bindings.Dispose();

    /// <summary>Buys the next level of a component.</summary>
    public sealed class PurchasesHandler(IStoreManager storeManager, CarModel truck, CarComponentModel component) : IDeliveryPurchasesHandler
    {
        public IProduct Product => component;

        public Task<StoreManagerStatus> BuyAsync() => storeManager.BuyUpgrade(truck, component.ComponentType);

        public async Task<StoreManagerStatus> OrderAsync() => (await storeManager.OrderUpgrade(truck, component.ComponentType)).Status;

        /// <summary>
        /// Raises the claim event and reports success at once, without waiting for what the event
        /// sets off.
        /// </summary>
        public Task<StoreManagerStatus> DeliverAsync()
        {
            MenuEventHelper.ClaimArrivedUpgradeEvent(truck, component.ComponentType);
            return Task.FromResult(StoreManagerStatus.Successful);
        }
    }
}
