using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Cameras;

/// <summary>Puts the real camera on its object where the live virtual camera stands, and glides from one to the next.</summary>
public sealed class CameraBrain : Component
{
    VirtualCamera? from;
    CameraState blendStart;
    float blendTime, blendDone;
    IDisposable? turn;

    /// <summary>The latest enabled one.</summary>
    public static CameraBrain? Active { get; private set; }

    /// <summary>Seconds, where the next camera does not say otherwise.</summary>
    public float BlendTime { get; set; } = 1;

    /// <summary>Runs on while game time stands.</summary>
    public bool UsesRealTime { get; set; } = true;

    public VirtualCamera? Live { get; private set; }
    public CameraState Shown { get; private set; }
    public Camera? Output => Get<Camera>();

    public bool IsBlending => Live != null && blendDone < blendTime;

    /// <summary>Whether the picture is on its way into or out of a camera.</summary>
    public bool IsBlendingWith(VirtualCamera camera) => IsBlending && (camera == Live || camera == from);

    /// <summary>The cameras have moved.</summary>
    public event Action<CameraBrain>? Updated;

    /// <summary>Moves the picture at once, outside the frame's order.</summary>
    public void ManualUpdate() => Update(0);

    /// <summary>Ends a blend on the spot.</summary>
    public void Jump()
    {
        Update(0);
        blendDone = blendTime;
        Update(0);
    }

    void Update(float deltaTime)
    {
        if (Best() is not { } best)
            return;
        if (best != Live)
        {
            // From the middle of a blend only the picture itself is a place to start from.
            (from, blendStart) = (IsBlending ? null : Live, Shown);
            blendTime = Live == null ? 0 : best.BlendTime ?? BlendTime;
            blendDone = 0;
            Live = best;
        }
        else
            blendDone += deltaTime;
        best.UpdateState(deltaTime);
        var state = best.State;
        if (IsBlending)
        {
            // Who is still enabled goes on moving while the picture leaves it.
            if (from is { IsRunning: true })
            {
                from.UpdateState(deltaTime);
                blendStart = from.State;
            }
            var t = blendDone / blendTime;
            state = CameraState.Blend(blendStart, state, t * t * (3 - 2 * t));
        }
        Show(state);
        Updated?.Invoke(this);
    }

    void Show(CameraState state)
    {
        Shown = state;
        Transform.Position = state.Position;
        Transform.Rotation = state.Rotation;
        if (Output is { } camera)
            camera.FieldOfView = state.FieldOfView;
    }

    static VirtualCamera? Best()
    {
        VirtualCamera? best = null;
        foreach (var camera in VirtualCamera.Awake)
            if (best == null || camera.Priority >= best.Priority)
                best = camera;
        return best;
    }

    protected internal override void OnEnable()
    {
        Active = this;
        var clock = Platform.Clock;
        turn = Platform.Loop.Add(Phase.Cameras, () => Update(UsesRealTime ? clock.UnscaledDeltaTime : clock.DeltaTime));
    }

    protected internal override void OnDisable()
    {
        turn?.Dispose();
        if (Active == this)
            Active = null;
    }
}
