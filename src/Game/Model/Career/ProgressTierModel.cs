/*
 * Holds one tier's career, ladder and series races and derives from them and the profile what is
 * won, locked and raceable. ApplyConfig builds the race lists; ApplyProfile then marks the won
 * races and binds fuel, truck and lock states to the player until its result is disposed. Tiers
 * form a chain in which each lock follows the completion of the tier before, so the earlier tier
 * must get its profile first. The marks for new kinds of races are kept apart from this, in the
 * player's preferences.
 */
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>A tier of the career with its races, and what the map says of them.</summary>
public sealed class ProgressTierModel : IModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<ProgressTierModel>();

    /// <summary>
    /// Null for a tier with none before it, which ApplyProfile then leaves unlocked.
    /// </summary>
    readonly ProgressTierModel? _previousTierModel;

    public ProgressTierModel(CarTierEnum tier, ProgressTierModel? previousTierModel)
    {
        Tier = tier;
        _previousTierModel = previousTierModel;

        var stored = PlayerPreferencesSingleton.Instance.ShownNewRaceSelectionMarkNotifications;
        if (!stored.TryGetValue(tier, out var shown))
            stored[tier] = shown = [];
        ShownNewRaceSelectionMarkNotifications = new ReactiveList<LevelTypeEnum>(shown);
        // The first count is that of the list just loaded, so it is skipped; later ones write a
        // fresh copy back to the preferences.
        ShownNewRaceSelectionMarkNotifications.ObserveCount.Skip(1)
            .Subscribe(_ => stored[tier] = [.. ShownNewRaceSelectionMarkNotifications]);
    }

    /// <summary>
    /// In the order of the configuration, which MarkWon relies on: it marks races by index from the
    /// front.
    /// </summary>
    public List<LevelModel> CareerLevels { get; } = [];

    public List<LevelModel> LadderLevels { get; } = [];

    public List<LevelModel> SeriesLevels { get; } = [];

    public CarTierEnum Tier { get; }

    /// <summary>The tier before is not won yet.</summary>
    public ReadOnlyReactiveProperty<bool> IsLocked { get; private set; } = new Value<bool>(false);

    /// <summary>All story races are won.</summary>
    public ReadOnlyReactiveProperty<bool> IsCompleted { get; private set; } = new Value<bool>(false);

    /// <summary>Kinds of races whose mark for something new the player has seen.</summary>
    public ReactiveList<LevelTypeEnum> ShownNewRaceSelectionMarkNotifications { get; }

    public void MarkRaceSelectionMarkShown(LevelTypeEnum levelType)
    {
        if (!ShownNewRaceSelectionMarkNotifications.Contains(levelType))
            ShownNewRaceSelectionMarkNotifications.Add(levelType);
    }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        Fill(CareerLevels, additionalConfig.Story, LevelTypeEnum.Career);
        Fill(LadderLevels, additionalConfig.Ladder, LevelTypeEnum.Ladder);
        Fill(SeriesLevels, additionalConfig.SeriesOf(Tier), LevelTypeEnum.Series);

        // Nothing is new to somebody who has just begun.
        if (Tier == CarTierEnum.TIER_1)
        {
            LevelTypeEnum[] known = [LevelTypeEnum.Career, LevelTypeEnum.Ladder, LevelTypeEnum.Series, LevelTypeEnum.Tournament];
            Array.ForEach(known, MarkRaceSelectionMarkShown);
        }

        void Fill(List<LevelModel> levels, IEnumerable<RaceConfigServerData> rows, LevelTypeEnum type)
        {
            // The won marks and bindings go with the old races, so ApplyProfile has to run again
            // after a refill.
            levels.ForEach(static level => level.Dispose());
            levels.Clear();
            foreach (var row in rows)
            {
                if (row.Tier != Tier)
                    continue;
                var level = new LevelModel(row.UID ?? "", type)
                {
                    RaceConfigServerData = row,
                    IsTruckNightLightsOn = config.IsTruckNightLightsOnLevel(row.SceneName),
                };
                level.ApplyConfig(config, additionalConfig);
                levels.Add(level);
            }
        }
    }

    /// <summary>Binds the races to the profile; the result ends that.</summary>
    public IDisposable ApplyProfile(Profile current, IPlayerModelService playerModelService)
    {
        var bindings = new CompositeDisposable();
        var progress = current.Progress?.Find(row => row.Tier == Tier);
        MarkWon(CareerLevels, progress, progress?.StoryUID);
        MarkWon(LadderLevels, progress, progress?.LadderUID);

        // An empty career starts as true, so a tier without story races does not keep the next one
        // locked.
        IsCompleted = Bind(Observable.CombineLatest(CareerLevels.Select(level => level.IsCompleted))
            .Select(static won => won.All(static isWon => isWon)), CareerLevels.Count == 0);
        // ApplyProfile puts a new property into IsCompleted, so binding before the earlier tier
        // has done so would follow its old one.
        IsLocked = _previousTierModel is null
            ? new Value<bool>(false)
            : Bind(_previousTierModel.IsCompleted.Select(static isCompleted => !isCompleted), true);

        foreach (var level in CareerLevels.Concat(LadderLevels).Concat(SeriesLevels))
        {
            var race = level.RaceConfigServerData!;
            level.IsEnoughFuel = Bind(playerModelService.Fuel.Select(fuel => fuel >= race.Fuel), false);
            if (level.LevelType != LevelTypeEnum.Series)
            {
                // While no truck is selected, career and ladder races keep their last answer,
                // whereas series races turn to false.
                level.IsNeededTier = Bind(
                    playerModelService.SelectedCarModel.Where(static car => car is not null).Select(car => car!.Tier == race.Tier), false);
                continue;
            }
            level.IsNeededTier = Bind(
                playerModelService.SelectedCarModel.Select(car => car is not null && CareerRules.MayDriveSeries(car.Tier, race.Tier)), false);
            // The lock names a story race of this same tier by LevelName, not by UID, and case
            // does not matter. Without a match no lock is bound.
            if (!string.IsNullOrEmpty(race.StoryLock)
                && CareerLevels.Find(story => string.Equals(story.LevelName, race.StoryLock, StringComparison.OrdinalIgnoreCase)) is { } story)
            {
                level.StoryLocked = story;
                level.IsStoryLocked = Bind(story.IsCompleted.Select(static isWon => !isWon), true);
            }
        }
        return bindings;

        ReadOnlyReactiveProperty<bool> Bind(Observable<bool> source, bool initial)
        {
            var value = source.ToReadOnlyReactiveProperty(initial);
            bindings.Add(value);
            return value;
        }
    }

    static void MarkWon(List<LevelModel> levels, TierProgressServerData? progress, string? next)
    {
        if (progress is null)
            return;
        var races = levels.ConvertAll(static level => level.RaceConfigServerData!);
        // An unknown race is only logged and the count still goes on; a null one is not reported.
        if (next is not null && !races.Exists(race => race.UID == next))
            _logger.LogForced($"The profile is at race '{next}' of {progress.Tier}, which the configuration does not have");
        var won = CareerRules.CountWon(races, next);
        // With won at 3, the races at 0, 1 and 2 are marked. Nothing is unmarked here; only a
        // refill by ApplyConfig starts over.
        for (var i = 0; i < won; i++)
            levels[i].IsCompleted.Value = true;
    }
}
