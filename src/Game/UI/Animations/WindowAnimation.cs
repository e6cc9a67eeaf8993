using Drayline.UI;
using Velmora.Engine.Tweens;

namespace Velmora.UI;

/// <summary>A movement of a window's template that the transitions play and wait for.</summary>
public class WindowAnimation : TweenAnimation
{
    /// <summary>Off for what goes on while the window is shown, such as a blinking lamp: nobody waits for its end.</summary>
    public bool IsAwaited { get; set; } = true;

    public static void WhenAllEnd(List<WindowAnimation> animations, Action onEnd)
    {
        var pending = animations.Count;
        if (pending == 0)
        {
            onEnd();
            return;
        }
        foreach (var animation in animations)
            animation.Tween.OnStop(() =>
            {
                animation.Tween.OnStop(null);
                if (--pending == 0)
                    onEnd();
            });
    }

    /// <summary>Jumps to the end, which also ends a running show.</summary>
    public static void CompleteAll(Window window)
    {
        foreach (var animation in window.WindowAnimations)
            animation.Tween.Complete();
    }
}
