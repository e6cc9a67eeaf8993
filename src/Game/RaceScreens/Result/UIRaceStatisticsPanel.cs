/*
 * Fills the two result cards from the race's car controllers, with the second driver's win taken
 * as the opposite of the local player's. Each card gets its figures first and its picture through
 * a subscription to a cached preview. Previews and subscriptions are held together and let go at
 * the next showing or when the panel is disabled.
 */
using Drayline.Visuals;

namespace Drayline.UI;

/// <summary>How one racer did.</summary>
/// <param name="FinishTime">Seconds; infinite for one who never arrived.</param>
public sealed record RacerStatistics(float FinishTime, bool IsWin)
{
    public string FormattedFinishTime => float.IsFinite(FinishTime) ? Format(FinishTime) : "–";

    /// <summary>
    /// Three decimals in every case: 12.3456 gives 12.346 and 12.5 gives 12.500, followed by the
    /// translated unit.
    /// </summary>
    public static string Format(float seconds) =>
        $"{MathF.Round(seconds, 3).ToString("F3", Languages.Numbers)} {Translation.Text("Race/TimeUnit")}";
}

/// <summary>Both racers side by side.</summary>
public sealed class UIRaceStatisticsPanel : Component
{
    UIRacerStatisticsMain _playerMainStatistics = null!, _opponentMainStatistics = null!;
    readonly CompositeDisposable _previews = [];

    public void ShowStatistics()
    {
        // Both controllers must be there; otherwise neither card is touched.
        if (RaceSceneController.Instance is not { LocalCarController: { } local, OtherCarController: { } other } race)
            return;
        // Ends the subscriptions of the last showing, so that a late picture of it cannot
        // overwrite the new cards.
        _previews.Clear();
        Show(_playerMainStatistics, local, RaceSceneController.LocalCarDriver, SnapshotType.RaceLocalStaticsicsPanel, race.IsLocalPlayerWinner);
        Show(_opponentMainStatistics, other, RaceSceneController.OtherCarDriver, SnapshotType.RaceOppenentrStaticsicsPanel, !race.IsLocalPlayerWinner);
    }

    /// <summary>
    /// Clear rather than Dispose, because the collection must take new entries when the panel is
    /// shown again.
    /// </summary>
    protected override void OnDisable() => _previews.Clear();

    /// <summary>The figures stand at once; the picture follows when it is there.</summary>
    void Show(UIRacerStatisticsMain card, AbstractRaceCarController driver, string name, SnapshotType snapshot, bool isWinner)
    {
        if (driver.CarView.CarModel is not { } truck)
            return;
        card.UpdateMainStatistics(new RacerStatistics(driver.FinishTime, isWinner));
        var preview = CarPreviewCache.Get(truck, snapshot);
        _previews.Add(preview);
        _previews.Add(preview.Texture.Subscribe(texture => card.UpdateRacerInformation(new TruckData(truck, name, texture))));
        preview.UpdatePreviewTextureAsync().RunLogged();
    }
}
