using Drayline.Config;
using Velmora.Engine.Animation;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// The toolkit's toggle with a state that can be watched and bound, and a sound. An animator beside it has its state as the parameter
/// "IsOn".
/// </summary>
public class UIToggle : Toggle
{
    const string IsOnParameter = "IsOn";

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

    protected override void OnEnable()
    {
        base.OnEnable();
        Animate();
        // Shown as it is: nothing has changed yet.
        Get<Animator>()?.Update(0);
    }

    protected override void OnDestroy() => IsOn.Dispose();

    void Animate() => Get<Animator>()?.SetBool(IsOnParameter, Value);

    void _OnValueChanged(bool isOn)
    {
        IsOn.Value = isOn;
        Animate();
        if (!MuteSound)
            UISounds.Play(SoundsEnum.Click);
    }
}
