using Velmora.Engine.Animation;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Fades its part of a window in while a parameter of the animator above has a value, and out when it has another. So independent
/// switches need no states of their own.
/// </summary>
[Needs(typeof(CanvasGroup))]
public sealed class AnimatorFade : Component
{
    Animator animator = null!;
    CanvasGroup group = null!;
    Tween? fade;
    bool? isShown;

    public string Parameter { get; set; } = "";
    public int Value { get; set; } = 1;

    /// <summary>Seconds.</summary>
    public float Duration { get; set; } = 0.15f;

    protected override void OnWake()
    {
        animator = Object.GetAbove<Animator>() ?? throw new InvalidOperationException($"There is no animator above {Object.Name}.");
        group = Get<CanvasGroup>()!;
    }

    protected override void OnEnable() => isShown = null;

    protected override void OnUpdate()
    {
        var show = animator.GetInteger(Parameter) == Value;
        if (show == isShown)
            return;
        var isFirst = isShown is null;
        isShown = show;
        group.BlocksPointer = group.Interactable = show;
        fade?.Kill();
        var alpha = show ? 1 : 0;
        if (isFirst)
            group.Alpha = alpha;
        else
            fade = group.FadeTo(alpha, Duration).Of(this).InRealTime();
    }
}
