using System.Runtime.CompilerServices;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Tweens;

/// <summary>
/// Something that changes over a time: a value on its way, or a sequence of them. It plays as soon as it is made, ends by
/// itself or with its target, and can be played again with <see cref="Restart"/>. Whoever awaits it goes on when it stops,
/// whatever stopped it.
/// </summary>
public abstract class Tween
{
    float position, delayLeft, delay;
    int loops = 1;
    bool hasStart;
    TaskCompletionSource? stopped;
    Action? whenEnded, whenStopped;

    /// <summary>Seconds of one loop, without the delay.</summary>
    public abstract float Duration { get; }

    /// <summary>With delay and loops; endless loops last for ever.</summary>
    public float TotalDuration => delay + (loops < 0 ? float.PositiveInfinity : Duration * loops);

    public bool IsPlaying { get; private set; }

    /// <summary>On its way, though it may be paused.</summary>
    public bool IsActive { get; private set; }

    public bool IsInRealTime { get; private set; }
    public bool SwingsBack { get; private set; }

    /// <summary>The object that is changed. When it is destroyed the tween ends and writes nothing more.</summary>
    public object? Target { get; private set; }

    protected Tween() => Restart();

    // Settings, to be written in one line behind the making of the tween.

    public Tween Of(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Runs on while the game's time stands.</summary>
    public Tween InRealTime(bool isInRealTime = true)
    {
        IsInRealTime = isInRealTime;
        return this;
    }

    public Tween After(float seconds)
    {
        delay = delayLeft = seconds;
        return this;
    }

    /// <param name="count">-1 for ever.</param>
    /// <param name="swingBack">Every second loop runs backwards.</param>
    public Tween Loop(int count = -1, bool swingBack = false)
    {
        loops = count;
        SwingsBack = swingBack;
        return this;
    }

    /// <summary>Replaces what was to happen at the end.</summary>
    public Tween OnEnd(Action? action)
    {
        whenEnded = action;
        return this;
    }

    /// <summary>After the end, and also when the tween is killed.</summary>
    public Tween OnStop(Action? action)
    {
        whenStopped = action;
        return this;
    }

    // Playing.

    /// <summary>Plays from the start, by default with the delay.</summary>
    public void Restart(bool withDelay = true)
    {
        position = 0;
        delayLeft = withDelay ? delay : 0;
        if (hasStart)
            ShowStart();
        IsPlaying = IsActive = true;
        TweenRunner.Current.Add(this);
    }

    public void Pause() => IsPlaying = false;
    public void Play() => IsPlaying = IsActive;

    /// <summary>Goes back to the start and waits there.</summary>
    public void Rewind()
    {
        Restart();
        Pause();
    }

    /// <summary>Jumps to the end, with everything that happens there. An endless one ends where its loop does.</summary>
    public void Complete()
    {
        if (!IsActive)
            return;
        Begin();
        if (!IsTargetGone)
            ShowEnd();
        End();
    }

    /// <summary>Stops at once; the value stays as it is.</summary>
    public void Kill()
    {
        if (IsActive)
            Stop();
    }

    /// <summary>Stops every tween that is on its way. One that rests can still be played again.</summary>
    public static void StopAll() => TweenRunner.Current.KillAll(static _ => true);

    public static void KillAllOf(object target) => TweenRunner.Current.KillAll(tween => tween.Target == target);

    /// <summary>Cancelling ends the wait and leaves the tween on its way.</summary>
    public Task Wait(CancellationToken token = default)
    {
        if (!IsActive)
            return Task.CompletedTask;
        stopped ??= new TaskCompletionSource();
        return token.CanBeCanceled ? stopped.Task.WaitAsync(token) : stopped.Task;
    }

    public TaskAwaiter GetAwaiter() => Wait().GetAwaiter();

    internal void Advance(float seconds)
    {
        if (!IsPlaying)
            return;
        if (IsTargetGone)
        {
            End();
            return;
        }
        if (delayLeft > 0)
        {
            delayLeft -= seconds;
            if (delayLeft > 0)
                return;
            seconds = -delayLeft;
        }
        Begin();
        position += seconds;
        if (loops >= 0 && position >= Duration * loops)
        {
            ShowEnd();
            // What it showed may have stopped it.
            if (IsActive)
                End();
        }
        else
            ShowAt(position);
    }

    void Begin()
    {
        if (hasStart)
            return;
        hasStart = true;
        TakeStart();
    }

    void ShowAt(float seconds)
    {
        var loop = (int)(seconds / Duration);
        var time = seconds - loop * Duration;
        Show(SwingsBack && loop % 2 == 1 ? Duration - time : time, loop);
    }

    void ShowEnd()
    {
        var loop = Math.Max(0, loops - 1);
        Show(SwingsBack && loop % 2 == 1 ? 0 : Duration, loop);
    }

    /// <summary>For the sequence that this tween is a part of; the seconds count from its beginning there.</summary>
    internal void ShowInSequence(float seconds)
    {
        seconds -= delay;
        if (seconds < 0 || IsTargetGone)
            return;
        Begin();
        if (seconds >= Duration * loops)
            ShowEnd();
        else
            ShowAt(seconds);
    }

    internal void BecomePart()
    {
        IsPlaying = IsActive = false;
        TweenRunner.Current.Remove(this);
    }

    /// <summary>The first time: remember where the value stands, unless a start was given.</summary>
    protected abstract void TakeStart();

    protected virtual void ShowStart() => Show(0, 0);

    /// <param name="seconds">Within the loop.</param>
    protected abstract void Show(float seconds, int loop);

    bool IsTargetGone => Target is SceneObject { IsDestroyed: true } or Component { Object.IsDestroyed: true } or Transform { Object.IsDestroyed: true };

    void End()
    {
        // The end may start it anew.
        IsPlaying = IsActive = false;
        whenEnded?.Invoke();
        if (!IsActive)
            Stop();
    }

    void Stop()
    {
        IsPlaying = IsActive = false;
        whenStopped?.Invoke();
        var waiting = stopped;
        stopped = null;
        waiting?.TrySetResult();
    }
}
