using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>What is being drawn: the place of the eye, what it can see and in which light.</summary>
public sealed class CameraView
{
    readonly Vector4[] planes = new Vector4[5];

    static int looks;

    /// <summary>Another one for each picture.</summary>
    internal int Number { get; private set; }

    public Camera Camera { get; private set; } = null!;

    /// <summary>Metres behind which the picture will be blurred; 0 where all of it stays sharp.</summary>
    public float Focus { get; internal set; }

    public Vector3 Eye { get; private set; }
    public Vector3 Forward { get; private set; }
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }
    public Matrix4x4 View { get; private set; }
    public Matrix4x4 Projection { get; private set; }
    public Lighting Lighting { get; private set; } = new();
    public int Mask { get; private set; }

    /// <summary>Width and height of the picture in pixels.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The upside-down picture for wet ground: small, blurred later, so details are wasted on it.</summary>
    public bool IsMirror { get; private set; }

    internal void Look(Camera camera, Matrix4x4 view, Vector2 size, Lighting lighting, bool isMirror)
    {
        var projection = camera.Projection(size.X / size.Y);
        (Camera, Focus, Number) = (camera, 0, Interlocked.Increment(ref looks));
        (View, Projection, Size, Lighting, Mask, IsMirror) = (view, projection, size, lighting, camera.Mask, isMirror);
        Matrix4x4.Invert(view, out var pose);
        Eye = pose.Translation;
        Right = Vector3.Normalize(new(pose.M11, pose.M12, pose.M13));
        Up = Vector3.Normalize(new(pose.M21, pose.M22, pose.M23));
        Forward = Vector3.Normalize(new(pose.M31, pose.M32, pose.M33));
        var m = view * projection;
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        (planes[0], planes[1], planes[2], planes[3], planes[4]) = (w + x, w - x, w + y, w - y, w + z);
    }

    public bool Sees(in Box box)
    {
        foreach (var plane in planes)
        {
            var corner = new Vector3(plane.X > 0 ? box.Max.X : box.Min.X, plane.Y > 0 ? box.Max.Y : box.Min.Y, plane.Z > 0 ? box.Max.Z : box.Min.Z);
            if (plane.X * corner.X + plane.Y * corner.Y + plane.Z * corner.Z + plane.W < 0)
                return false;
        }
        return true;
    }

    public bool Sees(int layer) => (Mask >> layer & 1) != 0;
}
