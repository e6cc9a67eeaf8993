/*
 * Runs the backend as a console program for several players. It reads the command line, starts a
 * LocalBackendHost without an OnlyDevice, loads early what would otherwise be read at first need,
 * prints the address and waits for SIGINT or SIGTERM. Leaving the try block disposes the host. The
 * exit code is 0 after a signal or a request for help, else 1.
 */
using System.Net;
using System.Runtime.InteropServices;
using Drayline.LocalBackend;
using Drayline.LocalBackend.Store;
using Velmora.Utils;

const string help = """
    The backend of Drayline, for several players: each starts the game with --backend ADDRESS:PORT.

      --port 5080            without it the system chooses one. Keep address and port: games know their account by them
      --address 0.0.0.0      lets other computers in; nothing is encrypted, so only in a network of friends
      --public 1.2.3.4:5080  the address that players name, where a router leads it here
      --data FOLDER          where the players are kept
      --content FOLDER       the game's documents
      --developer true       gives money and progress to whoever asks, and believes every race and receipt
      --tournament 10        minutes of a tournament, in place of a day
    """;

try
{
    var settings = new ConfigurationBuilder().AddCommandLine(args).Build();
    string[] known = ["port", "address", "public", "data", "content", "developer", "tournament"];
    // Options are pairs of name and value, so an odd count, as with a lone "--port", shows the
    // help. Names must match in case too.
    if (args is ["--help" or "-h"] || args.Length % 2 != 0 || settings.GetChildren().Any(setting => !known.Contains(setting.Key)))
    {
        Console.WriteLine(help);
        return args is ["--help" or "-h"] ? 0 : 1;
    }
    var isForDevelopers = settings.GetValue("developer", false);
    // Values that do not parse, such as port 70000 for a ushort, throw here and end in the catch
    // below. A tournament lasts at least a minute: 0 becomes 1, and no option means 1440.
    await using var backend = await LocalBackendHost.Start(new LocalBackendOptions
    {
        DataFolder = settings["data"] ?? Path.Combine(
            Environment.GetEnvironmentVariable("DRAYLINE_HOME")
                ?? Path.Combine(Environment.GetFolderPath(
                    Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Drayline"),
            "server"),
        ContentFolder = settings["content"] ?? ContentFolder.Path,
        Port = settings.GetValue<ushort>("port", 0),
        Address = settings["address"] is { } address ? IPAddress.Parse(address) : IPAddress.Loopback,
        PublicAddress = settings["public"] is { } outside ? IPEndPoint.Parse(outside) : null,
        DeveloperMode = isForDevelopers,
        AcceptsStandIns = isForDevelopers,
        TournamentLength = TimeSpan.FromMinutes(Math.Max(1, settings.GetValue("tournament", 24 * 60))),
    });
    await backend.PrepareForSeveralPlayers();
    Console.WriteLine($"Drayline backend at {backend.BaseAddress}");

    // Without this option the rest of the program, disposal included, could run inside the signal
    // handler's call to TrySetResult.
    var stop = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    await stop.Task;
    return 0;

    void Stop(PosixSignalContext signal)
    {
        // Cancelling the default handling keeps the process alive until the host is disposed. A
        // second signal finds the task completed, which TrySetResult tolerates.
        signal.Cancel = true;
        stop.TrySetResult();
    }
}
catch (Exception problem) when (problem is FolderInUseException or NewerStoreException or IOException or FormatException or InvalidOperationException)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
