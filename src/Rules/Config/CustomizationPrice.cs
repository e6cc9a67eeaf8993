namespace Drayline.Config;

/// <summary>The price of one variant of a truck's look, where it differs from the rule.</summary>
public sealed class CustomizationPrice
{
    /// <summary>Variants count from 1 here.</summary>
    public int Position;

    public CustomizablePart Type;
    public int Gold;
    public int Silver;
    public string PrefabName = "";
}
