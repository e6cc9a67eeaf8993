using Drayline.LocalBackend;

// For several players, or to look at the backend without the game:
// dotnet run --project src/LocalBackend -- --data FOLDER --content FOLDER --port 5080 --developer true
var settings = new ConfigurationBuilder().AddCommandLine(args).Build();
var options = new LocalBackendOptions
{
    DataFolder = settings["data"] ?? Path.Combine(
        Environment.GetEnvironmentVariable("DRAYLINE_HOME")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Drayline"),
        "server"),
    ContentFolder = settings["content"] ?? ContentFolder.Find(),
    Port = settings.GetValue("port", 0),
    DeveloperMode = settings.GetValue("developer", false),
};

try
{
    await using var backend = await LocalBackendHost.Start(options);
    Console.WriteLine($"Drayline backend at {backend.BaseAddress}");
    var stop = new TaskCompletionSource();
    Console.CancelKeyPress += (_, press) =>
    {
        press.Cancel = true;
        stop.TrySetResult();
    };
    await stop.Task;
    return 0;
}
catch (Exception problem) when (problem is FolderInUseException or Drayline.LocalBackend.Store.NewerStoreException or IOException)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}
