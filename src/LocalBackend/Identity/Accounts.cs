using System.Security.Cryptography;
using Drayline.LocalBackend.Store;
using Velmora.Utils;

namespace Drayline.LocalBackend.Identity;

/// <summary>Knows the identities, and which player a device or a social account belongs to.</summary>
sealed class Accounts(Database store, TimeProvider clock, string? onlyDevice)
{
    /// <summary>Like the region of a cloud, as the part before the colon of every identity.</summary>
    public const string Region = "local-1";

    const int MaxDeviceLength = 256;
    const int MaxInstallations = 10_000;
    const int MaxDroppedAtOnce = 20;

    static readonly TimeSpan InstallationLifetime = TimeSpan.FromDays(7);

    Dictionary<string, string> devicesByAlias = [];

    public static bool IsDeviceId(string text) => text.Length is > 0 and <= MaxDeviceLength;

    /// <summary>The key of all tokens: made once, so that credentials outlive a restart.</summary>
    public static byte[] SecretKey(Database store) => store.InTransaction(() =>
    {
        if (store.Read("SELECT value FROM settings WHERE name = 'key'") is byte[] known)
            return known;
        var key = RandomNumberGenerator.GetBytes(32);
        store.Run("INSERT INTO settings VALUES ('key', ?1)", key);
        return key;
    });

    public string NewIdentity(bool isPlayer)
    {
        if (!isPlayer)
            DropOldInstallations();
        var id = $"{Region}:{Guid.NewGuid()}";
        store.Run("INSERT INTO identities VALUES (?1, ?2, ?3)", id, isPlayer, clock.GetUtcNow().ToUnixTimeSeconds());
        return id;
    }

    /// <summary>Anybody can ask for one, and who finds the own gone asks again. Clearing up is shared among many requests.</summary>
    void DropOldInstallations()
    {
        var tooMany = store.Read("SELECT created FROM identities WHERE is_player = 0 ORDER BY created DESC LIMIT 1 OFFSET ?1", MaxInstallations) as long? ?? 0;
        store.Run("DELETE FROM identities WHERE id IN (SELECT id FROM identities WHERE is_player = 0 AND created <= ?1 ORDER BY created LIMIT ?2)",
            Math.Max(tooMany, (clock.GetUtcNow() - InstallationLifetime).ToUnixTimeSeconds()), MaxDroppedAtOnce);
    }

    /// <summary>Null when nobody has this identity.</summary>
    public bool? IsPlayer(string identity) => (long?)store.Read("SELECT is_player FROM identities WHERE id = ?1", identity) is { } flag ? flag != 0 : null;

    /// <summary>
    /// Games used to send their device's own id to every backend, and now send an alias that depends on the backend's address.
    /// Only aliases for these addresses lead to the old accounts: one that another backend has heard opens nothing here.
    /// </summary>
    public void AcceptAliases(IReadOnlyCollection<string> ownAddresses) => devicesByAlias = store
        .Rows("SELECT id FROM devices", row => row.GetString(0))
        .Where(DeviceAlias.IsOwnId)
        .SelectMany(device => ownAddresses.Distinct().Select(address => (DeviceAlias.For(device, address), device)))
        .ToDictionary();

    /// <summary>The device's player. A device that was forgotten, or that nobody knows under any id, gets a new one.</summary>
    public string SignIn(string device)
    {
        var isThisComputer = onlyDevice is not null;
        if (isThisComputer && device != onlyDevice)
            throw new Refusal("Unauthorized", "This backend belongs to another device.");
        if (PlayerOf(device) is not { } player)
        {
            var wasForgotten = store.Read("SELECT 1 FROM devices WHERE id = ?1", device) is not null;
            var formerId = isThisComputer ? LastDevice : devicesByAlias.GetValueOrDefault(device);
            player = (wasForgotten || formerId is null ? null : PlayerOf(formerId)) ?? NewIdentity(isPlayer: true);
            GiveDevice(device, player);
        }
        if (isThisComputer && LastDevice != device)
            store.Run("INSERT OR REPLACE INTO settings VALUES ('last device', ?1)", device);
        return player;
    }

    string? LastDevice => (string?)store.Read("SELECT value FROM settings WHERE name = 'last device'");

    string? PlayerOf(string device) => (string?)store.Read("SELECT identity FROM devices WHERE id = ?1", device);

    public bool Owns(string identity, string device) =>
        store.Read("SELECT 1 FROM devices WHERE id = ?1 AND identity = ?2", device, identity) is not null;

    public bool HasPlayer(string device) => PlayerOf(device) is not null;

    /// <param name="player">Null forgets whose device it was.</param>
    public void GiveDevice(string device, string? player) =>
        store.Run("INSERT INTO devices VALUES (?1, ?2) ON CONFLICT (id) DO UPDATE SET identity = ?2", device, player);

    public string? PlayerOf(SocialAccount account) =>
        (string?)store.Read("SELECT identity FROM accounts WHERE network = ?1 AND account = ?2", account.Network.ToString(), account.Id);

    public string? AccountOf(string player, SocialNetwork network) =>
        (string?)store.Read("SELECT account FROM accounts WHERE identity = ?1 AND network = ?2", player, network.ToString());

    public void Link(SocialAccount account, string player) =>
        store.Run("INSERT INTO accounts VALUES (?1, ?2, ?3)", account.Network.ToString(), account.Id, player);

    public void Unlink(string player, SocialNetwork network) =>
        store.Run("DELETE FROM accounts WHERE identity = ?1 AND network = ?2", player, network.ToString());

    /// <summary>The next sign-in of its devices makes a new player.</summary>
    public void Forget(string player)
    {
        store.Run("DELETE FROM accounts WHERE identity = ?1", player);
        store.Run("DELETE FROM devices WHERE identity = ?1", player);
    }
}
