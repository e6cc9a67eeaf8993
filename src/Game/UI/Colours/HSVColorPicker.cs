using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.UI.Helpers;

/// <summary>Chooses a colour by three sliders: hue, saturation and value.</summary>
public sealed class HSVColorPicker : Component
{
    HSVColorSlider _hueSlider = null!, _saturationSlider = null!, _valueSlider = null!;
    bool _isPicking;

    /// <summary>Writing it moves the sliders.</summary>
    public Value<Colour> Color { get; } = new(Colour.FromHsv(0.5f, 0.5f, 0.5f));

    /// <summary>Where the sliders stand.</summary>
    public Vector3 HSV => new(_hueSlider.HSV.X, _saturationSlider.HSV.Y, _valueSlider.HSV.Z);

    protected override void OnWake()
    {
        foreach (var slider in (HSVColorSlider[])[_hueSlider, _saturationSlider, _valueSlider])
            slider.OnValueChanged += Pick;
        Color.Where(_ => !_isPicking).Subscribe(Spread);
    }

    protected override void OnDestroy() => Color.Dispose();

    void Pick()
    {
        Show(HSV);
        _isPicking = true;
        Color.Value = _valueSlider.RGB;
        _isPicking = false;
    }

    /// <summary>Grey has no hue and black no saturation either, and both ends of the hues are red: such sliders stay.</summary>
    void Spread(Colour colour)
    {
        var (hsv, shown) = (colour.ToHsv(), HSV);
        if (hsv.Y == 0 || hsv.Z == 0 || hsv.X % 1 == shown.X % 1)
            hsv.X = shown.X;
        if (hsv.Z == 0)
            hsv.Y = shown.Y;
        Show(hsv);
    }

    void Show(Vector3 hsv)
    {
        _hueSlider.HSV = new(hsv.X, 1, 1);
        _saturationSlider.HSV = hsv with { Z = 1 };
        _valueSlider.HSV = hsv;
    }
}
