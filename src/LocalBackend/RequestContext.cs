using System.Security.Cryptography;
using System.Text;
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Resolvers;
using Drayline.Profiles;

namespace Drayline.LocalBackend;

/// <summary>One request on its way through the backend: who sent it, when, and the player as it is at this moment.</summary>
sealed class RequestContext
{
    public const int DaySeconds = 86400;

    // A client whose clock runs ahead asks a little early.
    const int EarlySeconds = 5;

    const int LongestRaceSeconds = 300;

    Player? player;

    public RequestContext(BackendServices services, Caller caller)
    {
        Services = services;
        Caller = caller;
        Time = services.Clock.GetUtcNow();
    }

    public BackendServices Services { get; }

    public Caller Caller { get; }

    public DateTimeOffset Time { get; }

    /// <summary>Unix seconds, like all stamps of a profile.</summary>
    public int Now => (int)Time.ToUnixTimeSeconds();

    /// <summary>The latest stamp that counts as reached.</summary>
    public int Reached => Now + EarlySeconds;

    /// <summary>Days since 1970 in UTC.</summary>
    public int Today => Reached / DaySeconds;

    public int Midnight => (Today + 1) * DaySeconds;

    public EconomyCatalog Economy => Services.Economy;

    public AdditionalConfig Rows => Services.Economy.Rows;

    public ServerSettings Settings => Services.Economy.Settings;

    /// <summary>The caller's player, brought up to the present.</summary>
    public Player Player => HasPlayer ? player! : throw Refusal.OutOfStep("the player has not logged in yet");

    public Profile Profile => Player.Profile;

    public bool HasPlayer
    {
        get
        {
            if (player is null && !Caller.IsGuest && Services.Players.Find(Caller.Identity) is { } known)
                Attach(known);
            return player is not null;
        }
    }

    /// <summary>The player's trucks that the documents know; others sleep until they come back.</summary>
    public IEnumerable<TruckServerData> Trucks => Profile.Trucks.Where(Economy.Knows);

    /// <summary>Whoever has left a race without a word is at home again after this time.</summary>
    public bool IsRacing => player?.Race is { Reward: null } race
        && Math.Abs(Time.ToUnixTimeMilliseconds() - race.StartedMs) < LongestRaceSeconds * 1000;

    public void Attach(Player loaded)
    {
        // Saved from here, it would lose what this version does not know.
        if (loaded.Version > Player.CurrentVersion)
            throw new Refusal("Unsupported profile version", "The profile was saved by a newer version of the game. Please update the game.");
        player = loaded;
        loaded.Profile.Timestamp = Now;
        PlayerTimers.CatchUp(this);
    }

    /// <summary>The player was deleted: nothing is left to save.</summary>
    public void Detach() => player = null;

    public bool IsReached(int stamp) => stamp <= Reached;

    /// <summary>Chance that belongs to the player: the same player at the same point always draws the same.</summary>
    public Random Draw() => Chance($"{Profile.ID}/{Player.Draws++}");

    public Guid NewProfileId() => Services.Options.Seed is { } seed
        ? new(SHA256.HashData(Encoding.UTF8.GetBytes($"{seed}/{Services.Store.Revision}"))[..16])
        : Guid.NewGuid();

    public static Random Chance(string about) => new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(about))));

    public void Save()
    {
        if (player is null)
            return;
        // Today's tournaments are worked out for each answer.
        player.Profile.DailyTournamentsInfoCurrent = [];
        Services.Players.Save(Caller.Identity, player);
    }
}
