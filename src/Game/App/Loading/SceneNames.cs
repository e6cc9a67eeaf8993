/*
 * Gives scenes their names in one spelling for whoever loads or compares them, and lists the ten
 * that are race tracks.
 */
using Velmora.Engine.Rendering;

namespace Drayline.Core.States;

public static class SceneNames
{
    public const string Launcher = "Launcher";
    public const string Logo = "Logo";

    /// <summary>Where trucks are photographed for their cards.</summary>
    public const string IconRender = Place.Studio;

    public const string Garage = "Garage";
    public const string Store = "Store";
    /// <summary>
    /// The part before the underscore also chooses the loading picture: LoadingWindow turns
    /// "Scrapyard_SunLow" into "loading_Scrapyard".
    /// </summary>
    public const string ScrapyardDay = "Scrapyard_Day";
    public const string ScrapyardSunLow = "Scrapyard_SunLow";
    public const string FestivalNight = "Festival_Night";
    public const string FestivalDay = "Festival_Day";
    public const string FarmDay = "Farm_Day";
    public const string FarmNight = "Farm_Night";
    public const string PortDay = "Port_Day";
    public const string PortNight = "Port_Night";
    public const string ArizonaDay = "Arizona_Day";
    public const string ArizonaNight = "Arizona_Night";
    public const string Exit = "Exit";
    public const string TournamentRewarding = "TournamentFinished";

    /// <summary>
    /// Written out by hand, so a new track constant is missing here until it is entered as well.
    /// </summary>
    public static IReadOnlyList<string> Tracks { get; } =
    [
        ScrapyardDay, ScrapyardSunLow, FestivalNight, FestivalDay, FarmDay, FarmNight, PortDay, PortNight, ArizonaDay, ArizonaNight,
    ];
}
