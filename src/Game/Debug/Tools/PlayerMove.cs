/*
 * Each frame it turns the held keys into a direction on the ground, moves its object that way and
 * then calls the actions for Space and Return. All directions pass through one turn about the
 * vertical axis, so height differences never tilt the movement.
 */
using System.Numerics;
using Velmora.Engine.Input;

namespace Drayline.Debugging;

/// <summary>Moves its object over the ground with the arrows or W, A, S, D.</summary>
public sealed class PlayerMove : Component
{
    /// <summary>Metres a second.</summary>
    public float speed = 5;

    /// <summary>Forward is the world's; otherwise it is away from the camera.</summary>
    public bool worldDirection;
    public bool rotatePlayer = true;
    public Action? spaceAction, enterAction;

    protected override void OnUpdate()
    {
        var input = Platform.Input;
        Move(Axis(Key.Right, Key.D) - Axis(Key.Left, Key.A), Axis(Key.Up, Key.W) - Axis(Key.Down, Key.S));
        if (input.WasPressed(Key.Space))
            spaceAction?.Invoke();
        if (input.WasPressed(Key.Return))
            enterAction?.Invoke();

        float Axis(Key arrow, Key letter) => input.IsHeld(arrow) || input.IsHeld(letter) ? 1 : 0;
    }

    void Move(float sideways, float forward)
    {
        // Without this, releasing the keys would turn the object to the world's forward, since
        // Facing gives angle 0 for a zero vector.
        if (sideways == 0 && forward == 0)
            return;
        var ahead = worldDirection || Platform.Graphics.MainCamera is not { } camera ? Vector3.UnitZ : Transform.Position - camera.Transform.Position;
        // With the camera looking along +X the turn is 90 degrees, and forward (0, 0, 1) becomes
        // (1, 0, 0).
        var way = Vector3.Transform(new Vector3(sideways, 0, forward), Facing(ahead));
        Transform.Position += way * speed * Platform.Clock.DeltaTime;
        if (rotatePlayer)
            Transform.Rotation = Facing(way);
    }

    static Quaternion Facing(Vector3 direction) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(direction.X, direction.Z));
}
