/*
 * Places both trucks on a progress bar and writes the gap between them as a signed number.
 * OnEnable reads what is fixed for the race, namely track length, opponent's name, tier colour and
 * unit; OnUpdate then turns each driver's distance to the finish into a bar position, and the
 * difference of the two into the lead.
 */
using System.Globalization;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>How far both trucks have come, and by how much the player leads: on a bar of a mile a truck's length cannot be seen.</summary>
public sealed class UIDistanceBar : Component
{
    const int LongestLead = 999;
    const float FeetInAMetre = 3.28084f;

    // Made beforehand, as a race allocates nothing.
    static readonly string[] _leadTexts =
        [.. Enumerable.Range(-LongestLead, 2 * LongestLead + 1).Select(static lead => lead.ToString("+0;-0;0", CultureInfo.InvariantCulture))];

    static readonly Colour _ahead = Colour.Parse("zoneGreen"), _behind = Colour.Parse("bad");

    DistanceValuer _otherCarDistanceValuer = null!, _localCarDistanceValuer = null!;
    Text _otherName = null!, _lead = null!, _leadUnit = null!;
    Panel _otherPlate = null!;
    SceneObject _leadPlate = null!;
    float _trackDistance;

    static bool IsImperial => PlayerPreferencesSingleton.Instance.IsImperialSystem.Value;

    protected override void OnEnable()
    {
        _trackDistance = RaceSceneController.Instance?.GetTrackDistance() ?? RaceSceneController.DefaultTrackDistance;
        _otherName.Text = RaceSceneController.OtherCarDriver;
        _otherPlate.Colour = TierConstants.GetColor(
            RaceSceneController.Instance?.OtherCarController?.CarView.CarModel?.CarInfo?.baseCarTier ?? default);
        _leadUnit.Term = IsImperial ? "Race/LeadUnitFeet" : "Race/LeadUnitMetres";
        // Fills the bar at once, so that it does not appear with old positions.
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (RaceSceneController.Instance is not { } race)
            return;
        Show(_localCarDistanceValuer, race.LocalCarController);
        Show(_otherCarDistanceValuer, race.OtherCarController);
        // When the player has finished, the lead stays as last shown. Until the timer runs it is
        // 0, which hides the plate.
        if (race is { LocalCarController: { IsFinished: false } local, OtherCarController: { } other })
            ShowLead(race.Timer.TimeMs > 0 ? other.GetDistanceToFinishLine() - local.GetDistanceToFinishLine() : 0);
    }

    void ShowLead(float metres)
    {
        // A lead of 12.4 metres is 40.68 feet, so 41; the text is then at index 41 + 999 = 1040.
        // The clamp keeps the index inside the table, from 0 to 1998.
        var lead = Math.Clamp((int)MathF.Round(metres * (IsImperial ? FeetInAMetre : 1)), -LongestLead, LongestLead);
        _lead.Text = _leadTexts[lead + LongestLead];
        _lead.Colour = _leadUnit.Colour = lead > 0 ? _ahead : _behind;
        _leadPlate.ActiveSelf = lead != 0;
    }

    void Show(DistanceValuer valuer, AbstractRaceCarController? driver)
    {
        // With 100 left of a track of 400 the mark stands at 0.75. The valuer clamps what falls
        // outside 0 to 1.
        if (driver is not null)
            valuer.Value = 1 - driver.GetDistanceToFinishLine() / _trackDistance;
    }
}
