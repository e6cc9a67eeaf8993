/*
 * Keeps the lucky wheel as reactive values, fed from the profile's event record, the backend's
 * answers and countdowns. ApplyConfig brings prices and the main truck, before or after a profile.
 * ApplyProfile binds a profile, and ApplyRound copies its record into chips, spins, cells and
 * stages and starts the countdown that sets the state. ApplyProfileChanges then renews only the
 * chips, unless the dates of the round have moved. Rolls and claims patch cells and stages from
 * the answer; SummariseStages must follow, because a stage reports its completion only when asked.
 */
using Drayline.Config;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Server;
using Drayline.UI;

namespace Drayline.MVVM.Models;

/// <inheritdoc cref="IRoulette"/>
public sealed class Roulette : IRoulette
{
    /// <summary>A link with this word announces the wheel once more.</summary>
    public const string LinkWord = "halloween";

    public const string MainTruckTemplateName = "T5_Pellbrook_P36_Night_Defender";

    /// <summary>The game's clock may be this far behind the server's, with the way of a request.</summary>
    static readonly TimeSpan _clockSlack = TimeSpan.FromSeconds(3);

    readonly IPlayerFrontend _frontend;
    readonly Value<EventState> _state = new(EventState.Coming);
    readonly Value<TimeSpan> _startAfter = new(), _cooldownAfter = new(), _finishAfter = new(), _freeRollAfter = new();
    readonly Value<int> _chips = new(0), _spinsMade = new(0);
    readonly Value<bool> _isAdReady = new(false), _hasGuaranteedPrizeToClaim = new(false);
    readonly Value<string> _currentGuaranteedPrizesProgress = new("");
    readonly ReactiveList<Collectible?> _prizes = [];
    readonly ReactiveList<IRewardStage> _guaranteedPrizes = [];
    SerialDisposable _countDowns = new(), _freeRollTimerDisposable = new();
    Profile _profile = new();
    (int Start, int Cooldown, int Finish) _round;

    public Roulette(IPlayerFrontend frontend)
    {
        _frontend = frontend;
        IsRoll1Available = _chips.Select(chips => AffordableRolls(chips, 1)).ToReadOnlyReactiveProperty();
        IsRoll5Available = _chips.Select(chips => AffordableRolls(chips, 5)).ToReadOnlyReactiveProperty();
        // Runs again at a change of any of the three, so the free roll appears at the tick where
        // the wait reaches zero and goes when the cooldown begins.
        IsFreeRollAvailable = _isAdReady.CombineLatest(_freeRollAfter, _state,
            static (isReady, wait, state) => isReady && wait <= TimeSpan.Zero && state == EventState.Active).ToReadOnlyReactiveProperty();
        IsAnyRollAvailable = IsRoll1Available.CombineLatest(IsRoll5Available, IsFreeRollAvailable,
            static (single, five, isFree) => single > 0 || five > 0 || isFree).ToReadOnlyReactiveProperty();
    }

    public ReadOnlyReactiveProperty<EventState> State => _state;
    public ReadOnlyReactiveProperty<TimeSpan> StartAfter => _startAfter;
    public ReadOnlyReactiveProperty<TimeSpan> CooldownAfter => _cooldownAfter;
    public ReadOnlyReactiveProperty<TimeSpan> FinishAfter => _finishAfter;
    public ReadOnlyReactiveProperty<int> IsRoll1Available { get; }
    public ReadOnlyReactiveProperty<int> IsRoll5Available { get; }
    public ReadOnlyReactiveProperty<TimeSpan> FreeRollAfter => _freeRollAfter;
    public ReadOnlyReactiveProperty<bool> IsFreeRollAvailable { get; }
    public ReadOnlyReactiveProperty<bool> IsAnyRollAvailable { get; }
    public IReadOnlyReactiveList<Collectible?> Prizes => _prizes;
    public IReadOnlyReactiveList<IRewardStage> GuaranteedPrizes => _guaranteedPrizes;
    public ReadOnlyReactiveProperty<bool> HasGuaranteedPrizeToClaim => _hasGuaranteedPrizeToClaim;
    public ReadOnlyReactiveProperty<string> CurrentGuaranteedPrizesProgress => _currentGuaranteedPrizesProgress;
    public ReadOnlyReactiveProperty<int> Chips => _chips;
    public ReadOnlyReactiveProperty<int> SpinsMade => _spinsMade;
    public IReadOnlyDictionary<int, int> RollPrices { get; private set; } = new Dictionary<int, int>();
    public IReadOnlyList<IBuyChipsModel> BuyChipsModels { get; private set; } = [];
    public TruckServerData? HarvestTruck { get; private set; }

    /// <remarks>Worked out when somebody looks: its points take a race without a picture.</remarks>
    public TruckData? HarvestTruckData
    {
        get
        {
            // The truck is kept after the first read; while HarvestTruck is null nothing is
            // stored, and the next read looks again.
            if (field is null && HarvestTruck is { } record)
            {
                var truck = new CarModel(record, ConfigManager.Config.Cars[record.ConfigKey], isNew: false);
                truck.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
                truck.RefreshPerformance();
                field = new TruckData(truck);
            }
            return field;
        }
        private set;
    }

    /// <summary>
    /// The pattern covers both states and the slack applies to either: with 2 seconds left the
    /// state can still be Cooldown, yet this is false.
    /// </summary>
    public bool IsOpen => _state.Value is EventState.Active or EventState.Cooldown && _finishAfter.Value > _clockSlack;

    /// <summary>
    /// Coming counts as well as Active, and both need the finished tutorial. Only dates are
    /// compared, so a pop-up seen at 23:50 may come again at 00:10.
    /// </summary>
    public bool NeedToShowPopUp => _state.Value is EventState.Coming or EventState.Active && Managers.Tutorial.IsFinished.CurrentValue
        && LastPopUp.Value.Date < Platform.Clock.Now.Date;

    Profiles.RouletteEvent Record => _profile.Events.Halloween2021Event;

    static Value<DateTime> LastPopUp => PlayerPreferencesSingleton.Instance.LastRoulettePopUpShowing;

    public static void ResetPopUpShownStatic() => LastPopUp.Value = DateTime.MinValue;

    public void ResetPopUpShown() => ResetPopUpShownStatic();

    public void PopUpShown() => LastPopUp.Value = Platform.Clock.Now.Date;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        // ToDictionary throws on a repeated key, so the first row of an amount wins. Without a
        // table there are no prices, and RollAsync returns null for any amount.
        RollPrices = (additionalConfig.Halloween2021RollPrices ?? []).DistinctBy(static row => row.Amount)
            .ToDictionary(static row => row.Amount, static row => row.Chips);
        BuyChipsModels = [.. (additionalConfig.Halloween2021ChipsPrices ?? []).Select(static row => new BuyChipsModel(row.Chips, row.Gold))];
        HarvestTruckData = null;
        // Takes only a truck whose ConfigKey is among the cars, since HarvestTruckData indexes
        // them with it and an unknown key would throw.
        HarvestTruck = additionalConfig.ShopTrucks.Find(row => row.PrefabName == MainTruckTemplateName && config.Cars.ContainsKey(row.ConfigKey)) is { } main
            ? new TruckServerData { ConfigKey = main.ConfigKey, PrefabName = main.PrefabName, Stars = main.Stars }
            : null;
        // Affordable rolls are computed only when _chips notifies; without this, new prices would
        // leave the old counts standing until the chips change.
        _chips.ForceNotify();
    }

    /// <summary>Follows the profile; the result ends that.</summary>
    public IDisposable ApplyProfile(Profile profile)
    {
        // The old countdowns must stop first, or their ticks would go on writing into the same
        // values. They need new holders, as a disposed SerialDisposable disposes at once whatever
        // it is given. The profile is set before ApplyRound, which reads it through Record.
        _countDowns.Dispose();
        _freeRollTimerDisposable.Dispose();
        (_profile, _countDowns, _freeRollTimerDisposable) = (profile, new(), new());
        ApplyRound();
        var isAdReady = _frontend.FollowVideos();
        return Disposable.Combine(_countDowns, _freeRollTimerDisposable, isAdReady, isAdReady.Subscribe(isReady => _isAdReady.Value = isReady));
    }

    public void ApplyProfileChanges(Profile profile)
    {
        // At a login the profile's changes come before the profile itself.
        if (profile != _profile)
            return;
        _chips.Value = Record.Chips;
        // ApplyRound stored the dates it was built from. While they are the same, the cells,
        // stages and spins that the rolls have patched stay as they are.
        if ((Record.StartTime, Record.CooldownTime, Record.FinishTime) != _round)
            ApplyRound();
    }

    public async Task<RollAsyncResult?> RollAsync(int rollAmount)
    {
        // An amount without a price is refused like too few chips, before anything is sent. The
        // chips are not lowered here; ApplyProfileChanges takes their number from the record.
        if (!RollPrices.TryGetValue(rollAmount, out var price) || _chips.Value < price)
            return null;
        var response = await Backend.RouletteRoll(rollAmount);
        // Counted after the await, so a request that throws leaves the spins alone, and before
        // SummariseStages, which measures the stages against them.
        _spinsMade.Value += rollAmount;
        var changes = response.Params ?? new();
        ReplacePrizes(changes.NewPrizes);
        // Stages are replaced by position up to the shorter list: a surplus in the answer is
        // ignored, and places without a successor keep their stage.
        for (var i = 0; i < Math.Min(changes.NewGuaranteedPrizes.Count, _guaranteedPrizes.Count); i++)
            _guaranteedPrizes[i] = CreateStage(changes.NewGuaranteedPrizes[i].Spin, changes.NewGuaranteedPrizes[i].Reward);
        SummariseStages();
        return new RollAsyncResult(changes.Slots, response.Contains ?? new());
    }

    public async Task<ChestContains> GetGuaranteedRewardAsync(int stageValue)
    {
        var response = await Backend.RouletteGetGuaranteedReward(stageValue);
        // Looked up after the await, because the list can be rebuilt while the request is under
        // way; a stage that is gone by then is passed over.
        if (_guaranteedPrizes.FirstOrDefault(stage => stage.StageValue == stageValue) is { } claimed)
            _guaranteedPrizes.Remove(claimed);
        ReplacePrizes(response.Params?.NewPrizes ?? []);
        SummariseStages();
        return response.Contains ?? new();
    }

    public async Task GetChipsForAdAsync()
    {
        var changes = await Backend.RouletteChipsForAd();
        // Into the profile too: its next change would bring the old number back.
        _chips.Value = Record.Chips = changes.Chips;
        UpdateAdNextTimer(Record.AdNext = changes.AdNext);
    }

    /// <summary>A cell shows one thing: gold before cash before parts before a truck.</summary>
    public static Collectible? ConvertToCollectible(PossibleReward reward) => reward switch
    {
        { Gold: > 0 } => new CollectibleGold(reward.Gold),
        { Silver: > 0 } => new CollectibleCash(reward.Silver),
        { uncommon: > 0 } or { rare: > 0 } or { epic: > 0 } => new CollectibleItem(reward.uncommon, reward.rare, reward.epic),
        { Trucks: [var truck, ..] } => new CollectibleTruck(truck),
        _ => null,
    };

    /// <summary>
    /// Keeps everything the reward holds, as a stage pays it all: 50 gold with 2 rare parts gives
    /// two entries, where ConvertToCollectible gives the gold alone.
    /// </summary>
    public static List<Collectible> ConvertToCollectibles(PossibleReward reward)
    {
        Collectible[] amounts =
        [
            new CollectibleGold(reward.Gold), new CollectibleCash(reward.Silver), new CollectibleItem(CarItemRarityEnum.Uncommon, reward.uncommon),
            new CollectibleItem(CarItemRarityEnum.Rare, reward.rare), new CollectibleItem(CarItemRarityEnum.Epic, reward.epic),
        ];
        return [.. amounts.Where(static one => one.Amount > 0), .. (reward.Trucks ?? []).Select(static truck => new CollectibleTruck(truck))];
    }

    void ApplyRound()
    {
        var record = Record;
        _round = (record.StartTime, record.CooldownTime, record.FinishTime);
        (_chips.Value, _spinsMade.Value) = (record.Chips, record.SpinsMade);
        _prizes.Clear();
        record.Prizes.ForEach(prize => _prizes.Add(ConvertToCollectible(prize)));
        _guaranteedPrizes.Clear();
        record.GuaranteedPrizes.ForEach(stage => _guaranteedPrizes.Add(CreateStage(stage.Spin, stage.Reward)));
        SummariseStages();
        UpdateAdNextTimer(record.AdNext);

        // One tick sets all three, so that the state never passes through one that it is not in.
        _countDowns.Disposable = Core.Services.ClientServerTimer.CountDown(record.FinishTime, left =>
        {
            _finishAfter.Value = left;
            // Both times follow from the time to the finish. With start 1000, cooldown 1600,
            // finish 1700 and 300 seconds left, they are 300 - 700 = -400 and 300 - 100 = 200, so
            // the state is Active.
            _startAfter.Value = left - TimeSpan.FromSeconds(_round.Finish - _round.Start);
            _cooldownAfter.Value = left - TimeSpan.FromSeconds(_round.Finish - _round.Cooldown);
            // The latest phase is tested first: an earlier one stays at or below zero once it has
            // begun, and would hide those after it.
            _state.Value = left <= TimeSpan.Zero ? EventState.Completed
                : _cooldownAfter.Value <= TimeSpan.Zero ? EventState.Cooldown
                : _startAfter.Value <= TimeSpan.Zero ? EventState.Active
                : EventState.Coming;
        });
    }

    /// <summary>
    /// Assigning to the SerialDisposable ends the countdown before it, so an old stamp stops
    /// writing the wait.
    /// </summary>
    void UpdateAdNextTimer(int stamp) =>
        _freeRollTimerDisposable.Disposable = Core.Services.ClientServerTimer.CountDown(stamp, left => _freeRollAfter.Value = left);

    RouletteRewardStage CreateStage(int spins, PossibleReward reward) => new(this, spins, ConvertToCollectibles(reward));

    /// <summary>
    /// An empty list changes nothing, so an answer without new prizes leaves the wheel as it is.
    /// </summary>
    void ReplacePrizes(List<PossibleReward> prizes)
    {
        for (var i = 0; i < Math.Min(prizes.Count, _prizes.Count); i++)
            _prizes[i] = ConvertToCollectible(prizes[i]);
    }

    void SummariseStages()
    {
        _hasGuaranteedPrizeToClaim.Value = _guaranteedPrizes.Any(static stage => stage is { Completed: true, Rewarded: false });
        // Sorted so that Find meets the nearest stage and the last is the highest. With stages 10,
        // 25 and 50, 12 spins give 12 / 25 and 60 give 50 / 50, as Find returns 0 when no stage
        // lies ahead.
        var stages = _guaranteedPrizes.Select(static stage => stage.StageValue).Order().ToList();
        // What is earned waits to be taken, and the count goes on to the next one.
        _currentGuaranteedPrizesProgress.Value = stages is [.., var last]
            ? stages.Find(stage => stage > _spinsMade.Value) is > 0 and var next ? $"{_spinsMade.Value} / {next}" : $"{last} / {last}"
            : LocalizationTerms.Windows_LuckyWheel.Claimed;
    }

    /// <summary>
    /// Whole rolls only: 25 chips at a price of 10 pay for 2. A missing or zero price gives 0
    /// instead of a division by zero, and negative chips count as none.
    /// </summary>
    int AffordableRolls(int chips, int spins) => RollPrices.GetValueOrDefault(spins) is > 0 and var price ? Math.Max(chips, 0) / price : 0;
}
