/*
 * Loads the Store scene first and then what StoreSceneController needs, and opens the first
 * windows on entry unless HasFailed is set.
 */
namespace Drayline.Core.States;

/// <summary>The showroom of the truck store.</summary>
public sealed class MainStoreState() : MainNestedState("MainStore")
{
    public override async Task LoadResources(IProgress<float>? progress)
    {
        // The weights add up to 9, so the scene alone moves the progress from 1/9 or so to 7/9.
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var baseStep)
            .AddProgressStep(6, out var sceneStep)
            .AddProgressStep(1, out var lightStep)
            .AddProgressStep(1, out var truckStep)
            .ReportProgress();
        await base.LoadResources(baseStep);
        await LoadPlace(SceneNames.Store, sceneStep, lightStep);
        // Looked up only after the place is loaded; without a controller the last step is left
        // out.
        if (StoreSceneController.Instance is { } store)
            await store.LoadResources(truckStep);
    }

    public override Task UnloadResources(IProgress<float>? progress) =>
        UnloadPlace(SceneNames.Store, progress, StoreSceneController.Instance is { } store ? store.UnloadResources : null, sceneWeight: 6);

    protected override void _OnEnterInternal()
    {
        if (!HasFailed)
            MainGarageState.ShowFirstWindows();
        base._OnEnterInternal();
    }
}
