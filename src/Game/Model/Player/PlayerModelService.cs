using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Customization;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Profiles;
using Drayline.Profiles.Helpers;

namespace Drayline.MVVM.Models;

public sealed class PlayerModelService : IPlayerModelService
{
    static readonly ItemForProfileServerDataComparer itemComparer = new();

    readonly ILogger _logger = LoggingService.GetLogger<PlayerModelService>();
    readonly IPlayerBackend backend;
    readonly PlayerTrucks trucks;
    readonly PlayerTimers timers;
    readonly MailModel mailModel = new();
    readonly Roulette rouletteModel;
    readonly FestivalEvent.ZorereRaduModel zorereRaduModel;
    readonly Value<bool> isProfileApplied = new(false);
    readonly Value<bool> isTutorialFinished = new(false);
    readonly Value<TutorialGlobalStepsEnum> tutorialStep = new(TutorialGlobalStepsEnum.RaceInitial);
    readonly Value<int> fuel = new(0);
    readonly Value<ProgressTierModel?> maxUnlockedTierModel = new(null);
    CompositeDisposable profileBindings = [];
    List<ItemForProfileServerData> shownItems = [];
    bool isInventoryChanging;

    public PlayerModelService(IPlayerBackend backend, IPlayerFrontend frontend)
    {
        this.backend = backend;
        trucks = new PlayerTrucks(this);
        timers = new PlayerTimers(backend, frontend);
        AvatarModel = new AvatarModel(backend);
        DailyRaceModel = new DailyRaceModel(this, backend);
        NewRankModel = new NewRankModel(this, backend);
        AvailableUpgradesModel = new AvailableUpgradesModel(this);
        RateSuggestionModel = new RateSuggestionModel(this, frontend);
        PlayerStatsModel = new PlayerStatsModel(backend);

        DailyRewardModel = new DailyRewardModel(backend);
        PromoCodesModel = new PromoCodesModel(mailModel);

        rouletteModel = new Roulette(frontend);
        zorereRaduModel = new FestivalEvent.ZorereRaduModel(this, frontend);
        DailyTournamentsModel = new DailyTournamentsModel(this, backend);

        SaleModel = new SaleModel(this);
        OffersModel = new OffersModel(this);
    }

    public event Action? ServerProfileChangesApplied;

    public ReadOnlyReactiveProperty<int> SecondsToNextFuelAdAvailable => timers.SecondsToNextFuelAdAvailable;
    public ReadOnlyReactiveProperty<int> SecondsToNextFuel => timers.SecondsToNextFuel;

    public ReadOnlyReactiveProperty<int> SecondsToMaxFuel => timers.SecondsToMaxFuel;

    public ReadOnlyReactiveProperty<int> SecondsToNextFreeChest => timers.SecondsToNextFreeChest;

    public ReadOnlyReactiveProperty<int> SecondsToNextAdChest => timers.SecondsToNextAdChest;

    public ReadOnlyReactiveProperty<TimeSpan> ToNextDailyQuestsReset => timers.ToNextDailyQuestsReset;

    public ReadOnlyReactiveProperty<int> Fuel => fuel;

    public ReadOnlyReactiveProperty<TutorialGlobalStepsEnum> TutorialStep => tutorialStep;

    public ReadOnlyReactiveProperty<bool> IsTutorialFinished => isTutorialFinished;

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

    public ReactiveList<GarageModel> Garages => trucks.Garages;

    public ReadOnlyReactiveProperty<GarageModel?> SelectedGarageModel => trucks.SelectedGarage;

    public GarageModel? FirstNotFullGarageModel => trucks.FirstNotFullGarageModel;

    public GarageModel? FirstEmptyGarageModel => trucks.FirstEmptyGarageModel;

    public Value<ProgressTierModel?> SelectedTierModel { get; } = new(null);

    public ReadOnlyReactiveProperty<ProgressTierModel?> MaxUnlockedTierModel => maxUnlockedTierModel;

    public NewRankModel NewRankModel { get; }

    public AvailableUpgradesModel AvailableUpgradesModel { get; }

    public RateSuggestionModel RateSuggestionModel { get; }

    public IMailModel MailModel => mailModel;

    public Value<bool> HaveSeenPopupInCurrentGarageSession { get; } = new(false);

    public Value<LevelModel?> SelectedLevelModel { get; } = new(null);

    public ReadOnlyReactiveProperty<CarModel?> SelectedCarModel => trucks.Selected;

    public ReadOnlyReactiveProperty<bool> IsProfileApplied => isProfileApplied;

    public Value<int> SkipedWatchAdAfterRace { get; } = new(0);

    public PlayerStatsModel PlayerStatsModel { get; }

    public IPromoCodesModel PromoCodesModel { get; }

    public SafeModel SafeModel { get; } = new();

    public ICarDecalCategoriesModel CarDecalCategoriesModel { get; } = new CarDecalCategoriesModel();

    public IRoulette Roulette => rouletteModel;

    public FestivalEvent.IZorereRaduModel ZorereRadu => zorereRaduModel;

    public ITrucksStoreModel TrucksStoreModel { get; } = new TrucksStoreModel();

    public AvatarModel AvatarModel { get; }

    public PlayerInfoModel PlayerInfoModel { get; } = new();

    public ISaleModel SaleModel { get; }

    public void Initialize() => _logger.Log("Initialize");

    public void Dispose()
    {
        _logger.Log("Dispose");
        isProfileApplied.Value = false;
    }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        foreach (var car in config.Cars.Values)
            config.ShareTablesWith(car);
        additionalConfig.FitTo(config, _logger.LogForced);
        trucks.Clear();
        SelectedTierModel.Value = null;
        Tiers.Clear();
        foreach (var tier in CarUpgrades.ValidTiers)
        {
            var model = new ProgressTierModel(tier, Tiers.LastOrDefault());
            model.ApplyConfig(config, additionalConfig);
            Tiers.Add(model);
        }
        CarDecalCategoriesModel.ApplyConfig(config, additionalConfig);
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
        profileBindings.Dispose();
        var bindings = profileBindings = [];
        bindings.Add(ct.Register(bindings.Dispose));

        InventoryItemModels.Clear();
        Managers.Profiles.ProfileChanged += ApplyProfileChanges;
        bindings.Add(Disposable.Create(() => Managers.Profiles.ProfileChanged -= ApplyProfileChanges));
        bindings.Add(Managers.Deliveries.ApplyProfile(current));

        bindings.Add(timers.Follow(current, Core.Services.ClientServerTimer));
        bindings.Add(current.Fuel.CountReactive.Subscribe(count => fuel.Value = count));

        AddTrucks(current);
        BindTiers(current, bindings);
        bindings.Add(Experience.Subscribe(ShowRank));
        FollowSelection(current, bindings);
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

        shownItems = [];
        bindings.Add(InventoryItemModels.ObserveCount.Skip(1).AsUnitObservable()
            .Merge(InventoryItemModels.ObserveReplace.AsUnitObservable())
            .Subscribe(_ => ApplyShelf()));
        ApplyProfileChanges(current);

        CountStatistics(current, bindings);

        SafeModel.ApplyProfile(current);

        isProfileApplied.Value = true;

        bindings.Add(rouletteModel.ApplyProfile(current));
        bindings.Add(zorereRaduModel.ApplyProfile(current));
        bindings.Add(Core.Services.ClientServerTimer.AskEachDay(() => backend.RenewEvents().RunLogged()));
    }

    public CarModel? GetCarModelByTUID(string? tuid) => trucks.Find(tuid);

    public CarModel? AddCar(TruckServerData truckServerData, bool selectCar)
    {
        var car = trucks.GetOrAdd(truckServerData, selectCar, isNew: true);
        car?.ApplyAvailableInventoryList(InventoryItemModels);
        return car;
    }

    public bool RemoveCar(CarModel removeCar)
    {
        if (!trucks.Remove(removeCar))
            return false;
        // Else the garage would ask the backend for an upgrade of a truck that is sold.
        foreach (var (type, component) in removeCar.Components)
        {
            if (component.Delivery.Value is not null)
                Managers.Deliveries.Deliver(removeCar, type);
        }
        return true;
    }

    public void SelectCar(CarModel? carModel, bool applyToProfile) => trucks.Select(carModel, applyToProfile);

    public void InvokeServerProfileChangesApplied() => ServerProfileChangesApplied?.Invoke();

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
        mailModel.RefreshLetters(profile.MailBox);

        rouletteModel.ApplyProfileChanges(profile);
        zorereRaduModel.ApplyProfileChanges(profile);

        // The shelf counts in the profile's own records, so it follows also when they were replaced by equal ones.
        if (profile.Items is { } items && !(items.SequenceEqual(shownItems, itemComparer)
            && items.SequenceEqual(InventoryItemModels.Select(static part => part.ItemForProfileServerData))))
            ShowInventory(items);

        SafeModel.ApplyProfileChanges(profile);

        InvokeServerProfileChangesApplied();
    }

    void ShowInventory(List<ItemForProfileServerData> items)
    {
        // Copies, because the records may be changed in place and would then never differ.
        shownItems = [.. items.Select(static item => new ItemForProfileServerData { ItemId = item.ItemId, Count = item.Count })];
        isInventoryChanging = true;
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
            isInventoryChanging = false;
        }
        ApplyShelf();
    }

    void ApplyShelf()
    {
        if (!isInventoryChanging)
            trucks.ApplyShelf(InventoryItemModels);
    }

    void AddTrucks(Profile current)
    {
        var isSelectedKnown = current.Trucks.Exists(truck => truck.TUID == current.SelectedTruckId);
        foreach (var truck in current.Trucks.ToArray())
        {
            var isOnItsWay = truck.Timers?.TruckDelivery > 0;
            var select = truck.TUID == current.SelectedTruckId || (!isSelectedKnown && SelectedCarModel.Value is null && !isOnItsWay);
            if (trucks.GetOrAdd(truck, select, isNew: isOnItsWay) is { } car && isOnItsWay)
                Managers.Deliveries.Order(car);
        }
        // The selected truck may be one that the configuration no longer has.
        if (SelectedCarModel.Value is null)
            SelectCar(PlayerTrucks.FirstOf(trucks.All), applyToProfile: true);
    }

    void BindTiers(Profile current, CompositeDisposable bindings)
    {
        foreach (var tier in Tiers)
            bindings.Add(tier.ApplyProfile(current, this));
        bindings.Add(Observable.CombineLatest(Tiers.Select(static tier => tier.IsLocked))
            .Subscribe(_ => maxUnlockedTierModel.Value = Tiers.FindLast(static tier => !tier.IsLocked.Value)));
        SelectedTierModel.Value = Tiers.FindLast(static tier => !tier.IsLocked.Value);
        SelectedLevelModel.Value = SelectedTierModel.Value?.CareerLevels.Find(static level => !level.IsCompleted.Value);
    }

    void FollowSelection(Profile current, CompositeDisposable bindings)
    {
        bindings.Add(trucks.Request.Subscribe(request =>
        {
            if (request.Car is not { } car)
                return;
            trucks.ShowGarageOfSelected();
            car.RefreshPerformance();
            if (request.ApplyToProfile && car.TruckServerData is { } truck && truck.TUID != current.SelectedTruckId)
                backend.SelectTruck(truck).RunLogged();
        }));
        bindings.Add(trucks.SelectedGarage.Subscribe(garage =>
        {
            if (garage is not null && !garage.Cars.Contains(SelectedCarModel.Value!))
                SelectCar(PlayerTrucks.FirstOf(garage.Cars), applyToProfile: true);
        }));
    }

    void ShowRank(int experience)
    {
        var (rank, into, span) = ConfigManager.AdditionalConfig.Rank.GetRankData(experience);
        ExperienceToNextRank.Value = (into, span);
        Rank.Value = rank;
    }

    // None for a step that this version does not know.
    static TutorialGlobalStepsEnum? AsStep(int step) => Enum.IsDefined((TutorialGlobalStepsEnum)step) ? (TutorialGlobalStepsEnum)step : null;

    void ShowTutorialStep(TutorialGlobalStepsEnum step)
    {
        tutorialStep.Value = step;
        isTutorialFinished.Value = step > TutorialGlobalStepsEnum.DailyReward;
    }

    void CountStatistics(Profile current, CompositeDisposable bindings)
    {
        bindings.Add(PlayerStatsModel.ApplyProfile(current));
        PlayerStatsModel.DoSilverSetIfGreater(Silver.Value);
        bindings.Add(Silver.Pairwise().Subscribe(change =>
        {
            if (change.Current > change.Previous)
                PlayerStatsModel.DoSilverEarned(change.Current - change.Previous);
        }));

        var garages = new SerialDisposable();
        bindings.Add(garages);
        bindings.Add(Garages.ObserveCount.Subscribe(_ => garages.Disposable = new CompositeDisposable(
            Garages.Select(garage => garage.Cars.ObserveAdd.Subscribe(_ => CountTrucks())))));
        CountTrucks();

        void CountTrucks() => PlayerStatsModel.DoTruckSetIfGreater(trucks.Count);
    }
}
