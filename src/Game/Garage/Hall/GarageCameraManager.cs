using Drayline.Core.Events;

namespace Drayline.Core;

public enum GarageCameraType
{
    NewCarPreview = 0,
    OrbitFreeLook = 1,
    Customization = 2,
    DecalLayerCustomization = 3,
    OrbitFreeLookBlendHelper = 4,
}

/// <summary>The cameras of the garage, of which one is on.</summary>
public sealed class GarageCameraManager : AbstractCameraManager<GarageCameraManager>
{
    Dictionary<GarageCameraType, AbstractCameraController> _cameras = [];

    public OrbitFreeLookCamera OrbitFreeLookCamera { get; private set; } = null!;
    public OrbitFreeLookBlendHelperCamera OrbitFreeLookBlendHelperCamera { get; } = new();
    public NewCarPreviewCamera NewCarPreviewCamera { get; private set; } = null!;
    public CustomizationCamera CustomizationCamera { get; private set; } = null!;
    public DecalLayerCustomizationCamera DecalLayerCustomizationCamera { get; } = new();

    public void SetCameraType(GarageCameraType type) => CurrentCamera = _cameras[type];

    /// <summary>After a close look at a part or a decal the orbit camera takes over on the side where the picture is.</summary>
    public void ReturnToOrbit()
    {
        if (!CustomizationCamera.IsActive && !DecalLayerCustomizationCamera.IsActive)
            return;
        SetCameraType(GarageCameraType.OrbitFreeLook);
        OrbitFreeLookCamera.ForceCameraPosition(Shown.Position);
    }

    /// <summary>Shows the truck from the front, and lets nobody but the player turn it: only so does it fit between the panels.</summary>
    public void HoldOrbit(bool isHeld)
    {
        const float glideTime = 0.6f;
        OrbitFreeLookCamera.TurnsByItself = !isHeld;
        OrbitFreeLookCamera.ShowsOneTruck = isHeld;
        if (!isHeld || !OrbitFreeLookCamera.IsActive)
            return;
        GlideFromHere(glideTime);
        OrbitFreeLookCamera.ResetCamera();
    }

    public void OnNewCarPreviewCameraTimelineFinished() => MenuEventHelper.FinishNewCarPreview();

    protected override void OnWake()
    {
        base.OnWake();
        OrbitFreeLookCamera = new(this);
        NewCarPreviewCamera = new(OnNewCarPreviewCameraTimelineFinished);
        CustomizationCamera = new(this);
        _cameras = new()
        {
            [GarageCameraType.NewCarPreview] = NewCarPreviewCamera,
            [GarageCameraType.OrbitFreeLook] = OrbitFreeLookCamera,
            [GarageCameraType.Customization] = CustomizationCamera,
            [GarageCameraType.DecalLayerCustomization] = DecalLayerCustomizationCamera,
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
