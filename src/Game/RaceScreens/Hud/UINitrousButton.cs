/*
 * A button that also works as the gauge of the nitrous bottle. While enabled it listens to the
 * race status and to the truck's NitrousUsed event: the start of the race shows one animation, and
 * use of the nitrous hides it and plays the activation effects. The fill level does not come from
 * these events but is handed in through SetNitrousAmount.
 */
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;
using Velmora.Utils.Extensions;

namespace Drayline.UI;

/// <summary>Fires the nitrous and shows what is left of it.</summary>
public sealed class UINitrousButton : UIButton
{
    Image _progressBarImage = null!;
    Transform? _arrowTransform;
    SceneObject? _afterRaceStartAnimation;
    List<SceneObject> _nitrousActivationAnimations = [];
    TweenAnimation? _mainContentScaleAnimation;
    /// <summary>
    /// Holds the subscriptions of the present enabling. Putting in a new set, or null, disposes the
    /// one before, so handlers do not pile up when the button is enabled again.
    /// </summary>
    readonly SerialDisposable _bindings = new();
    CancellationTokenSource _fading = new();

    /// <summary>Filled part of the picture when the bottle is full, and when it is empty.</summary>
    public float ProgressBarMaximumAmount { get; set; } = 0.72f;
    public float ProgressBarMinimumAmount { get; set; } = 0.28f;

    /// <summary>Degrees.</summary>
    public float ArrowMaximumAngle { get; set; } = -81;
    public float ArrowMinimumAngle { get; set; } = 81;

    protected override void OnEnable()
    {
        base.OnEnable();
        // Done before the race is looked up, so that effects of an earlier use are hidden even
        // when there is no race.
        Show(_nitrousActivationAnimations, false);
        if (RaceSceneController.Instance is not { } race)
            return;
        var all = new CompositeDisposable();
        _bindings.Disposable = all;
        all.Add(race.RaceStatus.Subscribe(status =>
        {
            if (status == RaceStatusEnum.InRace && _afterRaceStartAnimation is not null)
                _afterRaceStartAnimation.ActiveSelf = true;
        }));
        if (race.LocalCarController?.CarView.CarPhysics is { } truck)
        {
            truck.NitrousUsed += OnNitrousUsed;
            // The closure keeps this very truck, so the handler comes off the object it was put on
            // even if the race's local car has changed.
            all.Add(Disposable.Create(() => truck.NitrousUsed -= OnNitrousUsed));
        }
    }

    protected override void OnDisable()
    {
        _bindings.Disposable = null;
        base.OnDisable();
    }

    /// <param name="normalizedValue">The part that is used up: 0 full, 1 empty.</param>
    public void SetNitrousAmount(float normalizedValue)
    {
        var used = Math.Clamp(normalizedValue, 0, 1);
        // With the default limits and a quarter used, the fill is 0.28 + 0.75 * 0.44 = 0.61.
        _progressBarImage.FillAmount = ProgressBarMinimumAmount + (1 - used) * (ProgressBarMaximumAmount - ProgressBarMinimumAmount);
        // With the default angles the arrow stands at -81 when full and 81 when empty; a quarter
        // used gives 0.25 * 162 - 81 = -40.5.
        if (_arrowTransform is not null)
            _arrowTransform.LocalEuler = new(0, 0, used * (ArrowMinimumAngle - ArrowMaximumAngle) - ArrowMinimumAngle);
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public void SetIsActive(bool isActive)
    {
        // The running fade is stopped first, or two fades would pull the same group in opposite
        // directions. A cancelled source cannot be used again, hence the new one.
        _fading.Cancel();
        _fading = new CancellationTokenSource();
        if (Group is { } group)
            (isActive ? group.FadeInAsync(500, Ease.Linear, _fading.Token) : group.FadeOutAsync(500, Ease.Linear, _fading.Token)).RunLogged();
    }

    void OnNitrousUsed()
    {
        if (_afterRaceStartAnimation is not null)
            _afterRaceStartAnimation.ActiveSelf = false;
        _mainContentScaleAnimation?.Restart();
        Show(_nitrousActivationAnimations, true);
    }

    static void Show(List<SceneObject> objects, bool isShown)
    {
        foreach (var shown in objects)
            shown.ActiveSelf = isShown;
    }
}
