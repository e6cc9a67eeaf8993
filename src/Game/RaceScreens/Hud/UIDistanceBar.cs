using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Marks a place on a bar, and fills the bar up to there.</summary>
public sealed class DistanceValuer : Component
{
    RectTransform _mark = null!;
    Image _fill = null!;
    float value = -1;

    /// <summary>0 at the start, 1 at the finish.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (this.value == value)
                return;
            this.value = value;
            _fill.FillAmount = value;
            (_mark.AnchorMin, _mark.AnchorMax) = (new(value, _mark.AnchorMin.Y), new(value, _mark.AnchorMax.Y));
        }
    }
}

/// <summary>How far both trucks have come.</summary>
public sealed class UIDistanceBar : Component
{
    DistanceValuer otherCarDistanceValuer = null!, localCarDistanceValuer = null!;
    Text _otherName = null!;
    Panel _otherPlate = null!;
    float _trackDistance;

    protected override void OnEnable()
    {
        _trackDistance = RaceSceneController.Instance?.GetTrackDistance() ?? RaceSceneController.DefaultTrackDistance;
        _otherName.Text = RaceSceneController.OtherCarDriver;
        _otherPlate.Colour = TierConstants.GetColor(
            RaceSceneController.Instance?.OtherCarController?.CarView.CarModel?.CarInfo?.baseCarTier ?? default);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (RaceSceneController.Instance is not { } race)
            return;
        Show(localCarDistanceValuer, race.LocalCarController);
        Show(otherCarDistanceValuer, race.OtherCarController);
    }

    void Show(DistanceValuer valuer, AbstractRaceCarController? driver)
    {
        if (driver is not null)
            valuer.Value = 1 - driver.GetDistanceToFinishLine() / _trackDistance;
    }
}
