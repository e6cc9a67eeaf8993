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
    Tween? _fade;
    bool? _isShown;

    public string Parameter { get; set; } = "";
    public int Value { get; set; } = 1;

    /// <summary>Seconds.</summary>
    public float Duration { get; set; } = 0.15f;

    Animator Animator => field ??= Object.GetAbove<Animator>() ?? throw new InvalidOperationException($"No animator above {Object.Name}.");
    CanvasGroup Group => field ??= Get<CanvasGroup>()!;

    protected override void OnEnable() => _isShown = null;

    protected override void OnUpdate()
    {
        var show = Animator.GetInteger(Parameter) == Value;
        if (show == _isShown)
            return;
        var isFirst = _isShown is null;
        _isShown = show;
        Group.BlocksPointer = Group.Interactable = show;
        _fade?.Kill();
        var alpha = show ? 1 : 0;
        if (isFirst)
            Group.Alpha = alpha;
        else
            _fade = Group.FadeTo(alpha, Duration).Of(this).InRealTime();
    }
}
