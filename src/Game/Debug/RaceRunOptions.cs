using Drayline.Core.States;

namespace Drayline.Debugging;

/// <summary>A race as it is asked for on the command line.</summary>
public sealed record RaceRunOptions
{
    public string Track { get; set; } = SceneNames.ArizonaDay;
    public string Truck { get; set; } = "T3_Stannard_A_line";
    public string Against { get; set; } = "T3_Grendal_G63";

    /// <summary>Behind both trucks.</summary>
    public string? Trailer { get; set; }

    /// <summary>Metres.</summary>
    public int Distance { get; set; } = 402;

    /// <summary>Level of every component, of both trucks.</summary>
    public int Level { get; set; }

    /// <summary>A file for what is heard; only a computer without a sound card writes it.</summary>
    public string? Recording { get; set; }

    /// <summary>The race drives itself, race after race.</summary>
    public bool DrivesItself { get; set; }
}
