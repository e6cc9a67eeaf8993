/*
 * Plays one clip from start to end through a ClipPlayer, without parameters or ways. Play shows
 * the first moment at once; after that the loop's animation phase calls Update, which moves the
 * time, shows the tracks, calls the events passed and raises Finished at the end. Disabling the
 * component stops it without Finished.
 */
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Animation;

/// <summary>Plays the first state of an animation file once and tells when it has ended.</summary>
public class Timeline : Component
{
    ClipPlayer? player;
    ClipState? clip;
    IDisposable? turn;

    /// <summary>Name of a file below <c>content/animations</c>.</summary>
    public string Clip
    {
        get;
        set
        {
            field = value;
            Use(Platform.Resources.Load<AnimatorGraph>("animations/" + value) ?? throw new FormatException($"There is no animation {value}."));
        }
    } = "";

    public bool PlaysByItself { get; set; } = true;
    public bool UsesRealTime { get; set; }
    public float Time { get; private set; }
    public float Length => clip?.Length ?? 0;
    public bool IsPlaying { get; private set; }

    public event Action? Finished;

    public void Use(AnimatorGraph graph) => clip = graph.Start;

    public void Play()
    {
        Time = 0;
        IsPlaying = clip != null;
        player ??= new ClipPlayer(Object);
        if (clip == null)
            return;
        player.Show(clip.Tracks, 0);
        // Starts just below 0 so that events at 0 are called too.
        player.Call(clip.Events, -1e-6f, 0);
    }

    public void Stop() => IsPlaying = false;

    void Update(float deltaTime)
    {
        if (!IsPlaying || clip == null)
            return;
        var last = Time;
        Time = Math.Min(Time + deltaTime, clip.Length);
        player!.Show(clip.Tracks, Time);
        if (Time > last)
            player.Call(clip.Events, last, Time);
        // An event may have called Stop or Play just now. After Stop, Finished is not raised;
        // after Play, the time is back at 0 and the clip goes on.
        if (Time < clip.Length || !IsPlaying)
            return;
        // Cleared first, so that a handler of Finished can call Play again.
        IsPlaying = false;
        Finished?.Invoke();
    }

    protected internal override void OnEnable()
    {
        var clock = Platform.Clock;
        turn = Platform.Loop.Add(Phase.Animation, () => Update(UsesRealTime ? clock.UnscaledDeltaTime : clock.DeltaTime));
        if (PlaysByItself)
            Play();
    }

    protected internal override void OnDisable()
    {
        turn?.Dispose();
        Stop();
    }
}
