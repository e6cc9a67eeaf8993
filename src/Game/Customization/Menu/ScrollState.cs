namespace Drayline.Customization;

/// <summary>Where one list of the menu is.</summary>
public enum ScrollState
{
    /// <summary>A deeper level, which waits at the right.</summary>
    Closed,

    /// <summary>The row that the player chooses from.</summary>
    Active,

    /// <summary>The level just above: its entries stand in the column at the left.</summary>
    PreStash,

    /// <summary>A higher level, gone to the left.</summary>
    Stash,
}
