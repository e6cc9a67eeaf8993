/*
 * Flies one reward picture from its start out to the ring and on to its finish, then shows a burst
 * and hides itself. SetCollectible picks the picture, lets Flight compute the curve and starts one
 * sequence; its callbacks are Arrive, at the end of the curve, and End, after the burst. A
 * listener can therefore count the reward on DestinationArrived while the burst still shows, and
 * take the element back on AnimationComplete, when it is hidden.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Rewards;
using Velmora.Engine.Tweens;

namespace Drayline.UI;

/// <summary>One coin or reward on its way: out into a ring first, then along a curve to its place, getting smaller.</summary>
public sealed class FloatingCollectibleElement : Component
{
    /// <summary>Seconds that it hangs in the ring.</summary>
    const float RingPause = 0.2f;

    UICollectible _uiCollectible = null!;
    UIBoomParticles _boomParticles = null!;
    SceneObject _cashCoin = null!, _goldCoin = null!, _exp = null!;
    Sequence? _moveAndScaleAnimation;

    /// <summary>Seconds.</summary>
    public float MoveDelaySeconds { get; set; } = 0.25f;
    public float MoveDurationSeconds { get; set; } = 0.55f;
    public float BoomSeconds { get; set; } = 0.25f;

    /// <summary>How far the path bends to the side, as a part of its length.</summary>
    public float WaveAmplitude { get; set; } = 0.5f;

    public RewardType RewardType { get; private set; }

    public event Action<FloatingCollectibleElement>? DestinationArrived;
    public event Action<FloatingCollectibleElement>? AnimationComplete;

    /// <param name="start">All places are measured in the parent.</param>
    /// <param name="delay">Seconds that it hangs in the ring longer than the first one.</param>
    public void SetCollectible(Collectible collectible, Vector3 start, Vector3 ring, Vector3 finish, float delay = 0)
    {
        // An earlier flight is ended before type and pictures change, so that two sequences do not
        // pull at one transform.
        _moveAndScaleAnimation?.Complete();
        RewardType = collectible.Type;
        _cashCoin.ActiveSelf = RewardType == RewardType.Cash;
        _goldCoin.ActiveSelf = RewardType == RewardType.Gold;
        _exp.ActiveSelf = RewardType == RewardType.Respect;
        var isCoin = RewardType is RewardType.Cash or RewardType.Gold or RewardType.Respect;
        _uiCollectible.Object.ActiveSelf = !isCoin;
        if (!isCoin)
            _uiCollectible.UpdateCollectible(collectible, enableParticles: false);

        // End hides only the element as a whole, so in a reused one the burst is still switched on
        // from last time.
        _boomParticles.Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        Transform.LocalPosition = start;
        Transform.LocalScale = Vector3.One;
        var flight = Flight(ring, finish);
        // With the default times and no delay it leaves the ring after 0.45 s, arrives at 1 s and
        // ends at 1.25 s. The shrinking is joined to the curve and lasts as long.
        _moveAndScaleAnimation = new Sequence()
            .Append(Transform.MoveTo(ring, MoveDelaySeconds).With(Ease.OutQuad))
            .Wait(RingPause + delay)
            .Append(((ValueTween<float>)this.Count(0, 1, MoveDurationSeconds, part => Transform.LocalPosition = Along(flight, part))).With(Ease.InQuad))
            .Join(Transform.ScaleTo(0.45f, MoveDurationSeconds).With(Ease.InQuad))
            .Append(Arrive)
            .Append(_boomParticles.Transform.ScaleTo(2.4f, BoomSeconds))
            .Append(End);
        _moveAndScaleAnimation.Of(this).InRealTime();
    }

    protected override void OnDisable()
    {
        _moveAndScaleAnimation?.Kill();
        _moveAndScaleAnimation = null;
    }

    void Arrive()
    {
        UISounds.Play(SoundsEnum.ClickBuy);
        _cashCoin.ActiveSelf = _goldCoin.ActiveSelf = _exp.ActiveSelf = _uiCollectible.Object.ActiveSelf = false;
        // The last burst left the scale at 2.4.
        _boomParticles.Transform.LocalScale = Vector3.One;
        _boomParticles.Object.ActiveSelf = true;
        _boomParticles.UpdateColors(RewardType);
        DestinationArrived?.Invoke(this);
    }

    void End()
    {
        // Cleared before the object goes inactive, since OnDisable kills whatever the field still
        // holds.
        _moveAndScaleAnimation = null;
        Object.ActiveSelf = false;
        AnimationComplete?.Invoke(this);
    }

    /// <summary>Points at even distances on a bow, so that the pace is that of the tween alone.</summary>
    Vector3[] Flight(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var length = way.Length();
        // At right angles to the way, in the plane of the screen. Without length there is no
        // direction, and the division would give NaN.
        var side = length > 0 ? Vector3.Cross(way / length, Vector3.UnitZ) : Vector3.Zero;
        // For a length of 400 and an amplitude of 0.5 the bend lies 60 to 140 along the way and up
        // to 100 to either side.
        var bend = from + way * (float)Rand.Uniform(0.15, 0.35) + side * (float)Rand.Uniform(-0.5, 0.5) * length * WaveAmplitude;
        if (length < 1)
            return [from, to];

        const int pieces = 30;
        var path = new Helpers.Path(default) { AutoSetControlPoints = true };
        path.MovePoint(0, new(from.X, from.Y));
        path.MovePoint(3, new(bend.X, bend.Y));
        path.AddSegment(new(to.X, to.Y));
        // The path is flat, so its points take the depth of the start. The finish is added so that
        // the flight ends exactly there.
        return [.. path.CalculateEvenlySpacedPoints(length / pieces, resolution: 4 / length).Select(point => new Vector3(point, from.Z)), to];
    }

    static Vector3 Along(Vector3[] points, float part)
    {
        // Needs two points or more. Of five points, part 0.6 gives place 2.4, which is 0.4 of the
        // way from point 2 to point 3. At part 1 the piece is held at 3, so that piece + 1 stays
        // inside the array.
        var place = Math.Clamp(part, 0, 1) * (points.Length - 1);
        var piece = Math.Min((int)place, points.Length - 2);
        return Vector3.Lerp(points[piece], points[piece + 1], place - piece);
    }
}
