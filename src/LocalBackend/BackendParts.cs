using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Rivals;
using Drayline.LocalBackend.Store;

namespace Drayline.LocalBackend;

/// <summary>What the desks of the backend share.</summary>
sealed class BackendParts : IDisposable
{
    readonly FolderLock folder;
    TruckBook? trucks;

    public BackendParts(LocalBackendOptions options)
    {
        Options = options;
        folder = new FolderLock(options.DataFolder);
        try
        {
            Economy = new EconomyBook(options.ContentFolder);
            Decals = new DecalNames(options.ContentFolder);
            Files = new DataFiles(options.ContentFolder, options.DataFolder, options.Log);
            Store = Database.Open(Path.Combine(options.DataFolder, "backend.db"));
            Accounts = new Accounts(Store, Clock);
            Passes = new Passes(Accounts.SecretKey(Store));
            Players = new PlayerStore(Store);
            Results = new ResultBook(Store);
        }
        catch
        {
            Store?.Dispose();
            folder.Dispose();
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

    /// <summary>Read when first needed: most requests can do without.</summary>
    public TruckBook Trucks => trucks ??= new TruckBook(Files.Find("config")!.Unpack(), Economy);

    public DecalNames Decals { get; }

    /// <summary>One request at a time reads and changes the store.</summary>
    public SemaphoreSlim Turn { get; } = new(1);

    /// <summary>A document was replaced.</summary>
    public void Reread() => trucks = null;

    public void Dispose()
    {
        Store.Dispose();
        Turn.Dispose();
        folder.Dispose();
    }
}
