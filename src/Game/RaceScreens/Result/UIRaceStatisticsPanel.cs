using System.Globalization;
using System.Numerics;
using Drayline.MVVM.Models;
using Drayline.Visuals;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>How one racer did.</summary>
/// <param name="FinishTime">Seconds; infinite for one who never arrived.</param>
public sealed record RacerStatistics(float FinishTime, bool IsWin)
{
    public string FormattedFinishTime => float.IsFinite(FinishTime) ? Format(FinishTime) : "–";

    public static string Format(float seconds) =>
        $"{MathF.Round(seconds, 3).ToString("F3", CultureInfo.CurrentCulture)} {Translation.Text("Race/TimeUnit")}";
}

/// <summary>The card of one racer in the result.</summary>
public sealed class UIRacerStatisticsMain : Component
{
    SceneObject _winnerRibbon = null!, _winnerLabel = null!;
    Image _tierGlow = null!;
    RawImage _truckPreview = null!;
    Stars _stars = null!;
    Text _racerName = null!, _finishTime = null!;
    UITruckCharacteristicsPanel _truckCharacteristicsPanel = null!;

    /// <summary>What the truck takes of its picture, so that it fills the card.</summary>
    static readonly Rect truckInPicture = new(0.1f, 0.14f, 0.8f, 0.72f);

    public Vector2 WinnerTruckPreviewScale { get; set; } = Vector2.One;
    public Vector2 LooserTruckPreviewScale { get; set; } = new(0.85f);

    public void UpdateRacerInformation(TruckData data)
    {
        _racerName.Text = data.Driver;
        _truckPreview.Picture = data.PreviewTexture2D;
        _truckPreview.Part = truckInPicture;
        _tierGlow.Colour = TierConstants.GetColor(data.Tier).WithAlpha(0.7f);
        // Stretched, the sprite would be a box; enlarged, it stays round.
        _tierGlow.Transform.LocalScale = new(5.5f, 3.4f, 1);
        _stars.Lit = data.Stars;
        _truckCharacteristicsPanel.UpdateValues(data);
    }

    public void UpdateMainStatistics(RacerStatistics statistics)
    {
        _winnerRibbon.ActiveSelf = _winnerLabel.ActiveSelf = statistics.IsWin;
        Transform.LocalScale = new(statistics.IsWin ? WinnerTruckPreviewScale : LooserTruckPreviewScale, 1);
        _finishTime.Text = statistics.FormattedFinishTime;
        _finishTime.Colour = Colour.Parse(statistics.IsWin ? "headlight" : "chrome200");
    }
}

/// <summary>Both racers side by side.</summary>
public sealed class UIRaceStatisticsPanel : Component
{
    UIRacerStatisticsMain _playerMainStatistics = null!, _opponentMainStatistics = null!;
    readonly CompositeDisposable _previews = [];

    public void ShowStatistics()
    {
        if (RaceSceneController.Instance is not { LocalCarController: { } local, OtherCarController: { } other } race)
            return;
        _previews.Clear();
        Show(_playerMainStatistics, local, RaceSceneController.LocalCarDriver, SnapshotType.RaceLocalStaticsicsPanel, race.IsLocalPlayerWinner);
        Show(_opponentMainStatistics, other, RaceSceneController.OtherCarDriver, SnapshotType.RaceOppenentrStaticsicsPanel, !race.IsLocalPlayerWinner);
    }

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
