using System.Security.Cryptography;
using System.Text;
using Drayline.Config;
using Drayline.LocalBackend.Desks;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend;

/// <summary>One request on its way through the backend: who came, when, and the player as it is at this moment.</summary>
sealed class Visit
{
    public const int DaySeconds = 86400;

    // A client whose clock runs ahead asks a little early.
    const int EarlySeconds = 5;

    Player? player;

    public Visit(BackendParts parts, Caller caller)
    {
        Parts = parts;
        Caller = caller;
        Time = parts.Clock.GetUtcNow();
    }

    public BackendParts Parts { get; }

    public Caller Caller { get; }

    public DateTimeOffset Time { get; }

    /// <summary>Unix seconds, like all stamps of a profile.</summary>
    public int Now => (int)Time.ToUnixTimeSeconds();

    /// <summary>The latest stamp that counts as reached.</summary>
    public int Reached => Now + EarlySeconds;

    /// <summary>Days since 1970 in UTC.</summary>
    public int Today => Reached / DaySeconds;

    public int Midnight => (Today + 1) * DaySeconds;

    public EconomyBook Economy => Parts.Economy;

    public AdditionalConfig Rows => Parts.Economy.Rows;

    public ServerSettings Settings => Parts.Economy.Settings;

    /// <summary>The caller's player, brought up to the present.</summary>
    public Player Player => HasPlayer ? player! : throw Refusal.OutOfStep("the player has not logged in yet");

    public Profile Profile => Player.Profile;

    public bool HasPlayer
    {
        get
        {
            if (player is null && !Caller.IsGuest && Parts.Players.Find(Caller.Identity) is { } known)
                Enter(known);
            return player is not null;
        }
    }

    /// <summary>The player's trucks that the documents know; others sleep until they come back.</summary>
    public IEnumerable<TruckServerData> Trucks => Profile.Trucks.Where(Economy.Knows);

    public void Enter(Player present)
    {
        // Saved from here, it would lose what this version does not know.
        if (present.Version > Player.CurrentVersion)
            throw new Refusal("Unsupported profile version", "The profile was saved by a newer version of the game. Please update the game.");
        player = present;
        present.Profile.Timestamp = Now;
        Present.BringUp(this);
    }

    /// <summary>The player was deleted: nothing is left to save.</summary>
    public void Leave() => player = null;

    public bool IsReached(int stamp) => stamp <= Reached;

    /// <summary>Chance that belongs to the player: the same player at the same point always draws the same.</summary>
    public Random Draw() => Chance($"{Profile.ID}/{Player.Draws++}");

    public static Random Chance(string about) => new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(about))));

    public void Save()
    {
        if (player is null)
            return;
        // Today's tournaments are worked out for each answer.
        player.Profile.DailyTournamentsInfoCurrent = [];
        Parts.Players.Save(Caller.Identity, player);
    }
}
