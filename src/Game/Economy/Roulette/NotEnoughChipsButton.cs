/*
 * Fills one shop button from a chip pack: assigning Data writes the title, spins, picture and gold
 * price, while the owning window attaches the click.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One pack of chips, with the spins that it pays for.</summary>
public sealed class NotEnoughChipsButton : Component
{
    Text _title = null!, _spins = null!;
    Image _chips = null!;
    UIButton _buyButton = null!;

    public UIButton BuyButton => _buyButton;

    public IBuyChipsModel Data
    {
        set
        {
            var amount = value.ChipsAmount;
            Object.Name = $"{amount} Chips";
            _title.Text = Translation.Text("Labels/ChipsPack", amount);
            // Whole spins only: 250 chips at 100 a spin give 2. A missing or zero price leaves the
            // text empty and avoids dividing by zero.
            _spins.Text = Managers.Player.Roulette.RollPrices.GetValueOrDefault(1) is > 0 and var price ? Translation.Text("Labels/Spins", amount / price) : "";
            // 99 chips still get chips_1, 100 get chips_2, and 300 get chips_3.
            _chips.Sprite = Platform.Ui.FindSprite(amount switch { < 100 => "chips_1", < 300 => "chips_2", _ => "chips_3" });
            _buyButton.Text = value.GoldCost.Grouped();
        }
    }
}
