using Velmora.Engine.UI;

namespace Drayline.UI;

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
