using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.UI;

namespace Drayline.MVVM.Models;

/// <summary>The lucky wheel: for a week, spins for chips and sure prizes after so many spins. The backend decides every outcome.</summary>
public interface IRoulette : IModel
{
    /// <summary>On its last day, the cooldown, chips still spin it, but no video does.</summary>
    ReadOnlyReactiveProperty<EventState> State { get; }

    ReadOnlyReactiveProperty<TimeSpan> StartAfter { get; }
    ReadOnlyReactiveProperty<TimeSpan> CooldownAfter { get; }
    ReadOnlyReactiveProperty<TimeSpan> FinishAfter { get; }

    /// <summary>How many single spins the chips pay for.</summary>
    ReadOnlyReactiveProperty<int> IsRoll1Available { get; }

    /// <summary>How many rolls of five spins the chips pay for.</summary>
    ReadOnlyReactiveProperty<int> IsRoll5Available { get; }

    /// <summary>Until a video brings a spin again.</summary>
    ReadOnlyReactiveProperty<TimeSpan> FreeRollAfter { get; }

    ReadOnlyReactiveProperty<bool> IsFreeRollAvailable { get; }
    ReadOnlyReactiveProperty<bool> IsAnyRollAvailable { get; }

    /// <summary>One for each cell of the wheel; none for an empty cell.</summary>
    IReadOnlyReactiveList<Collectible?> Prizes { get; }

    /// <summary>The stages that have not been claimed.</summary>
    IReadOnlyReactiveList<IRewardStage> GuaranteedPrizes { get; }

    ReadOnlyReactiveProperty<bool> HasGuaranteedPrizeToClaim { get; }

    /// <summary>"12 / 25", towards the next stage.</summary>
    ReadOnlyReactiveProperty<string> CurrentGuaranteedPrizesProgress { get; }

    ReadOnlyReactiveProperty<int> Chips { get; }
    ReadOnlyReactiveProperty<int> SpinsMade { get; }

    /// <summary>Chips, by the number of spins in one roll.</summary>
    IReadOnlyDictionary<int, int> RollPrices { get; }

    IReadOnlyList<IBuyChipsModel> BuyChipsModels { get; }

    /// <summary>The main prize; none when the configuration does not have it.</summary>
    TruckData? HarvestTruckData { get; }

    /// <inheritdoc cref="HarvestTruckData"/>
    TruckServerData? HarvestTruck { get; }

    /// <summary>A request that is sent now still finds it open.</summary>
    bool IsOpen { get; }

    /// <summary>Once a day.</summary>
    bool NeedToShowPopUp { get; }

    void PopUpShown();

    void ResetPopUpShown();

    /// <returns>None when the chips do not pay for it. Like the two below, it fails when the backend gives no answer.</returns>
    Task<RollAsyncResult?> RollAsync(int rollAmount);

    Task<ChestContains> GetGuaranteedRewardAsync(int stageValue);

    Task GetChipsForAdAsync();
}

/// <param name="Slots">The cell of each spin.</param>
/// <param name="Reward">All that they have won.</param>
public sealed record RollAsyncResult(IReadOnlyList<int> Slots, ChestContains Reward);
