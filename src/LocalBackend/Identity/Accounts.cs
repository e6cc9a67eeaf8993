using System.Security.Cryptography;
using Drayline.LocalBackend.Store;

namespace Drayline.LocalBackend.Identity;

/// <summary>Knows the identities, and which player a device or a social account belongs to.</summary>
sealed class Accounts(Database store, TimeProvider clock)
{
    /// <summary>Like the region of a cloud, as the part before the colon of every identity.</summary>
    public const string Region = "local-1";

    const int MaxDeviceLength = 256;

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
        var id = $"{Region}:{Guid.NewGuid()}";
        store.Run("INSERT INTO identities VALUES (?1, ?2, ?3)", id, isPlayer, clock.GetUtcNow().ToUnixTimeSeconds());
        return id;
    }

    /// <summary>Null when nobody has this identity.</summary>
    public bool? IsPlayer(string identity) => (long?)store.Read("SELECT is_player FROM identities WHERE id = ?1", identity) is { } flag ? flag != 0 : null;

    /// <summary>A device that is unknown or was forgotten gets a new player.</summary>
    public string PlayerOf(string device)
    {
        if (store.Read("SELECT identity FROM devices WHERE id = ?1", device) is string known)
            return known;
        var player = NewIdentity(isPlayer: true);
        GiveDevice(device, player);
        return player;
    }

    public bool Owns(string identity, string device) =>
        store.Read("SELECT 1 FROM devices WHERE id = ?1 AND identity = ?2", device, identity) is not null;

    public bool HasPlayer(string device) =>
        store.Read("SELECT 1 FROM devices WHERE id = ?1 AND identity IS NOT NULL", device) is not null;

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
