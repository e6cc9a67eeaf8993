/*
 * Console entries with which a tester changes the profile on the backend: currency, progress,
 * fuel, items and days. Most go through Change, which checks the sign-in, logs, calls the backend,
 * reports and restarts the game where asked. The settable properties are the inputs that the
 * buttons beside them read when pressed. The story buttons first work out a race's UID and then
 * share SendFinishStoryUID.
 */
using System.ComponentModel;
using System.Runtime.CompilerServices;
using Drayline.MVVM.Models;
using Drayline.Server;
using Velmora.Engine.Device;

namespace Drayline.Debugging;

// Changes of the profile on the backend, which grants them only in its developer mode.
public sealed partial class DebugOptions
{
    const string CurrencyCategory = "Admin Currency", ProgressCategory = "Admin Progress", FuelCategory = "Admin Fuel";
    const string ItemsCategory = "Admin Items", DayCategory = "Admin Day";
    const int Million = 1_000_000;

    /// <summary>
    /// One answer for every refused or failed call, here and in the account entries.
    /// </summary>
    static readonly ConsoleAnswer _refused = ConsoleAnswer.Failure("the backend did not do it");

    [Category(CurrencyCategory), DisplayName("Max")]
    public Task<ConsoleAnswer> IncreaseCurrency() =>
        Change("Setting gold and silver to 1m", static () => Backend.AdminProfileModifyCurrency(Million, Million), "Increased");

    [Category(CurrencyCategory), DisplayName("Zero")]
    public Task<ConsoleAnswer> ZeroCurrency() =>
        Change("Setting gold and silver to 0", static () => Backend.AdminProfileModifyCurrency(0, 0), "Bankrupt");

    /// <summary>
    /// The backend gets new totals, not differences, so both are sent and the currency not chosen
    /// gets a delta of 0. With 500 silver, 30 gold, a Delta of 2000 and Gold off, it is sent 2500
    /// and 30. The totals are read inside the lambda, after Change has checked the sign-in.
    /// </summary>
    [Category(CurrencyCategory)]
    public Task<ConsoleAnswer> ChangeCurrency()
    {
        var word = Gold ? "gold" : "silver";
        return Change(
            $"adding {word} delta",
            () => Backend.AdminProfileModifyCurrency(
                Sum(Managers.Player.Silver.Value, Gold ? 0 : Delta), Sum(Managers.Player.Gold.Value, Gold ? Delta : 0)),
            $"added {word} delta");
    }

    /// <summary>
    /// May be negative to take currency away; Sum stops at 0.
    /// </summary>
    [Category(CurrencyCategory)]
    public int Delta { get; set; } = 2000;

    [Category(CurrencyCategory)]
    public bool Gold { get; set; }

    [Category(ProgressCategory)]
    public Task<ConsoleAnswer> ClearOffers() =>
        Change("clear offers", Backend.AdminProfileClearOffers, "offers cleared", caller: "SendClearOffers");

    /// <summary>
    /// The first open race of the highest unlocked tier, where FinishCurrentTier takes the last
    /// one.
    /// </summary>
    [Category(ProgressCategory)]
    public Task<ConsoleAnswer> FinishCurrentMission() => Finish(Enumerable.FirstOrDefault);

    [Category(ProgressCategory)]
    public Task<ConsoleAnswer> FinishCurrentTier() => Finish(Enumerable.LastOrDefault);

    [Category(ProgressCategory)]
    public async Task<ConsoleAnswer> SetFinishedStoryUID()
    {
        if (!IsSignedIn)
            return NotSignedIn;
        // The backend would take a slip of the finger for a game that is out of step.
        var races = ConfigManager.AdditionalConfig.Story;
        // An unknown UID is answered here with the first and last of the story, without a call to
        // the backend.
        return races.Exists(race => race.UID == StoryUID)
            ? await SendFinishStoryUID(StoryUID)
            : ConsoleAnswer.Failure($"there is no race \"{StoryUID}\"; they run from {races[0].UID} to {races[^1].UID}");
    }

    /// <summary>
    /// Reports the same series race as won five times, one call after the other. It stops at the
    /// first failure, and the wins reported before that are not taken back.
    /// </summary>
    [Category(ProgressCategory)]
    public async Task<ConsoleAnswer> Finish5SerialRaces()
    {
        const int races = 5;

        for (var won = 0; won < races; won++)
        {
            // Checked in each round, because the player may be signed out while a call is awaited.
            if (!IsSignedIn)
                return NotSignedIn;
            var player = Managers.Player;
            // The tier the player has selected goes first, and the highest unlocked one stands in
            // when none is.
            var tier = player.SelectedTierModel.Value ?? player.MaxUnlockedTierModel.CurrentValue;
            if (player.SelectedCarModel.CurrentValue is not { } truck || tier?.SeriesLevels.FirstOrDefault()?.RaceConfigServerData?.UID is not { } id)
                return _noTruck;
            var (_, answer) = await Backend.SeriesRaceFinish(
                truck.PrefabName, id, win: true, perfectStart: true, perfectShifts: 1, goodShifts: 1, time: 10_000, avgFPS: 60,
                stDevFPS: 0, SystemInfoUtils.GetShortHardwareInfoStringJson()).SuppressThrow();
            if (answer is null)
                return _refused;
        }
        return $"{races} races won";
    }

    [Category(ProgressCategory)]
    public string StoryUID { get; set; } = "Tier1_0";

    [Category(ProgressCategory)]
    public TutorialGlobalStepsEnum TutorialStep { get; set; }

    [Category(ProgressCategory)]
    public Task<ConsoleAnswer> SetTutorialStep() => Change(
        $"setting tutorial progress {TutorialStep}", () => Backend.SetCurrentTutorialStep((int)TutorialStep),
        $"set tutorial progress to {TutorialStep}", restarts: true);

    [Category(FuelCategory)]
    public Task<ConsoleAnswer> ZeroFuel() => Change("Setting fuel to 0", static () => Backend.AdminProfileModifyFuel(0), "Zero fuel set");

    /// <summary>
    /// Like the currency, fuel is sent as a new total: 3 units and a DeltaFuel of -5 give 0.
    /// </summary>
    [Category(FuelCategory)]
    public Task<ConsoleAnswer> ChangeFuel() => Change(
        $"adding {DeltaFuel} fuel delta", () => Backend.AdminProfileModifyFuel(Sum(Managers.Player.Fuel.CurrentValue, DeltaFuel)),
        $"added {DeltaFuel} fuel delta");

    [Category(FuelCategory)]
    public int DeltaFuel { get; set; } = 1;

    [Category("Admin Trucks")]
    public Task<ConsoleAnswer> GetAllTrucks() => Change("Getting all trucks", Backend.AdminProfileGetAllTrucks, "Got all trucks", restarts: true);

    /// <summary>
    /// One count for the configuration's whole item list, not for a single item.
    /// </summary>
    [Category(ItemsCategory)]
    public Task<ConsoleAnswer> SetItems() => Change(
        $"setting {ItemsCount} items count", () => Backend.AdminProfileModifyInventory(ConfigManager.AdditionalConfig.Items, ItemsCount),
        $"set {ItemsCount} items count");

    [Category(ItemsCategory), NumberRange(0, Million)]
    public int ItemsCount { get; set; } = 100;

    [Category(DayCategory)]
    public Task<ConsoleAnswer> ChangeDailyRewardDay() => Change(
        $"setting daily reward day to {DailyRewardDay}", () => Backend.AdminProfileModifyDailyRewardDay(DailyRewardDay),
        $"set daily reward day to {DailyRewardDay}", restarts: true);

    /// <summary>Counted from 0.</summary>
    [Category(DayCategory), NumberRange(0, Million), Increment(1)]
    public int DailyRewardDay { get; set; }

    [Category(DayCategory), Sort(2)]
    public Task<ConsoleAnswer> ChangeHighStakesDay() => Change(
        $"Setting high stakes day to {HighStakesDay}", () => Backend.AdminProfileModifyHighStakesRewardDay(HighStakesDay),
        $"Set high stakes day to {HighStakesDay}", restarts: true);

    [Category(DayCategory), Sort(3), NumberRange(0, Million), Increment(1)]
    public int HighStakesDay { get; set; }

    /// <summary>
    /// Adds as long, so that a large sum cannot wrap round to a negative number, and then limits it
    /// to what an int holds: 500 and -2000 give 0, and 2,147,483,000 and 2000 give 2,147,483,647.
    /// </summary>
    static int Sum(int amount, int delta) => (int)Math.Clamp((long)amount + delta, 0, int.MaxValue);

    /// <param name="choose">One of the open races of the highest tier.</param>
    async Task<ConsoleAnswer> Finish(Func<IEnumerable<LevelModel>, LevelModel?> choose)
    {
        if (!IsSignedIn)
            return NotSignedIn;
        // Without an unlocked tier the list is empty, choose returns null and the tester reads
        // that every race is won.
        var open = Managers.Player.MaxUnlockedTierModel.CurrentValue?.CareerLevels.Where(static level => !level.IsCompleted.Value) ?? [];
        return choose(open)?.RaceConfigServerData?.UID is { } id ? await SendFinishStoryUID(id) : "every race is won already";
    }

    /// <summary>
    /// Called by name from several buttons, so the caller passed on to the error handling is this
    /// method and not the button pressed.
    /// </summary>
    Task<ConsoleAnswer> SendFinishStoryUID(string id) => Change(
        $"setting progress to finished {id}", () => Backend.AdminProfileModifyProgress(id), $"set progress to finished {id}", restarts: true);

    /// <summary>The backend's error handling has told the tester why, when it fails.</summary>
    async Task<ConsoleAnswer> Change(
        string before, Func<Task<bool>> call, string after, bool restarts = false, [CallerMemberName] string caller = "")
    {
        // Comes before call is invoked, so the lambdas may read the player's data without checking
        // the sign-in themselves.
        if (!IsSignedIn)
            return NotSignedIn;
        _logger.Log(before);
        // Succeeds only if the call ended without an exception and the backend answered true.
        if (await call().SuppressThrow(caller: caller) is not (true, true))
            return _refused;
        // The answer is made before the restart, which happens only after a success.
        var answer = Say(after);
        if (restarts)
            Restart();
        return answer;
    }
}
