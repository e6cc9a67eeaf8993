/*
 * Builds a player that works without a server. SignIn replaces the global store and service
 * container, registers the services, loads the shipped documents and applies them to a profile
 * holding the given trucks. The nested store and backend answer the services from memory or with
 * finished tasks.
 */
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Store.Deliveries;
using Velmora.Engine.Data;
using Velmora.Services;
using Velmora.Services.ClientServer;

namespace Drayline.Debugging;

/// <summary>
/// A player without an account: the shipped documents, a truck or two, and a backend that agrees to everything and keeps
/// nothing. For races that are started from the command line.
/// </summary>
public static class OfflinePlayer
{
    /// <summary>
    /// Each call puts a new store and container in place of the earlier ones, so only the latest
    /// player is backed by the global services.
    /// </summary>
    public static PlayerModelService SignIn(params TruckServerData[] trucks)
    {
        // Replaced before any service is made, so that what they write to the store stays in
        // memory.
        Platform.Store = new ForgetfulStore();
        var container = ServiceContainer.Default = new ServiceContainer();
        container.Register<IClientServerTimer>(new Velmora.Services.ClientServer.Timer()).Initialize();
        var profiles = container.Register<IProfilesManager>(new ProfilesManager());
        profiles.Initialize();
        // The deliveries and the player share one backend and one frontend.
        var (backend, frontend) = (new AgreeingBackend(), new NoFrontend());
        container.Register<IDeliveriesManager>(new DeliveriesManager(backend, frontend));
        var player = new PlayerModelService(backend, frontend);
        container.Register<IPlayerModelService>(player);

        // The documents have to be loaded before ApplyConfig, which is handed what ConfigManager
        // then holds. The second load is not tried when the first fails.
        if (!ConfigManager.SetLocalConfigFromJson(LocalDatabase.ConfigJson) || !ConfigManager.UseShippedDocuments())
            throw new InvalidDataException($"The game's documents in {LocalDatabase.Folder} cannot be read.");
        var profile = profiles.Current ?? throw new InvalidOperationException("There is no profile to fill.");
        // The trucks go in before ApplyProfile is given the profile, and they replace any it had.
        profile.Trucks = [.. trucks];
        player.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        player.ApplyProfile(profile, profiles.CancellationToken);
        return player;
    }

    /// <summary>
    /// An unknown key reads as null, and Flush has nothing to do because no file stands behind the
    /// dictionary.
    /// </summary>
    sealed class ForgetfulStore : IKeyValueStore
    {
        readonly Dictionary<string, string> _texts = [];

        public string? Read(string key) => _texts.GetValueOrDefault(key);
        public void Write(string key, string text) => _texts[key] = text;
        public void Delete(string key) => _texts.Remove(key);
        public void Flush() { }
    }

    sealed class AgreeingBackend : IPlayerBackend
    {
        public Task SelectTruck(TruckServerData truck) => Task.CompletedTask;
        public Task RenewDailyQuests() => Task.CompletedTask;
        public Task RenewDailyRace() => Task.CompletedTask;
        public Task RenewDailyReward() => Task.CompletedTask;
        public Task RenewTournamentsInfo() => Task.CompletedTask;
        public Task RenewTournamentsRegistered() => Task.CompletedTask;
        public Task RenewEvents() => Task.CompletedTask;
        public Task ReportPlayTime(long seconds) => Task.CompletedTask;
        public Task ShortenTruckDelivery(int truckIndex, string tuid) => Task.CompletedTask;
        public Task ShortenUpgradeDelivery(int truckIndex, string tuid, Config.CarComponentTypeEnum component) => Task.CompletedTask;
        public Task ChangeAvatar(Avatar avatar) => Task.CompletedTask;
        public Task UpdateStatistics(GameStatistics statistics) => Task.CompletedTask;
        /// <summary>
        /// An empty chest rather than null, so the caller has an object to read.
        /// </summary>
        public Task<ChestContains> TakeRankReward(int rank) => Task.FromResult(new ChestContains());
    }
}
