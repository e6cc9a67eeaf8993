namespace Drayline.Config;

/// <summary>How a truck is shown and what may be done to its look.</summary>
public sealed class TrucksDataConfigServerData
{
    public string Name = "";
    public string PrefabName = "";
    public string ConfigKey = "";
    public bool isPaintable = true;
    public bool isCustomizable;
    public bool isHighStakesBoss;

    /// <summary>The truck may be handed out for the free race of the day.</summary>
    public bool isHighStakesFree;

    public bool isSpecial;
    public bool isTrailer;
}
