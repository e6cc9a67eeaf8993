using Drayline.Core;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Engine.Hosts;
using Velmora.Services;
using Velmora.Services.ClientServer;

namespace Drayline.Fixtures;

/// <summary>Just enough of the game to talk to its backend: no windows, no states.</summary>
public sealed class CloudGame : IDisposable
{
    readonly HeadlessHost host;

    public CloudGame(string? folder = null, bool isForDevelopers = false)
    {
        Backend = new OwnBackend(folder, isForDevelopers);
        host = HeadlessHost.Start(Backend.Options, TestDate.Start);

        var services = new ServiceContainer();
        ServiceContainer.Default = services;
        services.Register<IClientServerTimer>(new Velmora.Services.ClientServer.Timer());
        services.Register<IProfilesManager>(new ProfilesManager());
        services.Register<ISystemInfoService>(new SystemInfoService());
        services.Initialize();
        FailureScreen.Current = Failures;
        Server.Backend.Init();
    }

    public OwnBackend Backend { get; }

    /// <summary>What the player was shown.</summary>
    public Failures Failures { get; } = new();

    public static Profile Profile => Managers.Profiles.Current!;

    /// <summary>Lets the game run until the task has ended.</summary>
    public T Wait<T>(Task<T> task)
    {
        Wait((Task)task);
        return task.Result;
    }

    public void Wait(Task task)
    {
        host.Until(() => task.IsCompleted, atMost: 60);
        task.GetAwaiter().GetResult();
    }

    /// <summary>For what a socket brings: the host cannot know that it is on its way.</summary>
    public void Until(Func<bool> test) => host.Until(() =>
    {
        Thread.Sleep(1);
        return test();
    }, atMost: 200);

    public void Dispose()
    {
        ServiceContainer.Default!.Dispose();
        ServiceContainer.Default = null;
        host.Dispose();
        Backend.Dispose();
    }
}
