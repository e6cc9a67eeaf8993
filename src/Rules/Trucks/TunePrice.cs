namespace Drayline.Config;

/// <summary>What it costs to change one part of a truck's look.</summary>
public sealed class TunePrice
{
    public int BasePrice;
    public CustomizablePart Component;
}
