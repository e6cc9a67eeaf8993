namespace Velmora.UI.Helpers;

/// <summary>The part of a colour that a slider sets.</summary>
public enum ModeEnum
{
    None,
    Hue,
    Saturation,
    Value,
}
