/*
 * Opens the local backend's data folder and holds what its request handlers work with. Open is the
 * way in: it takes the folder lock, reads the economy documents while it opens the database, and
 * hands both to the private constructor. Trucks and Judge are built at first use, from the config
 * document and Economy. RereadTrucks replaces that pair, and Dispose closes the database before it
 * gives up the folder.
 */
using System.Diagnostics.CodeAnalysis;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Rivals;
using Drayline.LocalBackend.Store;
using Microsoft.Data.Sqlite;

namespace Drayline.LocalBackend;

/// <summary>What the desks of the backend share.</summary>
sealed class BackendParts : IDisposable
{
    readonly FolderLock folder;
    Lazy<TruckBook> trucks;
    Lazy<RaceJudge> judge;

    BackendParts(LocalBackendOptions options, FolderLock folder, Database store, EconomyBook economy)
    {
        this.folder = folder;
        Options = options;
        Store = store;
        Economy = economy;
        // Clock reads Options, so Options must be set by now; Passes in turn needs Accounts.
        Accounts = new Accounts(store, Clock);
        Passes = new Passes(Accounts.SecretKey(store));
        Players = new PlayerStore(store);
        Results = new ResultBook(store);
        Decals = new DecalNames(options.ContentFolder);
        Files = new DataFiles(options.ContentFolder, options.DataFolder, options.Log);
        RereadTrucks();
    }

    public static async Task<BackendParts> Open(LocalBackendOptions options)
    {
        // Taken before the try: if this fails, nothing is open yet that the catch would have to
        // release.
        var folder = new FolderLock(options.DataFolder);
        Database? store = null;
        try
        {
            // The documents take longest to read; the game waits for us.
            var economy = Task.Run(() => new EconomyBook(options.ContentFolder, options.Log));
            store = Database.Open(Path.Combine(options.DataFolder, "backend.db"), options.Log);
            return new BackendParts(options, folder, store, await economy);
        }
        catch (Exception problem)
        {
            store?.Dispose();
            folder.Dispose();
            if (problem is SqliteException)
            {
                throw new IOException(Database.IsDiskFull(problem)
                    ? $"The disk is full. Please make some room for {options.DataFolder} and start again."
                    : $"The saved game in {options.DataFolder} cannot be opened. Nothing of it was changed.\n\n({problem.Message})", problem);
            }
            throw;
        }
    }

    public LocalBackendOptions Options { get; }

    public TimeProvider Clock => Options.Clock;

    public Database Store { get; }

    public Accounts Accounts { get; }

    public Passes Passes { get; }

    public PlayerStore Players { get; }

    public ResultBook Results { get; }

    public DataFiles Files { get; }

    public EconomyBook Economy { get; }

    public TruckBook Trucks => trucks.Value;

    public RaceJudge Judge => judge.Value;

    public DecalNames Decals { get; }

    public News News { get; } = new();

    /// <summary>One request at a time reads and changes the store.</summary>
    public SemaphoreSlim Turn { get; } = new(1);

    /// <summary>Documents are read when somebody needs them, and again after one was replaced.</summary>
    [MemberNotNull(nameof(trucks), nameof(judge))]
    public void RereadTrucks()
    {
        // The judge is tied to this book and not to the field, so the two stay a pair if trucks is
        // replaced later. A Lazy also keeps its factory's exception: a document that fails goes on
        // failing until the next RereadTrucks.
        var book = new Lazy<TruckBook>(() => new TruckBook(Files.Find("config")!.Unpack(), Economy));
        (trucks, judge) = (book, new Lazy<RaceJudge>(() => new RaceJudge(book.Value)));
    }

    /// <summary>A race has begun: at its end the trucks must be known, and until then there is time.</summary>
    public void PrepareJudge()
    {
        // A second call during the first may start another task, but Lazy runs its factory once
        // and lets the others wait.
        if (!judge.IsValueCreated)
            Task.Run(() => judge.Value);
    }

    public void Dispose()
    {
        // The copy needs the database open, so it comes before the store is closed.
        Store.KeepCopy(Options.Log);
        Store.Dispose();
        Turn.Dispose();
        folder.Dispose();
    }
}
