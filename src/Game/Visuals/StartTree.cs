using System.Numerics;
using Drayline.Core.Events;
using Drayline.Events;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>The lights between the lanes: white when the trucks stand, three amber ones for the countdown, green to go.</summary>
public sealed class StartTree : Component
{
    // From the top down, as the scene numbers its bulbs. The last one is red, for a start too early.
    static readonly Colour[] _colours =
    [
        new(1, 0.93f, 0.72f), new(1, 0.5f, 0.05f), new(1, 0.5f, 0.05f), new(1, 0.5f, 0.05f), new(0.08f, 1, 0.3f), new(1, 0.1f, 0.06f),
    ];
    const int Stage = 0, FirstAmber = 1, AmberCount = 3, Green = 4;

    GlowCards? _glows;
    bool _isGreen;

    protected override void OnEnable()
    {
        EventSystem<RacePreCountdownGameEvent>.Subscribe(OnStaged);
        EventSystem<RaceCountDownGameEvent>.Subscribe(OnCountDown);
        _glows = Object.GetOrAdd<GlowCards>();
    }

    protected override void OnDisable()
    {
        EventSystem<RacePreCountdownGameEvent>.Unsubscribe(OnStaged);
        EventSystem<RaceCountDownGameEvent>.Unsubscribe(OnCountDown);
    }

    protected override void OnLateUpdate()
    {
        // The race's camera looks back at the trucks.
        if (Scenery.Current is { } scenery && Platform.Graphics.MainCamera is { } camera && scenery.PointAtStart("Tree_L_0") is { } bulb)
            _glows!.Enabled = scenery.ShowsStartLights = !_isGreen || camera.Transform.Position.X < bulb.X;
    }

    void OnStaged(RacePreCountdownGameEvent gameEvent) => Light(1 << Stage);

    void OnCountDown(RaceCountDownGameEvent gameEvent)
    {
        var ambers = Math.Clamp(AmberCount + 1 - gameEvent.RemainSeconds, 0, AmberCount);
        Light(gameEvent.RemainSeconds <= 0 ? 1 << Green : 1 << Stage | (1 << ambers) - 1 << FirstAmber);
    }

    void Light(int bulbs)
    {
        _isGreen = (bulbs >> Green & 1) != 0;
        if (Scenery.Current is not { } scenery)
            return;
        var shown = new List<(Vector3, float, Colour)>();
        for (var bulb = 0; bulb < _colours.Length; bulb++)
            if ((bulbs >> bulb & 1) != 0)
                foreach (var side in new[] { 'L', 'R' })
                    if (scenery.PointAtStart($"Tree_{side}_{bulb}") is { } place)
                    {
                        // A wide soft glow, and the bright glass in it.
                        shown.Add((place, bulb == Stage ? 0.6f : 1.3f, _colours[bulb] * 0.8f));
                        shown.Add((place, bulb == Stage ? 0.2f : 0.36f, _colours[bulb]));
                    }
        _glows!.Set(shown);
    }
}
