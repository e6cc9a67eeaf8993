/*
 * Works out the tutorial step from the state of the player instead of counting lessons. An applied
 * server profile, a released hold or a change in the first race's completion leads to
 * ServerProfileAppliedToPlayerModel, which hands the profile and the stored step to Derive;
 * InFirstTier answers for players who have unlocked no higher tier. The result goes into
 * CurrentStep, which the manager combines with its lower bound. Profile changes arrive by
 * themselves only after Subscribe.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using static Drayline.MVVM.Models.TutorialGlobalStepsEnum;

namespace Drayline.Core;

partial class TutorialManager
{
    /// <summary>The rules by which the player's step follows from the profile's trucks, races, parts and money.</summary>
    public sealed class TutorialIterator(IProfilesManager profiles, IPlayerModelService player)
    {
        readonly SerialDisposable _finishLevelDisposable = new();
        LevelModel? _initialRace;
        int _holds;

        public Value<TutorialGlobalStepsEnum> CurrentStep { get; } = new(RaceInitial);

        /// <summary>
        /// Built from the configuration on first read and then kept, so the configuration must be
        /// loaded by then.
        /// </summary>
        public LevelModel InitialRace => _initialRace ??= CreateInitialLevel();

        public void Subscribe()
        {
            // Keeps a second call from attaching the handler twice.
            Unsubscribe();
            player.ServerProfileChangesApplied += ServerProfileAppliedToPlayerModel;
        }

        public void Unsubscribe()
        {
            _finishLevelDisposable.Disposable = null;
            player.ServerProfileChangesApplied -= ServerProfileAppliedToPlayerModel;
        }

        public void Reset()
        {
            // The field is read, not the property, which would build the race only to reset it.
            if (_initialRace == null)
                return;
            _initialRace.FailedCount = 0;
            _initialRace.IsCompleted.Value = false;
        }

        /// <summary>
        /// Moves on by one without asking the rules, even during a hold; the next derivation may
        /// overwrite it.
        /// </summary>
        public void IncrementStep()
        {
            if (profiles.Current != null && CurrentStep.Value < LastDevelopedStep)
                CurrentStep.Value++;
        }

        /// <summary>
        /// Holds are counted, so they may overlap: with two open, disposing one leaves 1 and the
        /// step stays; disposing the other reaches 0 and the step is derived.
        /// </summary>
        public IDisposable Hold()
        {
            _holds++;
            return Disposable.Create(() =>
            {
                _holds--;
                ServerProfileAppliedToPlayerModel();
            });
        }

        public void ServerProfileAppliedToPlayerModel()
        {
            // The stored step comes from the player model, not from CurrentStep. Where Derive
            // gives null, the current step stays.
            if (_holds == 0 && profiles.Current is { } profile && Derive(profile, player.TutorialStep.CurrentValue) is { } step)
                CurrentStep.Value = step;
        }

        /// <returns>None when nothing can be said yet.</returns>
        TutorialGlobalStepsEnum? Derive(Profile profile, TutorialGlobalStepsEnum stored)
        {
            // A new profile is judged before truck and tier are looked at, as it may have neither.
            if (profile.IsNew)
                return InitialRace.IsCompleted.Value || stored > RaceInitial ? TruckBuy : RaceInitial;

            // Whoever has finished stays so, also without any part.
            if (stored >= LastDevelopedStep)
                return LastDevelopedStep;
            if (player.SelectedCarModel.CurrentValue is not { } truck || player.MaxUnlockedTierModel.CurrentValue is not { } tier)
                return null;
            // Null from InFirstTier means that this tier has no lesson left, not that nothing is
            // known, so the daily reward or the end follows.
            return (tier.Tier == CarTierEnum.TIER_1 ? InFirstTier(truck, tier, stored) : null)
                ?? (profile.DailyReward is { Available: true, DayIndex: 0 } ? DailyReward : LastDevelopedStep);
        }

        TutorialGlobalStepsEnum? InFirstTier(CarModel truck, ProgressTierModel tier, TutorialGlobalStepsEnum stored)
        {
            var trucks = player.Trucks.ToArray();
            var hasWonCareer = tier.CareerLevels.Exists(static level => level.IsCompleted.Value);
            // Nitrous on any truck counts, while the price further down is checked for the
            // selected one.
            var hasNitrous = trucks.Any(static car => Nitrous(car) is { BoughtLevel.Value: > 0 });
            if (stored < RaceCareerWithNitrous && !hasNitrous)
            {
                if (stored <= RaceSeries && !tier.SeriesLevels.Exists(static level => level.IsCompleted.Value))
                    return RaceSeries;
                // A stored step past the invincible race counts as a loss, so that race is not
                // asked for again. Example: one series race won, no career race won or failed,
                // stored at RaceSeries, gives RaceCareerInvincible.
                var hasLost = tier.CareerLevels.FirstOrDefault() is { IsFailed: true } || stored > RaceCareerInvincible;
                return hasWonCareer || hasLost ? CanPayNitrous(truck) ? UpgradeNitrous : LastDevelopedStep : RaceCareerInvincible;
            }
            // Whoever could not pay for nitrous must not be sent into a race that cannot be won without it, again and again.
            if (!hasWonCareer)
                return hasNitrous ? RaceCareerWithNitrous : LastDevelopedStep;
            // One fitted part anywhere shows that the lessons on parts are over.
            if (trucks.SelectMany(static car => car.Components.Values).SelectMany(static part => part.CarItemSlotModelList)
                .Any(static slot => slot.IsFitted.Value))
                return null;
            if (!player.InventoryItemModels.Any(static item => item.Count > 0))
                return FreeChest;
            return stored < DailyReward && CanPayFirstFit(truck) ? SocketFit : null;
        }

        /// <summary>The lesson leads to the first place that takes a part, and lets nothing else be pressed.</summary>
        bool CanPayFirstFit(CarModel truck)
        {
            var globals = ConfigManager.AdditionalConfig.Globals;
            // Within each component the lowest rarity comes first; the first socket group that can
            // take a part decides the price.
            var sockets = truck.Components.Values.SelectMany(static part => part.SocketWithRarityCanFitted.Values.OrderBy(static all => all.RarityType))
                .FirstOrDefault(static all => all.CanBeFittedCount.CurrentValue > 0);
            // The higher of the two prices must be covered: with a base of 100 and a part price of
            // 60, 100 silver is needed.
            return sockets is not null && player.Silver.Value >= Math.Max(
                globals.ItemFitSilverBase, Prices.FitPart(globals, sockets.RarityType, 0, truck.TruckConfigServerData?.Tier ?? CarTierEnum.TIER_1));
        }

        static CarComponentModel? Nitrous(CarModel car) => car.Components.GetValueOrDefault(CarComponentTypeEnum.NITROUS);

        /// <summary>
        /// A truck without nitrous or without prices for it counts as unable to pay.
        /// </summary>
        static bool CanPayNitrous(CarModel truck) => Nitrous(truck)?.TruckUpgradeStoreConfigServerData is { } prices
            && Managers.Currency.IsEnoughMoneyToBuyUpgrade(prices, level: 1, forGold: true);

        LevelModel CreateInitialLevel()
        {
            var race = _TutorialElement;
            var opponent = CreateTruck(race.OpponentTruck, race.OpponentTruckPrefab);
            var level = new LevelModel(race.SceneName, new LevelInfo { SceneName = race.SceneName }, opponent, LevelTypeEnum.TutorialInitial)
            {
                IsTruckNightLightsOn = ConfigManager.Config.IsTruckNightLightsOnLevel(race.SceneName),
                IsTutorialGearChangeHelpNeeded = true,
            };
            level.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
            opponent.ApplyUpgrades(race.OpponentUpgradesData);
            // Skips the value delivered on subscribing. Derive can read InitialRace, whose field
            // is still empty here, and would start building the race again.
            _finishLevelDisposable.Disposable = level.IsCompleted.Skip(1).Subscribe(_ => ServerProfileAppliedToPlayerModel());
            return level;
        }
    }
}
