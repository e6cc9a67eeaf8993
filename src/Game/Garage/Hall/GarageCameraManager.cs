using Drayline.Core.Events;

namespace Drayline.Core;

public enum GarageCameraType
{
    NewCarPreview = 0,
    OrbitFreeLook = 1,
    OrbitFreeLookBlendHelper = 4,
}

/// <summary>The cameras of the garage, of which one is on.</summary>
public sealed class GarageCameraManager : AbstractCameraManager<GarageCameraManager>
{
    Dictionary<GarageCameraType, AbstractCameraController> _cameras = [];

    public OrbitFreeLookCamera OrbitFreeLookCamera { get; private set; } = null!;
    public OrbitFreeLookBlendHelperCamera OrbitFreeLookBlendHelperCamera { get; } = new();
    public NewCarPreviewCamera NewCarPreviewCamera { get; private set; } = null!;

    public void SetCameraType(GarageCameraType type) => CurrentCamera = _cameras[type];

    public void OnNewCarPreviewCameraTimelineFinished() => MenuEventHelper.FinishNewCarPreview();

    protected override void OnWake()
    {
        base.OnWake();
        OrbitFreeLookCamera = new(this);
        NewCarPreviewCamera = new(OnNewCarPreviewCameraTimelineFinished);
        _cameras = new()
        {
            [GarageCameraType.NewCarPreview] = NewCarPreviewCamera,
            [GarageCameraType.OrbitFreeLook] = OrbitFreeLookCamera,
            [GarageCameraType.OrbitFreeLookBlendHelper] = OrbitFreeLookBlendHelperCamera,
        };
    }

    protected override void OnDestroy()
    {
        CurrentCamera = null;
        base.OnDestroy();
    }
}

/// <summary>Keeps a picture still, so that the next camera can glide away from it.</summary>
public sealed class OrbitFreeLookBlendHelperCamera : AbstractCameraController
{
    public void CopyState(CameraPose pose) => Pose = pose;
}
