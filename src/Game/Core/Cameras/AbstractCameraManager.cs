using System.Numerics;
using Velmora.Engine.Audio;
using Velmora.Engine.Rendering;

namespace Drayline.Core;

/// <summary>Shows what one of several cameras sees, and glides from one to the next.</summary>
public abstract class AbstractCameraManager<T> : Singleton<T> where T : Component
{
    // The pictures are composed for this window; a narrower one sees a little more height, a wider one more width.
    const float ReferenceAspect = 16 / 9f;

    // Seconds in which the blur comes and goes, and metres behind the target that are still sharp.
    const float FocusTime = 0.5f, FocusDepth = 1;

    AbstractCameraController? _currentCamera;
    CameraPose _blendFrom;
    float _blendTime;
    float _blendTimeLeft;
    Camera? _output;
    int _takenLayers;

    /// <summary>The eye has been moved for this frame.</summary>
    public event Action<Camera>? Updated;

    public override bool EverySceneSingleton => false;

    public AbstractCameraController? CurrentCamera
    {
        get => _currentCamera;
        set
        {
            if (_currentCamera == value)
                return;
            GlideFromHere(_currentCamera is null || value is null ? 0 : value.BlendTime);
            _currentCamera?.Deactivate();
            _currentCamera = value;
            value?.Activate();
        }
    }

    /// <summary>What the player sees.</summary>
    public CameraPose Shown { get; private set; }

    public bool IsGliding => _blendTimeLeft > 0;

    /// <summary>The picture leaves what it shows now in so many seconds, whatever the camera does meanwhile.</summary>
    public void GlideFromHere(float seconds)
    {
        _blendFrom = Shown;
        _blendTime = _blendTimeLeft = seconds;
    }

    public void ResetCurrentCamera() => _currentCamera?.ResetCamera();

    /// <summary>Moves the picture at once, outside the frame's order.</summary>
    public void ManualUpdate() => Show(0);

    protected override void OnWake()
    {
        base.OnWake();
        _output = Object.GetOrAdd<Camera>();
        // There is nothing to see before a camera is chosen.
        _output.Enabled = false;
        Object.GetOrAdd<AudioListenerController>();
    }

    protected override void OnPhysicsStep() => _currentCamera?.Step(Platform.Clock.PhysicsStep);

    protected override void OnLateUpdate() => Show(Platform.Clock.UnscaledDeltaTime);

    void Show(float deltaTime)
    {
        if (_currentCamera is null || _output is null)
            return;
        _currentCamera.Refresh(deltaTime);
        _blendTimeLeft = MathF.Max(0, _blendTimeLeft - deltaTime);
        var pose = _currentCamera.Pose;
        if (_blendTimeLeft > 0)
        {
            var t = 1 - _blendTimeLeft / _blendTime;
            pose = _currentCamera.Glide(_blendFrom, t * t * (3 - 2 * t));
        }
        Shown = pose;
        _output.Enabled = true;

        Transform.Position = pose.Position;
        _output.FieldOfView = Fit(pose.FieldOfView, _currentCamera.ScalesWithMenus);
        Transform.Rotation = LookAt(pose.Target - pose.Position, pose.KeepsLowerEdge * (_output.FieldOfView - pose.FieldOfView) / 2);
        _output.Near = MathF.Max(pose.Near, CameraPose.UsualNear);
        // Only what was taken here is given back: the console switches layers too.
        var mask = _output.Mask | _takenLayers;
        _takenLayers = mask & _currentCamera.HiddenLayers;
        _output.Mask = mask & ~_takenLayers;
        _output.FocusWeight += Math.Clamp(_currentCamera.CameraFocusWeight - _output.FocusWeight, -deltaTime / FocusTime, deltaTime / FocusTime);
        _output.FocusDistance = Vector3.Distance(pose.Position, pose.Target) + FocusDepth;
        Updated?.Invoke(_output);
    }

    static Quaternion LookAt(Vector3 direction, float degreesAbove)
    {
        var pitch = -MathF.Atan2(direction.Y, new Vector2(direction.X, direction.Z).Length()) - float.DegreesToRadians(degreesAbove);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), pitch, 0);
    }

    // Half way between keeping the height and keeping the width of the picture.
    static float Fit(float fieldOfView, bool scalesWithMenus)
    {
        const float halfDegrees = MathF.PI / 360;
        var window = Platform.Device.ScreenSize;
        if (window.X <= 0 || window.Y <= 0)
            return fieldOfView;
        var sameWidth = MathF.Atan(ReferenceAspect * MathF.Tan(fieldOfView * halfDegrees) / (window.X / window.Y)) / halfDegrees;
        return scalesWithMenus ? MathF.Max(sameWidth, fieldOfView) : MathF.Sqrt(sameWidth * fieldOfView);
    }
}
