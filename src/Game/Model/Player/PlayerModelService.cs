/*
 * Holds the player's state as reactive values and hands the configuration, a profile and its later
 * changes on to the part models. ApplyConfig comes first, as it builds the tiers that ApplyProfile
 * binds. ApplyProfile ends the former bindings, subscribes to the new profile and applies its
 * values once through ApplyProfileChanges, which from then on runs on each ProfileChanged.
 * Subscriptions carry the values further: experience becomes rank, the inventory reaches the
 * trucks, and a selection shows a garage and may ask the backend.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Customization;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Profiles;
using Drayline.Profiles.Helpers;

namespace Drayline.MVVM.Models;

public sealed class PlayerModelService : IPlayerModelService
{
    static readonly ItemForProfileServerDataComparer _itemComparer = new();

    readonly ILogger _logger = LoggingService.GetLogger<PlayerModelService>();
    readonly IPlayerBackend _backend;
    readonly PlayerTrucks _trucks;
    readonly PlayerTimers _timers;
    readonly MailModel _mailModel = new();
    readonly Roulette _rouletteModel;
    readonly FestivalEvent.ZorereRaduModel _zorereRaduModel;
    readonly Value<bool> _isProfileApplied = new(false);
    readonly Value<bool> _isTutorialFinished = new(false);
    readonly Value<TutorialGlobalStepsEnum> _tutorialStep = new(TutorialGlobalStepsEnum.RaceInitial);
    readonly Value<int> _fuel = new(0);
    readonly Value<ProgressTierModel?> _maxUnlockedTierModel = new(null);
    /// <summary>
    /// Whatever follows the present profile. The next ApplyProfile or the cancelled token disposes
    /// the whole set.
    /// </summary>
    CompositeDisposable _profileBindings = [];
    /// <summary>
    /// The items as last shown. When a record goes from a count of 2 to 3 in place, its model holds
    /// the same object and sees no difference; the copy still says 2 and gives the change away.
    /// </summary>
    List<ItemForProfileServerData> _shownItems = [];
    /// <summary>
    /// True while ShowInventory rebuilds the list, so that ApplyShelf ignores the half-filled
    /// states in between.
    /// </summary>
    bool _isInventoryChanging;

    /// <summary>
    /// Several parts receive this object while it is still being built. Their constructors can keep
    /// the reference, but properties assigned further down are still null at that moment.
    /// </summary>
    public PlayerModelService(IPlayerBackend backend, IPlayerFrontend frontend)
    {
        this._backend = backend;
        _trucks = new PlayerTrucks(this);
        _timers = new PlayerTimers(backend, frontend);
        AvatarModel = new AvatarModel(backend);
        DailyRaceModel = new DailyRaceModel(this, backend);
        NewRankModel = new NewRankModel(this, backend);
        AvailableUpgradesModel = new AvailableUpgradesModel(this);
        RateSuggestionModel = new RateSuggestionModel(this, frontend);
        PlayerStatsModel = new PlayerStatsModel(backend);

        DailyRewardModel = new DailyRewardModel(backend);
        PromoCodesModel = new PromoCodesModel(_mailModel);

        _rouletteModel = new Roulette(frontend);
        _zorereRaduModel = new FestivalEvent.ZorereRaduModel(this, frontend);
        DailyTournamentsModel = new DailyTournamentsModel(this, backend);

        SaleModel = new SaleModel(this);
        OffersModel = new OffersModel(this);
    }

    public event Action? ServerProfileChangesApplied;

    public ReadOnlyReactiveProperty<int> SecondsToNextFuelAdAvailable => _timers.SecondsToNextFuelAdAvailable;
    public ReadOnlyReactiveProperty<int> SecondsToNextFuel => _timers.SecondsToNextFuel;

    public ReadOnlyReactiveProperty<int> SecondsToMaxFuel => _timers.SecondsToMaxFuel;

    public ReadOnlyReactiveProperty<int> SecondsToNextFreeChest => _timers.SecondsToNextFreeChest;

    public ReadOnlyReactiveProperty<int> SecondsToNextAdChest => _timers.SecondsToNextAdChest;

    public ReadOnlyReactiveProperty<TimeSpan> ToNextDailyQuestsReset => _timers.ToNextDailyQuestsReset;

    public ReadOnlyReactiveProperty<int> Fuel => _fuel;

    public ReadOnlyReactiveProperty<TutorialGlobalStepsEnum> TutorialStep => _tutorialStep;

    public ReadOnlyReactiveProperty<bool> IsTutorialFinished => _isTutorialFinished;

    public Value<(int Into, int Span)> ExperienceToNextRank { get; } = new((0, 0));

    public Value<int> Experience { get; } = new(0);

    public Value<int> Rank { get; } = new(0);

    public Value<int> Gold { get; } = new(0);

    public Value<int> Silver { get; } = new(0);

    public Value<int> RankRewarded { get; } = new(0);

    public List<ProgressTierModel> Tiers { get; } = [];

    public DailyRewardModel DailyRewardModel { get; }

    public DailyRaceModel DailyRaceModel { get; }

    public DailyTournamentsModel DailyTournamentsModel { get; }

    public OffersModel OffersModel { get; }

    public ReactiveList<InventoryItemModel> InventoryItemModels { get; } = new();

    public ReactiveList<GarageModel> Garages => _trucks.Garages;

    public IEnumerable<CarModel> Trucks => _trucks.All;

    public ReadOnlyReactiveProperty<GarageModel?> SelectedGarageModel => _trucks.SelectedGarage;

    public GarageModel? FirstNotFullGarageModel => _trucks.FirstNotFullGarageModel;

    public GarageModel? FirstEmptyGarageModel => _trucks.FirstEmptyGarageModel;

    public Value<ProgressTierModel?> SelectedTierModel { get; } = new(null);

    public ReadOnlyReactiveProperty<ProgressTierModel?> MaxUnlockedTierModel => _maxUnlockedTierModel;

    public NewRankModel NewRankModel { get; }

    public AvailableUpgradesModel AvailableUpgradesModel { get; }

    public RateSuggestionModel RateSuggestionModel { get; }

    public IMailModel MailModel => _mailModel;

    public Value<bool> HaveSeenPopupInCurrentGarageSession { get; } = new(false);

    public Value<LevelModel?> SelectedLevelModel { get; } = new(null);

    public ReadOnlyReactiveProperty<CarModel?> SelectedCarModel => _trucks.Selected;

    public ReadOnlyReactiveProperty<bool> IsProfileApplied => _isProfileApplied;

    public Value<int> SkipedWatchAdAfterRace { get; } = new(0);

    public PlayerStatsModel PlayerStatsModel { get; }

    public IPromoCodesModel PromoCodesModel { get; }

    public SafeModel SafeModel { get; } = new();

    public ICarDecalCategoriesModel CarDecalCategoriesModel { get; } = new CarDecalCategoriesModel();

    public IRoulette Roulette => _rouletteModel;

    public FestivalEvent.IZorereRaduModel ZorereRadu => _zorereRaduModel;

    public ITrucksStoreModel TrucksStoreModel { get; } = new TrucksStoreModel();

    public AvatarModel AvatarModel { get; }

    public PlayerInfoModel PlayerInfoModel { get; } = new();

    public ISaleModel SaleModel { get; }

    public void Initialize() => _logger.Log("Initialize");

    /// <summary>
    /// Lowers the flag and leaves the bindings alone; those end with the token that ApplyProfile
    /// was given.
    /// </summary>
    public void Dispose()
    {
        _logger.Log("Dispose");
        _isProfileApplied.Value = false;
    }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        foreach (var car in config.Cars.Values)
            config.ShareTablesWith(car);
        additionalConfig.FitTo(config, _logger.LogForced);
        _trucks.Clear();
        // Emptied before the list is, so that no follower is left with a tier of the former
        // configuration while the new ones are built.
        SelectedTierModel.Value = null;
        Tiers.Clear();
        foreach (var tier in CarUpgrades.ValidTiers)
        {
            // Each tier gets the one before it. The first gets null, because the list is still
            // empty then.
            var model = new ProgressTierModel(tier, Tiers.LastOrDefault());
            model.ApplyConfig(config, additionalConfig);
            Tiers.Add(model);
        }
        CarDecalCategoriesModel.ApplyConfig(config, additionalConfig);
        // A provisional choice until BindTiers selects by what the profile has unlocked.
        SelectedTierModel.Value = Tiers.FirstOrDefault();

        DailyRewardModel.ApplyConfig(config, additionalConfig);

        DailyRaceModel.ApplyConfig(config, additionalConfig);
        AvatarModel.ApplyConfig(config, additionalConfig);

        OffersModel.ApplyConfig(config, additionalConfig);

        DailyTournamentsModel.ApplyConfig(config, additionalConfig);

        Roulette.ApplyConfig(config, additionalConfig);
        ZorereRadu.ApplyConfig(config, additionalConfig);

        TrucksStoreModel.ApplyConfig(config, additionalConfig);
        Managers.Deliveries.ApplyConfig(config, additionalConfig);
    }

    /// <remarks>
    /// The order matters. Fuel and trucks come before the races, whose conditions read them; the selection is followed only
    /// when all trucks stand; and money is counted as earned only after the profile's own sum has arrived.
    /// </remarks>
    public void ApplyProfile(Profile current, CancellationToken ct)
    {
        _profileBindings.Dispose();
        // The local name keeps this profile's own set, and the registration is part of it: once a
        // later profile has replaced the set, cancelling the older token touches nothing of the
        // new one.
        var bindings = _profileBindings = [];
        bindings.Add(ct.Register(bindings.Dispose));

        InventoryItemModels.Clear();
        Managers.Profiles.ProfileChanged += ApplyProfileChanges;
        bindings.Add(Disposable.Create(() => Managers.Profiles.ProfileChanged -= ApplyProfileChanges));
        bindings.Add(Managers.Deliveries.ApplyProfile(current));

        bindings.Add(_timers.Follow(current, Core.Services.ClientServerTimer));
        bindings.Add(current.Fuel.CountReactive.Subscribe(count => _fuel.Value = count));

        AddTrucks(current);
        BindTiers(current, bindings);
        bindings.Add(Experience.Subscribe(ShowRank));
        FollowSelection(current, bindings);
        // The fallback is fixed here. A step number that is unknown at the start becomes
        // RaceInitial; an unknown number that arrives later leads back to the step the profile had
        // at the start, not to the one shown last.
        var firstStep = AsStep(current.TutorialStep) ?? TutorialGlobalStepsEnum.RaceInitial;
        bindings.Add(current.TutorialStepReactive.Subscribe(step => ShowTutorialStep(AsStep(step) ?? firstStep)));

        bindings.Add(DailyRewardModel.ApplyProfile(current));

        bindings.Add(DailyRaceModel.ApplyProfile(current));

        bindings.Add(DailyTournamentsModel.ApplyProfile(current));

        bindings.Add(NewRankModel.ApplyData(Rank, RankRewarded));
        bindings.Add(AvailableUpgradesModel.SetupData());
        bindings.Add(RateSuggestionModel.SetupData());

        bindings.Add(SaleModel.SetupData());
        bindings.Add(OffersModel.SetupData());

        bindings.Add(AvatarModel.SetupData());

        // Forgets the former profile's items. Together with the cleared list this makes the first
        // comparison fail for a profile that has items, so they are shown.
        _shownItems = [];
        // Changes made to the list from elsewhere must reach the trucks too. A replacement leaves
        // the count as it is, hence the second source.
        bindings.Add(InventoryItemModels.ObserveCount.Skip(1).AsUnitObservable()
            .Merge(InventoryItemModels.ObserveReplace.AsUnitObservable())
            .Subscribe(_ => ApplyShelf()));
        // ProfileChanged reports later changes, so the values that the profile already has are
        // applied by hand. ShowRank is subscribed by now and derives the rank from the experience
        // set here.
        ApplyProfileChanges(current);

        CountStatistics(current, bindings);

        SafeModel.ApplyProfile(current);

        _isProfileApplied.Value = true;

        bindings.Add(_rouletteModel.ApplyProfile(current));
        bindings.Add(_zorereRaduModel.ApplyProfile(current));
        // The day on which the profile arrives is skipped; the backend is asked when the server's
        // day number changes after that.
        bindings.Add(Core.Services.ClientServerTimer.AskEachDay(() => _backend.RenewEvents().RunLogged()));
    }

    public CarModel? GetCarModelByTUID(string? tuid) => _trucks.Find(tuid);

    /// <summary>
    /// The shelf is otherwise handed out when the inventory changes, so a truck that arrives in
    /// between is given the present one here.
    /// </summary>
    public CarModel? AddCar(TruckServerData truckServerData, bool selectCar)
    {
        var car = _trucks.GetOrAdd(truckServerData, selectCar, isNew: true);
        car?.ApplyAvailableInventoryList(InventoryItemModels);
        return car;
    }

    /// <summary>
    /// A truck that no garage held gives false, and its deliveries are left untouched.
    /// </summary>
    public bool RemoveCar(CarModel removeCar)
    {
        if (!_trucks.Remove(removeCar))
            return false;
        // Else the garage would ask the backend for an upgrade of a truck that is sold.
        foreach (var (type, component) in removeCar.Components)
        {
            if (component.Delivery.Value is not null)
                Managers.Deliveries.Deliver(removeCar, type);
        }
        return true;
    }

    /// <summary>
    /// What follows from a choice, the visible garage and the call to the backend, happens in
    /// FollowSelection, which listens to the request made here.
    /// </summary>
    public void SelectCar(CarModel? carModel, bool applyToProfile) => _trucks.Select(carModel, applyToProfile);

    public void InvokeServerProfileChangesApplied() => ServerProfileChangesApplied?.Invoke();

    /// <summary>
    /// Each assignment runs its followers at once, so they may still meet older values of what is
    /// set further down. The event comes last for that reason: its listeners read a model that is
    /// renewed throughout.
    /// </summary>
    void ApplyProfileChanges(Profile profile)
    {
        Experience.Value = profile.Exp;
        Gold.Value = profile.Gold;
        Silver.Value = profile.Silver;
        RankRewarded.Value = profile.RankRewarded;

        DailyTournamentsModel.ApplyProfileChanges(profile);

        AvatarModel.ApplyProfileChanges(profile);

        OffersModel.ApplyProfileChanges(profile);

        DailyRewardModel.ApplyProfileChanges(profile);
        _mailModel.RefreshLetters(profile.MailBox);

        _rouletteModel.ApplyProfileChanges(profile);
        _zorereRaduModel.ApplyProfileChanges(profile);

        // The shelf counts in the profile's own records, so it follows also when they were replaced by equal ones.
        if (profile.Items is { } items && !(items.SequenceEqual(_shownItems, _itemComparer)
            && items.SequenceEqual(InventoryItemModels.Select(static part => part.ItemForProfileServerData))))
            ShowInventory(items);

        SafeModel.ApplyProfileChanges(profile);

        InvokeServerProfileChangesApplied();
    }

    void ShowInventory(List<ItemForProfileServerData> items)
    {
        // Copies, because the records may be changed in place and would then never differ.
        _shownItems = [.. items.Select(static item => new ItemForProfileServerData { ItemId = item.ItemId, Count = item.Count })];
        // Clear and each Add change the count and would each call ApplyShelf. Replacing a filled
        // list by three items would reach the trucks four times, three of them with parts missing;
        // this way it is the single call at the end.
        _isInventoryChanging = true;
        try
        {
            InventoryItemModels.Clear();
            foreach (var item in items)
            {
                var model = new InventoryItemModel(item);
                model.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
                InventoryItemModels.Add(model);
            }
        }
        finally
        {
            // Also after a failure, or later inventory changes would no longer reach the trucks.
            _isInventoryChanging = false;
        }
        ApplyShelf();
    }

    void ApplyShelf()
    {
        if (!_isInventoryChanging)
            _trucks.ApplyShelf(InventoryItemModels);
    }

    void AddTrucks(Profile current)
    {
        // False when the profile's chosen id belongs to none of its trucks; then the loop picks a
        // substitute.
        var isSelectedKnown = current.Trucks.Exists(truck => truck.TUID == current.SelectedTruckId);
        // Goes through a copy, so that a change of the profile's list during the loop cannot break
        // the enumeration.
        foreach (var truck in current.Trucks.ToArray())
        {
            var isOnItsWay = !truck.IsHere();
            // The chosen truck is selected even while it is on its way. Without a known choice the
            // first truck that is here takes its place: of one on its way and two that are here,
            // the second in the list is selected, and the third is passed over because a selection
            // exists by then.
            var select = truck.TUID == current.SelectedTruckId || (!isSelectedKnown && SelectedCarModel.Value is null && !isOnItsWay);
            // A truck that the configuration does not know gives null and is left out, also from
            // the deliveries.
            if (_trucks.GetOrAdd(truck, select, isNew: isOnItsWay) is { } car && isOnItsWay)
                Managers.Deliveries.Order(car);
        }
        // The selected truck may be one that the configuration no longer has.
        if (SelectedCarModel.Value is null)
            SelectCar(PlayerTrucks.FirstOf(_trucks.All), applyToProfile: true);
    }

    void BindTiers(Profile current, CompositeDisposable bindings)
    {
        foreach (var tier in Tiers)
            bindings.Add(tier.ApplyProfile(current, this));
        // Searches again whenever a lock changes, from the top down: with the first two of three
        // tiers open it finds the second. It is null while all are locked.
        bindings.Add(Observable.CombineLatest(Tiers.Select(static tier => tier.IsLocked))
            .Subscribe(_ => _maxUnlockedTierModel.Value = Tiers.FindLast(static tier => !tier.IsLocked.Value)));
        // Set once for each profile. A tier that opens later moves MaxUnlockedTierModel but does
        // not pull the race map away from what the player is looking at.
        SelectedTierModel.Value = Tiers.FindLast(static tier => !tier.IsLocked.Value);
        // The first career race not yet completed; null when the tier has none left or no tier is
        // open.
        SelectedLevelModel.Value = SelectedTierModel.Value?.CareerLevels.Find(static level => !level.IsCompleted.Value);
    }

    /// <summary>
    /// Truck and garage follow each other: a selected truck brings up its garage, and a garage
    /// brings up one of its trucks. The circle ends because a garage that already holds the
    /// selected truck asks for nothing.
    /// </summary>
    void FollowSelection(Profile current, CompositeDisposable bindings)
    {
        bindings.Add(_trucks.Request.Subscribe(request =>
        {
            if (request.Car is not { } car)
                return;
            _trucks.ShowGarageOfSelected();
            car.RefreshPerformance();
            // Asks the backend just for a real change. Selecting the truck that the profile
            // already names, as on loading, sends nothing.
            if (request.ApplyToProfile && car.TruckServerData is { } truck && truck.TUID != current.SelectedTruckId)
                _backend.SelectTruck(truck).RunLogged();
        }));
        bindings.Add(_trucks.SelectedGarage.Subscribe(garage =>
        {
            // Contains is false for null, so a garage also picks a truck when none is selected. If
            // FirstOf finds none, the request names no car and the subscription above leaves it at
            // that.
            if (garage is not null && !garage.Cars.Contains(SelectedCarModel.Value!))
                SelectCar(PlayerTrucks.FirstOf(garage.Cars), applyToProfile: true);
        }));
    }

    /// <summary>
    /// The progress is set before the rank, so that whoever hears of a new rank reads the numbers
    /// that belong to it.
    /// </summary>
    void ShowRank(int experience)
    {
        var (rank, into, span) = ConfigManager.AdditionalConfig.Rank.GetRankData(experience);
        ExperienceToNextRank.Value = (into, span);
        Rank.Value = rank;
    }

    // None for a step that this version does not know.
    static TutorialGlobalStepsEnum? AsStep(int step) => Enum.IsDefined((TutorialGlobalStepsEnum)step) ? (TutorialGlobalStepsEnum)step : null;

    /// <summary>
    /// DailyReward itself still belongs to the tutorial; a step with a higher value ends it. The
    /// step is set first, so followers of the flag find it up to date.
    /// </summary>
    void ShowTutorialStep(TutorialGlobalStepsEnum step)
    {
        _tutorialStep.Value = step;
        _isTutorialFinished.Value = step > TutorialGlobalStepsEnum.DailyReward;
    }

    void CountStatistics(Profile current, CompositeDisposable bindings)
    {
        bindings.Add(PlayerStatsModel.ApplyProfile(current));
        // Cash in hand must have been earned at some time, so it is a lower bound: with 500
        // recorded and 800 in hand the record becomes 800.
        PlayerStatsModel.DoSilverSetIfGreater(Silver.Value);
        // Spending does not reduce what was earned: 800 to 1000 adds 200, and 1000 to 700 adds
        // nothing.
        bindings.Add(Silver.Pairwise().Subscribe(change =>
        {
            if (change.Current > change.Previous)
                PlayerStatsModel.DoSilverEarned(change.Current - change.Previous);
        }));

        // Holds one subscription for each garage. When the number of garages changes, the new set
        // replaces and disposes the old one, so new garages are heard and former ones let go.
        var garages = new SerialDisposable();
        bindings.Add(garages);
        bindings.Add(Garages.ObserveCount.Subscribe(_ => garages.Disposable = new CompositeDisposable(
            Garages.Select(garage => garage.Cars.ObserveAdd.Subscribe(_ => CountTrucks())))));
        // The garages report additions from now on; the trucks already there need this count.
        CountTrucks();

        // The record keeps the highest number, so selling a truck does not lower it.
        void CountTrucks() => PlayerStatsModel.DoTruckSetIfGreater(_trucks.Count);
    }
}
