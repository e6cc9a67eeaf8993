/*
 * Fills a card for the local driver and one for the rival from the cars in the race scene, tints
 * the shade behind the rival by the tier of the truck, and then makes the object active. Hide only
 * makes it inactive, so the cards keep their content until the next Show.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The two racers side by side, while their trucks drive up.</summary>
public sealed class UIVersusPanel : Component
{
    UIVersusRacer _firstRacerCard = null!, _secondRacerCard = null!;
    Shade _rivalShade = null!;

    public void Show()
    {
        if (RaceSceneController.Instance is { LocalCarController.CarView.CarModel: { } local, OtherCarController.CarView.CarModel: { } other })
        {
            var player = Managers.Player;
            var racer = player.SelectedLevelModel.Value?.RaceConfigServerData?.Racer;
            // An index of 0 is taken as not worked out yet, and the refresh has to come before
            // TruckData is built from the model.
            if (other.CurrentPPIndex.Value == 0)
                other.RefreshPerformance();
            var rival = new TruckData(other, RaceSceneController.OtherCarDriver);
            _firstRacerCard.Show(
                new TruckData(local, RaceSceneController.LocalCarDriver), SpritesLoader.GetAvatarFaceSprite(player.AvatarModel.AvatarVisible.CurrentValue.Face ?? ""));
            _secondRacerCard.Show(rival, SpritesLoader.Load($"Sprites/Heads/{racer}"));
            var colour = TierConstants.GetColor(rival.Tier);
            var dark = Colour.Parse("#0C0F13F0");
            _rivalShade.Run(dark, Colour.Lerp(dark, colour, 0.35f), colour);
        }
        Object.ActiveSelf = true;
    }

    public void Hide() => Object.ActiveSelf = false;
}
