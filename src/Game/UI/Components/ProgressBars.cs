using Velmora.Engine.UI;

namespace Drayline.UI.Components;

/// <summary>A slider that nobody can move, with "3 / 10" on it.</summary>
public sealed class UIProgressBar : Component
{
    Slider slider = null!;
    Text textProgress = null!;
    int currentValue;

    public int CurrentValue
    {
        get => (int)MathF.Round(slider.Value);
        set
        {
            slider.Value = value;
            textProgress.Text = $"{slider.Value} / {slider.Max}";
        }
    }

    public void Inject(int currentValue, int maxValue)
    {
        this.currentValue = currentValue;
        slider.Max = maxValue;
        CurrentValue = currentValue;
    }

    public void OnActivate() => CurrentValue = currentValue;
}

/// <summary>A picture that fills up.</summary>
public sealed class UIProgressBarOnImage : Component
{
    Text _text = null!;
    Image _image = null!;

    /// <param name="labelOnFull">Stands in place of the numbers when all is done.</param>
    public void SetProgress(int completed, int total, string? labelOnFull = null)
    {
        _image.FillAmount = total == 0 ? 0 : completed / (float)total;
        _text.Text = completed < total || string.IsNullOrEmpty(labelOnFull) ? $"{completed}/{total}" : labelOnFull;
    }
}

/// <summary>"2 of 5", without a bar.</summary>
public sealed class UIRaceBarProgress : Component
{
    Text _text = null!;

    public void SetProgress(int completed, int total) => _text.Text = $"{completed} of {total}";
}

/// <summary>A bar that is drawn anew only when its value has changed.</summary>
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
