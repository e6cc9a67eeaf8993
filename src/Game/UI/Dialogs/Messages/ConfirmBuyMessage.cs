/*
 * Asks for a yes or no to a price in gold.
 */
using static Drayline.UI.TextMeshStyles;

namespace Drayline.UI.Dialogs;

public sealed class ConfirmBuyMessage : Message
{
    public ConfirmBuyMessage(int price)
    {
        Header = "Windows/Message/ConfirmBuy/Header";
        // This key belongs to NotEnoughFuel, so rewording it changes this question too.
        Term = "Windows/NotEnoughFuel/ConfirmBuyText";
        TextParamsNumbered = [GoldStyle(price)];
        AnswerPositive = Translation.Text("Windows/Message/ConfirmBuy/Positive");
        AnswerNegative = Translation.Text("Windows/Message/ConfirmBuy/Negative");
    }
}
