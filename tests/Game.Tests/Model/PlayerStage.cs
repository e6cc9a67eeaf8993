/*
 * Builds what the model tests run on: a headless engine host, the service container, profiles,
 * deliveries and a PlayerModelService, with the shipped configuration loaded. The constructor
 * replaces state shared by the whole process, such as the store, the default container and the
 * configuration, so a stage must be disposed and two must not live side by side. A test edits
 * Profile, calls Apply, and then turns Clock or Host. NotedBackend stands in for the server and
 * keeps what it was asked.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Store.Deliveries;
using R3;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;
using Velmora.Engine.Reactive;
using Velmora.Services;
using Velmora.Services.ClientServer;
using Velmora.Services.Logging;

namespace Drayline.Game.Tests.Model;

/// <summary>The player's model with the shipped documents, a backend that writes down what it is asked, and a clock to turn.</summary>
sealed class PlayerStage : IDisposable
{
    readonly HeadlessHost host = HeadlessHost.Start();
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the container from before
    /// the stage replaced it, and Clock, Backend and Frontend exist when the body uses them.
    /// </summary>
    readonly IServiceContainer? before = ServiceContainer.Default;

    public PlayerStage()
    {
        LocalDatabase.Folder = Path.Combine(Velmora.Utils.ContentFolder.Path, "config");
        LoggingService.IsEnabled = false;
        // Set before the managers are created, so that what they store stays in memory and each
        // stage begins with nothing saved.
        Platform.Store = new MemoryStore();
        ServiceContainer.Default = new ServiceContainer();
        ServiceContainer.Default.Register<IClientServerTimer>(Clock);
        var profiles = ServiceContainer.Default.Register<IProfilesManager>(new ProfilesManager());
        profiles.Initialize();
        Watcher = new DeliveriesWatcher(ServiceContainer.Default.Register<IDeliveriesManager>(new DeliveriesManager(Backend, Frontend)));
        Watcher.Initialize();
        Player = new PlayerModelService(Backend, Frontend);
        ServiceContainer.Default.Register<IPlayerModelService>(Player);

        // The documents are read anew for each stage, which replaces whatever an earlier test
        // loaded or altered. A refusal fails here rather than in some later check.
        Assert.True(ConfigManager.SetServerConfigFromJson(LocalDatabase.ConfigJson));
        Assert.True(ConfigManager.SetAdditionalConfigFromJson(LocalDatabase.EconomyJson, "{}"));
    }

    public HeadlessHost Host => host;

    public PlayerModelService Player { get; }

    public DeliveriesWatcher Watcher { get; }

    public Profile Profile => Managers.Profiles.Current!;

    public NotedBackend Backend { get; } = new();

    public NoFrontend Frontend { get; } = new();

    public StageClock Clock { get; } = new();

    public static AdditionalConfig Economy => ConfigManager.AdditionalConfig;

    /// <summary>
    /// With no delivery set the truck counts as arrived. For one on its way, set
    /// Timers.TruckDelivery to a stamp later than Clock.Now before calling Apply.
    /// </summary>
    public static TruckServerData Truck(string configKey, string id) =>
        new() { ConfigKey = configKey, PrefabName = configKey, TUID = id, Stars = 1 };

    /// <summary>Signs the player in.</summary>
    public void Apply(params TruckServerData[] trucks)
    {
        // The trucks replace those of an earlier call, and a call without any leaves the player
        // with none. The configuration goes in before the profile, whose trucks and races are
        // looked up in it.
        Profile.Trucks = [.. trucks];
        Player.ApplyConfig(ConfigManager.Config, Economy);
        Player.ApplyProfile(Profile, Managers.Profiles.CancellationToken);
    }

    public void Dispose()
    {
        Managers.Profiles.Dispose();
        ServiceContainer.Default = before!;
        LoggingService.IsEnabled = true;
        host.Dispose();
    }

    public sealed class StageClock : IClientServerTimer
    {
        /// <summary>
        /// Countdowns handed out so far, each with the stamp it runs to. They stay listed for the
        /// life of the clock, and Advance refreshes them.
        /// </summary>
        readonly List<(long Stamp, Value<TimeSpan> Left)> deltas = [];

        public long Now { get; private set; } = 1_000_000;

        public void Advance(long seconds)
        {
            // Goes second by second, so subscribers see each step: Advance(20) gives twenty
            // updates, not one jump.
            for (; seconds > 0; seconds--)
            {
                Now++;
                // A subscriber may ask for another countdown while it is being told, which would
                // change the list in the middle of the loop; hence the copy. Past its stamp the
                // rest becomes negative.
                foreach (var (stamp, left) in deltas.ToArray())
                    left.Value = TimeSpan.FromSeconds(stamp - Now);
            }
        }

        public void SetInitialServerTime(long timeStamp) => Now = timeStamp;

        public ReadOnlyReactiveProperty<TimeSpan> GetReactiveDelta(long timeStampTo)
        {
            var left = new Value<TimeSpan>(GetDelta(timeStampTo));
            deltas.Add((timeStampTo, left));
            return left;
        }

        public TimeSpan GetDelta(long timeStampTo) => TimeSpan.FromSeconds(timeStampTo - Now);

        public long CalculateAdd(long timeStampDelta) => Now + timeStampDelta;

        public void Initialize()
        {
        }

        public void Dispose()
        {
        }
    }

    public sealed class NotedBackend : IPlayerBackend
    {
        public List<string> Calls { get; } = [];

        public List<GameStatistics> Statistics { get; } = [];

        /// <summary>
        /// While this is set, calls made through Note are still listed but return a failed task.
        /// Statistics and the renewals that bypass Note succeed regardless.
        /// </summary>
        public Exception? Failure { get; set; }

        public Task SelectTruck(TruckServerData truck) => Note($"select {truck.TUID}");

        public Task RenewDailyQuests() => Note("quests");

        public Task RenewDailyRace() => Note("daily race");
        /// <summary>
        /// This and the next two leave no entry, so tests that compare Calls with an exact list
        /// need not expect them.
        /// </summary>
        public Task RenewTournamentsInfo() => Task.CompletedTask;
        public Task RenewTournamentsRegistered() => Task.CompletedTask;
        public Task RenewEvents() => Task.CompletedTask;

        public Task RenewDailyReward() => Note("daily reward");

        public Task ReportPlayTime(long seconds) => Note($"played {seconds}");

        public Task ShortenTruckDelivery(int truckIndex, string tuid) => Note($"shorten {tuid}");

        public Task ShortenUpgradeDelivery(int truckIndex, string tuid, CarComponentTypeEnum component) =>
            Note($"shorten {tuid} {component}");

        public Task ChangeAvatar(Avatar avatar) => Note($"avatar {avatar.Face}");

        public Task UpdateStatistics(GameStatistics statistics)
        {
            // The object is kept without copying, so tests that read earlier entries rely on the
            // sender making a new one for each call.
            Statistics.Add(statistics);
            return Task.CompletedTask;
        }

        public async Task<ChestContains> TakeRankReward(int rank)
        {
            // A set Failure is thrown here, before the chest is made. On success the chest is new
            // and not null, and the profile's RankRewarded is left for the test to raise.
            await Note($"rank {rank}");
            return new ChestContains();
        }

        Task Note(string call)
        {
            Calls.Add(call);
            return Failure is null ? Task.CompletedTask : Task.FromException(Failure);
        }
    }

    sealed class MemoryStore : IKeyValueStore
    {
        readonly Dictionary<string, string> texts = [];

        /// <summary>
        /// An unknown key gives null, not an exception.
        /// </summary>
        public string? Read(string key) => texts.GetValueOrDefault(key);

        public void Write(string key, string text) => texts[key] = text;

        public void Delete(string key) => texts.Remove(key);

        public void Flush()
        {
        }
    }
}
