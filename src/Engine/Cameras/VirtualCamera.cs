using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Cameras;

/// <summary>
/// A place from which the real camera may look. The one that was enabled last is live, unless another has a higher priority;
/// the <see cref="CameraBrain"/> blends from one to the next.
/// </summary>
public class VirtualCamera : Component
{
    internal static readonly List<VirtualCamera> Awake = [];

    Vector3? followed;
    CameraState state;
    bool hasState;

    public int Priority { get; set; }

    /// <summary>Moves along with this, at a distance.</summary>
    public Transform? Follow { get; set; }
    public Vector3 FollowOffset { get; set; }

    /// <summary>The offset turns with what is followed.</summary>
    public bool TurnsWithTarget { get; set; } = true;

    public Transform? LookAt { get; set; }

    /// <summary>From the target's place, in its own space.</summary>
    public Vector3 AimOffset { get; set; }

    /// <summary>Seconds after which most of a movement of the followed is made up for.</summary>
    public float Damping { get; set; }

    /// <summary>Degrees from the lower to the upper edge.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Seconds of the blend into this camera; not given: as the brain says.</summary>
    public float? BlendTime { get; set; }

    public CameraState State
    {
        get
        {
            if (!hasState)
                UpdateState(-1);
            return state;
        }
    }

    /// <summary>Works out the state now.</summary>
    /// <param name="deltaTime">Below 0: jumps there without damping.</param>
    public void UpdateState(float deltaTime)
    {
        var found = Find(deltaTime);
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is CameraExtension { Enabled: true } extension)
                found = extension.Change(found, deltaTime);
        state = found;
        hasState = true;
    }

    /// <summary>Goes to a place at once, from wherever it was.</summary>
    public virtual void ForceCameraPosition(Vector3 position, Quaternion rotation)
    {
        Transform.Position = position;
        Transform.Rotation = rotation;
        followed = position;
        UpdateState(-1);
    }

    /// <summary>Takes over what another camera shows.</summary>
    public void CopyState(CameraState other)
    {
        FieldOfView = other.FieldOfView;
        ForceCameraPosition(other.Position, other.Rotation);
    }

    protected virtual CameraState Find(float deltaTime)
    {
        var position = Follow == null ? Transform.Position : Damped(Follow.Position + Turned(Follow, FollowOffset), deltaTime);
        var rotation = LookAt == null ? Transform.Rotation : CameraState.Look(AimPoint(LookAt, AimOffset) - position);
        return new CameraState(position, rotation, FieldOfView);
    }

    protected static Vector3 AimPoint(Transform target, Vector3 offset) => target.Position + Vector3.Transform(offset, target.Rotation);

    Vector3 Turned(Transform target, Vector3 offset) => TurnsWithTarget ? Vector3.Transform(offset, target.Rotation) : offset;

    protected Vector3 Damped(Vector3 wanted, float deltaTime)
    {
        var position = followed is { } last && deltaTime >= 0 && Damping > 0
            ? Vector3.Lerp(last, wanted, 1 - MathF.Exp(-3 * deltaTime / Damping))
            : wanted;
        followed = position;
        return position;
    }

    protected internal override void OnEnable() => Awake.Add(this);

    protected internal override void OnDisable()
    {
        Awake.Remove(this);
        followed = null;
        hasState = false;
    }
}
