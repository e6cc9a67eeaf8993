using Drayline.MVVM.Models;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The two racers side by side, while their trucks drive up.</summary>
public sealed class UIVersusPanel : Component
{
    UIVersusRacer firstRacerCard = null!, secondRacerCard = null!;
    Shade _rivalShade = null!;

    public void Show()
    {
        if (RaceSceneController.Instance is { LocalCarController.CarView.CarModel: { } local, OtherCarController.CarView.CarModel: { } other })
        {
            var player = Managers.Player;
            var racer = player.SelectedLevelModel.Value?.RaceConfigServerData?.Racer;
            if (other.CurrentPPIndex.Value == 0)
                other.RefreshPerformance();
            var rival = new TruckData(other, RaceSceneController.OtherCarDriver);
            firstRacerCard.Show(
                new TruckData(local, RaceSceneController.LocalCarDriver), SpritesLoader.GetAvatarFaceSprite(player.AvatarModel.AvatarVisible.CurrentValue.Face ?? ""));
            secondRacerCard.Show(rival, SpritesLoader.Load($"Sprites/Heads/{racer}"));
            var colour = TierConstants.GetColor(rival.Tier);
            var dark = Colour.Parse("#0C0F13F0");
            _rivalShade.Run(dark, Colour.Lerp(dark, colour, 0.35f), colour);
        }
        Object.ActiveSelf = true;
    }

    public void Hide() => Object.ActiveSelf = false;
}

/// <summary>One side of the versus panel: the driver and the truck's card.</summary>
[Needs(typeof(UITruckCard))]
public sealed class UIVersusRacer : Component
{
    Image _face = null!;
    Text _driver = null!;
    Stars _truckStars = null!;

    /// <param name="face">None for a driver whom nobody knows: the helmet stays on.</param>
    public void Show(TruckData truck, Sprite? face)
    {
        Get<UITruckCard>()!.UpdateValues(truck);
        _face.Sprite = face ?? SpritesLoader.Load("Sprites/Avatar/default");
        _driver.Text = truck.Driver;
        _truckStars.Lit = truck.Stars;
    }
}
