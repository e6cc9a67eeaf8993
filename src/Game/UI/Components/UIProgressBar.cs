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
