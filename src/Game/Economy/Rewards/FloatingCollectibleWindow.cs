using System.Numerics;
using Drayline.Config;
using Drayline.Rewards;
using Drayline.UI.Windows;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Lets rewards fly from where they were shown to what holds them: the top bar, which counts up when the first one arrives, or the
/// buttons of the home screen. The player has them already; this only shows it.
/// </summary>
public sealed class FloatingCollectibleWindow : Window
{
    /// <summary>So many coins fly for one amount of money or experience.</summary>
    const int MULTUPLAY = 6;

    /// <summary>Seconds between two of them, so that they arrive as a stream.</summary>
    const float Spacing = 0.03f;

    /// <summary>Seconds for which the safe stays after a coin has arrived, to be read.</summary>
    const float SafeStay = 4;

    readonly Queue<FloatingCollectibleElement> _pool = [];
    readonly List<FloatingCollectibleElement> _flying = [];
    readonly Dictionary<Transform, Tween> _bumps = [];
    FloatingCollectibleElement _movableTransform = null!;
    RectTransform _destinationInventory = null!, _destinationGarage = null!, _destinationSafe = null!;
    UIGoldSafeAmount _goldSafeAmount = null!;
    Tween? _safeStay;

    /// <summary>Flights of which nothing has arrived yet. The top bar was held back once for each.</summary>
    int _uncounted;

    /// <summary>Seconds in which the place of arrival grows, stays and shrinks.</summary>
    public float ButtonUpDuration { get; set; } = 0.12f;
    public float ButtonUpStayDuration { get; set; } = 0.1f;
    public float ButtonDownDuration { get; set; } = 0.2f;

    /// <summary>Called once, when everything has arrived.</summary>
    public Action? AfterCompleteAnimations { get; set; }

    public override WindowPriority Priority { get => WindowPriority.AboveTopPanel; set { } }
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;
    public override bool OnBackKey() => false;

    TopPanel? TopPanel => _manager.FindWindow<TopPanel>() is { IsShowing: true } panel ? panel : null;

    protected override void OnWake()
    {
        _movableTransform.Object.ActiveSelf = false;
        _pool.Enqueue(_movableTransform);
    }

    public void SetCollectible(IEnumerable<Collectible> collectibles, Transform startTransform)
    {
        Collectible[] elements = [.. collectibles.SelectMany(collectible => Enumerable.Repeat(collectible, GetElementCount(collectible.Type)))];
        HoldBack(elements.Distinct());
        if (elements.Length == 0)
        {
            _manager.FindWindow<TopPanel>()?.PlayProfileChangedAnimation();
            Complete();
            return;
        }
        ShowUp();
        for (var i = 0; i < elements.Length; i++)
            Fly(elements[i], startTransform, elements.Length == 1 ? null : (i + 1) * 360f / elements.Length, i * Spacing);
    }

    /// <summary>One element, whatever it is.</summary>
    public void SetCollectible(Collectible collectible, Transform startTransform)
    {
        HoldBack([collectible]);
        ShowUp();
        Fly(collectible, startTransform, null, 0);
    }

    int GetElementCount(RewardType type) => type switch
    {
        RewardType.Truck => 0,
        // A bar that is not shown has no place to fly to.
        RewardType.Cash or RewardType.Gold or RewardType.Respect =>
            Bar(type) is not null && Managers.Tutorial.IsStepCompleted(MVVM.Models.TutorialGlobalStepsEnum.TruckBuy) ? MULTUPLAY : 0,
        RewardType.Fuel or RewardType.RouletteChips => Bar(type) is not null ? 1 : 0,
        _ => 1,
    };

    void HoldBack(IEnumerable<Collectible> collectibles)
    {
        int Sum(RewardType type) => collectibles.Where(collectible => collectible.Type == type).Sum(static collectible => collectible.Amount);
        TopPanel?.ShowBeforeReward(Sum(RewardType.Cash), Sum(RewardType.Gold));
    }

    void ShowUp()
    {
        _uncounted++;
        if (IsShowing)
            return;
        _manager.Show(this, Transitions.WindowTransitions.InstantFadeWithoutBlock, WindowPriority.AboveTopPanel);
        // A new window has no size before the frame's layout, and all its places lie in its middle.
        LayoutQueue.Force((RectTransform)Transform);
    }

    /// <param name="angle">Degrees in the ring around the start; none stays there.</param>
    void Fly(Collectible collectible, Transform startTransform, float? angle, float delay)
    {
        var element = _pool.TryDequeue(out var idle) ? idle : Template.Copy(_movableTransform, Transform);
        _flying.Add(element);
        element.DestinationArrived += OnArrived;
        element.AnimationComplete += OnEnded;

        var start = Middle(startTransform);
        var ring = start;
        if (angle is { } degrees)
        {
            var (sin, cos) = MathF.SinCos((degrees + Rand.Logistic(0, 4)) * MathF.PI / 180);
            ring += new Vector3(-sin, cos, 0) * Rand.Next(-125, -75);
        }
        var destination = Destination(collectible.Type);
        if (IsStandIn(destination))
            destination.Object.ActiveSelf = true;
        element.SetCollectible(collectible, start, ring, Middle(destination), delay);
    }

    Vector3 Middle(Transform place)
    {
        if (place is not RectTransform rect)
            return Transform.ToLocal(place.Position);
        return new(rect.RectIn(Transform).Centre, 0);
    }

    RectTransform Destination(RewardType type)
    {
        var home = _manager.FindWindow<MainWindow>();
        return type switch
        {
            RewardType.ItemUncommon or RewardType.ItemRare or RewardType.ItemEpic => IfShown(home?.ButtonInventory.RectTransform),
            RewardType.Truck => IfShown(home?.ButtonGarageCollection.RectTransform) ?? _destinationGarage,
            RewardType.SafeGold => _destinationSafe,
            _ => Bar(type),
        } ?? _destinationInventory;
    }

    RectTransform? Bar(RewardType type) => IfShown(type switch
    {
        RewardType.Cash => TopPanel?.CashLabelTransform,
        RewardType.Gold => TopPanel?.GoldLabelTransform,
        RewardType.Fuel => TopPanel?.FuelLabelTransform,
        RewardType.RouletteChips => TopPanel?.RouletteChipsTransform,
        _ => TopPanel?.RespectLabelTransform,
    });

    static RectTransform? IfShown(RectTransform? place) => place is { Object.IsActive: true } ? place : null;

    bool IsStandIn(RectTransform place) => place == _destinationInventory || place == _destinationGarage || place == _destinationSafe;

    void OnArrived(FloatingCollectibleElement element)
    {
        element.DestinationArrived -= OnArrived;
        if (element.RewardType == RewardType.SafeGold)
            CountSafe();
        if (element.RewardType is RewardType.Cash or RewardType.Gold or RewardType.Fuel or RewardType.Respect)
            Count();
        else if (element.RewardType is not (RewardType.None or RewardType.RaceHighStakes or RewardType.RouletteChips))
            Bump(Destination(element.RewardType));
    }

    void Count()
    {
        for (; _uncounted > 0; _uncounted--)
            _manager.FindWindow<TopPanel>()?.PlayProfileChangedAnimation();
    }

    void Bump(RectTransform place)
    {
        if (_bumps.Remove(place, out var running))
            running.Kill();
        _bumps[place] = new Sequence()
            .Append(place.ScaleTo(1.4f, ButtonUpDuration))
            .Wait(ButtonUpStayDuration)
            .Append(place.ScaleTo(1, ButtonDownDuration))
            .Of(this).InRealTime();
    }

    void OnEnded(FloatingCollectibleElement element)
    {
        element.AnimationComplete -= OnEnded;
        _flying.Remove(element);
        _pool.Enqueue(element);
        EndWhenAllHaveLanded();
    }

    void CountSafe()
    {
        _goldSafeAmount.UpdateAmount();
        _safeStay?.Kill();
        _safeStay = new Sequence().Wait(SafeStay).Of(this).InRealTime().OnEnd(() =>
        {
            _safeStay = null;
            EndWhenAllHaveLanded();
        });
    }

    void EndWhenAllHaveLanded()
    {
        if (_flying.Count > 0)
            return;
        if (_safeStay is null)
        {
            _manager.Hide(this, Transitions.WindowTransitions.InstantFadeWithoutBlock);
            return;
        }
        // Nobody has to wait for the safe to go.
        Count();
        Complete();
    }

    protected override void OnDeactivate()
    {
        // Closed in the middle of a flight, by the start of another scene: nothing stays half done.
        foreach (var element in _flying)
        {
            element.DestinationArrived -= OnArrived;
            element.AnimationComplete -= OnEnded;
            element.Object.ActiveSelf = false;
            _pool.Enqueue(element);
        }
        _flying.Clear();
        foreach (var (place, bump) in _bumps)
        {
            bump.Kill();
            place.LocalScale = Vector3.One;
        }
        _bumps.Clear();
        _safeStay?.Kill();
        _safeStay = null;
        foreach (var standIn in new[] { _destinationInventory, _destinationGarage, _destinationSafe })
            standIn.Object.ActiveSelf = false;
        Count();
        Complete();
        base.OnDeactivate();
    }

    void Complete()
    {
        var then = AfterCompleteAnimations;
        AfterCompleteAnimations = null;
        then?.Invoke();
    }
}
