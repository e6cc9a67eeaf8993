/*
 * Shows the player's fuel against the tank's limit with a countdown to the next unit, and counts
 * up when a held-back gain is released. OnEnable binds the label to the live fuel through Refresh,
 * which writes nothing while a snapshot waits or an animation runs. PlayProfileChangedAnimation
 * takes the snapshot and counts from it to the present fuel, and ResetAnimateInfluence then
 * returns the label to live values.
 */
using System.Globalization;
using Drayline.Core.Events;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Common;

/// <summary>Fuel of what the tank holds, with the way to more.</summary>
public sealed class FuelBar : UIAbstractAnimProfileBar
{
    sealed record FuelStack(int Fuel) : ProfileStack;

    static readonly Colour _overfull = new(0.89f, 0.79f, 1), _low = new(1, 0.52f, 0), _empty = new(1, 0, 0);

    Text _labelFuelAmount = null!;
    UITimerValue _timerValue = null!;
    UIButton _buttonGetMoreFuel = null!;
    CompositeDisposable _bindings = [];

    /// <summary>Seconds.</summary>
    public float ButtonUpDuration { get; set; } = 0.25f;
    public float TextAnimDuration { get; set; } = 0.8f;
    public float ButtonDownDuration { get; set; } = 0.25f;

    public int FuelAmount
    {
        set
        {
            var full = ConfigManager.FuelConfig.FuelMax;
            _labelFuelAmount.Text = string.Create(CultureInfo.InvariantCulture, $"{value}/{full}");
            // The first match wins. With a maximum of 50, 51 is overfull, 6 to 50 are white, 2 to
            // 5 are low, and 1 and 0 are empty.
            _labelFuelAmount.Colour = value > full ? _overfull : value > 5 ? Colour.White : value > 1 ? _low : _empty;
        }
    }

    public bool IsButtonEnabled { set => _buttonGetMoreFuel.Interactable = value; }

    static int Fuel => Managers.Player.Fuel.CurrentValue;

    protected override void OnEnable()
    {
        _bindings =
        [
            // A tank that was filled up gets nothing from the clock that still runs.
            Managers.Player.SecondsToNextFuel.CombineLatest(Managers.Player.Fuel, static (left, fuel) => fuel < ConfigManager.FuelConfig.FuelMax ? left : 0)
                .Subscribe(_timerValue.SetSeconds),
            Managers.Player.Fuel.Subscribe(_ => Refresh()),
            _buttonGetMoreFuel.OnClickAsObservable.Subscribe(static _ => MenuEventHelper.GetMoreFuel()),
        ];
    }

    protected override void OnDisable()
    {
        // The base clears the queue before it stops a running animation, so the Refresh at the end
        // of that stop is not held back.
        base.OnDisable();
        _bindings.Dispose();
    }

    void Refresh()
    {
        if (!IsHeldBack && sequenceAnim is not { IsActive: true })
            FuelAmount = Fuel;
    }

    protected override ProfileStack PopProfile() => new FuelStack(Fuel);

    public override void PlayProfileChangedAnimation()
    {
        if (TakeSnapshot<FuelStack>() is not { } before)
            return;
        if (before.Fuel >= Fuel)
        {
            // Written directly and not through Refresh, which would do nothing while further
            // snapshots wait.
            FuelAmount = Fuel;
            return;
        }
        sequenceAnim = new Sequence()
            .Append(Transform.ScaleTo(1.2f, ButtonUpDuration))
            .Append(this.Count(before.Fuel, Fuel, TextAnimDuration, amount => FuelAmount = (int)amount))
            .Append(Transform.ScaleTo(1, ButtonDownDuration))
            .Of(this).OnEnd(ResetAnimateInfluence);
    }

    protected override void ResetAnimateInfluence()
    {
        // Cleared first, because Refresh skips its write while this field holds an active tween.
        sequenceAnim = null;
        Transform.LocalScale = System.Numerics.Vector3.One;
        Refresh();
    }
}
