/*
 * Lets a tester print the daily tournaments into the log and move the sale to other dates. The
 * five sale fields only hold numbers; ChangeSalePeriod reads them together, builds a UTC start and
 * end and gives both to the player's sale model as Unix seconds. Both actions need a signed-in
 * player and answer NotSignedIn without one.
 */
using System.ComponentModel;
using Drayline.MVVM.Models;
using Velmora.Engine.Device;

namespace Drayline.Debugging;

// Tournaments and the sale. Nothing here reaches the backend.
public sealed partial class DebugOptions
{
    public const string SaleCategory = "Sale";

    [Category("Tournaments")]
    public ConsoleAnswer PrintTournaments()
    {
        if (!IsSignedIn)
            return NotSignedIn;
        Managers.Player.DailyTournamentsModel.PrintTournamentInfo();
        return "they are in the log";
    }

    /// <summary>
    /// The clock is read once, when the options object is made; the field does not follow it
    /// afterwards.
    /// </summary>
    [Category(SaleCategory), DisplayName("Start Year"), Sort(0)]
    public int SaleStartYear { get; set; } = Platform.Clock.Now.Year;

    [Category(SaleCategory), DisplayName("Start Month"), Sort(1)]
    public int SaleStartMonth { get; set; } = Platform.Clock.Now.Month;

    [Category(SaleCategory), DisplayName("Start Day"), Sort(2)]
    public int SaleStartDay { get; set; } = Platform.Clock.Now.Day;

    [Category(SaleCategory), DisplayName("Start Hour (UTC)"), Sort(3)]
    public int SaleStartHour { get; set; } = Platform.Clock.Now.Hour;

    [Category(SaleCategory), DisplayName("Days Duration"), Sort(4)]
    public int SaleDurationInDays { get; set; } = 1;

    /// <summary>Until the next login.</summary>
    [Category(SaleCategory), DisplayName("Change Dates"), Sort(5)]
    public ConsoleAnswer ChangeSalePeriod()
    {
        if (!IsSignedIn)
            return NotSignedIn;
        DateTimeOffset start, end;
        try
        {
            // Month 2 with day 30 makes the constructor throw, and a duration that runs past the
            // calendar makes AddDays throw. Either way the tester gets the failure below and the
            // sale keeps its dates.
            start = new(SaleStartYear, SaleStartMonth, SaleStartDay, SaleStartHour, 0, 0, TimeSpan.Zero);
            end = start.AddDays(SaleDurationInDays);
        }
        catch (ArgumentOutOfRangeException)
        {
            return ConsoleAnswer.Failure(
                $"there are no {SaleDurationInDays} days from {SaleStartYear}-{SaleStartMonth}-{SaleStartDay}, hour {SaleStartHour}");
        }
        SampleOffers.BeginVisit();
        Managers.Player.SaleModel.SetupPeriod(start.ToUnixTimeSeconds(), end.ToUnixTimeSeconds());
        SaleModel.ResetPopUpShownStatic();
        HideConsole();
        return $"from {start:u} to {end:u}";
    }
}
