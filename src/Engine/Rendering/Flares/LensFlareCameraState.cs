using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>How one camera sees one flare.</summary>
public sealed class LensFlareCameraState
{
    internal float LastBlockCheck = float.NegativeInfinity;
    internal bool IsBlocked;
    float? lastTime;

    public bool IsVisible { get; internal set; }

    /// <summary>Sideways and upwards, -1 to 1 each.</summary>
    public Vector2 NormalizedAngle { get; internal set; }

    /// <summary>0 hidden, 1 shown.</summary>
    public float ShowHideNormalizedTime { get; private set; }

    /// <summary>A fade moves on only in frames in which this camera draws, and at most by the length of each.</summary>
    internal void Fade(float seconds, IClock clock)
    {
        var passed = MathF.Min(clock.UnscaledTime - lastTime ?? 0, clock.UnscaledDeltaTime);
        lastTime = clock.UnscaledTime;
        var step = seconds > 0 ? passed / seconds : 1;
        ShowHideNormalizedTime = Math.Clamp(ShowHideNormalizedTime + (IsVisible ? step : -step), 0, 1);
    }
}
