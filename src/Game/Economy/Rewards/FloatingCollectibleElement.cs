using System.Numerics;
using Drayline.Config;
using Drayline.Rewards;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The burst of light where a reward arrives.</summary>
public sealed class UIBoomParticles : Component
{
    Graphic _outerShining = null!, _centerShining = null!;

    public RewardType Type { get; set; }

    protected override void OnStart()
    {
        if (Type != RewardType.None)
            UpdateColors(Type);
    }

    public void UpdateColors(RewardType rewardType) => UpdateColors(RewardParticlesConstants.GetColors(rewardType));
    public void UpdateColors(int tier) => UpdateColors(RewardParticlesConstants.GetColors((CarTierEnum)tier));
    public void UpdateColors(Colour colour) => UpdateColors(RewardParticlesConstants.GetColors(colour));

    public void UpdateColors(RewardParticlesConstants.Colors colors)
    {
        _outerShining.Colour = colors.SphereParticlesColor;
        _centerShining.Colour = colors.StreachedParticlesColor;
    }
}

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
        _moveAndScaleAnimation?.Complete();
        RewardType = collectible.Type;
        _cashCoin.ActiveSelf = RewardType == RewardType.Cash;
        _goldCoin.ActiveSelf = RewardType == RewardType.Gold;
        _exp.ActiveSelf = RewardType == RewardType.Respect;
        var isCoin = RewardType is RewardType.Cash or RewardType.Gold or RewardType.Respect;
        _uiCollectible.Object.ActiveSelf = !isCoin;
        if (!isCoin)
            _uiCollectible.UpdateCollectible(collectible, enableParticles: false);

        _boomParticles.Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        Transform.LocalPosition = start;
        Transform.LocalScale = Vector3.One;
        var path = Path(ring, finish);
        _moveAndScaleAnimation = new Sequence()
            .Append(Transform.MoveTo(ring, MoveDelaySeconds).With(Ease.OutQuad))
            .Wait(RingPause + delay)
            .Append(((ValueTween<float>)this.Count(0, 1, MoveDurationSeconds, part => Transform.LocalPosition = path.At(part))).With(Ease.InQuad))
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
        _boomParticles.Transform.LocalScale = Vector3.One;
        _boomParticles.Object.ActiveSelf = true;
        _boomParticles.UpdateColors(RewardType);
        DestinationArrived?.Invoke(this);
    }

    void End()
    {
        _moveAndScaleAnimation = null;
        Object.ActiveSelf = false;
        AnimationComplete?.Invoke(this);
    }

    CurvedPath Path(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var length = way.Length();
        var side = length > 0 ? Vector3.Cross(way / length, Vector3.UnitZ) : Vector3.Zero;
        var bend = from + way * (float)Rand.Uniform(0.15, 0.35) + side * (float)Rand.Uniform(-0.5, 0.5) * length * WaveAmplitude;
        return new CurvedPath(from, bend, to);
    }
}

/// <summary>A smooth way through three points, walked at an even pace.</summary>
public sealed class CurvedPath
{
    const int PiecesPerPart = 10;

    readonly Vector3[] _points = new Vector3[2 * PiecesPerPart + 1];
    readonly float[] _walked = new float[2 * PiecesPerPart + 1];

    public CurvedPath(Vector3 from, Vector3 through, Vector3 to)
    {
        // Beyond its ends the curve would go straight on.
        ReadOnlySpan<Vector3> knots = [2 * from - through, from, through, to, 2 * to - through];
        for (var i = 0; i < _points.Length; i++)
        {
            var part = Math.Min(i / PiecesPerPart, 1);
            _points[i] = Between(knots.Slice(part, 4), (float)(i - part * PiecesPerPart) / PiecesPerPart);
            if (i > 0)
                _walked[i] = _walked[i - 1] + Vector3.Distance(_points[i - 1], _points[i]);
        }
    }

    /// <param name="part">0 at the beginning, 1 at the end.</param>
    public Vector3 At(float part)
    {
        var wanted = Math.Clamp(part, 0, 1) * _walked[^1];
        var next = Array.FindIndex(_walked, walked => walked >= wanted);
        if (next <= 0)
            return next == 0 ? _points[0] : _points[^1];
        return Vector3.Lerp(_points[next - 1], _points[next], (wanted - _walked[next - 1]) / (_walked[next] - _walked[next - 1]));
    }

    /// <summary>Catmull and Rom's curve between the two points in the middle.</summary>
    static Vector3 Between(ReadOnlySpan<Vector3> p, float t) => 0.5f * (2 * p[1] + (p[2] - p[0]) * t
        + (2 * p[0] - 5 * p[1] + 4 * p[2] - p[3]) * t * t + (3 * p[1] - p[0] - 3 * p[2] + p[3]) * t * t * t);
}
