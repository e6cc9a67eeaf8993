namespace Drayline.UI;

/// <summary>The two racers side by side, while their trucks drive up.</summary>
public sealed class UIVersusPanel : Component
{
    UITruckCard firstRacerCard = null!, secondRacerCard = null!;

    public void Show()
    {
        if (RaceSceneController.Instance is { LocalCarController.CarView.CarModel: { } local, OtherCarController.CarView.CarModel: { } other })
        {
            firstRacerCard.UpdateValues(new TruckData(local, RaceSceneController.LocalCarDriver));
            secondRacerCard.UpdateValues(new TruckData(other, RaceSceneController.OtherCarDriver));
        }
        Object.ActiveSelf = true;
    }

    public void Hide() => Object.ActiveSelf = false;
}
