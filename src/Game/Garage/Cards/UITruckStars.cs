/*
 * Switches on the first stars of a row, then brings the animations of the leading ones to their
 * end and restarts those of the others.
 */
using Velmora.Engine.Tweens;

namespace Drayline.UI;

/// <summary>A row of stars, of which the last ones arrive with a movement.</summary>
public sealed class UITruckStars : Component
{
    readonly List<SceneObject> _star = [];
    Dictionary<int, List<TweenAnimation>>? _animations;

    /// <summary>So many of the first stars stand at once.</summary>
    public int WithoutAnimation { get; set; } = int.MaxValue;

    /// <summary>
    /// Gathered once, at first use, and kept by the index of the star; inactive objects count too,
    /// since stars may be switched off at that moment.
    /// </summary>
    Dictionary<int, List<TweenAnimation>> Animations => _animations ??= Enumerable.Range(0, _star.Count)
        .ToDictionary(static i => i, i => _star[i].GetAllBelow<TweenAnimation>(alsoInactive: true));

    /// <summary>
    /// With five stars, SetAmount(4, 3) shows stars 0 to 3, of which only star 3 moves. Null keeps
    /// the earlier WithoutAnimation.
    /// </summary>
    public void SetAmount(int visibleCount, int? withoutAnimation = null)
    {
        if (visibleCount > _star.Count)
            throw new ArgumentOutOfRangeException(nameof(visibleCount), "Too many stars: change setting stars method.");
        WithoutAnimation = withoutAnimation ?? WithoutAnimation;
        for (var i = 0; i < _star.Count; i++)
            _star[i].ActiveSelf = i < visibleCount;
        Animate();
    }

    public void Animate()
    {
        for (var i = 0; i < _star.Count; i++)
            if (_star[i].IsActive)
                foreach (var animation in Animations[i])
                    if (i < WithoutAnimation)
                        animation.Tween.Complete();
                    else
                        animation.Restart();
    }
}
