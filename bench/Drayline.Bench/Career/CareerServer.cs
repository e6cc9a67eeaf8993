using Drayline.LocalBackend;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.Bench.Career;

/// <summary>The game's own backend without the network, for one player at a time, with a clock that the player turns.</summary>
sealed class CareerServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("drayline-career-").FullName;
    readonly CareerClock clock = new();
    readonly BackendServices services;
    Caller caller;
    Player? player;

    public CareerServer()
    {
        // A program without a loop may wait here.
        services = BackendServices.Open(new LocalBackendOptions
        {
            DataFolder = folder,
            ContentFolder = Path.GetDirectoryName(Documents.Folder)!,
            Clock = clock,
            AcceptsStandIns = true,
            Log = static _ => { },
        }).GetAwaiter().GetResult();
    }

    public Profile Profile => player!.Profile;

    /// <summary>Seconds since 1970.</summary>
    public double Now
    {
        get => clock.Now.ToUnixTimeMilliseconds() / 1000.0;
        set => clock.Now = DateTimeOffset.FromUnixTimeMilliseconds((long)(value * 1000));
    }

    public Drayline.LocalBackend.Documents.TruckCatalog Trucks => services.Trucks;

    /// <summary>What the backend refused, although the game would have asked for it.</summary>
    public List<string> Refusals { get; } = [];

    /// <summary>A new player comes.</summary>
    public void Begin(int seed)
    {
        player = null;
        Refusals.Clear();
        clock.Now = new DateTimeOffset(2027, 3, 1, 18, 0, 0, TimeSpan.Zero);
        caller = new Caller($"career {seed} {Guid.NewGuid()}", IsGuest: false);
    }

    /// <summary>Carries out an operation; null when it is refused.</summary>
    public object? Execute(string operation, params (string Name, object? Value)[] arguments)
    {
        var context = new RequestContext(services, caller);
        if (player is not null)
            context.Attach(player);
        try
        {
            var answer = Operations.All[operation](context, new Arguments(arguments.ToDictionary(argument => argument.Name, argument => argument.Value)));
            player = context.Player;
            return answer;
        }
        catch (Refusal refusal)
        {
            Refusals.Add($"{operation}: {refusal.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        services.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    sealed class CareerClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
