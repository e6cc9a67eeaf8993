using System.Numerics;

namespace Drayline.Core;

/// <summary>Films the podium: sweeps in from the side, and then sways a little in front of the winner.</summary>
public sealed class PodiumCameraManager : AbstractCameraManager<PodiumCameraManager>
{
    protected override void OnWake()
    {
        base.OnWake();
        CurrentCamera = new PodiumCamera();
    }

    /// <summary>Begins the sweep, when the player gets to see it.</summary>
    public void Sweep() => ResetCurrentCamera();

    sealed class PodiumCamera : AbstractCameraController
    {
        /// <summary>Seconds.</summary>
        const float SweepTime = 2.6f, SwayTime = 14;

        static readonly CameraPose _side = new(new(9.5f, 1.6f, 12.5f), new(0, 3, 1), 58), _front = new(new(0, 3.1f, 15.4f), new(0, 2.6f, 0), 48);

        float _time;

        public override bool ScalesWithMenus => true;

        public override void ResetCamera() => _time = 0;

        public override void Refresh(float deltaTime)
        {
            _time += deltaTime;
            var left = 1 - MathF.Min(_time / SweepTime, 1);
            var front = _front with { Position = _front.Position + Vector3.UnitX * MathF.Sin(_time * MathF.Tau / SwayTime) };
            Pose = CameraPose.Lerp(front, _side, left * left * left);
        }
    }
}
