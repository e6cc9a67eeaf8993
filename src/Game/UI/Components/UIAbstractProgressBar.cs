namespace Drayline.UI.Components;

/// <summary>A bar that is drawn anew only when its value has changed. Nothing in the game uses it today.</summary>
public abstract class UIAbstractProgressBar : Component
{
    float _value;

    public float Value
    {
        get => _value;
        set
        {
            if (_value != value)
                UpdateProgressBar(_value = value);
        }
    }

    protected abstract void UpdateProgressBar(float value);
    protected override void OnWake() => UpdateProgressBar(_value);
}
