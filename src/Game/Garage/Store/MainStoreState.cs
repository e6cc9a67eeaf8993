namespace Drayline.Core.States;

/// <summary>The showroom of the truck store.</summary>
public sealed class MainStoreState() : MainNestedState("MainStore")
{
    public override async Task LoadResources(IProgress<float>? progress)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var baseStep)
            .AddProgressStep(6, out var sceneStep)
            .AddProgressStep(1, out var lightStep)
            .AddProgressStep(1, out var truckStep)
            .ReportProgress();
        await base.LoadResources(baseStep);
        await SceneLoader.LoadSceneAdditiveAsync(SceneNames.Store, sceneStep);
        using (ProgressStepHelper.BeginEnd(lightStep))
            Platform.Scenes.Active = Platform.Scenes.Loaded.First(static scene => scene.Name == SceneNames.Store);
        if (StoreSceneController.Instance is { } store)
            await store.LoadResources(truckStep);
    }

    public override async Task UnloadResources(IProgress<float>? progress)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var truckStep)
            .AddProgressStep(6, out var sceneStep)
            .AddProgressStep(1, out var baseStep)
            .ReportProgress();
        if (StoreSceneController.Instance is { } store)
            await store.UnloadResources(truckStep);
        // A store that failed to load may have got only so far.
        if (Platform.Scenes.IsLoaded(SceneNames.Store))
            await SceneLoader.UnloadSceneAsync(SceneNames.Store, sceneStep);
        await base.UnloadResources(baseStep);
    }

    protected override void _OnEnterInternal()
    {
        if (!HasFailed)
            MainGarageState.ShowFirstWindows();
        base._OnEnterInternal();
    }
}
