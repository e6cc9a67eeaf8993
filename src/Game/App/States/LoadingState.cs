using AWS;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The player asked for a restart while something was loading.</summary>
public sealed class RestartRequestedException() : Exception("The game starts anew");

/// <summary>
/// Between two main states: shows the loading window, lets the old state unload, gives memory back and lets the new one load.
/// It has one way out. What goes wrong is handed to the next state, which tells the player.
/// </summary>
public sealed class LoadingState() : DraylineState("LoadingState")
{
    Task? _loadUnloadTransitionTask;
    bool _isRestartRequested;

    public override int MaxConnections => 1;
    public override bool CanConnectFromSource(Node? source) => source is IMainState;
    public override bool CanConnectToTarget(Node? target) => target is IMainState;

    IMainState Next => (IMainState)Connections[0].Target!;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _isRestartRequested = false;
        EventSystem<RestartGameEvent>.Subscribe(OnRestart);
        _loadUnloadTransitionTask = _LoadUnloadTransition((IMainState)Machine!.Previous!, Next);
    }

    protected override void _OnUpdateInternal()
    {
        base._OnUpdateInternal();
        if (_loadUnloadTransitionTask is { IsCompleted: false })
            return;
        if (_isRestartRequested)
        {
            if (_loadUnloadTransitionTask?.Exception is { } consequence)
                _logger.LogWarning("The restart has interrupted the loading: {0}", consequence.GetBaseException().Message);
            Next.SetException(new RestartRequestedException());
            Finish();
            return;
        }
        if (_loadUnloadTransitionTask is not { IsCompletedSuccessfully: false } failed)
        {
            Finish();
            return;
        }
        var exception = failed.Exception?.Flatten().InnerException ?? new TaskCanceledException(failed);
        if (exception is IBackendException { IsLogged: true })
            _logger.LogError(exception);
        else
            _logger.LogException(exception);
        Next.SetException(exception);
        Finish(false);
    }

    protected override void _OnExitInternal()
    {
        EventSystem<RestartGameEvent>.Unsubscribe(OnRestart);
        _loadUnloadTransitionTask = null;
        base._OnExitInternal();
    }

    // No connection hears it here, and the restart would be lost.
    void OnRestart(RestartGameEvent _) => _isRestartRequested = true;

    static async Task _LoadUnloadTransition(IMainState previous, IMainState next)
    {
        var windows = Managers.Windows;
        var loadingWindow = windows.GetWindow<LoadingWindow>();
        // The way into the logo state fills the first quarter of the bar, the login the second, the way out of it the rest.
        // Later loading screens begin in the middle.
        var bar = new ProgressCalculator(new ProgressSink(loadingWindow.SetProgress))
            .AddProgressStep(1, out var intoLogo)
            .AddProgressStep(1, out var login)
            .AddProgressStep(2, out var progress);
        bar.ReportProgress();
        var isIntoLogo = next is MainLogoState;
        if (isIntoLogo)
        {
            LogoState.LogoTaskProgress = login;
            progress = intoLogo;
        }
        else
        {
            intoLogo.Report(1);
            login.Report(1);
        }

        // At the launch there is nothing to cover, and a fade would only keep the player waiting.
        if (!loadingWindow.IsShowing || loadingWindow.IsLeaving)
        {
            await loadingWindow.Announce(next is MainRaceState ? Managers.Player.SelectedLevelModel.Value : null);
            await (previous is MainLaunchState
                ? windows.ShowAsync(loadingWindow, WindowTransitionsAsync.BasicWithoutBlock)
                : windows.ShowAsync(loadingWindow, WindowTransitionsAsync.FadeWithoutBlock));
        }
        windows.ClearStack();

        if (next == previous)
            await next.ReloadResources(progress);
        else
            await Change(previous, next, progress);

        // Into the logo state the window stays up: the login goes on with its bar.
        if (!isIntoLogo)
            windows.Hide(loadingWindow, WindowTransitions.FadeWithoutBlock);
    }

    static async Task Change(IMainState previous, IMainState next, IProgress<float> progress)
    {
        var calculator = new ProgressCalculator(progress)
            .AddProgressStep(1, out var unload)
            .AddProgressStep(5, out var clean)
            .AddProgressStep(3, out var load);
        calculator.ReportProgress();
        await previous.UnloadResources(unload);
        Velmora.ObjectPool.GenericPools.Texture2DPool.Clear();
        await SceneCleaner.Clean(clean);
        await next.LoadResources(load);
        // The decoded files are on the graphics card now; their memory goes back while the loading screen still stands.
        if (Platform.Graphics.Renderer.Draws && next is not MainLogoState)
            Velmora.Engine.Rendering.SceneGraphics.GiveMemoryBack();
    }
}
