using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Velmora.UI.Helpers;

/// <summary>Makes the slider on its object set one part of a colour; the track shows the colours that it leads through.</summary>
public sealed class HSVColorSlider : Component, IPointerDown
{
    Vector3 _hsv = Vector3.One;

    public event Action? OnValueChanged;

    public ModeEnum Mode
    {
        get;
        set
        {
            field = value;
            UpdateHSV();
        }
    }

    /// <summary>Hue, saturation and value, from 0 to 1 each. Writing moves the slider without a notice.</summary>
    public Vector3 HSV
    {
        get => With(Slider.Value);
        set
        {
            _hsv = value;
            if (Mode != ModeEnum.None)
                Slider.SetWithoutNotice(value[(int)Mode - 1]);
            UpdateHSV();
        }
    }

    public Colour RGB { get => ToColour(HSV); set => HSV = value.ToHsv(); }

    Slider Slider => Get<Slider>() ?? throw new InvalidOperationException("A HSVColorSlider needs a Slider on its object.");

    /// <summary>The arrow keys go on where the pointer left off.</summary>
    public void OnPointerDown(PointerData pointer) => Platform.Ui.Focus.Current = Slider;

    protected override void OnWake() => Slider.ValueChanged += _ => OnValueChanged?.Invoke();

    static Colour ToColour(Vector3 hsv) => Colour.FromHsv(hsv.X, hsv.Y, hsv.Z);

    Vector3 With(float part) => Mode == ModeEnum.None ? _hsv : _hsv.WithElement((int)Mode - 1, part);

    void UpdateHSV()
    {
        // The hues run straight from one pure colour to the next; the other parts from end to end.
        var stretches = Mode == ModeEnum.Hue ? 6 : 1;
        Slider.Range = [.. Enumerable.Range(0, stretches + 1).Select(stop => ToColour(With((float)stop / stretches)))];
    }
}
