using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>A new truck drives in; the player watches, or clicks on.</summary>
public sealed class NewCarPreviewState() : AbstractGarageState("New Car Preview State")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Managers.Windows.GetWindow<TopPanel>().Setup(TopPanelState.None);
    }
}

public sealed class NewCarPreviewStartState() : DraylineState("New Car Preview Start State")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        GarageCameraManager.Instance?.SetCameraType(GarageCameraType.NewCarPreview);
        if (GarageSceneController.Instance is { } garage && DraylineBlackboard.PreviewCarModel is { } truck)
            garage.EnterCar(truck).RunLogged();
        Managers.Windows.Show<NewCarPreviewWindow>();
    }
}

public sealed class NewCarPreviewFinishState() : DraylineState("New Car Preview Finish State")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        GarageSceneController.Instance?.FinishCar();
        DraylineBlackboard.PreviewCarModel?.MarkUsed();
        Managers.Windows.Hide<NewCarPreviewWindow>();
        GarageCameraManager.Instance?.SetCameraType(GarageCameraType.OrbitFreeLook);
        // A cut, for the truck stands on its own spot from one moment to the next.
        GarageCameraManager.Instance?.GlideFromHere(0);
        Finish();
    }
}
