using Velmora.Engine.UI;

namespace Drayline.UI.Components;

/// <summary>A bar with "3 / 10" beside it.</summary>
public sealed class UIProgressBar : Component
{
    Bar _bar = null!;
    Text _textProgress = null!;
    int _maxValue, _currentValue;

    /// <summary>Never more than the bar holds.</summary>
    public int CurrentValue
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, _maxValue);
            _bar.Value = _maxValue > 0 ? (float)field / _maxValue : 1;
            _textProgress.Text = $"{field} / {_maxValue}";
        }
    }

    public void Inject(int currentValue, int maxValue)
    {
        _maxValue = Math.Max(maxValue, 0);
        CurrentValue = _currentValue = currentValue;
    }

    /// <summary>Goes back to what was last given, whatever <see cref="CurrentValue"/> has shown since.</summary>
    public void OnActivate() => CurrentValue = _currentValue;
}
