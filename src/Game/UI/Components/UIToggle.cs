using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The toolkit's toggle with a state that can be watched and bound, and a sound.</summary>
public class UIToggle : Toggle
{
    /// <summary>Follows the toggle; writing turns it.</summary>
    public Value<bool> IsOn { get; } = new(false);

    public bool MuteSound { get; set; }

    protected override void OnWake()
    {
        base.OnWake();
        IsOn.Value = Value;
        ValueChanged += _OnValueChanged;
        IsOn.Subscribe(isOn => Value = isOn);
    }

    protected override void OnDestroy() => IsOn.Dispose();

    void _OnValueChanged(bool isOn)
    {
        IsOn.Value = isOn;
        if (!MuteSound)
            UISounds.Play(SoundsEnum.Click);
    }
}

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
