/*
 * Measures, without a window, how long it takes to read the game's documents, apply them to the
 * player model, apply a profile with 60 trucks, and answer a change of money. Run registers the
 * services with a clock that stands still and a backend that answers at once, so neither passing
 * time nor a server enters the figures. Documents must be read before they are applied, and before
 * the garages are filled from them. Print times each step and writes one line for it.
 */
using System.Diagnostics;
using System.Runtime;
using Drayline.Config;
using Drayline.Core;
using Drayline.Customization;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Store.Deliveries;
using R3;
using Velmora.Engine.Hosts;
using Velmora.Engine.Reactive;
using Velmora.Engine.Texts;
using Velmora.Services;
using Velmora.Services.ClientServer;
using Velmora.Services.Logging;
using Velmora.Utils;

namespace Drayline.Bench;

/// <summary>How long a start and an answer keep the player waiting.</summary>
static class PlayerBench
{
    public static void Run()
    {
        LoggingService.IsEnabled = false;
        using var host = HeadlessHost.Start();
        // The window has read fonts and sprites before the first document arrives.
        _ = Velmora.Engine.UI.UiContent.Shared;

        var backend = new QuietBackend();
        // A fresh container takes the place of the default one, and the services are registered
        // before the first measurement uses them. The profile is fetched only after Initialize has
        // run.
        ServiceContainer.Default = new ServiceContainer();
        ServiceContainer.Default.Register<IClientServerTimer>(new StandingClock());
        ServiceContainer.Default.Register<ISystemInfoService>(new SystemInfoService());
        var profiles = ServiceContainer.Default.Register<IProfilesManager>(new ProfilesManager());
        profiles.Initialize();
        ServiceContainer.Default.Register<IDeliveriesManager>(new DeliveriesManager(backend, new NoFrontend()));
        var player = ServiceContainer.Default.Register<IPlayerModelService>(new PlayerModelService(backend, new NoFrontend()));
        var profile = profiles.Current!;

        // Looks the documents up at each call, so it applies those that were read last.
        void ApplyConfig() => player.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        void ApplyProfile() => player.ApplyProfile(profile, profiles.CancellationToken);

        // The first time is the one that a start pays, so nothing is repeated before each has had its own.
        Print("documents read, first time", 1, ReadDocuments);
        Print("documents applied, first time", 1, ApplyConfig);
        // Takes trucks and parts from the documents just read, and must come before the first
        // ApplyProfile, which would otherwise have no 60 trucks to apply. It is not timed.
        FillGarages(profile);
        Print("60 trucks applied, first time", 1, ApplyProfile);
        Print("documents read again", 20, ReadDocuments);
        Print("documents applied again", 50, ApplyConfig);
        // The documents are applied anew before each round, outside the watch, so that no round
        // starts from a model that already holds the profile of the round before.
        Print("60 trucks applied again", 50, ApplyProfile, before: ApplyConfig);
        // Adding 100 outside the watch gives each of the 2000 rounds a different amount to report;
        // only the raising of the change is timed.
        Print("an answer that changes money", 2000, profile.RaiseProfileChanged, before: () => profile.Silver += 100);
    }

    /// <summary>
    /// Reads from the disk again at each call. The language table is built and dropped, since only
    /// the time it takes matters here.
    /// </summary>
    static void ReadDocuments()
    {
        ConfigManager.LoadLocalConfig();
        ConfigManager.SetBadWordConfigFromJson(File.ReadAllText(Path.Combine(LocalDatabase.Folder, "badwords.txt")));
        _ = new LanguageTable(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv")));
        _ = (TierConfigContainer.Instance, SharedPaintsContainer.Instance);
        ConfigManager.SetAdditionalConfigFromJson(LocalDatabase.EconomyJson, "{}");
        ConfigManager.SetServerConfigFromJson(LocalDatabase.ConfigJson);
    }

    /// <summary>
    /// Adds to the profile's trucks without clearing them, so a second call would add 60 more with
    /// the same ids.
    /// </summary>
    static void FillGarages(Profile profile)
    {
        // A fixed seed gives the same upgrades in each run, which keeps the times comparable.
        var dice = new Random(1);
        var cars = ConfigManager.Config.Cars.Keys.ToArray();
        var parts = ConfigManager.AdditionalConfig.Items;
        for (var i = 0; i < 60; i++)
        {
            // Starts over when the models run out: with 25 of them, truck 25 would be the first
            // model again. The id comes from i, so it stays unique.
            var key = cars[i % cars.Length];
            var truck = new TruckServerData { ConfigKey = key, PrefabName = key, TUID = $"truck {i}", Stars = 1 };
            // Counts through the enum's numeric values, both ends included, so the order of its
            // members decides which components get an upgrade. Levels run from 0 to 5.
            for (var component = CarComponentTypeEnum.ENGINE; component <= CarComponentTypeEnum.TRANSMISSION; component++)
                truck.Upgrades[component] = dice.Next(6);
            var brand = ConfigManager.AdditionalConfig.FindTruck(key)?.Brand;
            // Up to four parts of the truck's own brand, fewer if the documents have fewer. For a
            // truck that is not found the brand is null, and only parts without a brand would
            // match.
            truck.Items = [.. parts.Where(part => part.Brand == brand).Take(4).Select(part => new ItemInstalledServerData { ItemId = part.ItemId, Count = 1 })];
            profile.Trucks.Add(truck);
        }
        // Must match an id made in the loop above.
        profile.SelectedTruckId = "truck 7";
        profile.Items = [.. parts.Select(part => new ItemForProfileServerData { ItemId = part.ItemId, Count = 2 })];
    }

    /// <summary>
    /// Runs the act the given number of times, at least once, and prints the median, with the
    /// slowest for several rounds or the share of compiling for a single one. Whatever is passed as
    /// before runs ahead of each round and stays out of the times.
    /// </summary>
    static void Print(string what, int rounds, Action act, Action? before = null)
    {
        var times = new double[rounds];
        // Counts only what this thread compiles; work of the runtime's background compiler is left
        // out.
        var compiling = JitInfo.GetCompilationTime(currentThread: true);
        for (var round = 0; round < rounds; round++)
        {
            before?.Invoke();
            var watch = Stopwatch.StartNew();
            act();
            times[round] = watch.Elapsed.TotalMilliseconds;
        }
        compiling = JitInfo.GetCompilationTime(currentThread: true) - compiling;
        Array.Sort(times);
        // The times are sorted by now, so the middle one is the median and the last the slowest.
        // For 20 rounds that is index 10, the upper of the two middle values.
        Console.WriteLine($"{what,-34}{times[rounds / 2],9:0.000} ms{(rounds > 1 ? $"   slowest {times[^1]:0.000}" : $"   of which compiling {compiling.TotalMilliseconds:0}")}");
    }

    /// <summary>
    /// The time never moves, so what depends on it comes out the same in each round.
    /// </summary>
    sealed class StandingClock : IClientServerTimer
    {
        const long Now = 1_700_000_000;

        public void SetInitialServerTime(long timeStamp)
        {
        }

        /// <summary>
        /// Holds the distance as it is at the call; nothing here updates it later.
        /// </summary>
        public ReadOnlyReactiveProperty<TimeSpan> GetReactiveDelta(long timeStampTo) => new Value<TimeSpan>(GetDelta(timeStampTo));

        /// <summary>
        /// Stamps are in seconds. One that lies 60 after Now gives a minute, an earlier one a
        /// negative span.
        /// </summary>
        public TimeSpan GetDelta(long timeStampTo) => TimeSpan.FromSeconds(timeStampTo - Now);

        public long CalculateAdd(long timeStampDelta) => Now + timeStampDelta;

        public void Initialize()
        {
        }

        public void Dispose()
        {
        }
    }

    /// <summary>
    /// Its tasks are already completed when they are returned, so awaiting them goes straight on
    /// and adds no waiting to the measured times.
    /// </summary>
    sealed class QuietBackend : IPlayerBackend
    {
        public Task SelectTruck(TruckServerData truck) => Task.CompletedTask;

        public Task RenewDailyQuests() => Task.CompletedTask;

        public Task RenewDailyRace() => Task.CompletedTask;
        public Task RenewTournamentsInfo() => Task.CompletedTask;
        public Task RenewTournamentsRegistered() => Task.CompletedTask;
        public Task RenewEvents() => Task.CompletedTask;

        public Task RenewDailyReward() => Task.CompletedTask;

        public Task ReportPlayTime(long seconds) => Task.CompletedTask;

        public Task ShortenTruckDelivery(int truckIndex, string tuid) => Task.CompletedTask;

        public Task ShortenUpgradeDelivery(int truckIndex, string tuid, CarComponentTypeEnum component) => Task.CompletedTask;

        public Task ChangeAvatar(Avatar avatar) => Task.CompletedTask;

        public Task UpdateStatistics(GameStatistics statistics) => Task.CompletedTask;

        /// <summary>
        /// Gives out a new, unfilled object at each call, never null.
        /// </summary>
        public Task<ChestContains> TakeRankReward(int rank) => Task.FromResult(new ChestContains());
    }
}
