using AWS;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.UI;
using Velmora.Engine.Resources;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>
/// A main state: it owns the scenes of one part of the game, and is reached and left only through a loading state.
/// </summary>
public abstract class MainNestedState(string name) : DraylineState(name), IMainState
{
    Exception? _previousStateException;

    /// <summary>Loading has failed: the state is entered only to tell the player.</summary>
    protected bool HasFailed => _previousStateException != null;

    public override bool CanConnectFromSource(Node? source) => source is LoadingState;
    public override bool CanConnectToTarget(Node? target) => target is LoadingState;

    public virtual Task UnloadResources(IProgress<float>? progress)
    {
        progress?.Report(1);
        return Task.CompletedTask;
    }

    public virtual Task LoadResources(IProgress<float>? progress)
    {
        progress?.Report(1);
        return Task.CompletedTask;
    }

    public virtual async Task ReloadResources(IProgress<float>? progress)
    {
        var calculator = new ProgressCalculator(progress)
            .AddProgressStep(1, out var unload)
            .AddProgressStep(4, out var clean)
            .AddProgressStep(3, out var load);
        calculator.ReportProgress();
        await UnloadResources(unload);
        await SceneCleaner.Clean(clean);
        await LoadResources(load);
    }

    public virtual void SetException(Exception exception) => _previousStateException = exception;

    /// <summary>Loads a scene beside what is there, and takes the light from it.</summary>
    protected static async Task LoadPlace(string scene, IProgress<float> sceneStep, IProgressStep? lightStep = null)
    {
        await SceneLoader.LoadSceneAdditiveAsync(scene, sceneStep);
        sceneStep.Report(1);
        Platform.Scenes.Active = Platform.Scenes.Loaded.First(loaded => loaded.Name == scene);
        lightStep?.Report(1);
    }

    /// <summary>Clears a place away that may have failed to load, and so have got only so far.</summary>
    /// <param name="unloadContent">Its controller's part; none when there is no controller.</param>
    protected static async Task UnloadPlace(
        string scene, IProgress<float>? progress, Func<IProgress<float>, Task>? unloadContent, float contentWeight = 1, float sceneWeight = 4)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(contentWeight, out var contentStep)
            .AddProgressStep(sceneWeight, out var sceneStep)
            .AddProgressStep(1, out var lastStep)
            .ReportProgress();
        if (unloadContent is not null)
            await unloadContent(contentStep);
        if (Platform.Scenes.IsLoaded(scene))
            await SceneLoader.UnloadSceneAsync(scene, sceneStep);
        lastStep.Report(1);
    }

    protected override void _OnEnterInternal()
    {
        if (_previousStateException == null)
            base._OnEnterInternal();
        else
            RestartAfter(_previousStateException).RunLogged();
    }

    protected override void _OnExitInternal()
    {
        _previousStateException = null;
        base._OnExitInternal();
    }

    async Task RestartAfter(Exception exception)
    {
        if (exception is BackendDesyncException or BackendFatalException or BackendUpdateException or RestartRequestedException)
        {
            EventSystem<RestartGameEvent>.TriggerEvent();
            return;
        }
        // A new start would end here again.
        if (ContentFile.IsAtFault(exception))
        {
            Platform.Application.Fail(exception);
            return;
        }
        // While the message is read, no event may move the game elsewhere.
        foreach (var connection in Connections)
            connection.IsActive = false;
        // The log has the error's own words.
        var message = (exception as IBackendException)?.PlayerMessage ?? LocalizationTerms.Windows_MessageBox.SomethingWentWrong;
        await Managers.Dialogs.ShowMessageBox(message, WindowPriority.BackendMessages).SuppressThrow();
        foreach (var connection in Connections)
            connection.IsActive = true;
        MainEventsHelper.RestartGame();
    }
}
