using Drayline.UI;
using Velmora.Engine.States;
using Velmora.Services;

namespace Drayline.Core.States;

/// <summary>Ends every service and then the program.</summary>
public sealed class ExitState() : DraylineState("Exit"), IMainState
{
    public override bool CanConnectFromSource(Node? source) => source is LoadingState;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        try
        {
            EndPlayingTime();
            Managers.Windows.ClearStack();
            new GlobalWindowBlocker(Managers.Windows).Block(useFade: false);
            _logger.Log("Cleaning up all");
            ServiceContainer.Default?.Dispose();
        }
        catch (Exception exception)
        {
            // The player wants to leave: a service that fails to end must not keep the window open.
            _logger.LogException(exception);
        }
        Platform.Application.Quit();
        Finish();
    }

    /// <summary>Now, while the services that keep it still run, and only once.</summary>
    static void EndPlayingTime()
    {
        if (Managers.Player.PlayerStatsModel is not { } statistics || GameManager.Instance is not { } game)
            return;
        game.ApplicationPaused -= statistics.EndPlayingTime;
        game.ApplicationResumed -= statistics.StartPlayingTime;
        game.ApplicationQuited -= statistics.EndPlayingTime;
        statistics.EndPlayingTime();
    }

    public Task UnloadResources(IProgress<float>? progress) => Done(progress);
    public Task LoadResources(IProgress<float>? progress) => Done(progress);
    public Task ReloadResources(IProgress<float>? progress) => Done(progress);

    /// <summary>Whatever failed while loading, the game ends.</summary>
    public void SetException(Exception exception) { }

    static Task Done(IProgress<float>? progress)
    {
        progress?.Report(1);
        return Task.CompletedTask;
    }
}
