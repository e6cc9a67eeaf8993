using System.Numerics;

namespace Velmora.Engine.Scenes;

/// <summary>
/// Place, turn and size of a scene object within its parent. Left-handed: x right, y up, z forward. Matrices multiply rows
/// from the left, so that a point goes through its own matrix first and through its parents' after it.
/// </summary>
public class Transform
{
    readonly List<Transform> children = [];
    Vector3 localPosition;
    Vector3 localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    Matrix4x4 localToWorld = Matrix4x4.Identity;

    // When this is set it is set in all children too, so marking stops at the first marked one.
    bool isStale = true;

    public SceneObject Object { get; internal set; } = null!;
    public Transform? Parent { get; private set; }
    public IReadOnlyList<Transform> Children => children;

    /// <summary>Grows with each change of the place in the world; compare it to redo work only after a move.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set { if (localPosition != value) { localPosition = value; MarkMoved(); } }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set { if (localRotation != value) { localRotation = value; MarkMoved(); } }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set { if (localScale != value) { localScale = value; MarkMoved(); } }
    }

    /// <summary>Degrees, turned about z, then x, then y.</summary>
    public Vector3 LocalEuler
    {
        set => LocalRotation = Euler(value);
    }

    public static Quaternion Euler(Vector3 degrees)
    {
        var r = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(r.Y, r.X, r.Z);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Vector3.Transform(value, Parent.WorldToLocal);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The factors of all parents multiplied; may be negative.</summary>
    public Vector3 Scale => Parent == null ? localScale : Parent.Scale * localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (isStale)
            {
                localToWorld = Parent == null ? LocalMatrix() : LocalMatrix() * Parent.LocalToWorld;
                isStale = false;
            }
            return localToWorld;
        }
    }

    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    protected virtual Matrix4x4 LocalMatrix()
    {
        var matrix = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
        matrix.Translation = localPosition;
        return matrix;
    }

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, LocalToWorld);
    public Vector3 ToLocal(Vector3 worldPoint) => Vector3.Transform(worldPoint, WorldToLocal);

    public void SetParent(Transform? parent, bool keepWorld = false)
    {
        if (parent == Parent)
            return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"{Object.Name} cannot be put below itself.");

        var (position, rotation, scale) = (Position, Rotation, Scale);
        var from = Parent;
        Detach();
        Parent = parent;
        parent?.children.Add(this);
        if (parent == null)
            Object.JoinScene();
        OnReparented(from);
        MarkMoved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent == null ? scale : scale / parent.Scale;
        }
        Object.ParentChanged();
    }

    public bool IsBelow(Transform other)
    {
        for (var above = Parent; above != null; above = above.Parent)
            if (above == other)
                return true;
        return false;
    }

    /// <summary>Place among the siblings; later ones are drawn above earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.ChildrenReordered();
        }
    }

    internal void Detach()
    {
        if (Parent == null)
            Object.LeaveScene();
        else
            Parent.children.Remove(this);
        Parent = null;
    }

    protected virtual void ChildrenReordered() { }

    /// <summary>The object was switched on or off, itself or with a parent.</summary>
    protected internal virtual void OnActiveChanged() { }

    /// <summary>Called right after a new parent was taken, before the components hear of it.</summary>
    protected virtual void OnReparented(Transform? from) { }

    /// <summary>Called when the place in the world has changed, here or in a parent.</summary>
    protected virtual void OnMoved() { }

    protected void MarkMoved()
    {
        Version++;
        OnMoved();
        if (isStale)
            return;
        isStale = true;
        foreach (var child in children)
            child.MarkMoved();
    }
}
