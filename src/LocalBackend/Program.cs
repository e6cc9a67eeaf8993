using Drayline.LocalBackend;

var options = new LocalBackendOptions
{
    DataFolder = args.ElementAtOrDefault(0) ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Drayline"),
    ContentFolder = args.ElementAtOrDefault(1) ?? Path.Combine(AppContext.BaseDirectory, "content"),
};
var stop = new TaskCompletionSource();
Console.CancelKeyPress += (_, press) => { press.Cancel = true; stop.TrySetResult(); };
AppDomain.CurrentDomain.ProcessExit += (_, _) => stop.TrySetResult();

await using var backend = await LocalBackendHost.Start(options);
Console.WriteLine($"Drayline backend at {backend.BaseAddress}");
await stop.Task;
