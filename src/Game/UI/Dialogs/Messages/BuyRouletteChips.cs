/*
 * Asks whether to buy roulette chips for gold.
 */
using static Drayline.UI.TextMeshStyles;

namespace Drayline.UI.Dialogs;

public sealed class BuyRouletteChips : Message
{
    public BuyRouletteChips(int chipsAmount, int goldCost)
    {
        Header = "Windows/Message/BuyHalloween2020Chips/Title";
        Term = "Windows/Message/BuyHalloween2020Chips/Message";
        // "0" is the cost and "1" the chips, the reverse of the constructor's order.
        TextParamsNamed = new() { ["0"] = GoldStyle(goldCost), ["1"] = ChipStyle(chipsAmount) };
        AnswerPositive = Translation.Text("SimpleActions/Buy");
    }
}
