using System.Numerics;

namespace Drayline.Core;

/// <summary>
/// Carries parts along that are not below its object, as if they were. Switched off, it puts them back.
/// Nothing in the game uses it today.
/// </summary>
public sealed class TrailerVirtualHierarchy : Component
{
    readonly record struct TransformData(Vector3 Position, Quaternion Rotation);

    (Transform Child, TransformData Home, TransformData Carried)[] _parts = [];

    /// <summary>Read when it is switched on.</summary>
    public Transform[] Children { get; set; } = [];

    protected override void OnEnable() => _parts =
    [
        .. Children.Select(child => (
            child,
            new TransformData(child.LocalPosition, child.LocalRotation),
            new TransformData(Transform.ToLocal(child.Position), Quaternion.Inverse(Transform.Rotation) * child.Rotation))),
    ];

    protected override void OnLateUpdate()
    {
        foreach (var (child, _, carried) in _parts)
            (child.Position, child.Rotation) = (Transform.ToWorld(carried.Position), Transform.Rotation * carried.Rotation);
    }

    protected override void OnDisable()
    {
        foreach (var (child, home, _) in _parts)
            if (child.Object.Alive())
                (child.LocalPosition, child.LocalRotation) = home;
    }
}
