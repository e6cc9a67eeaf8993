namespace Drayline.Core;

/// <summary>One of the cameras that film a scene.</summary>
public abstract class AbstractCameraController
{
    public bool IsActive { get; private set; }

    /// <summary>What it sees now.</summary>
    public CameraPose Pose { get; protected set; }

    /// <summary>How much the surroundings blur behind what it looks at, 0 to 1. The picture follows smoothly.</summary>
    public float CameraFocusWeight { get; set => field = Math.Clamp(value, 0, 1); }

    /// <summary>Seconds in which the picture glides over from the camera before; 0 is a cut.</summary>
    public virtual float BlendTime => 0;

    /// <summary>Its picture stands between panels, so it keeps its height on a wide window and its width on a narrow one, as they do.</summary>
    public virtual bool ScalesWithMenus => false;

    /// <summary>Layers that it does not show, a bit each.</summary>
    public virtual int HiddenLayers => 0;

    /// <summary>The picture on its way here, with a progress from 0 to 1.</summary>
    public virtual CameraPose Glide(in CameraPose from, float progress) => CameraPose.Lerp(from, Pose, progress);

    public virtual void Activate() => IsActive = true;

    public virtual void Deactivate() => IsActive = false;

    /// <summary>Back to the view with which it begins.</summary>
    public virtual void ResetCamera() { }

    /// <summary>Before each picture, while the camera is on.</summary>
    public virtual void Refresh(float deltaTime) { }

    /// <summary>After each physics step, while the camera is on.</summary>
    public virtual void Step(float deltaTime) { }
}
