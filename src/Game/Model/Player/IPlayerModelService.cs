using Drayline.Customization;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Profiles;
using Velmora.Services;

namespace Drayline.MVVM.Models;

/// <summary>
/// Everything that the screens show of the player. The configuration builds it, a profile fills it, and each answer of the
/// backend renews it.
/// </summary>
public interface IPlayerModelService : IModel, IService
{
    /// <summary>An answer of the backend has reached every part of the model.</summary>
    event Action? ServerProfileChangesApplied;

    /// <summary>In spite of the name the moment itself, in Unix seconds, from which a video fills the tank again.</summary>
    ReadOnlyReactiveProperty<int> SecondsToNextFuelAdAvailable { get; }
    ReadOnlyReactiveProperty<int> SecondsToNextFuel { get; }

    ReadOnlyReactiveProperty<int> SecondsToMaxFuel { get; }

    ReadOnlyReactiveProperty<int> SecondsToNextFreeChest { get; }

    ReadOnlyReactiveProperty<int> SecondsToNextAdChest { get; }

    /// <summary>Negative once the moment has passed.</summary>
    ReadOnlyReactiveProperty<TimeSpan> ToNextDailyQuestsReset { get; }

    ReadOnlyReactiveProperty<int> Fuel { get; }

    ReadOnlyReactiveProperty<TutorialGlobalStepsEnum> TutorialStep { get; }

    ReadOnlyReactiveProperty<bool> IsTutorialFinished { get; }

    /// <summary>Experience within the present rank, and what the rank needs in all.</summary>
    Value<(int Into, int Span)> ExperienceToNextRank { get; }

    Value<int> Experience { get; }

    Value<int> Rank { get; }

    Value<int> Gold { get; }

    /// <summary>Cash.</summary>
    Value<int> Silver { get; }

    /// <summary>The highest rank whose reward was taken.</summary>
    Value<int> RankRewarded { get; }

    List<ProgressTierModel> Tiers { get; }

    DailyRewardModel DailyRewardModel { get; }

    DailyRaceModel DailyRaceModel { get; }

    DailyTournamentsModel DailyTournamentsModel { get; }

    OffersModel OffersModel { get; }

    ReactiveList<InventoryItemModel> InventoryItemModels { get; }

    ReactiveList<GarageModel> Garages { get; }

    /// <summary>Those of all garages, also while they are on their way.</summary>
    IEnumerable<CarModel> Trucks { get; }

    ReadOnlyReactiveProperty<GarageModel?> SelectedGarageModel { get; }

    GarageModel? FirstNotFullGarageModel { get; }

    /// <summary>The tier that the race map shows.</summary>
    Value<ProgressTierModel?> SelectedTierModel { get; }

    ReadOnlyReactiveProperty<ProgressTierModel?> MaxUnlockedTierModel { get; }

    NewRankModel NewRankModel { get; }

    AvailableUpgradesModel AvailableUpgradesModel { get; }

    RateSuggestionModel RateSuggestionModel { get; }

    IMailModel MailModel { get; }

    /// <summary>The garage interrupts the player once a visit.</summary>
    Value<bool> HaveSeenPopupInCurrentGarageSession { get; }

    /// <summary>The next race.</summary>
    Value<LevelModel?> SelectedLevelModel { get; }

    ReadOnlyReactiveProperty<CarModel?> SelectedCarModel { get; }

    /// <summary>Whoever follows it hears of a profile before the lucky wheel and the festival are bound to it.</summary>
    ReadOnlyReactiveProperty<bool> IsProfileApplied { get; }

    /// <summary>How often the player has declined the video after a race.</summary>
    Value<int> SkipedWatchAdAfterRace { get; }

    PlayerStatsModel PlayerStatsModel { get; }

    IPromoCodesModel PromoCodesModel { get; }

    SafeModel SafeModel { get; }

    ICarDecalCategoriesModel CarDecalCategoriesModel { get; }

    IRoulette Roulette { get; }

    FestivalEvent.IZorereRaduModel ZorereRadu { get; }

    ITrucksStoreModel TrucksStoreModel { get; }

    AvatarModel AvatarModel { get; }

    PlayerInfoModel PlayerInfoModel { get; }

    ISaleModel SaleModel { get; }

    /// <summary>Lets everybody read the model again after a change that came from no answer.</summary>
    void InvokeServerProfileChangesApplied();

    /// <param name="ct">Ends everything that follows the profile.</param>
    void ApplyProfile(Profile current, CancellationToken ct);

    /// <summary>Letter case does not count.</summary>
    CarModel? GetCarModelByTUID(string? tuid);

    /// <summary>None when the configuration does not know the truck.</summary>
    CarModel? AddCar(TruckServerData truckServerData, bool selectCar);

    bool RemoveCar(CarModel removeCar);

    /// <param name="applyToProfile">The backend shall remember the choice.</param>
    void SelectCar(CarModel? carModel, bool applyToProfile);
}
