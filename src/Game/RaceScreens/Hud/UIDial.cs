/*
 * Draws the ticks of a gauge by copying sector templates around an arc. SetContent keeps the
 * scale's numbers and rebuilds only when one of them differs; Rebuild removes the old ticks, works
 * out the finest step from all layers together, and asks LayerOf which template belongs at each
 * tick.
 */
using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One kind of tick: each layer splits a step of the layer above it.</summary>
[Needs(typeof(UISector))]
public sealed class SectorLayer : Component
{
    public string ValueFormat { get; set; } = "0";
    /// <summary>
    /// Into how many parts this layer splits a step of the layer above; for the first layer, a step
    /// of the whole scale.
    /// </summary>
    public int ScaleDivideValue { get; set; } = 1;
    public UISector SectorTemplate => Get<UISector>()!;
}

/// <summary>The scale of a gauge. Its ticks are made when the scale changes, which is once a truck.</summary>
public sealed class UIDial : Component
{
    Transform _sectorsRoot = null!;
    (float MaxValue, float Scale, float ValueScale, float StartAngle, float AmountAngle) _content = (10, 1000, 100, 0, 180);

    public float Radius { get; set; } = 1;

    /// <summary>The coarsest first.</summary>
    public SectorLayer[] SectorLayers { get; set; } = [];

    public void SetContent(float maxValue, float scale, float valueScale, float startAngle, float amountAngle)
    {
        var next = (maxValue, scale, valueScale, startAngle, amountAngle);
        if (next == _content)
            return;
        _content = next;
        Rebuild();
    }

    void Rebuild()
    {
        var (maxValue, scale, valueScale, startAngle, amountAngle) = _content;
        if (scale < float.Epsilon || maxValue < float.Epsilon || SectorLayers.Length == 0)
            return;
        // The loop ends only because each child leaves the list at once; a delayed destruction
        // would keep it running.
        while (_sectorsRoot.Children.Count > 0)
            _sectorsRoot.Children[^1].Object.DestroyNow();

        // With scale 1000 and layers dividing by 1, 2 and 5 there are 10 ticks per scale, 100
        // apart. A maximum of 8000 over 180 degrees then gives 2.25 degrees a tick and 81 ticks,
        // the one at 0 included.
        var ticksInScale = SectorLayers.Aggregate(1, static (all, layer) => all * layer.ScaleDivideValue);
        var valueStep = scale / ticksInScale;
        var angleStep = amountAngle * valueStep / maxValue;
        var count = (int)(maxValue / valueStep) + 1;
        for (var tick = 0; tick < count; tick++)
        {
            var layer = LayerOf(tick, ticksInScale);
            var sector = Template.Copy(layer.SectorTemplate, _sectorsRoot);
            var rotation = Transform.Euler(new(0, 0, startAngle + tick * angleStep));
            sector.Transform.LocalRotation = rotation;
            ((RectTransform)sector.Transform).AnchoredPosition = Vector3.Transform(new(Radius, 0, 0), rotation) is var place ? new(place.X, place.Y) : default;
            sector.Object.ActiveSelf = true;
            // With a valueScale of 1000, tick 20 of that example stands at 2000 and is labelled 2.
            sector.SetValue(tick * valueStep / valueScale, layer.ValueFormat);
        }
    }

    /// <summary>The coarsest layer that has a tick here.</summary>
    SectorLayer LayerOf(int tick, int period)
    {
        foreach (var layer in SectorLayers)
        {
            // With divisions 1, 2 and 5 the period goes 10, 5, 1: tick 20 takes the first layer,
            // tick 5 the second and tick 3 the third.
            period /= layer.ScaleDivideValue;
            if (tick % period == 0)
                return layer;
        }
        return SectorLayers[^1];
    }
}
