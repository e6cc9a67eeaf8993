using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Colours the text on its object by the state of the toggle around it.</summary>
public sealed class ToggleTextColorSwitcher : Component
{
    Toggle? _toggle;

    public Colour OnColor { get; set; } = Colour.White;
    public Colour OffColor { get; set; } = Colour.White;

    protected override void OnEnable()
    {
        _toggle = Object.GetAbove<Toggle>() ?? throw new InvalidOperationException("A ToggleTextColorSwitcher needs a toggle around it.");
        _toggle.ValueChanged += Show;
        Show(_toggle.Value);
    }

    protected override void OnDisable() => _toggle?.ValueChanged -= Show;

    void Show(bool isOn) => Get<Text>()?.Colour = isOn ? OnColor : OffColor;
}
