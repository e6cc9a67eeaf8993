using Drayline.Config;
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
