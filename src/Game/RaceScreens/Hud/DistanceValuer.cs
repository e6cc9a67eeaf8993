using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Marks a place on a bar, and fills the bar up to there.</summary>
public sealed class DistanceValuer : Component
{
    RectTransform _mark = null!;
    Image _fill = null!;
    float _value = -1;

    /// <summary>0 at the start, 1 at the finish.</summary>
    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (this._value == value)
                return;
            this._value = value;
            _fill.FillAmount = value;
            (_mark.AnchorMin, _mark.AnchorMax) = (new(value, _mark.AnchorMin.Y), new(value, _mark.AnchorMax.Y));
        }
    }
}
