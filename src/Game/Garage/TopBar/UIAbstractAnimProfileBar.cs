using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Shows a value of the player. While snapshots wait it keeps the old one, until <see cref="PlayProfileChangedAnimation"/>
/// counts from there to the new one.
/// </summary>
public abstract class UIAbstractAnimProfileBar : Component
{
    /// <summary>What a bar showed at one moment.</summary>
    public abstract record ProfileStack;

    protected Tween? sequenceAnim;

    protected Queue<ProfileStack> Stack { get; } = [];
    protected bool IsHeldBack => Stack.Count > 0;
    public RectTransform RectTransform => (RectTransform)Transform;

    public void SetIgnoreNextProfileChange()
    {
        if (IsRunning)
            Stack.Enqueue(PopProfile());
    }

    public abstract void PlayProfileChangedAnimation();

    /// <summary>The present values.</summary>
    protected abstract ProfileStack PopProfile();

    /// <summary>Undoes whatever an animation has changed, and shows the present values.</summary>
    protected abstract void ResetAnimateInfluence();

    /// <summary>The next snapshot; none when nothing was held back, or when all of it is being counted already.</summary>
    protected T? TakeSnapshot<T>() where T : ProfileStack
    {
        if (!Stack.TryDequeue(out var snapshot))
            return null;
        var now = PopProfile();
        if (snapshot == now && sequenceAnim is { IsActive: true })
            return null;
        // The first one counts up to now, so the others have only what is still to come.
        for (var waiting = Stack.Count; waiting > 0; waiting--)
        {
            Stack.Dequeue();
            Stack.Enqueue(now);
        }
        StopAnimation();
        return (T)snapshot;
    }

    protected void StopAnimation()
    {
        if (sequenceAnim is not { IsActive: true } running)
            return;
        sequenceAnim = null;
        running.Kill();
        ResetAnimateInfluence();
    }

    protected override void OnDisable()
    {
        Stack.Clear();
        StopAnimation();
    }
}
