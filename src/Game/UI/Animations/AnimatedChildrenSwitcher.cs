/*
 * Enabling hides the children and builds one looping sequence over those present at that moment;
 * disabling kills it. A child added later joins only at the next enabling.
 */
using Velmora.Engine.Tweens;

namespace Drayline.UI;

/// <summary>Shows its children in turn: each opens from a line, stays, and closes to a line again.</summary>
public sealed class AnimatedChildrenSwitcher : Component
{
    Sequence? _sequence;

    // Seconds.
    public float ShowingTime { get; set; } = 2;
    /// <summary>
    /// Opening and closing take this long each, so with the defaults a child's turn lasts 0.15 + 2
    /// + 0.15 = 2.3 seconds.
    /// </summary>
    public float SwitchHalfTime { get; set; } = 0.15f;

    public Ease ExpansionEase { get; set; } = Ease.OutQuad;
    public Ease CompressionEase { get; set; } = Ease.InQuad;

    protected override void OnEnable()
    {
        if (Transform.Children.Count == 0)
            return;
        _sequence = new();
        foreach (var child in Transform.Children.ToArray())
        {
            // Only the width changes; height and depth keep the child's own scale.
            void Squeeze(float width) => child.LocalScale = child.LocalScale with { X = width };
            child.Object.ActiveSelf = false;
            _sequence.Append(() => child.Object.ActiveSelf = true)
                .Append(child.Count(0, 1, SwitchHalfTime, Squeeze).With(ExpansionEase))
                .Wait(ShowingTime)
                .Append(child.Count(1, 0, SwitchHalfTime, Squeeze).With(CompressionEase))
                .Append(() => child.Object.ActiveSelf = false);
        }
        _sequence.Loop();
    }

    protected override void OnDisable() => _sequence?.Kill();
}
