using Velmora.Engine.UI;

namespace Drayline.UI;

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
