/*
 * Runs the light and the rim lamps of a wheel. Setup spreads the lamps over the rim and rests the
 * wheel. While the state is Roll, each call of MoveTo turns the light to a cell and advances the
 * lamps; in the other states OnUpdate advances them by time. Both paths share the counter _beat,
 * from which Beat works out which lamps are bright.
 */
using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

public enum RouletteAnimationState
{
    Idle,
    Roll,

    /// <summary>The light has stopped, and blinks.</summary>
    Highlight,
    Rewarding,
}

/// <summary>The light that runs round the wheel, and the lamps of the rim, which run with it.</summary>
public sealed class UIRouletteCollectibleFrame : Component
{
    const int LampsOfCell = 2;
    const float LampRadius = 437, DimLamp = 0.25f;

    /// <summary>Seconds in which the lamps of a resting wheel take turns.</summary>
    const float IdleStep = 0.6f;

    SceneObject _parentOfImages = null!;
    List<RingSector> _sectors = [];
    RectTransform _lamps = null!;
    CanvasGroup[] _lampViews = [];
    float _sinceStep;
    int _beat;

    /// <summary>Seconds between two blinks.</summary>
    public float HighlightStep { get; set; } = 0.11f;

    /// <summary>Seconds of blinking.</summary>
    public float HighlightDuration { get; set; } = 1.1f;

    public RouletteAnimationState State
    {
        get;
        set
        {
            (field, _sinceStep) = (value, 0);
            // Besides hiding the light at rest, this brings it back when a blink had left it off
            // at the moment the state changed.
            _parentOfImages.ActiveSelf = value != RouletteAnimationState.Idle;
        }
    }

    public void Setup(int cells)
    {
        _sectors.ForEach(sector => sector.Degrees = 360f / cells);
        var lamps = cells * LampsOfCell;
        _lampViews = CollectionInstantiator.Update<CanvasGroup, int>(_lamps, Enumerable.Range(0, lamps), (lamp, i) =>
        {
            // The half step keeps lamps off angle 0: with 8 cells there are 16 lamps, 22.5 degrees
            // apart, the first at 11.25.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / lamps);
            ((RectTransform)lamp.Transform).AnchoredPosition = new Vector2(sin, cos) * LampRadius;
        });
        State = RouletteAnimationState.Idle;
        Beat();
    }

    public void MoveTo(int cell, int cells)
    {
        _parentOfImages.Transform.LocalRotation = UIRouletteCollectible.TurnOf(cell, cells);
        Beat();
    }

    protected override void OnUpdate()
    {
        _sinceStep += Platform.Clock.DeltaTime;
        // A rolling wheel takes its beats from MoveTo, so the timer must not add its own.
        if (State == RouletteAnimationState.Roll || _sinceStep < (State == RouletteAnimationState.Highlight ? HighlightStep : IdleStep))
            return;
        _sinceStep = 0;
        Beat();
        if (State == RouletteAnimationState.Highlight)
            _parentOfImages.ActiveSelf = !_parentOfImages.ActiveSelf;
    }

    void Beat()
    {
        _beat++;
        // In Highlight all lamps share one parity and flash together. Otherwise neighbours differ:
        // at beat 3, lamp 0 is dim and lamp 1 bright.
        for (var i = 0; i < _lampViews.Length; i++)
            _lampViews[i].Alpha = (State == RouletteAnimationState.Highlight ? _beat : _beat + i) % 2 == 0 ? 1 : DimLamp;
    }
}
