/*
 * Shows one racer's name, truck, tier, stars, finish time and whether the race was won. The two
 * update methods set separate parts of the card, so the figures can stand before the picture
 * arrives, and a new picture leaves the result alone.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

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
    static readonly Rect _truckInPicture = new(0.1f, 0.14f, 0.8f, 0.72f);

    public Vector2 WinnerTruckPreviewScale { get; set; } = Vector2.One;
    public Vector2 LooserTruckPreviewScale { get; set; } = new(0.85f);

    /// <summary>
    /// Runs again for each texture the preview delivers, so it only assigns and adds nothing up.
    /// </summary>
    public void UpdateRacerInformation(TruckData data)
    {
        _racerName.Text = data.Driver;
        _truckPreview.Picture = data.PreviewTexture2D;
        _truckPreview.Part = _truckInPicture;
        _tierGlow.Colour = TierConstants.GetColor(data.Tier);
        _stars.Lit = data.Stars;
        _truckCharacteristicsPanel.UpdateValues(data);
    }

    public void UpdateMainStatistics(RacerStatistics statistics)
    {
        _winnerRibbon.ActiveSelf = _winnerLabel.ActiveSelf = statistics.IsWin;
        // Scales the whole card, not just the truck picture: by default the loser's becomes 0.85
        // wide and high, while depth stays 1.
        Transform.LocalScale = new(statistics.IsWin ? WinnerTruckPreviewScale : LooserTruckPreviewScale, 1);
        _finishTime.Text = statistics.FormattedFinishTime;
        _finishTime.Colour = Colour.Parse(statistics.IsWin ? "headlight" : "chrome200");
    }
}
