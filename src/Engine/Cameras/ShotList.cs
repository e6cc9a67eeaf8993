namespace Velmora.Engine.Cameras;

/// <param name="Hold">Seconds until the next shot begins.</param>
/// <param name="Blend">Seconds of the way into this shot.</param>
public sealed record Shot(VirtualCamera Camera, float Hold, float Blend = 0);

/// <summary>Shows one camera after another, from the beginning each time it is enabled; the last one stays.</summary>
public sealed class ShotList : VirtualCamera
{
    float time;

    public List<Shot> Shots { get; } = [];
    public bool Repeats { get; set; }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        time = 0;
    }

    protected override CameraState Find(float deltaTime)
    {
        if (Shots.Count == 0)
            return base.Find(deltaTime);
        time += Math.Max(0, deltaTime);
        var (index, into) = (0, time);
        while (into >= Shots[index].Hold && (index < Shots.Count - 1 || Repeats && Shots[index].Hold > 0))
        {
            into -= Shots[index].Hold;
            index = (index + 1) % Shots.Count;
        }
        var shot = Shots[index];
        shot.Camera.UpdateState(deltaTime);
        if (into >= shot.Blend || time == into)
            return shot.Camera.State;
        var before = Shots[(index + Shots.Count - 1) % Shots.Count].Camera;
        before.UpdateState(deltaTime);
        var t = into / shot.Blend;
        return CameraState.Blend(before.State, shot.Camera.State, t * t * (3 - 2 * t));
    }
}
