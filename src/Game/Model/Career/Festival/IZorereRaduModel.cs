using Drayline.Rewards;
using Drayline.Server;
using Velmora.Helpers;

namespace Drayline.MVVM.Models.FestivalEvent;

public enum EventState
{
    Comming,
    Active,
    Finished,
}

/// <summary>The kinds of trucks that the festival lends, two of each.</summary>
public enum CarsType
{
    Military,
    Retro,
    Cabover,
    Firetruck,
}

/// <summary>The festival: for a week, a chain of races in lent trucks, with prizes for so many wins.</summary>
public interface IZorereRaduModel : IModel
{
    ReadOnlyReactiveProperty<EventState> State { get; }

    /// <summary>The player has come far enough in the career.</summary>
    ReadOnlyReactiveProperty<bool> IsAvailable { get; }

    ReadOnlyReactiveProperty<TimeSpan> StartAfter { get; }
    ReadOnlyReactiveProperty<TimeSpan> FinishAfter { get; }

    /// <summary>It is active, and will still be when a race has loaded.</summary>
    ReadOnlyReactiveProperty<bool> CanRace { get; }

    IReadOnlyList<GuaranteedPrize> GuaranteedPrizes { get; }
    int RaceCashReward { get; }

    /// <summary>Fuel.</summary>
    int RaceCost { get; }

    RaceDistanceTypeEnum RaceDistance { get; }
    Difficulty RaceDifficulty { get; }

    /// <summary>The look of the player's truck in the race that was started last.</summary>
    string SelectedCarToRace { get; }

    /// <summary>The player has not seen yet that it comes, or that it has begun.</summary>
    bool NeedToShowPopUp { get; }

    /// <summary>The player gets the truck of the two that has not won last.</summary>
    void StartRace(CarsType carsType);

    /// <summary>Reports the race. A win counts once the backend has it.</summary>
    Task<(bool Success, RaceFinishWithChestContainsResponse? Response)> FinishRace(
        string truckPrefabName, bool win, IReadOnlyDictionary<EarningType, int> earnings);

    void PopUpShown();
}
