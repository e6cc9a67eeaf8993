using System.Globalization;
using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One tick of a dial, with or without its number.</summary>
public sealed class UISector : Component
{
    Text? _valueText;

    /// <summary>The number leans with the tick; else it stays upright.</summary>
    public bool RotateTextValue { get; set; }

    public void SetValue(float value, string valueFormat)
    {
        if (_valueText is null)
            return;
        _valueText.Text = value.ToString(valueFormat, CultureInfo.InvariantCulture);
        if (!RotateTextValue)
            _valueText.Transform.Rotation = Quaternion.Identity;
    }
}
