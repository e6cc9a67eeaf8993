/*
 * Keeps the showroom's cameras by type and makes one of them current. OnWake builds the orbit
 * camera and selects it, and OnDestroy lets go of it before the base class cleans up.
 */
namespace Drayline.Core;

public enum StoreCameraType
{
    OrbitFreeLook = 0,
}

/// <summary>The camera that turns around the truck in the showroom.</summary>
public sealed class StoreCameraManager : AbstractCameraManager<StoreCameraManager>
{
    static readonly ILogger _logger = LoggingService.GetLogger<StoreCameraManager>();

    Dictionary<StoreCameraType, AbstractCameraController> _cameras = [];

    public OrbitFreeLookCamera OrbitFreeMoveCamera { get; private set; } = null!;

    /// <summary>
    /// Throws for a type that is not in the dictionary, so a new enum value needs its entry in
    /// OnWake.
    /// </summary>
    public void SetCameraType(StoreCameraType type)
    {
        _logger.Log("Setting camera to '{0}'", type);
        CurrentCamera = _cameras[type];
    }

    protected override void OnWake()
    {
        base.OnWake();
        OrbitFreeMoveCamera = new(this) { Radius = 10.2f, Narrowness = 0.9f, StartAxisPosition = (-142, 0.35f) };
        _cameras = new() { [StoreCameraType.OrbitFreeLook] = OrbitFreeMoveCamera };
        SetCameraType(StoreCameraType.OrbitFreeLook);
    }

    protected override void OnDestroy()
    {
        CurrentCamera = null;
        base.OnDestroy();
    }
}
