using System.Net;

namespace Drayline.LocalBackend;

public sealed record LocalBackendOptions
{
    /// <summary>The folder of the database. One backend a folder.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The game's content: configuration documents and texts are served from here.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>0 lets the system choose a free port.</summary>
    public int Port { get; init; }

    /// <summary>A device id alone opens an account, and nothing is encrypted: another address is for a network of friends.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The address that players name, where a router leads it to this one.</summary>
    public IPEndPoint? PublicAddress { get; init; }

    /// <summary>
    /// The id of the device whose own backend this is. No other signs in, as every program of this computer can reach the port. With
    /// a new id it finds the career that was played last. None: several devices share the backend.
    /// </summary>
    public string? OnlyDevice { get; init; }

    /// <summary>Opens the developers' operations, which give money and progress for nothing.</summary>
    public bool DeveloperMode { get; init; }

    /// <summary>
    /// Takes the receipts of the local shop and the sign-ins of test accounts. Anybody can write those, so they are for a
    /// backend that serves one player only.
    /// </summary>
    public bool AcceptsStandIns { get; init; }

    /// <summary>Whoever sends a request more slowly is cut off. The game itself gives up after as long.</summary>
    public TimeSpan LongestUpload { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>A day, unless somebody wants to see tournaments end sooner.</summary>
    public TimeSpan TournamentLength { get; init; } = TimeSpan.FromDays(1);

    /// <summary>All of a player's luck follows from the profile's id. With a seed the ids, and so the luck, are the same in each run.</summary>
    public int? Seed { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Gets a line for whatever somebody should look at; never keys, tokens or texts of players.</summary>
    public Action<string> Log { get; init; } = Console.Error.WriteLine;
}
