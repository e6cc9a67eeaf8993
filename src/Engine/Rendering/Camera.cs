using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>An eye in the scene. It looks along its object's z axis.</summary>
public class Camera : Component
{
    /// <summary>Said before each picture of a camera; what is changed now is still in it.</summary>
    public static event Action<Camera>? BeginsRendering;

    /// <summary>Degrees from the lower to the upper edge.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.25f;
    public float Far { get; set; } = 3000;

    /// <summary>Width by height; 0 takes that of the picture.</summary>
    public float Aspect { get; set; }

    /// <summary>The layers it sees, a bit each.</summary>
    public int Mask { get; set; } = ~Layers.MaskOf("Snapshot");

    /// <summary>Takes the place of the one made from field of view and aspect.</summary>
    public Matrix4x4? OwnProjection { get; set; }

    /// <summary>Takes the place of the light of the loaded scene.</summary>
    public Lighting? Lighting { get; set; }
    public Colour Background { get; set; } = Colour.Black;

    /// <summary>How much the surroundings blur behind <see cref="FocusDistance"/>, 0 to 1.</summary>
    public float FocusWeight { get; set => field = Math.Clamp(value, 0, 1); }

    /// <summary>Metres up to which everything is sharp.</summary>
    public float FocusDistance { get; set; } = 10;

    /// <summary>The enabled camera with the highest one draws into the window.</summary>
    public int Priority { get; set; }

    protected internal override void OnEnable() => Platform.Graphics.Add(this);
    protected internal override void OnDisable() => Platform.Graphics.Remove(this);

    public Matrix4x4 View => Transform.WorldToLocal;

    public Matrix4x4 Projection(float aspect) => OwnProjection ?? Perspective(FieldOfView, Aspect > 0 ? Aspect : aspect, Near, Far);

    /// <summary>Left-handed, z forward, depth from -1 to 1.</summary>
    public static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        var lens = 1 / MathF.Tan(fieldOfView * MathF.PI / 360);
        return new(lens / aspect, 0, 0, 0, 0, lens, 0, 0, 0, 0, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0);
    }

    /// <summary>Where a point of the world lies in the picture, 0 to 1 from the lower left; z is its distance in metres.</summary>
    public Vector3 ToViewport(Vector3 point, float aspect)
    {
        var seen = Vector4.Transform(new Vector4(point, 1), View * Projection(aspect));
        return new((seen.X / seen.W + 1) / 2, (seen.Y / seen.W + 1) / 2, seen.W);
    }

    /// <summary>A straight line from the eye through a point of the picture.</summary>
    public (Vector3 Origin, Vector3 Direction) Ray(Vector2 viewportPoint, float aspect)
    {
        Matrix4x4.Invert(View * Projection(aspect), out var back);
        var far = Vector4.Transform(new Vector4(viewportPoint * 2 - Vector2.One, 1, 1), back);
        return (Transform.Position, Vector3.Normalize(new Vector3(far.X, far.Y, far.Z) / far.W - Transform.Position));
    }

    /// <summary>The end of a host destroys no object, so nobody takes their listener back.</summary>
    internal static void ForgetListeners() => BeginsRendering = null;

    internal void TellRendering() => BeginsRendering?.Invoke(this);
}
